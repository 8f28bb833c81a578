#pragma once

#include "Classes/Menu/account/StarterLook.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/Sprite.h"

class Person;

// The new player's figure, and beside it four columns of tiles that change it.
class AvatarMaker : public engine::Layer {
public:
    AvatarMaker();

    Look look() const { return choice_.look(); }
    // The columns scroll by themselves; who owns the screen tells of taps.
    void setTouchEnabled(bool enabled);
    void tapped(engine::Vec2 place);

private:
    enum Kind { Gender, HairColor, Face, Outfit };
    struct Column {
        engine::Node* list;
        engine::ScrollView* scroll;
        engine::Sprite* selected; // its header, shown while it is the one
    };

    void addColumn(Kind kind);
    engine::Sprite* addHeader(Kind kind, bool selected);
    void select(int column);
    int tileAt(int column, engine::Vec2 place) const;
    void choose(Kind kind, int number);

    void createPerson();
    void wear(AvatarSlot slot);
    void fillTiles();
    void fill(engine::Node& tile, Kind kind) const;

    StarterChoice choice_;
    std::array<Column, 4> columns_{};
    Person* previewPerson_ = nullptr;
};
