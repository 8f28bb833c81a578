/*
 * Puts up the dialog from which a cooking game is started, and pays for the start with a heart.
 * The constructor draws the scores and the shop's card; a card brings recipes and buttons with it,
 * while without one an empty picture stands there. Entering the scene sends the ranking request,
 * and its answer adds the list later. Both ways to play test for a heart first and then go through
 * heart_anim, which blocks touches, spends the heart and runs the follow-up after a pause. The
 * small box at the end compares the week's plays with the goals.
 */
#include "Classes/minigames/cooking/VozaziStartUI.h"

#include "Classes/StoreVal.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/GameClock.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/HeartBurst.h"
#include "Classes/floors/Storeys.h"
#include "Classes/minigames/cooking/AutoPlay.h"
#include "Classes/minigames/cooking/FriendRanking.h"
#include "Classes/minigames/cooking/Result.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/Guide.h"
#include "Classes/ui/Interstitial.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

namespace cooking {
namespace {

constexpr Vec2 startPlace{811.8f, 94.4f}, autoPlace{1023, 94.4f};
constexpr Rect rankingArea{797.5f, 170, 290, 375}, playsPlate{538, 55, 168, 82};
constexpr int autoPlayLevel = 7;
constexpr const char* titles[] = {"Doughnut", "Gimbap", "Sushi", "Toast"};
const std::string folder = "UI/Dialog/VozaziStart/";

// Read anew at each call, because the count can change while the dialog is open; showTycoon polls
// it for that.
bool hasHeart() { return StoreVal::shared()->ticket > 0; }

Label* figure(const std::string& text, float size) {
    return styledLabel(text, {.size = size, .color = brownInk, .outline = white, .outlineWidth = 3});
}

} // namespace

// rules_ is kept as a reference, so what rulesOf gives has to outlive the dialog. Level, card id
// and the guided flag are fixed here: a card placed later shows up only in a new dialog.
VozaziStartUI::VozaziStartUI(const GameFloor& shop, bool guided)
    : rules_(rulesOf(shop.getVozazi())), floorLevel_(shop.getLevel()), cardUuid_(shop.getCardVozazi()),
      guided_(guided) {
    setTouchEnabled(!guided);
    put(Sprite::file("Temp/Game_Start_BG_1.png"), {.at = screenMiddle});
    showFigures();

    const Card* card = tycoon();
    Sprite* face =
        card ? put(cloneBackPlane(*card), {.at = {346.5f, 319}, .scale = 0.92f})
             : put(Sprite::file("Card/UI/Gacha/Card_Basic.png"), {.at = {347.5f, 319}, .scale = 0.92f});
    // Can be tapped with or without a card, and leads to the placement of cards for this very
    // floor.
    controls.add({.picture = face, .tapped = [this] {
                      building()->storeys().view().resetTouch();
                      openInstead(screen::Cards{.view = screen::Cards::placement, .floor = floorLevel_});
                  }});
    addCross(*this, {.at = {card ? 1134.6f : 1112.6f, 663.2f}}, 200, [this] { close(modeBuilding); });
    if (card) showTycoon(*card);
}

// Runs at each entry into the scene, so a second entry would send the ranking request again.
void VozaziStartUI::onEnter() {
    TapPopup::onEnter();
    StoreVal::shared()->load_current_time_session();
    get_vozazi_ranking();
}

// The id "0" stands for a shop without a card. The card is looked up at each call instead of being
// kept, and callers have to test for null.
const Card* VozaziStartUI::tycoon() const {
    return cardUuid_ == "0" ? nullptr : CardManager::shared()->getCard_uId(cardUuid_);
}

// A player without a row in the ranking data counts as 0. The place is not checked against the
// length of scores; it comes from RankingData::bestOf or timesOf.
int VozaziStartUI::ownScore(int place) const {
    const auto row = RankingDataManager::shared()->getDataUsename(StoreVal::shared()->kakaoId);
    return row ? row->scores[place] : 0;
}

// --- What it shows

void VozaziStartUI::showFigures() {
    const auto heading = [&](const char* tag, Vec2 place) {
        put(textLabel(tag, rimmed(25, brownInk)), {.at = place, .anchor = byLeft});
    };
    heading("rank_best_score", {557, 558.8f});
    heading("gamestart_recipes", {557, 400.4f});
    heading("menu_rank", {812, 558.8f});
    put(figure(std::to_string(ownScore(RankingData::bestOf(rules_.kind))), 65), {.at = {664.6f, 486.8f}});
    put(textLabel("gamestart_accum", {.size = 22, .color = white}), {.at = {621.8f, 116.4f}});
    put(figure(std::to_string(ownScore(RankingData::timesOf(rules_.kind))) + textOf("gamestart_accum_cnt"),
               25),
        {.at = {621.8f, 79.4f}});
    Sprite* goals = put(Sprite::file(folder + "Button_Goals.png"), {.at = {680, 80}});
    // The whole plate takes the tap, but the Goals picture is what shrinks, so the look callback
    // ignores the node it is handed. The number of plays is read at the tap, not when the dialog
    // opens.
    controls.add(
        {.picture = touchArea(*this, playsPlate),
         .tapped = [this] { put(make<TimesBox>(ownScore(RankingData::timesOf(rules_.kind))), {.z = 30}); },
         .look = [goals](Node&, bool pressed) { goals->setScale(pressed ? 0.9f : 1); }});
}

void VozaziStartUI::showTycoon(const Card& tycoon) {
    // Kinds count from 1 and titles from 0: kind 3 gives titles[2], "Sushi". A kind outside 1 to 4
    // would read beyond the array.
    put(Sprite::file(inLanguage(folder + "Title_Start_" + titles[rules_.kind - 1])),
        {.at = {160, 656}, .anchor = byLeft});
    const bool cooks = showRecipes(tycoon) > 0;
    // Coloured buttons need both a recipe of this shop and a heart; if either is missing they are
    // grey.
    addButtons(cooks && hasHeart());
    if (!cooks || hasHeart()) return;
    // Waits for a heart to arrive while the dialog is open, looking twice a second, and then swaps
    // the grey buttons for coloured ones. Without recipes this is not started, since a heart alone
    // would not make the game playable.
    schedule("heart", 0.5f, [this](float) {
        if (!hasHeart()) return;
        unschedule("heart");
        addButtons(true);
    });
}

// Skips slots whose code has no tag or belongs to another kind of shop, and returns the number of
// pictures placed; 0 makes the buttons grey.
int VozaziStartUI::showRecipes(const Card& tycoon) {
    int shown = 0;
    for (const int code : tycoon.attributeSlots) {
        const Food food{.code = code};
        const std::string tag = getFoodTagByCode(code);
        if (tag.empty() || food.shop() != rules_.kind) continue;
        // Two columns, filled row by row: the first recipe is at (610, 335), the second at (710,
        // 335), the third at (610, 265).
        const Vec2 place{shown % 2 ? 710.f : 610.f, float(335 - 70 * (shown / 2))};
        // The count rises only when put gives a sprite, so a picture that fails leaves no gap: the
        // next recipe takes its place.
        if (put(Sprite::file(folder + "recipe_" + tag + ".png"), {.at = place, .scale = 0.9f})) ++shown;
    }
    return shown;
}

// Can be called again: the old buttons hang on one node, which is discarded before the new set is
// built.
void VozaziStartUI::addButtons(bool playable) {
    discard(buttons_);
    buttons_ = put(make<Node>(), {});
    const auto button = [&](const char* caption, Vec2 place, const char* pictures, Color rim, Tapped action) {
        if (playable)
            return addButton(*buttons_, pictures, textLabel(caption, rimmed(34, rim)), {place}, action);
        // A grey button offers hearts only if none is left. With a heart but no recipe, a tap does
        // nothing.
        return addButton(*buttons_, "UI/Dialog/Button_Gray_5_", textLabel(caption, rimmed(34, {51, 47, 38})),
                         {place}, [this] {
                             if (!hasHeart()) heart_charge();
                         });
    };
    button("gamestart_start", startPlace, "UI/Dialog/Button_Green_1_", greenInk, [this] { start(); });
    if (StoreVal::shared()->getStat(ePriceLevel) >= autoPlayLevel)
        button("gamestart_auto", autoPlace, "UI/Dialog/Button_Orange_1_", {255, 128, 0},
               [this] { playAutomatically(); });
}

// The answer and the failure both end in the same closure, which takes the loading circle away and
// moves the tutorial on. A guided player is therefore not stuck when the request fails; there is
// just no list. The closures hold copies of the circle's pointer and of each other, as this method
// has long returned when they run.
void VozaziStartUI::get_vozazi_ranking() {
    auto* circle = put(sprite("UI/LoadingCircle.png"), {.at = {950, 340}, .z = 100});
    circle->run(act::forever(act::turnBy(0.2f, 360)));
    const auto ended = [this, circle] {
        circle->remove();
        if (Guide* guide = guided_ ? building()->guide() : nullptr) guide->advance();
    };
    const auto show = [this, ended](const std::string& body) {
        const FriendRanking::Entry own{StoreVal::shared()->kakaoId,
                                       ownScore(RankingData::bestOf(rules_.kind))};
        ranking_ = put(make<FriendRanking>(FriendRanking::read(body), own), {.at = {0, 0}});
        ended();
    };
    Query("get_vozazi_ranking?")
        .user()
        .add("type", rules_.kind)
        .send({.owner = this, .done = show, .failed = ended});
}

void VozaziStartUI::tapped(const Touch& touch) {
    // ranking_ stays null until an answer has come, and after a failure. The controls hear of the
    // touch in either case.
    if (ranking_ && rankingArea.contains(touch.at())) ranking_->showWholeList();
    controls.ended(touch);
}

// --- Spending a heart

void VozaziStartUI::heart_charge() { InfoBox::over(*building()).SetUI(); }

// Callers have to check hasHeart first, as it is not tested here. Touches go off before anything
// else, so that a second tap cannot spend another heart during the pause. The heart is gone at
// once, and the follow-up comes later.
void VozaziStartUI::heart_anim(Vec2 place, std::function<void()> then) {
    setTouchEnabled(false);
    burstHeart(*this, place);
    hearts::spend();
    run(later(25_f, std::move(then)));
}

void VozaziStartUI::start() {
    if (!hasHeart()) return heart_charge();
    // The clock's hold lives in the closure, so it is taken at the tap and lasts through the
    // pause. The play is counted before openInstead, which closes this dialog.
    heart_anim(startPlace, [this, held = gameClock().holdBox()] {
        countPlay(rules_);
        openInstead(screen::Cooking{floorLevel_, guided_});
    });
}

void VozaziStartUI::playAutomatically() {
    if (!hasHeart()) return heart_charge();
    // Leaves before the heart is spent: the plan needs a card, and its amount must be known before
    // the auto play begins.
    if (!tycoon()) return;
    const int amount = planAutoPlay(rules_, *tycoon());
    heart_anim(autoPlace, [this] { call_displayInterstitial(*building()); });
    // Whoever leaves during the show has paid already.
    beginAutoPlay(rules_, amount, [self = Weak(this)] {
        // The dialog may be gone when this is called, hence the weak reference; then there is
        // nothing to close.
        if (self) self->run(later(25_f, [self] { self->close(modeBuilding); }));
    });
}

void VozaziStartUI::openInstead(const Destination& destination) {
    // Fetched before close(), because building() is reached through the dialog that is about to
    // go.
    Screens& screens = building()->screens();
    close();
    screens.open(destination);
}

// --- The goals of the week

TimesBox::TimesBox(int weekPlays) {
    // Matched with playGoals by index, so there may be no more goals than cells: a fifth would
    // read past the end.
    static constexpr struct {
        const char* icon;
        Vec2 fromMiddle;
    } cells[] = {{"Icon_Cash2.png", {-157, 20}},
                 {"Icon_Cash2.png", {87, 20}},
                 {"Icon_Cash3.png", {-157, -140}},
                 {"Icon_Cash3.png", {87, -140}}};
    constexpr Color ink{65, 37, 51};

    const std::string file = inLanguage("Temp/Cumulative_reward_BG");
    Sprite& box = *put(sprite(file), {.at = screenMiddle});
    shadeBehind(box);
    const Vec2 middle{box.size().w / 2, box.size().h / 2}, row = middle + Vec2{100, 150};
    // Number and caption share one point and are anchored by opposite edges, so a longer number
    // grows away from the caption.
    box.put(styledLabel(std::to_string(weekPlays), rimmed(40, ink, true)), {.at = row, .anchor = byLeft})
        ->setTextColor({255, 236, 158});
    box.put(textLabel("gamestart_cur_accum", rimmed(32, ink, true)), {.at = row, .anchor = byRight});

    std::optional<Vec2> reached;
    const TextStyle style{.size = 24, .color = ink, .bold = true, .outline = white, .outlineWidth = 3};
    for (int i = 0; const auto& [plays, diamonds] : playGoals) {
        const Vec2 cell = middle + cells[i].fromMiddle;
        // The index moves on here, so the cell's place has to be worked out before this line.
        box.put(Sprite::frame(cells[i++].icon), {.at = cell, .scale = 0.6f});
        box.put(styledLabel(std::to_string(plays) + textOf("gamestart_cnt"), style), {cell + Vec2{105, 0}});
        box.put(styledLabel("+" + std::to_string(diamonds), style), {cell + Vec2{0, -45}});
        // A later goal overwrites an earlier one, so the single tick lands on the last goal
        // reached. That is the highest as long as playGoals rises.
        if (weekPlays >= plays) reached = cell;
    }
    if (reached)
        box.put(Sprite::file("UI/Dialog/Gift_Check.png"), {.at = *reached + Vec2{-35, 50}, .scale = 0.8f});
    addCross(box, {.at = {900, 590}}, 127, [this] { close(modeKept); });
}

} // namespace cooking
