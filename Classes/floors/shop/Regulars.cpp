/*
 * Stages the show of a regular. greetRegular darkens the shop and rolls the luck once; then timers
 * carry it on: after 10_f patron_effect plays the pictures, and 50_f later patron_time_del closes
 * with a line and a notice. The skill itself is applied at the start and doesn't wait for the
 * show. Without a seller there is neither roll nor skill, only a grumble and the way out.
 */
#include "Classes/floors/shop/Regulars.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/CustomerReports.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/Skills.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/Particles.h"

using namespace engine;
using Status = Customer::Status;
using Timer = Customer::Timer;

namespace {

constexpr Vec2 middleOfStorey{1100, 330};
enum { zShade = 1000, zRegular, zSparkles };

// Rolled once and captured by value in the timers, so the pictures, the line and the notice agree
// with the skill that was applied.
struct Luck {
    bool jackpot;
    int level;
};

void darken(VozaziFloor& shop) {
    // The shade is full after 10_f, just when patron_effect starts, and gone by 10 + 40 + 5 =
    // 55_f, before the line at 60_f.
    playShow(
        *shop.objectLayer(),
        {{.picture = "Floor/FloorInfo/All_Shadow.png",
          .place = middleOfStorey,
          .z = zShade,
          .opacity = 0,
          .tracks = {{act::fadeTo(10_f, 100), act::delay(40_f), act::fadeTo(5_f, 0), act::removeSelf()}}}});
}

void playBehind(Person& figure, const std::string& file, std::string_view sequence, const Placing& how) {
    // Callers must give both `z` and `anchor`, which are read without a test. The scene is a child
    // of the figure, and a negative z draws it behind.
    if (Node* scene = playSceneOnce(figure, "Effect/Guest/" + file, sequence, how.at, *how.z).node)
        scene->setAnchor(*how.anchor);
}

void talkAndLeave(Customer& regular) {
    static constexpr std::string_view lines[] = {"cafe_talk1", "cafe_talk2"};
    regular.figure->setStopAnim();
    regular.sayOneOf(lines);
    regular.gesture(Customer::Mood::grumbling);
    regular.onlyAfter(Timer::leave, 2, moveOut);
}

// The close of the show: it says its line, and the player is told what it has done.
void patron_time_del(Customer& regular, Luck luck) {
    regular.setStatus(Status::none);
    const ShopSkill* skill = ShopSkill::of(regular.skill);
    if (!skill) return;
    const std::string stem = "regular_skill" + std::to_string(regular.skill) + "_";
    const std::string tags[] = {stem + "1", stem + "2", stem + "3", stem + "4", stem + "5", stem + "6"};
    // A jackpot picks from tags 1 and 2, otherwise the choice is from 3 to 6. The views point into
    // `tags`, which must outlive them.
    const std::vector<std::string_view> lines(tags + (luck.jackpot ? 0 : 2), tags + (luck.jackpot ? 2 : 6));
    regular.sayOneOf(lines);
    std::string notice = luck.jackpot
                             ? textOf(stem + "info", {{"_", "\n"}})
                             : textOf(stem + "info2", {{"_", "\n"}, {"@@@", skill->strength(luck.level)}});
    if (!notice.empty()) session().enqueue_alert_message(std::move(notice));
}

void patron_effect(Customer& regular, Luck luck) {
    Person& figure = *regular.figure;
    figure.setStopAnim();
    figure.set_patron_action();
    regular.after(Timer::show, 50_f, [luck](Customer& same) { patron_time_del(same, luck); });
    regular.after(Timer::leave, 2, moveOut);

    const std::string kind = luck.jackpot ? "Jackpot" : "Normal";
    if (Particles* sparkles = Particles::file("Effect/Guest/EF_" + kind + "BG.plist")) {
        sparkles->setDuration(2.5f);
        sparkles->run(act::sequence({act::delay(2.5f), act::removeSelf()}));
        // They hang on the shop's layer and not on the figure, so they don't depend on the
        // regular, whose leaving is due after 2 s while they last 2.5 s.
        regular.shop.objectLayer()->put(sparkles, {.at = middleOfStorey, .z = zSparkles});
    }
    if (const ShopSkill* skill = ShopSkill::of(regular.skill)) {
        const std::string scene = "Guest_" + kind + "_" + std::to_string(skill->scene);
        playBehind(figure, StoreVal::shared()->getSceneFileLanguage(scene), scene,
                   {.at = {-250, -120}, .anchor = byCorner, .z = -1});
    }
}

} // namespace

void greetRegular(Customer& regular) {
    VozaziFloor& shop = regular.shop;
    regular.setSpotlight(false);
    darken(shop);
    const Card *seller = shop.furniture().seller(), *card = regular.card();
    if (!seller) return talkAndLeave(regular);

    // Its card may have been sold since it came.
    const int level = card ? card->gradeNumber() : 1;
    // The roll is 0 to 100. With a regular of level 2 and a seller of level 5 the limit is 10 - 2
    // * 3 = 4, so 5 rolls of 101 win. Without a card both sides count as level 1, which leaves the
    // limit at 10.
    const Luck luck{regular.roll(101) <= jackpotChance(level, card ? seller->gradeNumber() : level), level};
    regular.onlyAfter(Timer::show, 10_f, [luck](Customer& same) { patron_effect(same, luck); });
    playBehind(*regular.figure, luck.jackpot ? "BG_Jackpot_Spotlight" : "BG_Spotlight", "Guest_Effect_3_1",
               {.at = {-185, 180}, .anchor = byLeft, .z = -2});
    shop.skills().vozaziSkillCheck(regular.skill, luck.level, luck.jackpot);
    regular.setStatus(Status::patron_time);
    // Lifts the figure over the shade, which would otherwise cover it.
    regular.figure->setZ(zRegular);
    report(Occasion::regular, regular);
}
