/*
 * Keeps one guest's state, runs what it will do later and draws what it shows. Timed steps run on
 * holder nodes of the figure, one holder for each Timer, so a new plan can call off old steps
 * without touching movement that runs on the figure itself. Lines and gestures are picked with the
 * shop's dice, and the index of the chosen line goes back to the caller. Bubbles hang on the
 * figure and are held weakly, so a picture that has taken itself away counts as gone.
 */
#include "Classes/floors/shop/Customer.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"

#include <algorithm>

using namespace engine;

// An ordinary guest keeps its card's name, which card() needs for its second search; a regular
// keeps its skill instead.
Customer::Customer(VozaziFloor& in, Guest guest)
    : shop(in), figure(guest.figure), skill(guest.special ? guest.card.skillId : 0),
      cardName_(guest.special ? "" : guest.card.name) {
    // Through the setter, so that the figure's own status string starts in step with status_.
    setStatus(Status::none);
}

Customer::~Customer() = default;

void Customer::setStatus(Status status) {
    status_ = status;
    // The figure's own gestures go by these three.
    figure->status = status == Status::sit           ? "sit"
                     : status == Status::getTip      ? "getTip"
                     : status == Status::angryaction ? "angryaction"
                                                     : "";
}

// tipOK still counts as seated although the figure's status string is empty by then: moveOut has
// yet to make this guest rise.
bool Customer::isSeated() const {
    return status_ == Status::sit || status_ == Status::getTip || status_ == Status::tipOK;
}

Vec2 Customer::place() const { return figure->position(); }
int Customer::roll(int below) const { return shop.customers().roll(below); }

const Card* Customer::card() const {
    CardManager& cards = *CardManager::shared();
    if (const Card* owned = cards.getCard_uId(figure->cardUuid)) return owned;
    // Not owned, so the first card of that name in the collection book will do. Callers must be
    // ready for null, as report() is.
    for (int i = 0; i < cards.getCollectionSize(); ++i)
        if (cards.getCollectionCard(i)->name == cardName_) return cards.getCollectionCard(i);
    return nullptr;
}

// --- Timed steps

void Customer::after(Timer timer, float seconds, Step step) {
    figure->actionHolder(int(timer))
        ->run(act::sequence({act::delay(seconds), act::call([this, step = std::move(step)](Node& holder) {
                                 // Stopped before the step runs, because the step may set a new
                                 // one on this same holder, and a later stop would kill it. The
                                 // step may also remove the customer, so nothing here touches it
                                 // afterwards.
                                 holder.stopActions();
                                 step(*this);
                             })}));
}

void Customer::person_ActionStop() {
    // Counts on the enum having no gaps, with leave first and decide last; a Timer added outside
    // that range would keep running. Moves that run on the figure itself are left alone.
    for (int timer = int(Timer::leave); timer <= int(Timer::decide); ++timer)
        figure->actionHolder(timer)->stopActions();
}

void Customer::onlyAfter(Timer timer, float seconds, Step step) {
    // This comes first; the other way round, the new step would be stopped with the rest.
    person_ActionStop();
    after(timer, seconds, std::move(step));
}

// --- Gestures and lines

void Customer::faceLeft(bool left) { figure->rootNode()->setScaleX(left ? storeyScale : -storeyScale); }

void Customer::gesture(Mood mood) {
    using P = Person;
    static const std::vector<void (Person::*)()> byMood[] = {
        {&P::minigameTalk1Action, &P::minigameTalk2Action, &P::minigameMumbleAction,
         &P::minigameScratchAction},
        {&P::setClapAction, &P::setHappyAction, &P::setYesAction},
        {&P::returnAction1, &P::returnAction2, &P::returnAction3},
        {&P::orderAction1, &P::orderAction2, &P::orderAction3, &P::orderAction4, &P::orderAction5,
         &P::orderAction6},
    };
    // The rows above stand in the order of Mood. For example, ordering is 3 and has six gestures,
    // so roll(6) picks 0 to 5.
    const auto& gestures = byMood[int(mood)];
    (figure.get()->*gestures[roll(int(gestures.size()))])();
}

void Customer::startWalkAction() {
    figure->setStopwalkAnim();
    figure->setWalkAction(1);
    if (Node* anger = bubble(angryBubble)) anger->setVisible(true);
}

