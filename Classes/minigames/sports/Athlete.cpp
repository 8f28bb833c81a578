/*
 * Assembles a sports figure from a body picture, a mirrored head with a face, and hair borrowed
 * from an ordinary avatar. Costume and gender choose the series of body pictures, and the costume
 * also indexes the tables of places. The body is animated by its caller with what poses() gives,
 * whereas head and back hair have different parents and are moved together through moveHead().
 */
#include "Classes/minigames/sports/Athlete.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"

using namespace engine;

namespace {

// Styles without places for back hair keep zeros there. The z orders the front hair among the
// head's children, where the face has 0.
struct HairPlaces {
    std::string_view id;
    Vec2 front;
    std::array<Vec2, 2> back{}; // by costume
    int z = 3;
};

constexpr HairPlaces hairPlaces[] = {
    {"hair_001", {73, 101}, {{{150, 240}, {180, 225}}}},
    {"hair_002", {69, 104}, {{{150, 230}, {165, 225}}}},
    {"hair_003", {74, 89}, {{{150, 235}, {165, 235}}}},
    {"hair_004", {75, 104}},
    {"hair_005", {72, 118}},
    {"hair_006", {76, 116}},
    {"hair_007", {71, 110}},
    {"hair_101", {71.5f, 81}, {{{150, 235}, {172.5f, 217.5f}}}},
    {"hair_102", {75, 82.5f}, {{{150, 235}, {180, 217.5f}}}},
    {"hair_103", {74, 48}, {{{150, 210}, {180, 195}}}, 1},
    {"hair_104", {73, 48}, {{{150, 210}, {180, 195}}}},
    {"hair_105", {82.5f, 67.5f}, {{{150, 200}, {180, 195}}}},
};
// By costume, in the order of the enum: batter, then golfer.
constexpr Vec2 headPlaces[] = {{150, 240}, {180, 225}};

// Not quite those of a walking figure.
Color skinOf(int number) {
    constexpr Color skins[] = {
        {230, 219, 218}, {201, 178, 176}, {255, 241, 206}, {255, 230, 167}, {239, 193, 139}, {255, 255, 236},
        {188, 130, 108}, {157, 90, 66},   {130, 100, 99},  {131, 94, 76},   {239, 177, 118}, {216, 136, 60},
        {255, 255, 255}, {255, 255, 255}, {252, 234, 255}, {255, 205, 223}, {237, 167, 164}, {255, 211, 198},
        {218, 174, 163}, {125, 74, 63},   {181, 126, 255}, {81, 166, 255},  {166, 204, 255}, {139, 211, 115}};
    // Numbers above 100 stand for the player's own skin. The table counts from 1 to 24; anything
    // else gives white, so 0 leaves the head picture untinted.
    if (number > 100) number = StoreVal::shared()->skin_index;
    return number >= 1 && number <= int(std::size(skins)) ? skins[number - 1] : white;
}

} // namespace

Athlete::Athlete(Costume costume, const Look& look)
    : series_(std::string(costume == batter ? "Baseball_" : "Golf_") +
              (look.gender == genderMale ? "Male_" : "Female_")) {
    // Relies on series_ being set already: a male batter starts with "Baseball_Male_1.png".
    setPicture(pose(1));
    setScale(storeyScale);
    head_ = put(make<Sprite>(pictures().frame("Head.png")), {.at = headPlaces[costume], .z = 1});
    head_->setScaleX(-1);
    head_->setColor(skinOf(look.skin));
    head_->put(Face::create(look.gender, look.items[slotFace]), {.at = middleOf(*head_), .z = 0});
    wearHair(costume, look);
}

void Athlete::wearHair(Costume costume, const Look& look) {
    const auto places = std::ranges::find(hairPlaces, look.items[slotHair], &HairPlaces::id);
    // A style without an entry leaves the figure bald, and backHair_ null.
    if (places == std::end(hairPlaces)) return;
    // A figure knows how to dye it.
    auto* model = make<Person>(look.gender);
    // The model is never shown; it is dressed and dyed just to hand over its two pieces of hair.
    model->wear(makeClothes(ClothingKind::Hair, look.gender, places->id));
    model->changedHairColor(look.hairColor);
    head_->put(model->frontHair(), {.at = places->front, .z = places->z});
    backHair_ = put(model->backHair(), {.at = places->back[costume]});
    if (backHair_) backHair_->setScaleX(-1);
}

Frame Athlete::pose(int number) const { return pictures().frame(series_ + std::to_string(number) + ".png"); }

Action Athlete::poses(int first, int last, float secondsEach) const {
    // Both ends are included: poses(2, 6, 0.1f) shows five pictures in half a second.
    FrameAnimation animation{.seconds = secondsEach};
    for (int number = first; number <= last; ++number) animation.frames.push_back(pose(number));
    return act::frames(std::move(animation));
}

// The motion has to be relative, as the two parts stand at different places; an absolute move
// would bring them to one spot.
void Athlete::moveHead(const Action& motion) {
    for (Node* part : {static_cast<Node*>(head_.get()), backHair_.get()}) {
        if (!part) continue;
        part->stopActions();
        part->run(motion);
    }
}
