/*
 * Plays the show of a strengthening or a synthesis from tables of parts, each with a place, a
 * depth and timed tracks. A constructor makes the result card, hands it to the rows that show it,
 * and sets later steps with at. Rows played in the constructor count their frames from the start
 * of the show, those played by a later step from that step. The verdict's scene and the confirm
 * button come on top, and the button closes the show.
 */
#include "Classes/Menu/cards/MergeShow.h"

#include "Classes/Menu/cards/CardWidgets.h"
#include "Classes/Menu/cards/ShowSteps.h"
#include "Classes/StoreVal.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/ui/shows/SceneShow.h"

using namespace steps;
using engine::make, engine::Node;

namespace {

using Rows = std::vector<ShowPart>;

constexpr const char *whiteCard = "Card/Effect/Card_white.png",
                     *twinkles = "Card/Effect/EF_CS_Twinkle_Out.plist";
constexpr const char *blackVeil = "Card/Effect/Background_Black.png",
                     *whiteVeil = "Card/Effect/Background_White.png";
constexpr const char *glow = "EF_Card_Class_", *wipe = "EF_Card_Clean_";

// Every language but "kr" gets the English pictures.
std::string language() { return StoreVal::shared()->device_language == "kr" ? "Kor" : "Eng"; }

// One beat takes 4 + 3 = 7 frames, so four take 28. The lengths of the tables below build on this.
Action beats(int count, float small, float large) {
    return times(count, {backOut(scale(small, 4)), scale(large, 3)});
}

// clang-format off

// --- Strengthening. A tutorial's glows burst less far, and its veil comes back for a moment.

Rows strengtheningRows(const strengthening::Outcome& outcome, Node* result, bool guided) {
    // The card is gone after 7 + 13 + 1 = 21 frames, just when the white card appears in the
    // middle to take its place.
    const engine::act::Steps fromRight{move({700, 360}, 7), move(centre, 13), wait(1), removeSelf()};
    const engine::act::Steps fromLeft{move({580, 360}, 7), move(centre, 13), wait(1), removeSelf()};
    // White after 5 + 15 = 20 frames, one before the change. The white copies run the same path as
    // the cards, so they must keep the same times.
    const engine::act::Steps whiten{wait(5), fade(255, 15)};
    // The veil is hidden at frame 11 + 67 + 1 = 79, comes back at 90 and has faded by 119.
    const Action veilAgain = guided ? times(1, {wait(11), show(), fade(0, 29)}) : Action();
    // The result appears at frame 85 under cover of the white veil, which is full from 74 + 9 = 83
    // until 85 and gone at 93. Both glows end at 86, by 33 + 2 + 14 + 28 + 1 + 5 + 3 and by 21 + 8
    // + 6 + 14 + 28 + 1 + 5 + 3. A change to one of these times has to be matched in the others,
    // or the exchange of the cards shows.
    return {
        {.picture = "Card/Effect/Card_Strengthen_BG.png", .place = centre, .z = 10},
        {.picture = blackVeil, .place = centre, .z = 11, .opacity = 0, .tracks = {{wait(11), fade(120, 67), wait(1), hide(), veilAgain, removeSelf()}}},
        {.place = {960, 360}, .scale = 0.7f, .z = 12, .tracks = {fromRight}, .node = cloneFrontPlane(outcome.material)},
        {.picture = whiteCard, .place = {960, 360}, .scale = 0.7f, .z = 13, .opacity = 0, .tracks = {whiten, fromRight}},
        {.place = {320, 360}, .scale = 0.7f, .z = 14, .tracks = {fromLeft}, .node = cloneFrontPlane(outcome.before)},
        {.picture = whiteCard, .place = {320, 360}, .scale = 0.7f, .z = 15, .opacity = 0, .tracks = {whiten, fromLeft}},
        {.picture = whiteCard, .place = centre, .scale = 0.7f, .z = 16, .tracks = {{wait(21), show(), wait(15), removeSelf()}}, .hidden = true},
        {.picture = "Card/Effect/EF_Card_Class_3_2.png", .place = centre, .scale = 0.7f, .z = 17, .opacity = 50,
         .tracks = {{wait(33), show(), fade(255, 5)},
                    {wait(33), scale(0.72f, 2), scale(0.8f, 14), beats(4, 0.75f, 0.8f), wait(1), backOut(scale(guided ? 1.7f : 3, 5)), wait(3), removeSelf()}},
         .hidden = true},
        {.picture = effect(glow, 1), .place = centre, .scale = 0.71f, .z = 18, .opacity = 0,
         .tracks = {{wait(21), fade(255, 8), wait(6), scale(0.79f, 14), beats(4, 0.74f, 0.79f), wait(1), backOut(scale(guided ? 1.69f : 3, 5)), wait(3), removeSelf()}}},
        {.place = centre, .scale = 0.7f, .z = 22, .tracks = {{wait(85), show()}}, .hidden = true, .node = result},
        {.place = centre, .scale = 0.5f, .z = 23, .tracks = {{wait(34), show(), wait(5), scale(2, 26), wait(19), removeSelf()}},
         .hidden = true, .node = particles("Card/Effect/EF_Strengthen_1.plist")},
        {.place = centre, .scale = 0.7f, .z = 24, .tracks = {{wait(34), show(), wait(5), scale(2.2f, 26), wait(19), removeSelf()}},
         .hidden = true, .node = particles("Card/Effect/EF_Strengthen_2.plist")},
        {.picture = whiteVeil, .place = centre, .z = 25, .opacity = 0, .tracks = {{wait(74), fade(255, 9), wait(2), fade(0, 8), removeSelf()}}},
    };
}

Rows strengthenedRows(const CardGrade& grade) {
    // A flash takes 19 frames, so the glow that flashes twice is removed at 102 + 19 + 15 + 19 =
    // 155.
    const Action flash = times(1, {fade(255, 6), fade(200, 4), fade(0, 9)});
    // These play together with the strengthening rows and share their clock and depths: 19 to 21
    // lie behind the result at 22, and the wipe at 26 lies above the white veil at 25. The wipe's
    // second track hides it between its two runs, from frame 104 to 124.
    return {
        {.place = centre, .z = 19, .tracks = {{wait(83), show()}}, .hidden = true, .node = particles(twinkles)},
        {.picture = "Card/Effect/EF_BG_Circle.png", .place = centre, .scale = 4, .z = 20, .opacity = 100,
         .tracks = {{wait(85), show(), always({engine::act::turnBy(140_f, 360)})}}, .hidden = true},
        {.picture = effect(glow, grade.glow), .place = centre, .scale = 0.72f, .z = 21, .opacity = 0, .tracks = {{wait(102), flash, wait(15), flash, removeSelf()}}},
        {.picture = effect(wipe, 1), .place = centre, .scale = 0.7f, .z = 26,
         .tracks = {{wait(90), pictures(wipe, 2, 14, 1_f), wait(20), pictures(wipe, 1, 14, 1_f), removeSelf()},
                    {wait(90), show(), wait(14), hide(), wait(20), show()}},
         .hidden = true},
    };
}

Rows resultRows(Node* result, bool success) {
    // The end state at once, with no waits. After a failure only the background and the card are
    // seen.
    return {
        {.picture = "Card/Effect/Card_Strengthen_BG.png", .place = centre, .z = 10},
        {.picture = "Card/Effect/EF_BG_Circle.png", .place = centre, .scale = 4, .z = 11, .opacity = 100,
         .tracks = {{always({engine::act::turnBy(140_f, 360)})}}, .hidden = !success},
        {.place = centre, .z = 12, .hidden = !success, .node = particles(twinkles)},
        {.place = centre, .scale = 0.7f, .z = 13, .node = result},
    };
}

// --- Synthesis

Rows synthesisRows(const synthesis::Outcome& outcome, Node* result) {
    // The two paths mirror each other about x 640: the cards start 290 away, at 930 and 350, and
    // pass 128 away, at 768 and 512. Both are gone after 5 + 15 + 1 = 21 frames.
    const auto rush = [](float x) { return engine::act::Steps{move({x, 360}, 5), move(centre, 15), wait(1), removeSelf()}; };
    // The exchange is timed as in strengthening: the veil is full from 83 to 85, the result
    // appears at 85, and both glows go at 86, by 33 + 5 + 48 and by 21 + 8 + 57. The tracks of one
    // part run side by side, so the one that removes it has to outlast its scaling, which here
    // ends at 77 and 83.
    return {
        {.picture = "Card/Effect/Card_Compose_BG.png", .place = centre, .z = 10},
        {.picture = blackVeil, .place = centre, .z = 11, .opacity = 0, .tracks = {{wait(11), fade(120, 67), wait(1), removeSelf()}}},
        {.picture = whiteVeil, .place = centre, .z = 12, .opacity = 0, .tracks = {{wait(74), fade(255, 9), wait(2), fade(0, 8), wait(1), removeSelf()}}},
        {.place = {930, 360}, .scale = 0.7f, .z = 13, .tracks = {rush(768)}, .node = cloneFrontPlane(outcome.partner)},
        {.place = {350, 360}, .scale = 0.7f, .z = 13, .tracks = {rush(512)}, .node = cloneFrontPlane(outcome.source)},
        {.picture = whiteCard, .place = centre, .scale = 0.7f, .z = 13, .tracks = {{wait(21), show(), wait(15), removeSelf()}}, .hidden = true},
        {.picture = effect(glow, 2), .place = centre, .scale = 0.7f, .z = 13, .opacity = 50,
         .tracks = {{wait(33), show(), fade(255, 5), wait(48), removeSelf()}, {wait(33), scale(0.721f, 2), scale(0.84f, 14), beats(4, 0.77f, 0.84f)}},
         .hidden = true},
        {.picture = effect(glow, 1), .place = centre, .scale = 0.7f, .z = 14, .opacity = 0,
         .tracks = {{wait(21), fade(255, 8), wait(57), removeSelf()},
                    {wait(35), scale(0.805f, 14), beats(3, 0.735f, 0.84f), beats(1, 0.77f, 0.84f), wait(1), backOut(scale(4.2f, 5))}}},
        {.place = centre, .scale = 0, .z = 12, .tracks = {{wait(83), show(), scale(0.8f, 19)}}, .hidden = true, .node = particles(twinkles)},
        {.place = centre, .z = 11, .tracks = {{wait(34), show(), scale(1.25f, 20), wait(30), removeSelf()}},
         .hidden = true, .node = particles("Card/Effect/EF_Compose.plist")},
        {.place = centre, .scale = 0.7f, .z = 13, .tracks = {{wait(85), show()}}, .hidden = true, .node = result},
    };
}

// From the moment of the result.
Rows newCardRows(const CardGrade& grade) {
    // A blink takes 6 + 4 + 9 = 19 frames. The glow waits 17 once and then repeats rounds of 19 +
    // 15 + 19 = 53.
    const Action blink = times(1, {fade(150, 6), wait(4), fade(0, 9)});
    Rows rows{
        {.picture = "Card/Effect/Ex_Effect_1.png", .place = centre, .scale = 3.5f, .z = 11,
         .tracks = {{always({fade(100, 10), wait(51), fade(0, 9)})}, {always({engine::act::turnBy(70_f, 180)})}}},
        {.picture = effect(glow, grade.glow), .place = centre, .scale = 0.7f, .z = 12, .opacity = 0, .tracks = {{wait(17), always({blink, wait(15), blink})}}},
    };
    if (grade.number >= goldGrade) {
        // The shimmer's pictures are numbered by how far the grade lies above silver; grades below
        // gold get none.
        const std::string shimmer = "EF_CB" + std::to_string(grade.number - silverGrade) + "_";
        rows.push_back({.picture = effect(shimmer, 1), .place = centre, .scale = 0.7f, .z = 14, .tracks = {{always({pictures(shimmer, 2, 17, 0.1f)})}}});
    }
    rows.push_back({.picture = effect(wipe, 1), .place = centre, .scale = 0.7f, .z = 14, .tracks = {{always({pictures(wipe, 2, 14, 0.07f)})}}});
    return rows;
}

// clang-format on

} // namespace

