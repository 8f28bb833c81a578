#pragma once

#include "Classes/data/rules/Price.h"
#include "Classes/ui/UpperLayer.h"

class ClippedList;
class DialogPanel;
class TabBar;
struct FloorKindData;

// The choice of what the empty storey becomes. Of the kinds that the level has opened, only the one whose
// turn it is can be bought. Tabs and close button go on working beside its boxes.
class SelectingStoreLayer : public UpperLayer {
public:
    SelectingStoreLayer();

protected:
    void onEnter() override;
    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;

private:
    void showPage(int page);
    void addKind(const FloorKindData& kind, const std::vector<int>& built);

    DialogPanel* openBox(const std::string& title, const char* yes, std::function<void()> then);
    void closeBox();
    void ask(const FloorKindData& kind, Price price);
    void buy(int kind, Price price);
    void offerExchange(bool diamonds);

    TabBar* tabs_;
    ClippedList* storeContainer;
    Controls kinds_;
    DialogPanel* box_ = nullptr;
};
