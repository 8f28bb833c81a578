/*
 * Plays the turning over of one pack card as many tracks that start together on the card and on
 * pieces laid beside it under the same parent. playReveal chooses one of four recipes from the
 * kind of pack and the grade, and the recipe hands each piece its tracks through a Reveal. Nothing
 * passes between the tracks: they meet only because their waits add up to the same frame, so a
 * change to one wait must be carried into the others. Pieces meant for higher grades drop the call
 * when the grade is too low, which lets one recipe serve several grades.
 */
#include "Classes/Menu/cards/PackRecipes.h"

#include "Classes/Menu/cards/CardWidgets.h"
#include "Classes/Menu/cards/ShowSteps.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/player/Sounds.h"

using namespace steps;

namespace {

using Track = engine::act::Steps;
using Tracks = std::vector<Track>;

// The pieces of one reveal, each at its place among the others. A recipe says what those do that it uses.
class Reveal {
public:
    // The card must already have a parent and its final position, since both are read here once
    // and every piece is placed by them.
    Reveal(TurningCard& card, bool premium, bool alone)
        : s(packCardScale(alone)), p(alone ? 2 : 1), grade(cardGrade(card.card().grade)), card_(card),
          stage_(*card.parent()), place_(card.position()), premium_(premium) {}

    const float s, p; // the scale of pictures, and of particles
    const CardGrade& grade;
    // Offsets are written for full size and shrink with the card: with s at 0.5, off(0, 50) lies
    // 25 from its middle.
    Vec2 off(float x, float y) const { return place_ + Vec2{x, y} * s; }

    // The tracks run side by side, each wrapped into a single action. The card jumps to 1.2 times
    // its size first, 0.6 for s = 0.5, and the opening scale step of each recipe brings it down
    // from there.
    void card(const Tracks& tracks) {
        card_.setScale(s * 1.2f);
        for (const Track& track : tracks) card_.run(times(1, track));
    }
    // The closure holds the card itself and not this Reveal, which is gone before the step runs.
    // At z 20 the face covers the flash at 11 and the emblems at 15 to 18, while the glow at 23
    // and the sparkles at 25 stay above it.
    Action changeTexture() const {
        return call([&card = card_] { card.show(TurningCard::front), card.setZ(20); });
    }
    void flash(Tracks tracks) { piece(whiteCard, 11, 0, std::move(tracks)); }
    void cardGlow(int opacity, Tracks tracks) { piece(whiteCard, 23, opacity, std::move(tracks)); }
    void gradeEmblem(Tracks tracks) { piece(effect(emblem, grade.glow), 17, 255, std::move(tracks)); }
    void sparkle(float scale, Tracks tracks) { piece(twinkle(), 25, 255, std::move(tracks), scale); }
    void star(Tracks tracks) {
        play({.picture = twinkle(),
              .place = off(-201, 305),
              .scale = s * 1.511f,
              .z = 27,
              .opacity = 0,
              .turn = 13.8f,
              .tracks = std::move(tracks)});
    }

    // --- From Gold up
    void backEmblem(int opacity, Tracks tracks) {
        if (isGold()) piece(effect(emblem, 1), 15, opacity, std::move(tracks));
    }
    void frontEmblem(Tracks tracks) {
        if (isGold()) piece(effect(emblem, 1), 18, 255, std::move(tracks));
    }
    void risingTwinkle(Tracks tracks) {
        if (isGold()) piece("Card/Effect/EF_BG_Twinkle_1.png", 25, 0, std::move(tracks));
    }
    // emit has put the system on the stage by the time it returns it, so the global z can still be
    // set here.
    void innerParticles(Track track) {
        if (isGold()) emit("In", 5, p * 0.5f, std::move(track))->setGlobalZ(premium_ ? 11 : 0);
    }
    void outerParticles(Track track) {
        if (isGold()) emit("Out", 19, p * 0.25f, std::move(track));
    }

    // --- From VIP up
    void backdrops(Track dark, Track light, float twinklesFrom) {
        // The dark picture lies at z 1, under the card, and the light one at 25, over it. The
        // particles come last and have no step that ends them.
        if (grade.number < vipGrade) return;
        play({.picture = "Card/Effect/Background_Black.png",
              .place = centre,
              .z = 1,
              .opacity = 0,
              .tracks = {dark}});
        play({.picture = "Card/Effect/Background_White.png", .place = centre, .z = 25, .tracks = {light}});
        play({.place = place_,
              .scale = s + 0.25f,
              .z = 25,
              .tracks = {{wait(twinklesFrom), show()}},
              .node = particles("Effect/Guest/twinkle1.plist")});
    }

private:
    static constexpr const char *whiteCard = "Card/Effect/Card_white.png", *emblem = "EF_Card_Class_";
    std::string twinkle() const { return effect("EF_Twinkle_", grade.glow); }
    bool isGold() const { return grade.number >= goldGrade; }