MergeShow::MergeShow(const strengthening::Outcome& outcome, bool guided) {
    add(make<engine::ColorLayer>(engine::Color{0, 0, 0, 130}));
    const bool success = outcome.success;
    // Made before the rows, which place it in the show. Its tap begins at a different frame after
    // a failure.
    TurningCard* result = resultCard(outcome.after, success ? strengthenedAt : notStrengthenedAt);
    playShow(*this, strengtheningRows(outcome, result, guided));
    // Started in the same moment as the rows above, so that the waits of both tables agree.
    if (success) playShow(*this, strengthenedRows(cardGrade(outcome.after.grade)));
    at(resultAt, [this, success] { showVerdict(success); });
    at(90, [this] { createConfirmButton({640, 50}); });
}

// For a result that needs no show before it: the card can be turned and the show confirmed from
// the start.
MergeShow::MergeShow(const Card& card, bool success) {
    playShow(*this, resultRows(resultCard(card, 0), success));
    showVerdict(success);
    createConfirmButton({640, 50});
}

MergeShow::MergeShow(const synthesis::Outcome& outcome) {
    // When nothing was made, the source is shown as the result.
    playShow(*this, synthesisRows(outcome, resultCard(outcome.made.value_or(outcome.source), resultAt)));
    // The outcome is only a reference and may be gone by the time this runs, so the made card is
    // copied.
    at(resultAt, [this, made = outcome.made] {
        // The index is the grade's number, which must lie between 0 and 5. Grade 3 in English
        // gives "Card_Get3G_Eng".
        static constexpr const char* initials[] = {"", "", "2S_", "3G_", "4V_", "5R_"};
        std::string scene = "Card_Compose_Fail_Kor";
        if (made) {
            const CardGrade& grade = cardGrade(made->grade);
            playShow(*this, newCardRows(grade));
            scene = "Card_Get" + std::string(initials[grade.number]) + language();
        }
        showResultScene("Card_Compose/", scene, {400, 240}, 14);
        createConfirmButton({640, 80});
    });
}

