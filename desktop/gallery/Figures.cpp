// People in their clothes, who leave the stage after a while.

#include "Classes/avatar/Person.h"
#include "Classes/avatar/gestures/Gestures.h"
#include "Classes/avatar/gestures/GesturesStanding.h"
#include "desktop/gallery/Gallery.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"

using namespace engine;

namespace gallery {

// Gender 1 gives _0 and any other _1, then the number in at least two digits: ("top", 1, 7)
// becomes top_007 and ("hair", 2, 12) becomes hair_112.
static std::string id(const char* kind, int gender, int number) {
    return std::string(kind) + (gender == 1 ? "_0" : "_1") + (number < 10 ? "0" : "") +
           std::to_string(number);
}

// With set 0 each piece is drawn at random. With a set, the pieces that belong to sets are fixed
// and the rest are still drawn. The atlases are asked for first, as the clothes take their
// pictures from them.
Person* somePerson(int gender, int set) {
    for (const char* atlas : {"Character", "top_atlas", "bottom_atlas", "shoes_atlas", "hair_atlas",
                              "8.Face/M_Face", "8.Face/W_Face"})
        pictures().loadAtlas("Avatar/" + std::string(atlas) + ".plist");
    struct Shelf {
        ClothingKind kind;
        const char* name;
        int men, women;                     // how many there are
        int menInSets = 0, womenInSets = 0; // the piece of the first set, if they have any
    };
    // The pieces of sets lie beyond the range that is drawn from: men's tops are drawn from 1 to
    // 64, and their sets start at 65. Hair and face have no such start and keep the default 0.
    static constexpr Shelf shelves[] = {{ClothingKind::Hair, "hair", 7, 5},
                                        {ClothingKind::Face, "face", 14, 14},
                                        {ClothingKind::Top, "top", 64, 66, 65, 67},
                                        {ClothingKind::Bottoms, "bottoms", 46, 33, 47, 35},
                                        {ClothingKind::Shoes, "shoes", 46, 46, 47, 47}};
    const bool man = gender == 1;
    auto* person = make<Person>(gender);
    for (const Shelf& shelf : shelves) {
        const int first = man ? shelf.menInSets : shelf.womenInSets;
        // Set 3 gives a man top 65 + 3 - 1 = 67 and a woman bottoms 35 + 3 - 1 = 37. Where first
        // is 0, as for hair, the dice decide even within a set.
        const int number = set && first ? first + set - 1 : dice().between(1, man ? shelf.men : shelf.women);
        person->wear(makeClothes(shelf.kind, gender, id(shelf.name, gender, number)));
    }
    person->changedSkinColor(dice().between(1, 19));
    person->changedHairColor(dice().between(1, 12));
    // A hat comes with sets alone and takes its number from the set: set 3 for a woman is set_103.
    if (set) person->wearHat(id("set", gender, set));
    return person;
}

// In rows, each a little later than the one before, so that they don't move as one.
static Show people(std::string name, int count, int columns, std::function<Person*(int)> create,
                   std::function<void(Person&, int)> begin) {
    return {
        std::move(name), [=](Node& stage) {
            auto* place = make<ColorLayer>(Color{226, 236, 224});
            stage.add(place);
            // The twelve seconds include the staggered start of the figures.
            place->run(act::sequence({act::delay(12), act::removeSelf()}));
            // The rows come from a whole division, so count should be a multiple of columns. 24
            // people in 8 columns get cells of 160 by 240.
            const float width = 1280.0f / float(columns), height = 720.0f / float(count / columns);
            for (int i = 0; i < count; ++i) {
                Person* one = create(i);
                // The tighter side decides, so that a figure fits its cell: for 160 by 240 that is
                // 240 / 330, about 0.73, rather than 160 / 170.
                one->rootNode()->setScale(std::min(height / 330, width / 170));
                // Centred in the column, with rows from the top down: in cells 240 high the rows
                // stand at y = 502, 262 and 22.
                one->setPosition(width * (float(i % columns) + 0.5f), 742 - height * float(i / columns + 1));
                place->add(one);
                // The delay grows by 0.13 seconds for each figure, so the last of 24 begins after
                // 2.99. The callback copies begin and the pointer, since it runs long after this
                // function has returned.
                one->run(act::sequence({act::delay(0.13f * float(i)), act::call([=] { begin(*one, i); })}));
            }
        }};
}

// Stands, walks and sits in turn, so neighbours differ.
static void pose(Person& person, int number) {
    switch (number % 3) {
    case 0:
        return person.setStopAnim();
    case 1:
        return person.setWalkAction(1);
    default:
        return person.setSitAction();
    }
}

// Those that no screen plays.
static void spareGesture(Person& person, int number) {
    // Holds the gestures that can be called without arguments. Numbers past its end fall to the
    // two calls below: of twenty figures, 18 is even and gets the mirrored order, 19 is odd and
    // gets golf.
    static constexpr void (Person::*spare[])() = {&Person::playCatchBall,
                                                  &Person::playCatchBall2,
                                                  &Person::playCatchBall3,
                                                  &Person::battingAction,
                                                  &Person::battingReadyAction,
                                                  &Person::re_walk,
                                                  &Person::re_sit,
                                                  &Person::orderAction_employee,
                                                  &Person::minigameFunnyAction,
                                                  &Person::setAngryAction,
                                                  &Person::setStandAction,
                                                  &Person::startSwimmingAction,
                                                  &Person::setSwimmingAction1,
                                                  &Person::setSwimmingAction2,
                                                  &Person::setSwimmingAction3,
                                                  &Person::swimming_left,
                                                  &Person::setEndingAction2,
                                                  &Person::setJumpAction1};
    // Set for each figure, before the gesture starts.
    person.setTag(3); // the seconds of a swim
    if (number < int(std::size(spare)))
        std::invoke(spare[number], person);
    else if (number % 2)
        person.setGolfAction1();
    else
        playMirrored(*person.rootNode(), gestures::orderAction1, person.gender);
}

// The numbers passed to somePerson choose who wears a set. In the crowd it is every fifth: i = 4,
// 9, 14 and 19 wear sets 1, 3, 5 and 7. Among the seated, 12 to 15 wear sets 4 to 7. The page of
// sets has nine men above and nine women below, and the moods show eight faces for each gender.
static const Page figures{
    "Figures",
    {
        people(
            "a crowd", 24, 8, [](int i) { return somePerson(1 + i % 2, i % 5 == 4 ? 1 + i / 5 * 2 : 0); },
            pose),
        people(
            "sets", 18, 9, [](int i) { return somePerson(1 + i / 9, 1 + i % 9); },
            [](Person& person, int) { person.setStopAnim(); }),
        people(
            "walking", 16, 8, [](int i) { return somePerson(1 + i % 2); },
            [](Person& person, int) { person.setWalkAction(1); }),
        people(
            "seated", 16, 8, [](int i) { return somePerson(1 + i % 2, i > 11 ? i - 8 : 0); },
            [](Person& person, int) {
                // Seated first; the random gesture then starts from that pose.
                person.setSitAction();
                person.person_random_sitAction();
            }),
        people(
            "moods", 16, 8, [](int i) { return somePerson(1 + i / 8); },
            [](Person& person, int i) { person.faceAction(1 + i % 8); }),
        people(
            "spare gestures", 20, 10, [](int i) { return somePerson(1 + i % 2); }, spareGesture),
    }};

} // namespace gallery
