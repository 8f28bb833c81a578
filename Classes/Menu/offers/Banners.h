#pragma once

// The banners that the server lists, and their pictures: downloaded once, and from then on taken from the
// writable folder by their name.

#include "Classes/data/net/Request.h"
#include "engine/draw/Picture.h"

#include <vector>

struct Banner {
    std::string address;            // of the picture
    std::string action, secondText; // only the event notice's have both
    engine::Frame picture = {};     // none until it is ready

    // Every whole record of so many lines.
    static std::vector<Banner> read(std::string_view answer, size_t lines);
    // What follows the last "/" of the address.
    std::string pictureName() const;
};

class Banners {
public:
    struct Source {
        Query list;
        size_t lines = 3;     // of a record
        bool guard = false;   // input waits for the list and for each download
        bool ownFiles = true; // one of the game's own pictures of the same name will do
        bool paged = false;   // they are shown one after the other, so the first's picture must be there
    };
    struct Calls {
        std::function<void()> listed; // before any picture is looked for
        std::function<void()> ready;  // with a picture or, if there is none, after all answers
        std::function<void()> failed; // there is no list
    };

    // They belong to the owner, and nothing is called once it has gone.
    void load(engine::Counted* owner, Source source, Calls calls);

    const std::vector<Banner>& all() const { return all_; }
    // The picture that was ready first, or none.
    const engine::Frame& first() const { return first_; }

private:
    void call_Sprite(size_t index);
    void give(size_t index, const engine::Frame& picture);

    engine::Counted* owner_ = nullptr;
    Source source_{Query("")};
    Calls calls_;
    std::vector<Banner> all_;
    engine::Frame first_;
    size_t answered_ = 0;
};
