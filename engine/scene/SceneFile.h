#pragma once

// Scenes drawn and animated with the visual editor. Lists beside those of the pictures name the files that
// exist, their size and the length of their sequences; a labelled shape, or the drawing that a list of
// pictures has under the same name, stands in for each and pulses while a sequence plays:
//
//   "complete/end_coin" 300x200 "start"=1.5 "loop"=0.8

#include "engine/draw/StandInList.h"
#include "engine/scene/Node.h"

#include <map>
#include <set>
#include <string>
#include <string_view>

namespace engine {

class SceneFiles {
public:
    struct Entry {
        Size size;
        std::map<std::string, float, std::less<>> sequences; // seconds
    };
    void addStandIns(std::string_view text, std::string_view listName);
    // With or without the ending of its file. Nothing for a name that does not exist; it is noted, once.
    const Entry* find(std::string_view name);
    const std::set<std::string>& missing() const { return missing_; }

private:
    NameTable<Entry> entries_;
    std::set<std::string> missing_;
};

SceneFiles& sceneFiles();

// Reads one file. The sequences go on when the reader is gone, and when the node's own actions are stopped.
class SceneReader {
public:
    explicit SceneReader(std::string_view name);
    // None for a file that does not exist.
    Node* node() const { return node_; }
    // Seconds; 0 for an unknown sequence.
    float length(std::string_view sequence) const;
    void play(std::string_view sequence);

private:
    Ref<Node> node_, shape_;
    std::map<std::string, float, std::less<>> sequences_;
};

} // namespace engine
