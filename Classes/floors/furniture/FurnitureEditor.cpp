// The edit itself: its beginning, the drag, the widget and its end.

#include "Classes/floors/furniture/FurnitureEditor.h"

#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/FreeSpot.h"
#include "Classes/floors/furniture/FurnitureEffects.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/floors/furniture/Shadows.h"
#include "Classes/floors/furniture/StandTags.h"
#include "Classes/floors/furniture/WidgetLayer.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/Strayed.h"

using namespace engine;

// Lifts the dragged sprite above the others until `setDown` gives it the depth of its cell.
static constexpr int draggedZ = 999;

FurnitureEditor::FurnitureEditor(GameFloor& storey) : storey_(storey) {}

FurnitureEditor::~FurnitureEditor() {
    // The widget hangs in the building's display and not in the storey, so it wouldn't go away
    // along with the storey's nodes.
    if (widget_) widget_->remove();
}

Furnishing& FurnitureEditor::furniture() const { return storey_.furniture(); }
WidgetLayer* FurnitureEditor::widget() const { return widget_; }

// Wraps an operation for an answer that may come late. It holds the storey weakly and asks it for
// its editor only when called, so nothing happens once the storey is gone.
std::function<void()> FurnitureEditor::later(void (FurnitureEditor::*operation)()) {
    return [storey = Weak(&storey_), operation] {
        if (storey && !storey->gone()) (storey->editor().*operation)();
    };
}

// --- Beginning

void FurnitureEditor::decorate(EditMode mode) {
    // Begun before `setMode`, which may run `checkUsableItem`, and that reads the storey's
    // interior state to decide on the ready bubbles.
    storey_.building()->storeys().modes.begin(StoreyModes::interior, storey_);
    furniture().setMode(mode);
}

bool FurnitureEditor::hasRoomFor(const ItemData& item) const {
    PlacementGrid grid = furniture().grid();
    // Only this grid forgets the lifted copy, so a piece that is being moved counts where its
    // record says, not where it hovers.
    grid.lifted = nullptr;
    return putTempFurniturePosCheck2(grid, item).has_value();
}

void FurnitureEditor::moveSetInterior(ItemData item, Handed how, bool keepPosition) {
    decorate(editModeOf(item.category));
    if (!keepPosition)
        moveTo(item, putTempFurniturePosCheck1(furniture().grid(), item).value_or(cellOf(item)));
    // Counted now because the item is moved away on the next line.
    const int owned = ItemDataManager::shared()->getItemCount_Inven(item.tag);
    putTempFurniture(std::move(item), how == Handed::toBuy ? EditState::buying : EditState::installing);
    if (how == Handed::toInstallWhenAsked) askToTakeOut(owned);
}

void FurnitureEditor::putTempFurniture(ItemData item, EditState state) {
    if (state == EditState::buying) {
        // A bought piece has no uuid yet, while one from the inventory keeps its own.
        item.uuid = "0";
        if (!isCovering(item.category)) popups().guardFromSecondTap(); // those are laid at a quick pace
    }
    item.num = numFurniture;
    item.stage = storey_.getLevel();
    // The copy starts unlinked and empty, whatever its source had on it or in it.
    item.max_val = "0";
    item.cur_val = item.comp_time = 0;
    item.in_use = false;
    if (item.isFoodStand()) item.tag = displayTag(item.tag, furniture().seller());
    if (kindOf(item) == PieceKind::chair) furniture().grid().turnToTable(item);
    auto* sprite = make<FurnitureSprite>(item);
    storey_.objectLayer()->add(sprite);
    // All calls after this one work on `edit_`. `bringIntoView` comes before `setWidget`, because
    // the widget is placed in world coordinates, which scrolling changes.
    begin({std::move(item), state, sprite});
    setDown();
    bringIntoView();
    setWidget();
}

void FurnitureEditor::select(const std::string& uuid) {
    // Ends any other edit before the lookups, since that runs `checkUsableItem`, which may create
    // or drop sprites.
    widgetCancel();
    const ItemData* item = placedItem(uuid);
    FurnitureSprite* sprite = furniture().spriteOf(uuid);
    if (!item || !sprite || furniture().grid().isAwaited(*item)) return;
    begin({*item, EditState::moving, sprite});
    moveEndedFurniture();
}

