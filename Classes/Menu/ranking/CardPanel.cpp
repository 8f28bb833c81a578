/*
 * Shows one user's weekly figures in one game beside a card that can be turned over. The
 * constructor fills the lines of figures and draws the plain card, so the panel is complete before
 * any answer comes. showCard replaces both faces and the line with the card's name; fetchCard
 * calls it again when the servers answer, and flip swaps the visible face.
 */
#include "Classes/Menu/ranking/CardPanel.h"

#include "Classes/StoreVal.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/records/RankingData.h"
#include "Classes/data/rules/Cards.h"

using namespace engine;

namespace ranking {

// The unit is added only when the device language is "kr"; otherwise the bare number stands.
static std::string counted(int number, const char* koreanUnit) {
    return std::to_string(number) + (StoreVal::shared()->device_language == "kr" ? koreanUnit : "");
}

CardPanel::CardPanel(const std::string& userId, int game, int rank, const RankingData* row)
    : panel_(put(sprite("UI/Dialog/NewRanking/Rank_BG_3.png"), {.at = screenMiddle})) {
    shadeBehind(*panel_);
    addCross(*panel_, {.at = {962, 635}, .z = 1000}, pressedGrey, [this] { close(modeKept); });
    panel_->put(textLabel("rank_card", plain(35)), {.at = {335, 605}, .anchor = byLeft});
    panel_->put(textLabel("rank_week_information", plain(24)), {.at = {800, 535}});

    const auto score = [row](int place) { return row ? row->scores[place] : 0; };
    addLine(0, "rank_user_name", userId);
    addLine(2, "rank_game_rank", counted(rank, "위"));
    addLine(3, "rank_attend_count", counted(score(RankingData::timesOf(game)), row ? "회" : ""));
    addLine(4, "rank_weekly_score", std::to_string(score(RankingData::weekOf(game))));
    panel_->put(textLabel("rank_best_score", plain(24, plumInk)), {.at = {805, 225}});
    panel_->put(
        styledLabel(std::to_string(score(RankingData::bestOf(game))), outlined(45, white, plumInk, 4)),
        {.at = {805, 175}});

    // The touch area lies on the panel and not on a face, because showCard removes the faces while
    // the area has to stay.
    controls.add({.picture = touchArea(*panel_, {347, 120, 295, 434}),
                  .tapped = [this] { flip(); },
                  .acts = Acts::onRelease});
    showCard(nullptr);
}

// Caption and value share one scale, so they stay equally high and keep a gap of 10. Widths of 200
// and 100 give 235 / 300, about 0.78, and together fill 235 of the 245. Index 0 stands at y 475,
// index 4 at 275.
Node* CardPanel::addLine(int index, const char* caption, const std::string& value) {
    constexpr float width = 245, gap = 10;
    Node* line = panel_->put(make<Node>(), {.at = {675, 475 - 50 * float(index)}});
    Label *left = textLabel(caption, plain(24, plumInk)), *right = styledLabel(value, plain(24, plumInk));
    const float scale = std::min(1.0f, (width - gap) / (left->size().w + right->size().w));
    line->put(left, {.at = {0, 0}, .anchor = byCorner, .scale = scale});
    line->put(right, {.at = {width, 0}, .anchor = Vec2{1, 0}, .scale = scale});
    return line;
}

// May be called again and again: the former faces and name are removed first, and on the first
// call there are none. The card is read during the call and its pointer is not kept.
void CardPanel::showCard(const Card* card) {
    for (Node* before : {front_.get(), back_.get(), cardName_.get()})
        if (before) before->remove();
    const auto lay = [this](Sprite* face, float x) {
        face->setScale(0.75f, 0.76f);
        return panel_->put(face, {.at = {x, 120}, .anchor = byCorner, .z = 1});
    };
    constexpr float x = 345, frontOffset = -6.5f;
    const char* basic = "Card/UI/Gacha/Card_Basic.png";
    // Without a card both faces are the same picture in the same place, so a flip changes nothing
    // to the eye.
    front_ = card ? lay(cloneFrontPlane(*card), x + frontOffset) : lay(sprite(basic), x);
    back_ = lay(card ? cloneBackPlane(*card) : sprite(basic), x);
    back_->setVisible(false);
    cardName_ = addLine(1, "rank_using_card", card ? card->name : "");
}

void CardPanel::fetchCard(const std::string& userId, const std::string& uuid) {
    ServerSenderManager::shared()->getCardDataFromServer(
        *this, userId, uuid, [this](const std::string& body) {
            // A refusal brings back the plain picture, whereas an answer with no card, or whose
            // last card has the id 0, leaves what is shown. Of several cards the last one counts.
            if (body.find("Fail") != body.npos) return showCard(nullptr);
            const std::vector<Card> told = cards::read(body, false);
            if (!told.empty() && told.back().cardId != 0) showCard(&told.back());
        });
}

// The order matters: the back takes over the front's state, then the front becomes the opposite of
// the back. One face is thus visible after each turn. Both must exist, which the constructor sees
// to.
void CardPanel::flip() {
    back_->setVisible(front_->visible());
    front_->setVisible(!back_->visible());
}

} // namespace ranking
