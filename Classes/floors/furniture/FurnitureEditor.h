#pragma once

#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/furniture/Verdict.h"

#include <memory>

enum class Lack;
class Shadows;
class WidgetLayer;

// Moves, turns, stores, sells, installs and buys the furniture of one storey, a piece at a time. An edit
// works on a copy of its piece: until it is confirmed no record changes, and cancelling it only lets the
// sprites follow the records again.
class FurnitureEditor {
public:
    explicit FurnitureEditor(GameFloor& storey);
    ~FurnitureEditor();

    // Decorating begins on this storey, or begins anew.
    void decorate(EditMode mode);

    // --- The shop hands a piece over and then closes, leaving the mode as it is: decorating begins on this
    // storey, with the piece at a free spot. Before that it asks `furniture().grid().isBuyable(kind)` and
    // `hasRoomFor`.
    enum class Handed {
        toBuy,              // a definition of the catalogue; it is paid for at the widget
        toInstall,          // a record of the inventory
        toInstallWhenAsked, // likewise, with the question whether to take one of so many out
    };
    // A tutorial keeps the piece at the cell that it has given it.
    void moveSetInterior(ItemData item, Handed how, bool keepPosition = false);
    bool hasRoomFor(const ItemData& item) const;

    // --- The edit under way
    struct Edit {
        ItemData item; // at the cell that it has come to
        EditState state;
        engine::Ref<FurnitureSprite> sprite;
    };
    const Edit* edit() const { return edit_ ? &*edit_ : nullptr; }
    WidgetLayer* widget() const; // none without one
    // Begins to move a placed piece.
    void select(const std::string& uuid);
    // Its sprite goes to a point of the object layer, and it to the cell there; the drop sets it down on
    // that.
    void moveFurniture(engine::Vec2 point);
    void moveEndedFurniture();
    // A finger does those: it takes hold, drags once it has strayed, and tells whether it has. The drop is
    // the caller's.
    void grab(engine::Vec2 onScreen);
    void drag(engine::Vec2 onScreen);
    bool letGo();
    // What may be done has changed.
    void setWidget();

    // --- The widget's buttons. They do nothing where the widget would not offer them.
    void widgetCancel();
    void widgetConfirm();
    void widgetFlipItem();
    void widgetStoreItem();
    void sellItem();
    void widgetAddItem(); // one more of it, owned if there is one
    // For a tutorial the purchase isn't logged as begun, and its answer advances the guide.
    void widgetBuyItem(bool guided = false);
    void widgetBuyAll();     // the tile or wallpaper for every cell that lacks it
    void widgetRestoreAll(); // likewise, as far as the inventory goes

private:
    void putTempFurniture(ItemData item, EditState state);
    void begin(Edit edit);
    void bringIntoView() const;
    void putSprite(engine::Vec2 point, int depth);
    void setDown();
    const ItemData* rider() const;
    engine::Vec2 widgetPlace() const;
    void refreshCopy();
    bool allows(WidgetButton button);

    void pressed(WidgetButton button);
    void askForAnother();
    void askToTakeOut(int owned);
    void askForWholeStorey();
    void refuse(Lack lack);
    // At a free spot; false without one.
    bool offerAnother(ItemData item, EditState state, bool afterPurchase = false);
    // For a dialog, which may outlast the storey.
    std::function<void()> later(void (FurnitureEditor::*operation)());
    Furnishing& furniture() const;

    struct Grip {
        engine::Vec2 place;
        bool dragging;
    };

    GameFloor& storey_;
    std::optional<Edit> edit_;
    std::optional<Grip> grip_;
    std::unique_ptr<Shadows> shadows_;
    engine::Ref<WidgetLayer> widget_;
};
