#pragma once

// The pictures of furniture.

#include "engine/scene/Sprite.h"

struct Cell;
struct ItemData;

namespace Furniture {

enum Mode { full = 1, icon = 2 }; // food stands have no icons, and show in full either way
// Never none: a missing frame shows the cancel mark.
engine::Sprite* create(const std::string& tag, const std::string& atlas, Mode mode);
// As lists and dialogs show an item: its scene if it is animated, else its icon. It stands by its middle.
engine::Node* listPicture(const ItemData& item);

} // namespace Furniture

// Coverings that are no items: of the roof, the ground shop, and columns that are still bare.
engine::Sprite* layTile(engine::Node& layer, engine::Sprite* tile, Cell cell);
engine::Sprite* hangWallpaper(engine::Node& layer, engine::Sprite* paper, int column, int z);

// A piece on a storey. Its children's tags are 10, 100 and 200; a stand's own shows may hang on it, too.
class FurnitureSprite : public engine::Sprite {
public:
    static constexpr int opaque = 255;

    explicit FurnitureSprite(const ItemData& item);

    // Takes over picture and mirroring.
    void show(const ItemData& item);
    // An animated piece moves only while it is opaque and stands in its place.
    void shade(int opacity, bool resting = true);
    void touched(); // an animated piece answers that
    // The mark of a chair or a stand that is of no use.
    void setProhibited(bool prohibited);
    bool isProhibited() const;

private:
    void play(bool started);
    void stopPlaying();

    std::string itemTag_;
    const bool animated_;
    int shade_ = opaque;
};
