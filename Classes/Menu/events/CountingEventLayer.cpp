/*
 * Builds the popup that shows an event's count and its reward steps. The constructor first has
 * all_updateEventSet mail what is due and keeps its answer, then setUI draws the board, joining
 * the layout from EventBoard with the steps from EventRewards. On leaving, that answer decides
 * whether the player is told about the mail.
 */
#include "Classes/Menu/events/CountingEventLayer.h"

#include "Classes/Menu/events/EventBoards.h"
#include "Classes/Menu/events/EventRewards.h"
#include "Classes/Menu/parts/RewardIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/InfoBox.h"

using namespace engine;

static Placing atDepth(Placing placing, int z) {
    placing.z = z;
    return placing;
}

static void addCountLine(Node& background, const EventBoard::CountLine& line, int count) {
    TextStyle style = rimmed(line.size, black);
    Label* caption = textLabel(line.caption, style);
    style.color = eventYellow;
    Label* number = styledLabel(std::to_string(count), style);
    // Each part moves by half the other's width, so that they touch and the pair is centred. With
    // a caption 200 wide and a number 60 wide, the caption spans -130 to 70 around the middle and
    // the number 70 to 130.
    background.put(caption, {.at = line.middle - Vec2{number->size().w / 2, 0}, .z = 9});
    background.put(number, {.at = line.middle + Vec2{caption->size().w / 2, 0}, .z = 9});
}

static void addStep(Node& background, const EventBoard& board, const EventBoard::Cell& cell,
                    const EventRewards::Step& step, bool reached) {
    const Reward& reward = step.reward;
    background.put(rewardIcon(reward, {.item = 1}), atDepth(cell.picture, 2));
    // A cell without a place for the amount shows the reward's picture alone.
    if (cell.amount)
        background.put(styledLabel(board.beforeAmount + std::to_string(reward.amount), board.amountStyle),
                       atDepth(*cell.amount, 3));
    const std::string threshold = std::to_string(step.threshold) + textOf(board.afterThreshold);
    background.put(styledLabel(threshold, board.thresholdStyle), {.at = cell.threshold, .z = 3});
    if (reached)
        background.put(sprite("UI/Dialog/Collection/Complete_Stamp.png"),
                       {.at = cell.stamp, .z = 4, .scale = board.stampScale});
}

CountingEventLayer::CountingEventLayer(const SeasonalEvent& event) : event_(event) {
    StoreVal::shared()->load_current_time_session();
    rewardMailed_ = all_updateEventSet(event, hold());
    setUI();
}

void CountingEventLayer::setUI() {
    const EventBoard& board = EventBoard::of(event_);
    const EventRewards& rewards = EventRewards::of(event_);
    const int count = event_.counter(event_.progress), reached = rewards.reached(count);

    Node& background = *put(sprite(board.background), {.at = screenMiddle, .z = 1});
    addCross(*this, {.at = board.cross, .z = 2}, 200, [this] { leave(); });
    if (board.showProgress) board.showProgress(background, reached);
    addCountLine(background, board.count, count);
    // Steps and cells are paired by index, so the board needs at least as many cells as there are
    // steps. The stamp test is right because the thresholds rise: with three reached, these are
    // steps 0 to 2.
    for (int step = 0; step < int(rewards.steps.size()); ++step)
        addStep(background, board, board.cells[step], rewards.steps[step], step < reached);
    for (const EventBoard::Line& line : board.lines)
        background.put(textLabel(line.text, line.style), atDepth(line.placing, 3));
}

void CountingEventLayer::leave() {
    // The box goes over the building and not over this layer, which closes on the next line.
    // Without a building the layer just closes.
    if (building() && rewardMailed_) InfoBox::over(*building()).SetUI_Event(event_.kind);
    close(modeBuilding);
}
