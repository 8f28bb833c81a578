/*
 * Builds a row of tabs, each a node with two complete faces, plain and marked, of which one shows
 * at a time. The constructor draws both and adds a control per tab, which passes the tab's index
 * to the owner's function. Marking goes the other way: the owner calls `show`, which switches
 * faces through `light`. `show` shares `marked_` with the controls' functions, which hold a bare
 * `this`, so the bar must live as long as they can be called.
 */
#include "Classes/ui/widgets/TabBar.h"

#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

const TabBar::Look TabBar::pages{"UI/Dialog/MainStore_Tab_Non_1.png",
                                 "UI/Dialog/MainStore_Tab_Select_1.png",
                                 {132, 102, 86},
                                 {135, 22, 26},
                                 150};
const TabBar::Look TabBar::ownedPages{"UI/Dialog/MainStore_Tab_Non_1.png",
                                      "UI/Dialog/MainStore_Tab_Select_2.png",
                                      {132, 102, 86},
                                      {217, 98, 41},
                                      150};
const TabBar::Look TabBar::categories{
    "UI/Dialog/MainStore_Tab_Non_2.png", "UI/Dialog/MainStore_Tab_Select_3.png", white, white, 140, true};

enum { plainFace, markedFace };
constexpr float markedDrop = 6.5f, margin = 8;

static void addCaption(Sprite& face, const TabBar::Tab& tab, Color ink) {
    const auto [w, h] = face.size();
    face.put(fitted(textLabel(tab.caption, rimmed(24, ink)), w - 2 * margin), {.at = {w / 2, h / 2 - 2}});
}

static void addCaptionAndIcon(Sprite& face, const TabBar::Tab& tab, Color ink, float y) {
    const float w = face.size().w;
    auto* icon = make<Sprite>(tab.icon.find('/') == std::string::npos ? pictures().frame(tab.icon)
                                                                      : pictures().file(tab.icon));
    Label* caption =
        textLabel(tab.caption, {.size = 22, .color = {68, 58, 71}, .outline = ink, .outlineWidth = 3});
    const float half = icon->size().w / 2;
    // On a face 140 wide with an icon 40 wide, a caption of 60 leaves the icon at 95. One of 100
    // would push it to 128, but it stops at 117 to stay on the face, and the caption shrinks to
    // the 89 that are left.
    const float iconX = std::min(std::max(w / 2 + 25, margin + caption->size().w + half), w - half - 3);
    face.put(icon, {.at = {iconX, y}});
    face.put(fitted(caption, iconX - half - margin), {.at = {margin, y}, .anchor = byLeft});
}

static Sprite* makeFace(const TabBar::Look& look, const TabBar::Tab& tab, bool marked, float pitch) {
    auto* face = sprite(marked ? look.marked : look.plain);
    const auto [w, h] = face->size();
    face->setSize({std::min(w, pitch), h});
    const Color ink = marked ? look.markedInk : look.plainInk;
    // The plain face sits `markedDrop` higher in its tab than the marked one, so its icon and
    // caption go that much lower within it: on pictures of one height they stay put when the tab
    // is marked.
    if (look.category)
        addCaptionAndIcon(*face, tab, ink, h * 0.6f - (marked ? 0 : markedDrop));
    else
        addCaption(*face, tab, ink);
    return face;
}

TabBar::TabBar(Controls& controls, const Look& look, const std::vector<Tab>& tabs,
               std::function<void(int)> touched, float pitch) {
    if (pitch == 0) pitch = look.pitch;
    for (int index = 0; index < int(tabs.size()); ++index) {
        Sprite* plain = makeFace(look, tabs[index], false, pitch);
        Sprite* marked = makeFace(look, tabs[index], true, pitch);
        const auto [w, h] = marked->size();
        const float drop = look.category ? markedDrop : 0;
        Node* tab = put(make<Node>(),
                        {.at = {pitch * float(index), -drop}, .anchor = Vec2{0.5f, 0.5f}, .tag = index});
        tab->setSize({w, h});
        tab->put(plain, {.at = {w / 2, h / 2 + drop}, .tag = plainFace});
        tab->put(marked, {.at = {w / 2, h / 2}, .tag = markedFace});
        light(index, false);

        Control& control = controls.add({.picture = tab, .tapped = [touched, index] { touched(index); }});
        if (look.actsOnPress) control.acts = Acts::onPress;
        if (look.category) {
            control.acts = look.categoryActs;
            if (!look.markedActs) control.enabled = [this, index] { return index != marked_; };
        } else {
            // A held tab shows its marked face before the owner decides; otherwise it goes by
            // `marked_`, which `show` alone changes.
            control.look = [this, index](Node&, bool pressed) { light(index, pressed || index == marked_); };
        }
    }
}

void TabBar::show(int index) {
    light(marked_, false);
    light(marked_ = index, true);
}

void TabBar::light(int index, bool on) {
    if (const Node* found = index < 0 ? nullptr : tab(index)) {
        found->child(plainFace)->setVisible(!on);
        found->child(markedFace)->setVisible(on);
    }
}
