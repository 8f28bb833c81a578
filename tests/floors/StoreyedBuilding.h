/*
 * Writes one floor record for each kind asked for, then assembles storeys from them in a scroll
 * view. The records are shared, so whatever they held before is lost.
 */
#pragma once

// A building that has real storeys and nothing else.

#include "Classes/building/StoreyMaker.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"
#include "tests/ui/FakeBuilding.h"

struct StoreyedBuilding : FakeBuilding {
    CustomScrollView* view = engine::make<CustomScrollView>();
    // Declared after the view, which its constructor is given.
    Storeys all;

    // Of these kinds, from the first storey up.
    explicit StoreyedBuilding(const std::vector<int>& kinds, Storeys::Maker maker = makeStorey)
        : all(*this, *view, std::move(maker)) {
        auto& records = FloorDataManager::shared()->floors;
        records.clear();
        for (const int kind : kinds) {
            FloorData& record = records.emplace_back();
            // The record is already in the list, so numbers start at 1.
            record.floor_num = int(records.size());
            record.floor_kind = kind;
        }
        view->setSize({2200, 480});
        view->setScale(5 / 6.0f);
        view->setX(-460);
        add(view);
        // Comes last, when records and view are ready.
        all.assemble(false);
    }
    Storeys& storeys() override { return all; }
    void setMode(int mode) override {
        FakeBuilding::setMode(mode);
        // The storeys follow each change of mode too.
        all.showMode(mode);
    }
};
