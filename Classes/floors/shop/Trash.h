#pragma once

#include "Classes/floors/Cell.h"
#include "engine/scene/Sprite.h"

#include <string>
#include <vector>

class GameFloor;
struct InterActionData;

// What lies on the floor of one shop until it is swept away. It is not stored: each time the building is
// loaded, it is made up for the time that the player was away.
class Trash {
public:
    struct Piece {
        engine::Ref<engine::Sprite> sprite;
        Cell cell;
        int picture = 1; // to 3
        // Of a friend who has swept here, and waits to be thanked.
        engine::Ref<engine::Node> bubble{};
        std::string helpUuid{};
    };

    explicit Trash(GameFloor& shop) : shop_(shop) {}

    const std::vector<Piece>& pieces() const { return pieces_; }
    // Where a piece may fall, column by column.
    std::vector<Cell> trashCheck() const;

    // --- How it comes
    void trashtick(float dt);
    void createTrash(); // when its time has come
    void createTrash_login();
    // The mark of the first help with this storey's trash that has not been shown.
    void showHelpReceived();
    Piece& lay(Cell cell);

    // --- How it goes. Places are those of the object layer; true for a tap that is taken.
    bool tap(engine::Vec2 place);
    bool tapToHelp(engine::Vec2 place);
    void clean(Piece piece, int pay); // in gold and in experience
    bool TrashClear();                // whether a help lay there that nobody has thanked for
    void setVisible(bool visible);

private:
    Piece* layAnywhere();
    void createTrash_friend_help(InterActionData help);
    void showHelper(Piece& piece, const InterActionData& help);
    bool thankHelper(Piece& piece);
    void help(Piece piece);
    void takeAway(const Piece& piece);

    GameFloor& shop_;
    std::vector<Piece> pieces_;
    float trashTimer_ = 0;
};
