#pragma once

#include "Classes/ui/widgets/Controls.h"

// A row of tabs, of which one is marked. It only tells which was touched; its owner marks that one with
// `show`, or doesn't:
//
//   tabs_ = make<TabBar>(controls, TabBar::pages, tabs, [this](int tab) { showPage(tab); });
class TabBar : public engine::Node {
public:
    struct Tab {
        std::string caption;   // an interface text's tag
        std::string icon = {}; // a file, or without a folder a frame
    };
    struct Look {
        const char *plain, *marked;
        engine::Color plainInk, markedInk; // of a caption's outline
        float pitch;
        // Categories lie under the pages' tabs: they have icons, act on the press, and the marked one, which
        // reaches down into its list, doesn't act again.
        bool category = false;
        bool actsOnPress = false; // as categories do by themselves
        // For categories that differ from the rest.
        Acts categoryActs = Acts::onPress;
        bool markedActs = false;
    };
    static const Look pages, ownedPages, categories;

    // Its position is the middle of the first tab. None is marked yet.
    TabBar(Controls& controls, const Look& look, const std::vector<Tab>& tabs,
           std::function<void(int)> touched, float pitch = 0);

    void show(int index); // none for one that it hasn't
    int marked() const { return marked_; }
    // For a badge, or a tutorial's highlight.
    engine::Node* tab(int index) const { return child(index); }

private:
    void light(int index, bool on);

    int marked_ = -1;
};
