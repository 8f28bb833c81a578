#pragma once

#include "Classes/floors/furniture/Furniture.h"
#include "Classes/floors/furniture/LockedColumns.h"
#include "Classes/floors/furniture/PlacementGrid.h"

#include <map>

class GameFloor;
struct Card;

// What is being decorated. All else is dimmed and can't be picked.
enum class EditMode { furniture, tile, wall };
inline EditMode editModeOf(int category) {
    return isCovering(category)       ? EditMode::tile
           : category == categoryWall ? EditMode::wall
                                      : EditMode::furniture;
}

// The furniture of one storey as it is seen. The records say what stands where, and the sprites only follow:
// whoever has changed a record calls `putItems`, or `checkUsableItem` where that may change what is of use.
class Furnishing {
public:
    static constexpr int clerkTag = 22; // of the figure at the cashier, in the object layer

    explicit Furnishing(GameFloor& storey);

    // --- What stands here
    PlacementGrid grid() const;
    // Front to back, and left to right. Good until the records change.
    std::vector<ItemData*> pieces(PieceKind kind) const;
    ItemData* cashier() const; // or none
    FurnitureSprite* spriteOf(std::string_view uuid) const;
    // The piece of a category at a place of the object layer, riders first; none where that is still pending.
    const ItemData* pieceAt(engine::Vec2 place, int category) const;
    // A chair faces a table; a stand's food is one that the seller can make here.
    bool isUsable(const ItemData& item) const;
    const Card* seller() const; // or none

    // --- Letting the sprites follow
    void putItems();
    // Also gives each stand the tier that the seller knows, and sets the marks and the ready bubbles.
    void checkUsableItem();
    void loadStand(); // the clerk goes to the cashier

    // --- The bubble over a usable stand that is empty
    engine::Node* readyBubble(std::string_view standUuid) const;
    void setReadyBubble(const std::string& standUuid, bool shown);
    void showBubbles(bool visible);

    // --- For the editor
    EditMode mode() const { return mode_.value_or(EditMode::furniture); }
    void setMode(EditMode mode);
    void clearMode();
    // This copy stands for a placed piece until there is none again; its sprite and its rider's are left
    // alone.
    void lift(const ItemData* copy) { lifted_ = copy; }
    // Shown, counted and in the way until the answer has come, though they have no records yet.
    std::vector<ItemData> pending;

    LockedColumns locks;

private:
    struct Shown {
        engine::Ref<FurnitureSprite> sprite;
        engine::Ref<engine::Node> bubble;
        int category = 0;
        bool wanted = true;
    };
    void putFurniture(const ItemData& item);
    bool isCarried(const ItemData& item) const;
    int opacityOf(int category) const;
    void shadeAll();
    void upgradeDisplays();

    GameFloor& storey_;
    std::map<std::string, Shown, std::less<>> shown_; // by uuid
    const ItemData* lifted_ = nullptr;
    std::optional<EditMode> mode_;
    engine::Ref<engine::Node> gridOverlay_;
};
