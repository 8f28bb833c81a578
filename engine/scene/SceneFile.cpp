#include "engine/scene/SceneFile.h"

#include "engine/actions/Action.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Log.h"

namespace engine {

static std::string_view withoutEnding(std::string_view name) {
    // A dot before a slash belongs to a folder: "a.b/coin" stays whole, while "a/coin.b" becomes
    // "a/coin".
    const size_t dot = name.rfind('.');
    return dot == name.npos || name.find('/', dot) != name.npos ? name : name.substr(0, dot);
}

void SceneFiles::addStandIns(std::string_view text, std::string_view listName) {
    readList(text, listName, [&](ListLine& line) {
        const auto name = line.quoted();
        const auto size = line.size();
        if (!name || !size) return false;
        Entry entry{*size, {}};
        while (!line.atEnd()) {
            const auto sequence = line.quoted();
            // A missing "=" or number counts as -1 and gives up the line; 0 is accepted, but
            // play() does nothing for it.
            const float seconds = line.take("=") ? line.number().value_or(-1) : -1;
            if (!sequence || seconds < 0) return false;
            entry.sequences[*sequence] = seconds;
        }
        entries_.add(std::string(withoutEnding(*name)), std::move(entry));
        return true;
    });
}

const SceneFiles::Entry* SceneFiles::find(std::string_view name) {
    const Entry* entry = entries_.find(withoutEnding(name));
    if (!entry && missing_.emplace(name).second) log("There is no scene file %s.", std::string(name).c_str());
    return entry;
}

SceneReader::SceneReader(std::string_view name) {
    const auto* entry = sceneFiles().find(name);
    if (!entry) return;
    const Size size = entry->size;
    sequences_ = entry->sequences;
    node_ = make<Node>();
    node_->setSize(size);
    // Its own node for the timeline, which goes on when the root's actions are stopped.
    const std::string key = "scene/" + std::string(withoutEnding(name));
    if (const Frame drawing = pictures().drawing(withoutEnding(name))) {
        shape_ = make<Sprite>(drawing);
    } else {
        shape_ = make<Sprite>(pictures().shape(key, size));
        shape_->setOpacity(170); // what it is played over stays in sight
    }
    shape_->setPosition(size.w / 2, size.h / 2);
    node_->add(shape_);
}

float SceneReader::length(std::string_view sequence) const {
    const auto found = sequences_.find(sequence);
    return found == sequences_.end() ? 0 : found->second;
}

void SceneReader::play(std::string_view sequence) {
    const float seconds = length(sequence);
    // Also the way out for a reader that found no file: it has no sequences, and no shape_ to
    // animate.
    if (seconds <= 0) return;
    constexpr float beat = 0.6f;
    // Whole beats that fill the time exactly: 2 seconds make 3.33, so 3 beats with halves of 0.33;
    // 0.2 seconds round to 0, raised to 1.
    const int beats = std::max(1, static_cast<int>(std::lround(seconds / beat)));
    const float half = seconds / static_cast<float>(beats) / 2;
    shape_->stopActions();
    // A pulse stopped midway would leave the shape enlarged.
    shape_->setScale(1);
    shape_->run(act::repeat(
        act::sequence({ease::sineInOut(act::scaleTo(half, 1.06f)), ease::sineInOut(act::scaleTo(half, 1))}),
        beats));
}

} // namespace engine
