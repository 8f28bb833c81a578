#pragma once

#include "Classes/Menu/ranking/RankingPopup.h"

struct Card;
struct RankingData;

namespace ranking {

// Over the friends' board: somebody's week in one game, and the card that it is played with. A tap turns the
// card over.
class CardPanel : public RankingPopup {
public:
    // Without a row all figures are 0.
    CardPanel(const std::string& userId, int game, int rank, const RankingData* row);

    // None shows the plain picture.
    void showCard(const Card* card);
    // A friend's, from the servers.
    void fetchCard(const std::string& userId, const std::string& uuid);

protected:
    void backPressed() override { close(modeKept); }

private:
    engine::Node* addLine(int index, const char* caption, const std::string& value);
    void flip();

    engine::Sprite* panel_;
    engine::Ref<engine::Node> front_, back_, cardName_;
};

} // namespace ranking
