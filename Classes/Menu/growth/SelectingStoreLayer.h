#pragma once

#include "Classes/data/rules/Price.h"
#include "Classes/ui/UpperLayer.h"

class ClippedList;
class TabBar;
struct FloorKindData;

// The choice of what the empty storey becomes. Of the kinds that the level has opened, only the one whose
// turn it is can be bought.
class SelectingStoreLayer : public UpperLayer {
public:
    SelectingStoreLayer();

protected:
    void onEnter() override;

private:
    void showPage(int page);
    void addKind(const FloorKindData& kind, const std::vector<int>& built);

    void ask(const FloorKindData& kind, Price price);
    void buy(int kind, Price price);

    TabBar* tabs_;
    ClippedList* storeContainer;
};