// "customer_talk4" is listed, so the "_" in its text becomes a new line; "customer_talk1" is not,
// so its text is shown as it stands.
static std::string lineOf(std::string_view tag) {
    // In these texts "_" stands for a line break.
    static constexpr std::string_view broken[] = {
        "mumble_5",         "customer_talk4",   "regular_skill1_1", "regular_skill1_2", "regular_skill1_3",
        "regular_skill1_4", "regular_skill1_5", "regular_skill1_6", "regular_skill2_3", "regular_skill2_4",
        "regular_skill2_5", "regular_skill2_6", "regular_skill3_1", "regular_skill3_3", "regular_skill3_4",
        "regular_skill3_5", "regular_skill3_6", "regular_skill4_1", "regular_skill4_3", "regular_skill4_4",
        "regular_skill4_5", "regular_skill4_6", "regular_skill5_1", "regular_skill6_1", "regular_skill6_2",
        "regular_skill6_5", "regular_skill6_6"};
    if (tag.starts_with('|')) return std::string(tag); // a little picture of despair, in any language
    return std::ranges::count(broken, tag) ? textOf(tag, {{"_", "\n"}}) : textOf(tag);
}

// The index matters beyond the line shown: serve() hands it to report(), whose rows ask for
// certain lines. There must be at least one tag.
int Customer::sayOneOf(std::span<const std::string_view> tags, int z) {
    const int line = roll(int(tags.size()));
    say(*figure, lineOf(tags[line]), {.z = z});
    return line;
}

void Customer::exclaim() {
    playShow(*figure, {{.picture = "Effect/UI/exclamation.png",
                        .place = {40, 140},
                        .scale = 0.4f,
                        .tracks = {{act::delay(1.5f), act::removeSelf()}}}});
}

// --- Bubbles

Node* Customer::bubble(Bubble which) const {
    Node* node = bubbles_[which].get();
    // A removed picture can live on while something else holds it, so the missing parent is what
    // tells that it is gone.
    return node && node->parent() ? node : nullptr;
}

void Customer::removeBubble(Bubble which) {
    if (Node* node = bubble(which)) node->remove();
}

void Customer::putBubble(Bubble which, Node* picture, int z) {
    // Keeps it to one bubble of each kind; otherwise the old picture would stay on the figure with
    // no reference left here to remove it.
    removeBubble(which);
    bubbles_[which] = figure->put(picture, {.at = overHead, .z = z});
}

void Customer::showOrder(int food, int z) {
    orderFood = food;
    Sprite* box = emptyBubble();
    box->put(Sprite::file("UI/Ingredient/Image/icon_" + getFoodTagByIndex(food) + ".png"),
             {.at = {49, 55}, .scale = 1.4f});
    putBubble(orderBox, box, z);
}

void Customer::showTip() {
    Sprite* coins = coinBubble();
    putBubble(tipBubble, coins, 100);
    // A tip nobody takes vanishes after 20 seconds; bubble() then gives null and there is nothing
    // left to tap.
    if (coins && !scripted) coins->run(act::sequence({act::delay(20), act::removeSelf()}));
}

void Customer::showAnger() {
    Sprite* cloud = emptyBubble();
    cloud->put(playScene("Vozazi/Angry.scene", "Angry").node, {.at = middleOf(*cloud), .z = 1});
    putBubble(angryBubble, cloud, 0);
}

void Customer::hideOrderFor(float seconds) {
    Node* box = bubble(orderBox);
    if (!box) return;
    // The box is hidden, not removed: a tap passes over it meanwhile, yet sendStuckAway() still
    // sees that this customer has an order.
    box->setVisible(false);
    box->run(act::sequence({act::delay(seconds), act::show()}));
}

void Customer::setSpotlight(bool on) {
    // The old light goes first, so switching it on twice leaves one.
    discard(spotlight_);
    if (!on) return;
    // The two beams fade against each other: the first goes out for 2 seconds while the second,
    // starting at opacity 0, comes in, then they swap, which makes a round of 4 seconds.
    const Action in = act::fadeIn(2), out = act::fadeOut(2);
    spotlight_ = figure->put(make<Node>(), {.at = {0, 210}});
    const auto beams = playShow(*spotlight_, {{.picture = "Effect/Guest/Guest_Spotlight_1_1.png",
                                               .place = {},
                                               .tracks = {{act::forever(act::sequence({out, in}))}}},
                                              {.picture = "Effect/Guest/Guest_Spotlight_1_2.png",
                                               .place = {},
                                               .opacity = 0,
                                               .tracks = {{act::forever(act::sequence({in, out}))}}}});
    for (const auto& beam : beams) beam->setColor({230, 230, 255});
}