void MergeShow::at(float frame, std::function<void()> step) {
    // The step is an action of the show itself, so it may use the show's members, and does not run
    // once the show has gone.
    run(times(1, {wait(frame), call(std::move(step))}));
}

TurningCard* MergeShow::resultCard(const Card& card, float turnsFrom) {
    auto* result = make<TurningCard>(card, TurningCard::front);
    // Until this frame the card has no control, so taps cannot turn it while it is hidden. The
    // caller has to place the card it is given.
    at(turnsFrom,
       [this, result] { controls.add({.picture = result, .tapped = [result] { result->turn(); }}); });
    return result;
}

void MergeShow::showVerdict(bool strengthened) {
    const std::string scene = strengthened ? "Card_Strengthen_Success_" : "Card_Strengthen_Fail_";
    showResultScene("Card_Strengthen/", scene + language(), {640, 385}, 99);
}

void MergeShow::showResultScene(const std::string& folder, const std::string& sequence, Vec2 place, int z) {
    // The scene's file and the sequence in it bear the same name, so one string serves for both.
    put(playScene(folder + sequence, sequence).node, {.at = place, .z = z, .scale = 0.6f});
}

void MergeShow::createConfirmButton(Vec2 place) {
    // Its depth of 200 keeps it above the rows and the verdict, which reach 99 at most.
    WordButton* confirm =
        put(make<WordButton>(WordButton::green, "general_confirm", 40), {.at = place, .z = 200});
    controls.add(confirm->control([this] { close(); }));
}