void FurnitureEditor::begin(Edit edit) {
    edit_ = std::move(edit);
    // `lifted_` now points into `edit_`, so it must be cleared before `edit_` is reset or
    // replaced. New pieces aren't lifted, as they have no record to stand for.
    if (edit_->state == EditState::moving) furniture().lift(&edit_->item);
    shadows_ = std::make_unique<Shadows>(*storey_.objectLayer());
    Building& building = *storey_.building();
    widget_ = make<WidgetLayer>(*this, building.gate(), [this](WidgetButton button) { pressed(button); });
    building.display()->add(widget_, 100);
    building.gate().editor = {.storey = storey_.getLevel(),
                              .widgetVisible = [storey = Weak(&storey_)](bool visible) {
                                  WidgetLayer* widget = storey ? storey->editor().widget() : nullptr;
                                  if (!widget) return;
                                  widget->widgetVisible(visible);
                                  // Records may have changed while the widget was hidden, so its
                                  // place and buttons are worked out anew.
                                  if (visible) storey->editor().setWidget();
                              }};
}

void FurnitureEditor::bringIntoView() const {
    Building& building = *storey_.building();
    if (building.guide()) return;
    const ItemData& item = edit_->item;
    const auto [x, y] = edit_->sprite->position();
    const float lift = item.category == categoryWallpaper ? 600
                       : item.category == categoryTile    ? 160
                       : isPillar(item)                   ? 400
                                                          : 240;
    building.storeys().bringIntoView(storey_.getLevel(), 5 / 6.0f,
                                     550 - x + 15 * std::trunc((x - 200) / 100));
    CustomScrollView& view = building.storeys().view();
    // A table picture 200 high at y = 300 shifts the view by 240 - 300 - 100 = -160.
    view.setY(view.position().y + lift - y - edit_->sprite->size().h / 2);
}

// --- Dragging

void FurnitureEditor::grab(Vec2 onScreen) {
    if (!edit_) return;
    grip_ = {onScreen, false};
    storey_.building()->gate().editor->carrying = true;
}

void FurnitureEditor::drag(Vec2 onScreen) {
    // Small movements are ignored until the finger has strayed from where it took hold. After that
    // each movement counts, however short.
    if (!grip_ || (!grip_->dragging && !hasStrayed(grip_->place, onScreen))) return;
    // Both points are turned into places of the storey before subtracting, so the piece keeps up
    // with the finger when the view is scaled. The grip then moves on, which makes each step
    // relative to the last.
    moveFurniture(edit_->sprite->position() + storey_.placeOf(onScreen) - storey_.placeOf(grip_->place));
    grip_ = {onScreen, true};
    storey_.building()->gate().editor->dragging = true;
}

bool FurnitureEditor::letGo() {
    // `widgetCancel` may have reset the gate's editor since the grab, so it is tested first.
    if (auto& editor = storey_.building()->gate().editor; editor && grip_)
        editor->carrying = editor->dragging = false;
    const auto grip = std::exchange(grip_, std::nullopt);
    // True only after a real drag, which lets the caller tell it from a tap.
    return grip && grip->dragging;
}

const ItemData* FurnitureEditor::rider() const { return placedRider(edit_->item); }

void FurnitureEditor::putSprite(Vec2 point, int depth) {
    edit_->sprite->setPosition(point);
    edit_->sprite->setZ(depth);
    // `putItems` leaves carried sprites alone, so the rider has to be taken along here, one step
    // above its stand.
    if (const ItemData* carried = rider()) {
        Node* sprite = furniture().spriteOf(carried->uuid);
        sprite->setPosition(point + riderOffset(*carried));
        sprite->setZ(depth + 1);
    }
}

void FurnitureEditor::moveFurniture(Vec2 point) {
    if (!edit_) return;
    const DragStep step = dragTo(edit_->item, point);
    putSprite(step.point, draggedZ);
    // Within the same cell shadows, buttons and opacity can stay, and only the widget follows the
    // sprite.
    if (step.cell == cellOf(edit_->item)) return widget_->setPosition(widgetPlace());
    moveTo(edit_->item, step.cell);
    setWidget();
}

