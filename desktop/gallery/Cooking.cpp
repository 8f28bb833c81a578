// The four cooking games with every recipe, and what a round shows only by chance.

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/minigames/cooking/SushiScene.h"
#include "Classes/start/Atlases.h"
#include "desktop/gallery/Gallery.h"

using namespace cooking;
using namespace engine;

namespace gallery {

// Over the gallery's tabs; it is left as the game is.
static CookingGame* openGame(Node& place, int kind) {
    // Deals a fresh hand before the game is made: one of each collection card, then the tycoon.
    // The collection must be loaded and not empty, because back() is taken from it.
    CardManager& cards = *CardManager::shared();
    cards.clearCardData();
    for (const Card& guest : cards.collection_cards) cards.addCardData(guest);
    // A copy of the last card under its own uuid, by which the game is told which card is the
    // tycoon.
    Card tycoon = cards.collection_cards.back();
    tycoon.uuid = "tycoon";
    tycoon.attributeSlots = {};
    // Gives him the items of this game in order: for kind 2 they start at 2100001 + 2000 =
    // 2102001. There must be no more of them than slots.
    for (int item = 0; item < rulesOf(kind).items; ++item)
        tycoon.attributeSlots[item] = 2100001 + 1000 * kind + item;
    cards.addCardData(tycoon);

    CookingGame* game = makeGame({.kind = kind, .pulling = 100, .tycoonUuid = tycoon.uuid});
    // The Ref keeps place alive until the game closes. Removing it then empties the stage, and the
    // list returns.
    game->closed = [place = Ref(&place)] { place->remove(); };
    // Two levels up from place is the scene, so place must already be on the stage.
    place.parent()->parent()->add(game);
    return game;
}

static Show withCards(std::string name, std::function<void(Node& place)> fill) {
    return {std::move(name), [=](Node& stage) {
                // The empty layer holds the stage while tables load. It has no timer; fill, or the
                // game it opens, decides when it goes.
                auto* place = stage.put(make<Layer>(), {});
                for (Atlases atlases; atlases.loadNext();) {
                }
                loadCards(*place, [=] { fill(*place); });
            }};
}

static Show kitchen(std::string name, int kind) {
    return withCards(std::move(name), [kind](Node& place) { openGame(place, kind); });
}

// A neighbour has left the record that invites him.
static void showFriends(Node& place) {
    // The cast relies on makeGame building a SushiScene for this kind.
    auto* game = static_cast<SushiScene*>(openGame(place, sushiShop));
    StoreVal::shared()->kakaoId = "느긋한거북이";
    // The friends are loaded in the callback, so that the new record is there to be found.
    Query("insert_interaction?")
        .add("uuid", 1)
        .user()
        .add("from_id", "초밥장인해솔")
        .add("message", 7)
        .send({.owner = game, .done = [game](const std::string&) { game->loadAvatarData(); }});
    game->run(act::forever(later(1, [game] { game->createFriendAvatar(); })));
}

static void showSkills(Node& place) {
    place.add(make<ColorLayer>(Color{255, 227, 230}));
    for (int skill = skillTime; skill <= skillSuccess; ++skill) {
        // The skill doubles as an index into the collection, which must hold more than
        // skillSuccess cards.
        const Look look(CardManager::shared()->collection_cards[skill]);
        Person* customer = place.put(make<Person>(look.gender),
                                     {.at = {130 + 170.0f * float(skill - skillTime), 200}, .z = 2});
        customer->createAvatar(look);
        showSkill(place, *customer, Skill(skill), false);
    }
    place.run(act::sequence({act::delay(2), act::removeSelf()}));
}

static const Page page{"Cooking",
                       {
                           kitchen("doughnuts", doughnutShop),
                           kitchen("gimbap", gimbapShop),
                           kitchen("sushi", sushiShop),
                           kitchen("toast", toastShop),
                           withCards("friends at the counter", showFriends),
                           withCards("skills", showSkills),
                       }};

} // namespace gallery
