#pragma once

#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/furniture/Verdict.h"

#include <memory>

class Shadows;
class WidgetLayer;

// Moves, turns, stores, sells, installs and buys the furniture of one storey, a piece at a time. An edit
// works on a copy of its piece: until it is confirmed no record changes, and cancelling it only lets the
// sprites follow the records again.
class FurnitureEditor {
public:
    explicit FurnitureEditor(GameFloor& storey);
    ~FurnitureEditor();

    // --- The shop hands a piece over and then closes: decorating begins on this storey, with the piece at a
    // free spot. Before that it asks `furniture().grid().isBuyable(kind)` and `hasRoomFor`.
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
    // What may be done has changed.
    void setWidget();

    // --- The widget's buttons. Without an edit they do nothing.
    void widgetCancel();
    void widgetConfirm();
    void widgetFlipItem();
    void widgetStoreItem();
    void sellItem();
    void widgetAddItem(); // one more of it, owned if there is one
    // For a tutorial the purchase isn't logged as begun, and its answer advances the guide.
    void widgetBuyItem(bool guided = false);

private:
    void putTempFurniture(ItemData item, EditState state);
    void begin(Edit edit);
    void endEdit();
    void setDown();
    void carryRider(int depth);
    void bringIntoView() const;
    void offerAnother(ItemData item, EditState state);
    void pressed(WidgetButton button);
    void askForAnother();
    void askForWholeStorey();
    void refuse(bool diamonds);
    Furnishing& furniture() const;

    GameFloor& storey_;
    std::optional<Edit> edit_;
    std::unique_ptr<Shadows> shadows_;
    engine::Ref<WidgetLayer> widget_;
};
