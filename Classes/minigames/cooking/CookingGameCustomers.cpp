// The frame as the round's stage: the customers at the counter, and what is shown about them.

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/minigames/cooking/CookingGame.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Device.h"

using namespace engine;

namespace cooking {

static constexpr Color dimmed{120, 120, 120};

Label* CookingGame::countLabel(int count) {
    return styledLabel(
        "x" + std::to_string(count),
        {.size = 28, .color = {53, 33, 42}, .bold = true, .outline = white, .outlineWidth = 3});
}

// With scalesBubbles the whole person shrinks to 0.9, and with it the bubble, which ordered()
// hangs on the person. Otherwise just the root node shrinks and the bubble keeps its size.
void CookingGame::arrived(int seat) {
    const Customer& customer = round_.seats[seat].customer;
    const bool isFriend = customer.kind == Customer::aFriend;
    auto* person = make<Person>(customer.look.gender);
    person->createAvatar(customer.look);
    (style_.scalesBubbles ? person : person->rootNode())->setScale(0.9f);
    // A higher seat is drawn over a lower one. Seat 2, for example, stands at x = 345 + 2 * 275 =
    // 895 with z = 4.
    figures_[seat] = put(person, {.at = {seatX(seat), isFriend ? 435.0f : 410.0f}, .z = 2 + seat});

    if (customer.kind == Customer::regular) {
        const std::string file = StoreVal::shared()->getSceneFileLanguage("Effect/Guest/Vozazi_stand_by");
        if (Node* sign = playScene(file, "vozazi_stand by").node)
            person->put(sign, {.at = {60, 240}, .z = 200});
        if (style_.quietCustomers) sounds::play(sounds::customerWalking);
    }
    const bool ofLesson = customer.kind == Customer::ofLesson;
    // A friend never speaks, and a lesson's customer speaks when the lesson has music. Of the
    // others, a quiet style lets just those with a skill be heard.
    if (!isFriend && !ofLesson) person->setWinkFace();
    const bool speaks =
        ofLesson ? style_.lessonMusic : !isFriend && (customer.skill || !style_.quietCustomers);
    // figures_[seat] is filled before the round is told, as ordered() and marked() reach the
    // person through it.
    person->run(act::call([this, seat, speaks] {
        if (speaks) sounds::play(sounds::customerVoices[dice().below(3)]);
        round_.PersonMove(seat);
    }));
}

void CookingGame::ordered(int seat, bool again) {
    // An order may be shown again, so the old bubble goes first and a seat never has two.
    orderHidden(seat);
    bubbles_[seat] = putPicture(figure(seat), "Vozazi/Order.png", {.at = {-105, 180}, .z = 1});
    // A self-serving kitchen has no dimmed bubbles here; elsewhere the bubble of the current seat
    // alone stays bright.
    if (!round_.rules.selfServing && seat != round_.current) bubbles_[seat]->setColor(dimmed);
    drawOrder(*bubbles_[seat], seat, again);
}

void CookingGame::orderHidden(int seat) { discard(bubbles_[seat]); }

void CookingGame::selected() {
    for (int seat = 0; seat < seatCount; ++seat)
        if (bubbles_[seat]) bubbles_[seat]->setColor(seat == round_.current ? white : dimmed);
}

void CookingGame::marked(int seat, Mark mark) { showMark(figure(seat), mark, style_.markY, round_.speed); }

void CookingGame::skillActs(int seat, Skill skill, bool around) {
    showSkill(*this, figure(seat), skill, around);
}

void CookingGame::paid(bool timeWon) {
    money_->setText(std::to_string(round_.money));
    set_combo(*this, round_.combo, style_.combo, round_.speed);
    // A pace of 1 is the plain one; a style with hastensTimeWon passes on the round's speed
    // instead.
    if (timeWon) showTimeWon(*this, style_.hastensTimeWon ? round_.speed : 1);
}

void CookingGame::judged(int seat, Verdict verdict) {
    const bool happy = verdict != Verdict::wrong;
    if (verdict == Verdict::served && round_.seats[seat].customer.skill == skillFast)
        sounds::play(sounds::customerGood);
    // A self-serving kitchen has its own ways of handing over.
    if (!round_.rules.selfServing) {
        sounds::play(happy ? sounds::customerGood : sounds::customerBad);
        orderHidden(seat);
        if (happy) showCoins(*this, seatX(seat));
    }
    // In a self-serving kitchen the picture has not been discarded, so this lets go of the
    // reference alone. From here on bubble() gives none for the seat, which tells a kitchen that
    // the customer has been judged.
    bubbles_[seat] = nullptr;

    Person& person = figure(seat);
    happy ? person.setHappyFace() : person.setAngryFace();
    // A seat that was given up at once may have a newcomer by then.
    const bool holdsSeat = round_.seats[seat].state == Seat::leaving;
    // The person is captured itself, since figures_[seat] may belong to a newcomer when this runs.
    // For the same reason the seat is vacated just when this customer still held it at the
    // verdict. At a speed of 0.5 the exit comes after 0.55 s.
    person.run(later(1.1f * round_.speed, [this, seat, holdsSeat, &person] {
        if (holdsSeat) round_.vacate(seat);
        lockedUntilExit_ = false;
        person.remove();
    }));
}

void CookingGame::achieved(int condition) { quests::count(condition); }

} // namespace cooking
