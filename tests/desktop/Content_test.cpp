// What no script comes by: every item, food, card and quest of the servers' world has its pictures and its
// words, in both languages and for both genders.

#include "Classes/Menu/food/FoodParts.h"
#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/Menu/quests/RewardBox.h"
#include "Classes/Menu/quests/TalkPanel.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Reward.h"
#include "Classes/floors/furniture/Furniture.h"
#include "Classes/floors/shop/StandView.h"
#include "desktop/Player.h"
#include "engine/system/Log.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::IsEmpty;

namespace {

// Starts the whole program once for each country and plays a short script, so that the tables are
// filled before the test walks through them. The walks note failures and go on, which lets one run
// name all that is wrong.
struct Content : testing::TestWithParam<const char*> {
    desktop::Program program{{.headless = true, .seed = 1, .country = GetParam(), .player = "settled"}};
    // Each country but "kr" counts as English here, "us" as well.
    const bool english = GetParam() != std::string_view("kr");

    // An empty result means that the script ran to its end. EXPECT is used because ASSERT returns
    // from its function, which a constructor does not allow.
    Content() {
        showLog(false);
        const auto script = desktop::readScript("content", "arrive");
        EXPECT_EQ(desktop::Player(program).play(script, [this] { program.launch(); }), "");
    }
    // This body runs before the member program is destroyed, so the singletons end while the
    // program is still there. The hooks are cleared so that the next country starts without them.
    ~Content() override {
        endSingletons();
        hooks() = {};
        showLog(true);
    }

    // Hangul syllables begin in UTF-8 with a byte from 0xEA to 0xED, such as 0xEB in 나, and the
    // bytes that follow lie below 0xC0, so they can't be mistaken for one. The parameter is
    // unsigned because a plain char may be negative there.
    void expectWords(std::string_view text, const std::string& of) const {
        const auto beginsHangul = [](unsigned char byte) { return byte >= 0xea && byte <= 0xed; };
        const bool wrong = text.find("No Match") != text.npos || text.find("No Name") != text.npos ||
                           (english && std::ranges::any_of(text, beginsHangul));
        EXPECT_FALSE(wrong) << of << ": " << text;
    }
    // It also lets the node go.
    void expectShown(Ref<Node> node, const std::string& of) const {
        // ASSERT leaves only this call, so a missing child does not keep its siblings from being
        // looked at.
        ASSERT_TRUE(node) << of;
        expectWords(node->text(), of);
        for (const auto& child : node->children()) expectShown(child, of);
    }

    void items() const {
        for (const ItemData& item : ItemDataManager::shared()->allList) {
            expectWords(item.nick, item.tag);
            if (const auto kind = clothingOf(item.tag)) {
                // The character after the first underscore chooses the gender: '1' gives 2, and
                // another one gives 1. It is also stored in StoreVal before the figure is made, so
                // that the two agree.
                const int gender = StoreVal::shared()->gender =
                    item.tag[item.tag.find('_') + 1] == '1' ? 2 : 1;
                const Ref<Person> figure = make<Person>(gender);
                figure->wear(*kind, item.tag);
                figure->setSitAction();
                if (item.gold_price + item.cash_price == 0) continue; // the pieces of a set have no icons
            } else {
                const Ref<FurnitureSprite> piece = make<FurnitureSprite>(item);
                piece->shade(FurnitureSprite::opaque);
                piece->touched();
            }
            expectShown(itemIcon(item), item.tag);
        }
    }

    void foods() const {
        // Foods are numbered from 1 without gaps, as the first number that standFood does not know
        // ends the walk. Each food gets a stand of its own, where it is cooked before it is sold.
        for (int food = 1; standFood(food); ++food) {
            expectWords(foodName(food), "food");
            expectShown(foodPicture(food), foodName(food));
            StandView stand(*make<Sprite>());
            stand.cook(food, [] {});
            stand.sell(food);
        }
    }

    void cards() const {
        for (const Card& card : CardManager::shared()->collection_cards)
            for (Node* side : {cloneFrontPlane(card), cloneBackPlane(card)}) expectShown(side, card.name);
    }

    void quests() const {
        QuestDataManager& table = *QuestDataManager::shared();
        for (const QuestData& quest : table.questDataVector) {
            if (!quests::isReal(quest)) continue;
            const std::string name = "quest " + std::to_string(quest.questId);
            expectWords(quest.story, name);
            for (int slot = 0; slot < 3; ++slot) {
                // A target of 0 marks a slot without a condition, which needs no words.
                if (quest.condTarget[slot] == 0) continue;
                EXPECT_NE(quest.condText[slot], "") << name;
                expectWords(quest.condText[slot], name);
            }
            // A quest may go without a reward that ofWord knows, but a reward that is known must
            // have a name.
            const auto reward = Reward::ofWord(quest.rewardItem);
            EXPECT_TRUE(!reward || !reward->name().empty()) << name;
            expectShown(make<RewardBox>(quest), name);
            // The lines of a talk count from 0 up to the first that the table lacks; a quest
            // without any makes no panel.
            for (int line = 0; table.getQuestScript_Bool(quest.questId, line); ++line)
                expectShown(make<TalkPanel>(TalkPanel::Page::ofScript(quest.questId, line)), name);
        }
    }
};

TEST_P(Content, HasItsPicturesAndWords) {
    items();
    foods();
    cards();
    quests();
    // This is asked last, because the four walks before it are what calls for the pictures.
    EXPECT_THAT(program.missing(), IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Languages, Content, testing::Values("kr", "us"));

} // namespace
