#pragma once

// A question on the start-up screen. It goes before its answer is carried out.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

class StartNotice : public engine::Sprite {
public:
    enum Kind { guestNotice = 0, accountSelection = 1, download = 50, fullPhone = 51 }; // its tag

    struct Button {
        std::string caption;
        std::function<void()> tapped;
    };
    struct Content {
        std::string title, text;
        Button green, grey{}; // which may be missing
    };

    // In place of one that may be open.
    static void show(engine::Node& layer, Kind kind, Content content);
    static StartNotice* on(const engine::Node& layer);
    // Says that something could not be stored, which is tried again when the player has made room.
    static void askForRoom(engine::Node& layer, std::function<void()> again);

    StartNotice(Kind kind, Content content);

protected:
    void onEnter() override;

private:
    struct Choice {
        engine::Sprite* picture;
        std::string normal, pressed;
        std::function<void()> tapped;
    };
    void addLabel(const std::string& text, float size, engine::Color color, float y, float margin);
    void addChoice(const char* color, float x, engine::Color outline, Button button);
    bool holds(const Choice& choice, engine::Vec2 place) const;
    void ended(engine::Vec2 place);

    std::vector<Choice> choices_;
    engine::Ref<engine::Touch> finger_;
};
