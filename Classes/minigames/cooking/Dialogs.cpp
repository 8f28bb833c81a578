/*
 * Builds the two layers that lie over a cooking game, the pause menu and the result board. Their
 * buttons call the functions handed in by the game, which decides what happens next. The board
 * copies the style and the result but reads the round during construction alone. After that a
 * scheduled count raises the shown sum until it passes the money or a tap ends it, and both ways
 * meet in endCount, which adds the show for a new best score.
 */
#include "Classes/minigames/cooking/Dialogs.h"

#include "Classes/StoreVal.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/player/Texts.h"
#include "Classes/minigames/cooking/Shows.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/Particles.h"

using namespace engine;

namespace cooking {

namespace {

constexpr Color shade{0, 0, 0, 180};

// Shared by the buttons, texts and icons on the frame, so that the burst at z 1 and the sparkles
// below 0 stay behind them.
constexpr int onFrame = 32;

struct ButtonLook {
    const char* picture;
    Color outline;
};
constexpr ButtonLook orange{"UI/Dialog/Button_Orange_1_", {255, 128, 0}},
    green{"UI/Dialog/Button_Green_1_", greenInk};

Control putButton(Node& on, const ButtonLook& look, const char* caption, Vec2 at,
                  std::function<void()> tapped, Acts acts = Acts::onRelease) {
    Control button = captionedButton(on, look.picture, textLabel(caption, rimmed(40, look.outline)),
                                     {.at = at, .z = onFrame}, std::move(tapped));
    button.acts = acts;
    return button;
}

} // namespace

PauseMenu::PauseMenu(Choice resume, Choice retry, Choice quit) : resume_(std::move(resume)) {
    add(make<ColorLayer>(shade));
    // The button gets a copy of the member, because the parameter has already been moved from and
    // the back key needs the function as well.
    controls.add(putButton(*this, orange, "vozazi_resume", {640, 460}, resume_));
    controls.add(putButton(*this, orange, "vozazi_retry", {640, 360}, std::move(retry)));
    controls.add(putButton(*this, orange, "vozazi_quit", {640, 260}, std::move(quit)));
}

// Commas go in from the right, so the positions still to come do not shift: 1234567 becomes
// "1234,567" at 4 and then "1,234,567" at 1. Up to three digits the loop does not run.
std::string groupedMoney(int money, bool oneComma) {
    std::string text = std::to_string(money);
    for (int at = int(text.size()) - 3; at > 0; at -= 3) {
        text.insert(at, ",");
        if (oneComma) break;
    }
    return text;
}

ResultBoard::ResultBoard(const Style& style, const Round& round, const Result& result, const Card* tycoon,
                         std::function<void()> confirmed, std::function<void()> restart)
    : style_(style), result_(result) {
    add(make<ColorLayer>(shade));
    frame_ =
        putPicture(*this, inLanguage("UI/Dialog/VozaziResult/Frame_GameScore"), {.at = screenMiddle, .z = 1});
    controls.add(
        putButton(*frame_, green, "general_confirm", {790, 115}, std::move(confirmed), style.confirm));
    controls.add(putButton(*frame_, orange, "vozazi_restart", {490, 115}, std::move(restart)));
    if (tycoon)
        frame_->put(cloneFrontPlane(*tycoon),
                    {.at = {291.5f, 178.5f}, .anchor = byCorner, .z = onFrame, .scale = 0.31f});
    putFigures(round);
    putItems(round);

    score_ = frame_->put(make<DigitLabel>("0", "UI/Dialog/VozaziResult/Score_Number.png", Size{43, 73}, ','),
                         {.at = {640, 473}, .anchor = Vec2{0.5f, 0.5f}, .z = onFrame});
    // The sum starts at 0 and grows every 0.1 s. This schedule is also the sign by which
    // touchEnded knows that the count is still running.
    schedule("count", 0.1f, [this](float) { animateScore(); });

    // Returning here leaves the frame at full size. Anything that every board needs has to be set
    // up before this line.
    if (style.growsWithItem >= 0 && !round.recipes.has(style.growsWithItem)) return;
    frame_->setScale(style.firstScale);
    frame_->run(act::scaleTo(0.1f * round.speed, 1));
}

void ResultBoard::putFigures(const Round& round) {
    constexpr TextStyle bonus{.size = 28, .color = {254, 238, 103}, .bold = true};
    constexpr TextStyle figure{.size = 28, .color = brownInk}, caption{.size = 19, .color = {230, 230, 230}};
    const auto write = [this](const std::string& text, const TextStyle& look, Vec2 at,
                              Vec2 anchor = {0.5f, 0.5f}) {
        frame_->put(styledLabel(text, look), {.at = at, .anchor = anchor, .z = onFrame});
    };
    const auto [w, h] = frame_->size();
    write(textOf("vozazi_levelbonus") + " +" + std::to_string(result_.bonuses.level) + "%", bonus,
          {480, 395});
    write(textOf("vozazi_cardbonus") + " +" + std::to_string(result_.bonuses.card) + "%", bonus, {820, 395});
    write(textOf("vozazi_lecipe"), caption, {w / 2 - 40, h / 2 - 14});
    write(textOf("vozazi_consumer"), caption, {835, h / 2 - 14});
    write(textOf("vozazi_combo"), caption, {935, h / 2 - 14});
    write(textOf("vozazi_exp"), caption, {885, 247});
    write(std::to_string(round.customersServed), figure, {835, 302});
    write(std::to_string(round.bestCombo), figure, {935, 302});
    write(std::to_string(result_.base) + style_.experienceUnit, figure, {885, 203});
    write(StoreVal::shared()->kakaoId, rimmed(28, brownInk), {985, 520}, byRight);
    // No icon means that no event points are shown, and the number is left out with it.
    if (!result_.eventIcon) return;
    write("x" + std::to_string(result_.eventPoints), rimmed(28, brownInk), {929.5f, 445}, byLeft);
    putPicture(*frame_, result_.eventIcon, {.at = {895, 455}, .z = onFrame, .scale = 0.55f});
}

void ResultBoard::putItems(const Round& round) {
    constexpr TextStyle count = rimmed(28, {53, 33, 42}, true);
    for (int item = 0; item < round.rules.items; ++item) {
        // An item that the recipes lack leaves its place empty; the others do not move up.
        if (!round.recipes.has(item)) continue;
        const auto& [at, scale] = style_.items[item];
        putPicture(*frame_, round.recipes.icon(item), {.at = at, .z = onFrame, .scale = scale});
        frame_->put(
            styledLabel("x" + std::to_string(round.sold[item]), count),
            {.at = {at.x, item < round.rules.counted ? 272.5f : 199.5f}, .anchor = byLeft, .z = onFrame});
    }
}

void ResultBoard::touchEnded(const Touch& touch) {
    // Once the count has ended this is skipped, so further taps do not bring the stamp again. The
    // touch is passed on in either case.
    if (scheduled("count")) endCount(groupedMoney(result_.money, true));
    UpperLayer::touchEnded(touch);
}

void ResultBoard::animateScore() {
    // Without hurriesLargeSums the sum counts as 0 here, which selects the smallest steps. These
    // average about 80, so 1000 takes some 12 steps, or 1.2 s. With the flag, 6000 goes up by
    // about 800 at a time and is done in about 8 steps.
    const int sum = style_.hurriesLargeSums ? result_.money : 0;
    shown_ += sum > 5000   ? dice().between(300, 1299)
              : sum > 2500 ? dice().between(100, 599)
                           : dice().between(33, 132);
    // The last step usually goes too far, so the exact money is written in place of shown_.
    if (shown_ > result_.money)
        endCount(groupedMoney(result_.money));
    else
        score_->setText(groupedMoney(shown_));
}

void ResultBoard::endCount(const std::string& text) {
    // Both endings come through here, and stopping the count first keeps the new-best show from
    // starting twice.
    unschedule("count");
    score_->setText(text);
    if (result_.newBest) best_score_animation();
}

void ResultBoard::best_score_animation() {
    Sprite* stamp =
        putPicture(*this, inLanguage("Temp/Newrecord_Stamp"), {.at = {305, 570}, .z = 2, .scale = 1.5f});
    stamp->setOpacity(0);
    // The stamp slides from (305, 570) to (320, 555) while it fades in, and its scaling takes 5 +
    // 4 + 3 = 12 units. The burst waits 13 and the sparkles 14, so they follow once the stamp has
    // settled.
    stamp->run(act::together(
        {act::fadeTo(9_f, 255), act::moveBy(5_f, {15, -15}),
         act::sequence({act::scaleTo(5_f, 0.95f), act::scaleTo(4_f, 1.025f), act::scaleTo(3_f, 1)})}));

    const auto [w, h] = frame_->size();
    putPicture(*frame_, "Effect/LevelUp/pang_01.png", {.at = {w / 2, h / 2}, .z = 1})
        ->run(act::sequence({act::hide(), act::delay(13_f), act::show(),
                             flipbook("Effect/LevelUp/pang_0", "23456789", 0.1f),
                             flipbook("Effect/LevelUp/pang_1", "01", 0.1f), act::fadeOut(0.5f)}));

    // The first file that loads gets z -1 and the next -2, both behind the rest of the frame's
    // contents. A file that cannot be loaded is left out.
    int z = 0;
    for (const char* file : {"Effect/LevelUp/particle_1.plist", "Effect/LevelUp/particle_2.plist"})
        if (Particles* sparkles = Particles::file(file))
            frame_->put(sparkles, {.at = {w / 2, h * style_.sparklesAt}, .z = --z, .scale = 0.7f})
                ->run(act::sequence({act::hide(), act::delay(14_f), act::show(), act::scaleTo(0.5f, 1.4f)}));
}

} // namespace cooking
