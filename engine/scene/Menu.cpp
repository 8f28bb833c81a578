/*
 * An item shows one of up to three pictures by its state, and a menu follows one finger across its
 * items. A press on an item takes the touch, moves hand the selection from item to item, and the
 * release chooses the one selected last. touch_ and selected_ belong together: dropTouch() clears
 * both and ends the check for a lost release.
 */
#include "engine/scene/Menu.h"

#include "engine/scene/ScrollView.h"

#include <ranges>

namespace engine {

MenuItem::MenuItem(Node* normal, Node* pressed, Node* disabled, Chosen chosen) : chosen_(std::move(chosen)) {
    setAnchor(0.5f, 0.5f);
    passOpacity(true);
    passColor(true);
    setNormal(normal);
    setPressed(pressed);
    setDisabled(disabled);
}

void MenuItem::setNormal(Node* picture) {
    set(normal_, picture);
    if (picture) setSize(picture->size());
}
void MenuItem::setPressed(Node* picture) { set(pressed_, picture); }
void MenuItem::setDisabled(Node* picture) { set(disabled_, picture); }

void MenuItem::set(Ref<Node>& slot, Node* picture) {
    const Ref<Node> last = std::exchange(slot, picture);
    // One node may serve in several slots, so it is removed only when none of them holds it after
    // the exchange.
    const bool used = last == normal_ || last == pressed_ || last == disabled_;
    if (last && !used) last->remove();
    if (picture) {
        picture->setAnchor(0, 0);
        picture->setPosition(0, 0);
        // Below the captions, which may have been added before a new picture came.
        add(picture, -1);
    }
    showPicture();
}

void MenuItem::showPicture() {
    const Ref<Node>& wanted = !enabled_ ? disabled_ : isPressed_ ? pressed_ : normal_;
    // A missing picture is replaced by the normal one. Comparing nodes rather than slots keeps a
    // shared picture visible.
    const Node* shown = wanted ? wanted : normal_;
    for (Node* picture : {normal_.get(), pressed_.get(), disabled_.get()}) {
        if (picture) picture->setVisible(picture == shown);
    }
}

void MenuItem::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled && isPressed_) unpress();
    showPicture();
}

void MenuItem::press() {
    isPressed_ = true;
    showPicture();
}

void MenuItem::unpress() {
    isPressed_ = false;
    showPicture();
}

void MenuItem::choose() {
    // A copy: the function may give the item another one.
    if (const Chosen chosen = chosen_) chosen(*this);
}

Menu::Menu(std::vector<MenuItem*> items) {
    setPosition(size().w / 2, size().h / 2);
    passOpacity(true);
    passColor(true);
    for (size_t i = 0; i < items.size(); ++i) add(items[i], static_cast<int>(i));
}

void Menu::setSwallows(bool swallows) {
    if (swallows == swallows_) return;
    swallows_ = swallows;
    // A listener keeps the flag it was made with, so one in use is replaced, and the touch it
    // followed is given up first. Outside the scene, onEnter() will read the new flag.
    if (!inScene()) return;
    dropTouch();
    stopListening(listening_);
    listenToTouches();
}

void Menu::onEnter() {
    Layer::onEnter();
    listenToTouches();
}

void Menu::onExit() {
    Layer::onExit();
    dropTouch();
}

void Menu::listenToTouches() {
    SingleTouchListener finger;
    finger.began = [this](Touch& touch) { return touchBegan(touch); };
    finger.moved = [this](Touch& touch) { touchMoved(touch); };
    finger.ended = [this](Touch& touch) { touchEnded(touch); };
    finger.cancelled = [this](Touch& touch) { touchCancelled(touch); };
    finger.swallows = swallows_;
    listening_ = listen(std::move(finger));
}

bool Menu::takes(const MenuItem& item) const {
    return enabled_ && item.parent() == this && item.enabled() && item.shown();
}

MenuItem* Menu::itemAt(Vec2 world) const {
    if (ScrollView::clipsAway(*this, world)) return nullptr;
    const auto all = children();
    // From the topmost down; an item that takes no touches lets the search go on to those below
    // it. The point is tested in the item's own space.
    for (const auto& child : std::views::reverse(all)) {
        auto* item = dynamic_cast<MenuItem*>(child.get());
        if (!item || !takes(*item)) continue;
        if (Rect{0, 0, item->size().w, item->size().h}.contains(item->toNode(world))) return item;
    }
    return nullptr;
}

void Menu::select(MenuItem* item) {
    if (item == selected_) return;
    // The selection changes before the items are told, so their overrides already see the new one;
    // the reference keeps the last item alive meanwhile.
    const Ref<MenuItem> last = std::exchange(selected_, item);
    if (last) last->unpress();
    if (item) item->press();
}

static constexpr std::string_view lostTouch = "lost touch";

bool Menu::touchBegan(Touch& touch) {
    // A second finger is refused while the first is down. One that was lifted unheard no longer
    // blocks the menu.
    if (touch_ && touch_->down()) return false;
    dropTouch();
    MenuItem* item = itemAt(touch.at());
    if (!item) return false;
    touch_ = &touch;
    select(item);
    // No release comes while the events are switched off, but the item must not stay pressed.
    schedule(lostTouch, 0, [this](float) {
        // touch_ is set here, because dropTouch() clears it and ends this check together.
        if (!touch_->down()) dropTouch();
    });
    return true;
}

void Menu::touchMoved(Touch& touch) { select(itemAt(touch.at())); }

void Menu::touchEnded(Touch& touch) {
    // Only a finger that moved is looked up again: an item that moved under a still one stays chosen.
    if (touch.at() != touch.last()) select(itemAt(touch.at()));
    // Held by a reference of its own, as dropTouch() clears the selection. Choosing comes last,
    // when the menu is ready for another touch and uses nothing of its own afterwards, whatever
    // the function does. The item is tested again because it may have been disabled, hidden or
    // taken out since it was selected.
    const Ref<MenuItem> item = selected_;
    dropTouch();
    if (item && takes(*item)) item->choose();
}

void Menu::touchCancelled(Touch&) { dropTouch(); }

void Menu::dropTouch() {
    select(nullptr);
    touch_ = nullptr;
    unschedule(lostTouch);
}

} // namespace engine
