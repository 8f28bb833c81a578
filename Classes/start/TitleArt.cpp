/*
 * Decides how the title appears. If a numbered picture of the current season exists and loads, it
 * fades in over the title while the title fades out. Otherwise the name enters as a child of the
 * title picture, in Korean or English, and after a moment gives way to a glittering scene.
 */
#include "Classes/start/TitleArt.h"

#include "Classes/StoreVal.h"
#include "Classes/ui/shows/SceneShow.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"

using namespace engine;

namespace {

constexpr Vec2 middle{640, 250};

void addScene(Node& title, const char* file, const char* sequence, float scale, int z) {
    title.put(playScene(file, sequence).node, {.at = middle, .z = z, .scale = scale});
}

void crossFade(Node& layer, Sprite& title, Sprite& extra) {
    constexpr float seconds = 3;
    extra.setPosition(640, 360);
    extra.setOpacity(0);
    layer.add(&extra, 2);
    extra.run(act::fadeTo(seconds, 255));
    title.run(act::fadeTo(seconds, 0));
}

// The name comes in, and begins to glitter.
void showName(Sprite& title, bool korean) {
    constexpr float english = 0.628f;
    if (korean) {
        addScene(title, "Loading/TitleKOR_opacity", "TitleKOR_opacity", 1, 1);
    } else if (Sprite* name = Sprite::file("Loading/title_eng_00.png")) {
        name->setPosition(630.5f, 205.5f);
        name->setScale(english);
        name->setOpacity(0);
        name->run(act::fadeIn(1.5f));
        title.add(name, 1);
    }
    // After 1.5 seconds, as long as the English name takes to fade in, everything on the title
    // picture is removed, so that the glittering scene replaces the first one instead of covering
    // it.
    title.run(act::sequence({act::delay(1.5f), act::call([korean](Node& picture) {
                                 picture.removeAll();
                                 if (korean)
                                     addScene(picture, "Loading/TitleKOR_glitter", "TitleKOR_glitter", 1, 2);
                                 else
                                     addScene(picture, "Loading/TitleENG", "Title", english, 2);
                             })}));
}

} // namespace

std::string extraTitle(const Season& now) {
    const std::string prefix = now.titles;
    // The pictures are numbered from 0 and a gap ends the count: with 0, 1 and 3 there, the count
    // is 2 and the draw is between the first two.
    int count = 0;
    while (files().exists(prefix + std::to_string(count) + ".png")) ++count;
    return count ? prefix + std::to_string(dice().below(count)) + ".png" : "";
}

void showTitleArt(Node& layer, Sprite& titlePicture) {
    const std::string extra = extraTitle(season());
    // A picture that is there but can't be loaded leaves the ordinary name.
    Sprite* picture = extra.empty() ? nullptr : Sprite::file(extra);
    if (picture)
        crossFade(layer, titlePicture, *picture);
    else
        showName(titlePicture, StoreVal::shared()->device_language == "kr");
}
