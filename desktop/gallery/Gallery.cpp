/*
 * Builds the scene in which shows are chosen and played. Pages enter a common list as they are
 * constructed, and once the interface texts have arrived each gets a tab. A tab fills the list
 * layer with buttons, and a button runs its show on the stage layer. The children of the stage are
 * the one sign that a show is on: while there are any, the list stays hidden.
 */
#include "desktop/gallery/Gallery.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/start/Atlases.h"
#include "engine/scene/Label.h"
#include "engine/scene/Menu.h"

using namespace engine;

namespace gallery {

// Built on first use, because pages in other files are constructed before main in no fixed order
// and need the vector by then. The tabs follow that order.
static std::vector<const Page*>& pages() {
    static std::vector<const Page*> all;
    return all;
}

Page::Page(std::string title, std::vector<Show> content) : name(std::move(title)), shows(std::move(content)) {
    // Keeps the address, so a page must stay where it is for the whole run, as a static one does.
    pages().push_back(this);
}

static MenuItem* button(const std::string& text, Color color, std::function<void()> tapped) {
    constexpr Size size{240, 44};
    auto* face = make<ColorLayer>(color, size);
    auto* label = make<Label>(text, "", 18);
    label->setTextColor(black);
    label->setPosition(size.w / 2, size.h / 2);
    face->add(label);
    return make<MenuItem>(face, nullptr, [tapped = std::move(tapped)](MenuItem&) { tapped(); });
}

static Menu* menuOn(Node& place) {
    auto* menu = make<Menu>();
    menu->setPosition(0, 0);
    place.add(menu);
    return menu;
}

// A button for each show of the page. They are hidden, and take no touch, while one is on.
static void open(const Page& page, Node& list, Node& stage) {
    constexpr int rows = 11;
    list.removeAll();
    // Changing the page also ends a show that is still on.
    stage.removeAll();
    Menu* menu = menuOn(list);
    for (int i = 0; i < int(page.shows.size()); ++i) {
        const Show& show = page.shows[i];
        // Refers to the show inside its page, which outlives the button.
        MenuItem* item = button(show.name, white, [&show, &stage] { show.show(stage); });
        // Fills columns of eleven from the top: number 12 is the second in the next column, at x =
        // 382 and y = 556.
        item->setPosition(130 + 252.0f * float(i / rows), 610 - 54.0f * float(i % rows));
        menu->add(item);
    }
    // Runs each frame. The timer sits on the menu, which removeAll discards when another page is
    // opened.
    menu->schedule("rest", 0, [&](float) { list.setVisible(stage.childCount() == 0); });
}

static void showPages(Node& list, Node& stage, Node& tabs) {
    Menu* menu = menuOn(tabs);
    // Up to five tabs keep their size; eight shrink to 0.625. Without pages the division gives
    // infinity, and min turns it into 1.
    const float share = std::min(1.0f, 5.0f / float(pages().size())); // so that all tabs fit
    for (size_t i = 0; i < pages().size(); ++i) {
        const Page& page = *pages()[i];
        // The captured names are references themselves, so the callback reaches the page and the
        // layers and not locals of this loop.
        MenuItem* tab = button(page.name, {250, 214, 130}, [&] { open(page, list, stage); });
        tab->setScale(share);
        tab->setPosition((130 + 252.0f * float(i)) * share, 690);
        menu->add(tab);
    }
    if (!pages().empty()) open(*pages().front(), list, stage);
}

Scene* scene() {
    for (Atlases atlases; atlases.loadNext();) continue;
    auto* scene = make<Scene>();
    scene->add(make<ColorLayer>(Color{214, 224, 210}));
    auto *list = make<Layer>(), *stage = make<Layer>(), *tabs = make<Layer>();
    // The tabs are added last, above the stage, so that they stay within reach during a show.
    for (Layer* layer : {list, stage, tabs}) scene->add(layer);
    Query("get_ui_text?")
        .add("lang", StoreVal::shared()->device_language)
        .send({.owner = scene, .done = [list, stage, tabs](const std::string& body) {
                   Cabinet::shared()->set_UIText_data(body);
                   showPages(*list, *stage, *tabs);
               }});
    return scene;
}

} // namespace gallery
