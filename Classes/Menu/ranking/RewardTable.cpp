/*
 * Builds the two reward tables, one for all users and one for friends, on a shared panel with a
 * title and a cross. The static makers write the fixed texts, turn the band tables of the ranking
 * rules into pairs of range and amount, and hand these to a clipped list, one row for each band.
 * The friends' table has a second list, reckoned from the number of friends who play.
 */
#include "Classes/Menu/ranking/RewardTable.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/Menu/ranking/Week.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/ClippedList.h"

using namespace engine;

namespace ranking {

// "1" or "4~10". The first band begins at `lowest`.
static std::string rangeOf(std::span<const Band> bands, size_t index, int lowest) {
    // A band stores only its last value, so it begins one past the band before it. The bands must
    // therefore be passed whole and in rising order.
    const int first = index == 0 ? lowest : bands[index - 1].last + 1, last = bands[index].last;
    return (first < last ? std::to_string(first) + "~" : "") + std::to_string(last);
}

static std::string amountText(int diamonds, const char* blanks = " ") {
    return textOf("charge_diamond") + blanks + std::to_string(diamonds) + textOf("ingredient_unit");
}

static void fillRow(Node& row, const std::string& band, Vec2 bandPlace, const std::string& amount,
                    Vec2 iconPlace) {
    row.put(styledLabel(band, outlined(28, plumInk, white, 4)), {.at = bandPlace});
    const Sprite* icon = row.put(sprite("Temp/Cash_RankReward1.png"), {.at = iconPlace});
    // The amount starts 9 to the right of the icon, which is placed by its middle. With an icon 40
    // wide at 269.5 that is 269.5 + 9 + 20 = 298.5, and the text is fitted into what remains of
    // the row's width.
    const float x = iconPlace.x + 9 + icon->size().w / 2;
    row.put(fitted(styledLabel(amount, outlined(28, white, plumInk, 4)), row.size().w - x),
            {.at = {x, bandPlace.y}, .anchor = byLeft});
}

RewardTable::RewardTable(const std::string& picture) : panel_(put(sprite(picture), {.at = screenMiddle})) {
    shadeBehind(*panel_);
    panel_->put(sprite(inLanguage("UI/Dialog/Ranking/Title_RankRewards")),
                {.at = {140, 630}, .anchor = byLeft, .z = 10});
    addCross(*panel_, {.at = {1157, 645}, .z = 6}, pressedGrey, [this] { close(modeKept); });
}

RewardTable* RewardTable::ofAllUsers() {
    auto* table = make<RewardTable>("UI/Dialog/Ranking/Rank_BG_5.png");
    table->write(textOf("rank_reward_total"), plain(35), {145, 547}, byLeft);
    table->write(textOf("new_ranking_add_reward"), plain(35), {665, 547}, byLeft);
    table->write(textOf("new_ranking_month"), outlined(30, {252, 239, 233}, {153, 34, 25}, 3), {900, 488});
    table->write(textOf("new_ranking_info2"), plain(20, {68, 59, 71}), {731, 94.5f}, byLeft);

    // The places stand in the order of the ranks: the first above in the middle, the second to the
    // left, the third to the right. The rank rises even where no icon is found, so a gap doesn't
    // shift the others.
    for (int rank = 1; const Vec2 place : {Vec2{900, 363}, {780, 248}, {1020, 248}})
        if (Node* trophy = itemIcon(trophyTag(rank++, now())))
            table->panel_->put(trophy, {.at = place, .z = 11});

    std::vector<Line> lines;
    for (size_t i = 0; i < std::size(rankBands); ++i)
        lines.push_back(
            {rangeOf(rankBands, i, 1) + " " + textOf("rank_rank2"), amountText(rankBands[i].diamonds)});
    table->addBands(lines, 269.5f);
    return table;
}

RewardTable* RewardTable::ofFriends(int playing) {
    auto* table = make<RewardTable>("UI/Dialog/Ranking/Rank_BG_6.png");
    const std::string friends = textOf("new_ranking_friend_num"), people = textOf("friend_people");
    table->write(textOf("rank_reward_friends"), plain(35), {665, 547}, byLeft);
    fitted(table->write(friends, plain(35), {266.5f, 547}), 230);
    table->write(textOf("new_ranking_max_reward"), plain(35), {513.5f, 547});
    fitted(table->write(textOf("new_ranking_week") + " " + friends, plain(30, plumInk), {690, 462}, byLeft),
           340);
    table->write(std::to_string(playing) + people, plain(50, plumInk, true), {1110, 462}, byRight);
    table->write(textOf("new_ranking_info1"), plain(20), {900, 383.5f});
    table->addStandings(playing);

    std::vector<Line> lines;
    // Runs backwards to put the largest number of friends on top. `i` stays the index in the
    // table, so rangeOf still finds the band before it; the lowest band begins at 0 friends.
    for (size_t i = std::size(friendBands); i-- > 0;) {
        const int diamonds = friendBands[i].diamonds;
        // Amounts of one digit get a second blank, to stand in line with those of two.
        lines.push_back(
            {rangeOf(friendBands, i, 0) + people, amountText(diamonds, diamonds < 10 ? "  " : " ")});
    }
    table->addBands(lines, 279.5f);
    return table;
}

Label* RewardTable::write(const std::string& text, const TextStyle& style, Vec2 place, Vec2 anchor) {
    // Texts lie at 11, over the lists at 6 and the title at 10.
    return panel_->put(styledLabel(text, style), {.at = place, .anchor = anchor, .z = 11});
}

static Sprite* appendRow(ClippedList& list, const char* picture) {
    Sprite* row = sprite(picture);
    row->setAnchor(byLeft);
    return list.append(row);
}

void RewardTable::addBands(const std::vector<Line>& lines, float iconX) {
    auto* list = make<ClippedList>(
        ClippedList::Layout{.window = {140, 75, 488, 440}, .pitch = {488, 60}, .first = {5.5f, 58.5f}});
    panel_->add(list, 6);
    for (const auto& [band, amount] : lines)
        fillRow(*appendRow(*list, "Temp/Rank_Line_RankReward.png"), band, {114.5f, 28}, amount, {iconX, 30});
}

void RewardTable::addStandings(int playing) {
    auto* list = make<ClippedList>(
        ClippedList::Layout{.window = {660, 75, 488, 280}, .pitch = {488, 90}, .first = {3.5f, 43.5f}});
    panel_->add(list, 6);
    // Beyond the last band friendReward finds no band and pays 0, so the count is held at that
    // band's end. If it ended at 50, 70 friends would be shown the rewards of 50.
    const int friends = std::min(playing, std::end(friendBands)[-1].last);
    // A band's last percentage stands for the whole band, because every value in it has the same
    // cut. The row thus shows the full reward for so many friends less that cut.
    for (size_t i = 0; i < std::size(cutBands); ++i)
        fillRow(*appendRow(*list, "UI/Dialog/Ranking/Frame_RankReward.png"), rangeOf(cutBands, i, 0) + "%",
                {99.5f, 39}, amountText(friendReward({friends, cutBands[i].last})), {264.5f, 39});
}

} // namespace ranking
