/*
 * Plays effects and music through the mixer on a dummy audio device and tells by the length of a
 * chunk which sound was chosen: 0.1 seconds from the written file, 0.2 from the sound source.
 */
#include "engine/system/Sound.h"

#include "desktop/sounds/StandInSounds.h"
#include "desktop/sounds/Synthesizer.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/system/Files.h"

#include <SDL_mixer.h>
#include <gtest/gtest.h>

using namespace engine;

static std::string beep(float seconds) {
    const desktop::Instrument instrument{.fade = seconds};
    return desktop::render({.notes = {{&instrument, 0, 0, 440, 440}}});
}

struct Beeps : SoundSource {
    void addList(std::string_view, std::string_view) override {}
    bool has(std::string_view) const override { return true; }
    std::string render(std::string_view) const override { return beep(0.2f); }
};

TEST(Sound, a_real_file_wins_and_what_is_stopped_before_it_is_made_stays_silent) {
    // Has to be set before the engine is made, which opens the audio.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    setSoundSource([]() -> std::shared_ptr<SoundSource> { return std::make_shared<Beeps>(); });
    Engine engine({.headless = false});
    setSoundSource(desktop::standInSounds);
    constexpr size_t header = 44;

    ASSERT_TRUE(files().write("real.ogg", beep(0.1f)));
    sound().playEffect("real.ogg");
    ASSERT_EQ(Mix_Playing(-1), 1);
    // The chunk's length counts samples only, so the header of the rendered file is taken off.
    EXPECT_EQ(Mix_GetChunk(0)->alen, beep(0.1f).size() - header);
    sound().stopEffects();

    sound().stopEffect(sound().playEffect("made.ogg", true));
    sound().playEffect("made.ogg");
    // A made sound starts some frames later, so the loop runs until a channel plays, or gives up
    // after 5000 rounds of at least 2 ms.
    for (int frames = 0; !Mix_Playing(-1) && frames < 5000; ++frames) {
        loop().frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    // Two channels would play here if the stopped effect had started after all.
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_EQ(Mix_GetChunk(0)->alen, beep(0.2f).size() - header);

    loop().stop();
    sound().playMusic("real.ogg");
    sound().playEffect("real.ogg");
    EXPECT_TRUE(Mix_PausedMusic());
    EXPECT_EQ(Mix_Paused(-1), 1);
}