void FurnitureEditor::setDown() {
    const ItemData& item = edit_->item;
    // A food stand is raised by its offset only if there is a counter under it; elsewhere it
    // stands on the ground.
    const bool mounted = isRider(item) && furniture().grid().counterFor(item);
    edit_->sprite->show(item);
    putSprite(basePoint(item) + (mounted ? riderOffset(item) : Vec2{}), depthOf(item, storey_.getVozazi()));
    storey_.checkUsableItem();
}

void FurnitureEditor::moveEndedFurniture() {
    if (!edit_) return;
    // A chair to be bought turns to a table after each move. One that is owned keeps the direction
    // it has.
    if (edit_->state == EditState::buying && kindOf(edit_->item) == PieceKind::chair)
        furniture().grid().turnToTable(edit_->item);
    setDown();
    if (const char* notice = arrangeNotice(furniture().grid(), edit_->item))
        showArrangeNotice(*edit_->sprite, notice);
    setWidget();
}

// --- The widget

Vec2 FurnitureEditor::widgetPlace() const {
    const ItemData& item = edit_->item;
    const float lower = item.category == categoryWallpaper ? 290
                        : isPillar(item)                   ? 110
                        : item.category == categoryWall    ? 10
                                                           : 0;
    // Half the height above the sprite's position, less the correction. Wallpaper 600 high gives
    // 300 - 290 = 10.
    return storey_.objectLayer()->toWorld(edit_->sprite->position() +
                                          Vec2{0, edit_->sprite->size().h / 2 - lower});
}

// Food gets ready, guests sit down and purchases are answered while a piece is being moved.
void FurnitureEditor::refreshCopy() {
    ItemData& copy = edit_->item;
    const ItemData* record = placedItem(copy.uuid);
    if (edit_->state != EditState::moving || !record) return;
    const Cell cell = cellOf(copy);
    const int flip = copy.flip;
    // Takes over everything from the record, such as food that is ready by now, and then restores
    // what the edit itself has changed: the cell and the flip. A new piece has no record here and
    // is left as it is.
    copy = *record;
    moveTo(copy, cell);
    copy.flip = flip;
}

void FurnitureEditor::setWidget() {
    if (!edit_) return;
    // Must come before the grid is asked, so that shadows, buttons and opacity are judged by the
    // present state of the piece.
    refreshCopy();
    const PlacementGrid grid = furniture().grid();
    shadows_->setShadow(grid, edit_->item);
    widget_->setUI(widgetPlace(), buttonsFor(grid, edit_->item, edit_->state));
    const int opacity = highlightOf(grid, edit_->item, edit_->state);
    // Passing false keeps an animated piece still while it is being edited, even at full opacity.
    edit_->sprite->shade(opacity, false);
    if (const ItemData* carried = rider())
        furniture().spriteOf(carried->uuid)->shade(opacity == FurnitureSprite::opaque ? opacity : 100);
}

bool FurnitureEditor::allows(WidgetButton button) {
    if (!edit_) return false;
    refreshCopy();
    // Worked out anew instead of read from the widget, whose buttons may be older than the last
    // change in the records.
    return buttonsFor(furniture().grid(), edit_->item, edit_->state)[button] == WidgetButtons::usable;
}

// --- Ending

void FurnitureEditor::widgetCancel() {
    if (!edit_) return;
    // The rider is found through `edit_`, so this has to happen before the reset.
    if (const ItemData* carried = rider())
        furniture().spriteOf(carried->uuid)->shade(FurnitureSprite::opaque);
    if (edit_->state == EditState::moving)
        edit_->sprite->shade(FurnitureSprite::opaque);
    else
        edit_->sprite->remove();
    // Before the reset, as the pointer leads into `edit_`.
    furniture().lift(nullptr);
    edit_.reset();
    grip_.reset();
    shadows_.reset();
    discard(widget_);
    if (Building* building = storey_.building()) building->gate().editor.reset();
    // With nothing lifted any more, this puts a moved piece and its rider back where their records
    // say.
    storey_.checkUsableItem();
}