    // Each is hidden until its track shows it.
    void play(ShowPart part) {
        // So tracks without a show() leave their piece invisible for good.
        part.hidden = true;
        playShow(stage_, {std::move(part)});
    }
    void piece(std::string picture, int z, int opacity, Tracks tracks, float scale = 1) {
        play({.picture = std::move(picture),
              .place = place_,
              .scale = s * scale,
              .z = z,
              .opacity = opacity,
              .tracks = std::move(tracks)});
    }
    // The scale is taken as given, without s: callers work it out from p.
    engine::Node* emit(const std::string& which, int z, float scale, Track track) {
        engine::Node* system = particles(
            (premium_ ? "Card/Effect/EF_Cash_TW_" : "Card/Effect/EF_Gamemoney_TW_") + which + ".plist");
        play({.place = place_, .scale = scale, .z = z, .tracks = {std::move(track)}, .node = system});
        return system;
    }

    TurningCard& card_;
    engine::Node& stage_;
    const Vec2 place_;
    const bool premium_;
};

// A sparkle flies out to a place and drifts on from there, grows and shrinks again: frames for each of the
// four.
struct Sparkle {
    // As an offset from the card at full size, like those given to off.
    Vec2 to;
    float flight, drift;
    float first, peak, last; // scales
    float growth, shrinking;
};

// The last leg goes 20 further from the card on both axes, whatever the signs: (210.5, -182.5)
// drifts to (230.5, -202.5). Movement, size and ending are separate tracks so that they overlap,
// and the ending has to bring its own wait, counted from frame 0 and not from start.
Tracks flightOf(const Sparkle& sparkle, const Reveal& r, float start, Track ending) {
    const auto [x, y] = sparkle.to;
    const Vec2 further = r.off(x + std::copysign(20.f, x), y + std::copysign(20.f, y));
    return {{wait(start), show(), move(r.off(x, y), sparkle.flight), move(further, sparkle.drift)},
            {wait(start), scale(r.s * sparkle.peak, sparkle.growth),
             scale(r.s * sparkle.last, sparkle.shrinking)},
            std::move(ending)};
}

// clang-format off
constexpr Sparkle premiumSparkles[] = {
    {{ 210.5f, -182.5f}, 4, 8, 0.5f, 1.5f, 1.2f, 5, 7},
    {{-181.8f,  287.1f}, 3, 4, 0.5f, 1.2f, 0.9f, 3, 4},
    {{-150.7f, -170.7f}, 5, 7, 0.5f, 1,    0.7f, 5, 7},
    {{-202.3f, -203.1f}, 7, 5, 0.5f, 0.8f, 0.6f, 5, 7},
    {{ 191.8f,  223.3f}, 3, 9, 0.5f, 0.8f, 0.6f, 3, 9},
};
// Flight and drift add up to 13 frames in each row, and so do growth and shrinking. That is why
// scatter can use one ending for them all.
constexpr Sparkle normalSparkles[] = {
    {{ 210.5f, -182.5f}, 6, 7, 1.1f, 1.5f, 1.3f, 7, 6},
    {{-186.8f,  287.1f}, 5, 8, 0.8f, 1.2f, 1,    5, 8},
    {{-150.7f, -170.7f}, 7, 6, 0.6f, 1,    0.8f, 7, 6},
    {{-202.3f, -203.1f}, 8, 5, 0.4f, 0.8f, 0.6f, 7, 6},
    {{ 191.8f,  223.3f}, 5, 8, 0.4f, 0.8f, 0.6f, 5, 8},
};

// Takes 4 frames and ends at the large scale, so a recipe must bring the piece back to s itself.
Action bounce(float small, float large) { return times(1, {backOut(scale(small, 2)), backOut(scale(large, 2))}); }
// Takes 15 frames and ends at s.
Action throb(float s, float large) { return times(1, {backIn(scale(large, 4)), scale(s, 3), backIn(scale(large, 4)), scale(s, 4)}); }
// Takes 8 frames plus those of back, so 10 for wobble(2), and ends upright.
Action wobble(float back) { return times(1, {backOut(turn(5, 2)), backOut(turn(-5, back)), backOut(turn(5, 2)), backOut(turn(0, 4))}); }

// --- Premium packs: the card bounces

// Silver, and five frames later Gold.
void premiumPlain(Reveal& r) {
    const float s = r.s, p = r.p;
    const bool gold = r.grade.number == goldGrade;
    // Silver changes its face at frame 3 + 7 = 10, Gold at 15. Pieces that both grades show add
    // late to their waits; the rising twinkle needs none, as only Gold has it here.
    const float late = gold ? 5 : 0, stay = gold ? 10 : 9;
    r.card({{scale(s, 3), wait(7 + late), r.changeTexture(), wait(3), bounce(s * 0.95f, s * 1.25f), wait(10), scale(s, 3)}});
    // Fully white from frame 7 to 10 for Silver, so it starts to fade just as the face changes.
    r.flash({{wait(4 + late), show(), fade(255, 3), wait(3), fade(0, 4), hide()}});
    // Fading starts one frame before shrinking and takes one frame longer, so both end together:
    // at frame 30 for Silver, 36 for Gold.
    r.gradeEmblem({{wait(10 + late), show(), wait(3), bounce(s * 0.95f, s * 1.275f), wait(stay + 1), scale(s, 3)},
                   {wait(17 + late + stay), fade(0, 4), hide()}});
    r.risingTwinkle({{wait(19), show(), move(r.off(0, 50), 7), move(r.off(0, 86), 8), hide()}, {wait(19), fade(255, 5), wait(5), fade(0, 5)}});
    // removeSelf in the first track cuts the others short. For Silver it comes at frame 30, after
    // 14 of the 120 frames of growth, so the star swells only slightly.
    r.star({{wait(14 + late), show(), wait(1), fade(255, 3), wait(7), fade(0, 5), removeSelf()},
            {wait(16 + late), scale(s * 1.75f, 120)}, {wait(16 + late), turn(90, 13)}});
    r.innerParticles({show(), scale(p * 0.7f, 5), scale(p * 0.9f, 4), scale(p * 0.5f, 6), removeSelf()});
}

void premiumGrand(Reveal& r) {
    const float s = r.s, p = r.p;
    // Lasts 24 frames. Both emblems start it at frame 32 and are hidden at 56, when the card is
    // back at s and the twinkling of the backdrops sets in.
    const Action pop = times(1, {bounce(s * 0.975f, s * 1.3f), wait(17), scale(s, 3), hide()});
    // The face changes at frame 8 while the card is hidden, and comes back at 29.
    r.card({{scale(s, 3), wait(5), hide(), r.changeTexture(), wait(21), show(), wait(3), bounce(s * 0.95f, s * 1.25f), wait(17), scale(s, 3)}});
    r.flash({{show(), fade(255, 8)}, {scale(0, 3), wait(30), hide()}});
    // At full strength from frame 25 to 29, so the card reappears beneath it and is uncovered as
    // it fades.
    r.cardGlow(0, {{wait(3), scale(s * 1.02f, 26)}, {wait(22), show(), fade(255, 3), wait(4), fade(0, 4), hide()}});
    r.backEmblem(255, {{wait(8), show(), throb(s, s * 1.05f), wait(8), hide()}});
    r.frontEmblem({{wait(29), show(), wait(3), pop}, {wait(29), fade(0, 5)}});
    r.gradeEmblem({{wait(29), show(), scale(s * 1.025f, 3), pop}, {wait(49), fade(0, 7)}});
    r.risingTwinkle({{wait(31), show(), move(r.off(0, 50), 6), move(r.off(0, 86), 9), hide()}, {wait(31), fade(255, 4), wait(6), fade(0, 5)}});
    r.star({{wait(39), show(), wait(1), fade(255, 2), wait(7), fade(0, 5), removeSelf()},
            {wait(41), scale(s * 1.75f, 90)}, {wait(41), turn(90, 12)}});
    r.innerParticles({wait(1), show(), scale(p * 0.7f, 5), scale(p * 0.9f, 14), scale(p * 0.55f, 4), removeSelf()});
    r.outerParticles({wait(33), show(), scale((p + 0.5f) * 0.65f, 3), wait(17), scale((p + 0.5f) * 0.5f, 3)});
    // The dark picture is hidden at frame 4 + 25 = 29, the very frame in which the light one
    // flashes up.
    r.backdrops({show(), fade(150, 4), wait(25), hide()}, {wait(29), show(), fade(0, 8), hide()}, 56);
    // The second sparkle is told apart by its address, so the loop must go by reference. Its
    // flight is over at 34 + 7 = 41, and it turns and vanishes then; the others arrive at 46 and
    // fade from 42 to 47.
    for (const Sparkle& each : premiumSparkles)
        r.sparkle(each.first, flightOf(each, r, 34, &each == &premiumSparkles[1] ? Track{wait(37), turn(15, 4), hide()} : Track{wait(42), fade(0, 5)}));
}

// --- Normal packs: it wobbles

void scatter(Reveal& r, float start) {
    // The fade covers frames 9 to 14 after the start, and the flights end at 13.
    for (const Sparkle& each : normalSparkles) r.sparkle(each.first, flightOf(each, r, start, {wait(start + 9), fade(0, 5)}));
}

void normalPlain(Reveal& r) {
    const float s = r.s;
    // Hidden from frame 3 to 9, with the change of face at the end of it. The card stays at 1.1
    // times s afterwards.
    r.card({{scale(s, 3), hide(), wait(6), r.changeTexture(), scale(s * 1.1f, 0), show(), wait(4), wobble(2)}});
    r.flash({{show(), scale(s, 3), wait(4), scale(s * 1.1f, 5), hide()}, {wait(1), fade(255, 4)}});
    r.cardGlow(255, {{wait(8), fade(0, 3)}, {wait(9), scale(s * 1.1f, 0), show()}});
    // 7 + 2 + 4 makes 13, the frame in which the card begins its wobble too, so the two swing as
    // one.
    r.gradeEmblem({{wait(7), show(), scale(s * 1.1f, 2), scale(s * 1.14f, 4), wobble(2)}, {wait(9), fade(0, 18)}});
    scatter(r, 7);
}

void normalGrand(Reveal& r) {
    const float s = r.s, p = r.p;
    // Turning has a track of its own because it falls within the 18 frames the first one waits.
    // Card and both emblems wobble from frame 33 to 44, and the card settles to s from 48 to 53.
    r.card({{scale(s, 3), wait(4), backIn(scale(s * 1.125f, 4)), hide(), wait(19), r.changeTexture(), scale(s * 1.1f, 0), show(), wait(18), backInOut(scale(s, 5))},
            {wait(33), wobble(3)}});
    r.flash({{show(), fade(255, 12)}, {wait(7), throb(s, s * 1.125f), wait(6), scale(s * 1.1f, 4), hide()}});
    r.cardGlow(255, {{scale(s * 1.1f, 0), wait(29), fade(0, 2)}, {wait(30), show()}});
    r.gradeEmblem({{wait(28), show(), scale(s * 1.1f, 2), scale(s * 1.14f, 3), wobble(3)}, {wait(38), fade(0, 10)}});
    r.innerParticles({show(), scale(p * 0.75f, 3), scale(p, 20), scale(p * 0.5f, 6), removeSelf()});
    r.outerParticles({wait(44), show(), scale(1, 5)});
    // Throbs from frame 7, in step with the flash, and is gone at 30, when the card shows its
    // face.
    r.backEmblem(0, {{wait(7), show(), throb(s, s * 1.05f), wait(6), scale(s * 1.1f, 2), hide()}, {wait(7), fade(255, 15)}});
    r.frontEmblem({{wait(28), show(), scale(s * 1.1f, 2), scale(s * 1.15f, 3), wobble(3)}, {wait(31), fade(0, 7)}});
    r.backdrops({show(), fade(150, 7), wait(22), hide()}, {wait(28), show(), fade(0, 8), hide()}, 53);
    scatter(r, 28);
}
// clang-format on

} // namespace

// The Reveal lives only for this call while the actions run on, so recipes must give their steps
// values and never references to it.
void playReveal(TurningCard& card, bool premium, bool alone) {
    Reveal reveal(card, premium, alone);
    const int grade = reveal.grade.number;
    // Silver is plain in both kinds of pack; Gold is plain only in a premium one, and the normal
    // grade only in a normal one. The sound follows the same split as the recipe.
    const bool plain = grade == silverGrade || grade == (premium ? goldGrade : normalGrade);
    sounds::play(plain ? sounds::normalCard : sounds::premiumCard);
    if (premium)
        plain ? premiumPlain(reveal) : premiumGrand(reveal);
    else
        plain ? normalPlain(reveal) : normalGrand(reveal);
}
