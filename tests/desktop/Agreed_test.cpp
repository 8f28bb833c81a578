/*
 * Checks the lines that tell where the game's records and the servers' records of one player
 * differ. The fixture fills the game from the servers' own answers, so both sides start out equal.
 * Each test then changes one side or the other and compares the lines that come back.
 */
#include "desktop/Agreed.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Session.h"
#include "tests/data/Game.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::MatchesRegex;

namespace {

// The game holds all that the servers have of the player.
struct Agreed : OnlineTest {
    Agreed() {
        // The letter is set before the first question, so that it is already among what the
        // servers answer.
        servers.set("mail", "24 500 9");
        Cabinet& cabinet = *Cabinet::shared();
        cabinet.set_user_data(ask("user_info?"), true);
        cabinet.set_ingredient_data(ask("ingredient_info?"));
        cabinet.set_quest_data(ask("get_quest?"));
        cabinet.set_card_data(ask("user_card?"));
        cabinet.set_furniture_data(ask("inventory_all?"));
        cabinet.set_interaction_data(ask("interaction?"));
        FloorDataManager::shared()->setFloorData(ask("floor?"));
    }

    // Sends one question for the player and waits for its body. The callback writes to a local
    // variable by reference, so settle() has to bring the answer before this returns; without an
    // answer the text stays empty.
    static std::string ask(const char* operation) {
        std::string answer;
        Query(operation).user().send({.done = [&](const std::string& body) { answer = body; }});
        settle();
        return answer;
    }
    std::vector<std::string> differences() { return desktop::differences(*servers.player()); }
};

} // namespace

// The empty result at the start shows that the later lines come from the changes alone. Five
// changes are made in the game and two on the servers, and each gives one line. ElementsAre also
// holds the order, which is alphabetical from card to storey.
TEST_F(Agreed, names_each_difference) {
    EXPECT_THAT(differences(), IsEmpty());

    StoreVal::shared()->TotalMoney = 5;
    // The servers keep 11 for this piece, so the line has posx=10 for the game and posx=11 for the
    // servers.
    ItemDataManager::shared()->getItemData_Floor("Casher", 1)->posx = 10;
    CardManager::shared()->getCard_cId(1000001)->used = 1;
    FloorDataManager::shared()->floors[0].expansion = "1";
    ConsumerManager::shared()->slots = {{.cardUuid = "77"}};
    servers.set("mail", "25 3 9");
    servers.set("quest", "7 1");
    EXPECT_THAT(differences(),
                ElementsAre(MatchesRegex("card .* used=1 .* in the game and .* used=0 .*"),
                            "gold is 5 in the game and 20000 on the servers",
                            MatchesRegex("item .* tag=Casher .* posx=10 .* in the game and .* posx=11 .*"),
                            MatchesRegex("mail or work .* is missing in the game and type=25 flag=3 .*"),
                            "quest 7 is missing in the game and state=1 on the servers",
                            "regular 1 is 77 in the game and 0 on the servers",
                            MatchesRegex("storey 1 .* expansion=1 .* in the game and .* expansion=0 .*")));
}

// The tables of the game are emptied here with f_removeAllFile, yet no line is expected. The
// bread, 100 against 1, shows that the player's own figures are still compared, so the empty
// result is not for want of looking.
TEST_F(Agreed, compares_only_what_is_the_players_during_a_visit) {
    session().begin("friend", false);
    Cabinet::shared()->f_removeAllFile();
    EXPECT_THAT(differences(), IsEmpty());
    servers.set("bread", "1");
    EXPECT_THAT(differences(), ElementsAre("bread is 100 in the game and 1 on the servers"));
}
