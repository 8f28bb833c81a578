#include "desktop/sounds/StandInSounds.h"

#include "engine/Engine.h"
#include "engine/system/Log.h"
#include "server/Checkout.h"

#include <gtest/gtest.h>
#include <regex>

namespace {

std::string textOf(const std::filesystem::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

struct Heard {
    explicit Heard(const std::string& wave) {
        constexpr size_t header = 44;
        samples.resize((wave.size() - header) / sizeof(int16_t));
        std::memcpy(samples.data(), wave.data() + header, samples.size() * sizeof(int16_t));
    }
    // Two channels of 44100 samples a second, so 88200 samples make one second.
    double seconds() const { return double(samples.size()) / 2 / 44100; }
    // Compares by magnitude, so a trough of -9000 counts as louder than a crest of 8000.
    int peak() const {
        return std::abs(*std::ranges::max_element(samples, {}, [](int s) { return std::abs(s); }));
    }
    // At the end of the piece, where it begins again.
    int jump() const { return std::abs(samples.front() - samples[samples.size() - 2]); }

    std::vector<int16_t> samples; // left and right by turns
};

} // namespace

TEST(StandInSounds, every_sound_of_the_game_is_heard_and_none_too_loud) {
    engine::clearLog();
    const auto source = desktop::standInSounds();
    for (const auto& list : std::filesystem::directory_iterator(inCheckout("resources/sounds")))
        source->addList(textOf(list), list.path().filename().string());
    EXPECT_FALSE(engine::logged("can't be read"));

    const std::string names = textOf(inCheckout("Classes/data/player/Sounds.h"));
    const std::regex file("\"(Sound/[^\"]+)\"");
    int count = 0;
    for (std::sregex_iterator name(names.begin(), names.end(), file), end; name != end; ++name, ++count) {
        const std::string sound = (*name)[1];
        ASSERT_TRUE(source->has(sound)) << sound;
        const Heard heard(source->render(sound));
        // A click lasts between 0.05 and 0.1 seconds, another effect up to 2; only music may run
        // for minutes.
        const bool music = sound.find("/BG_") != sound.npos, click = sound.ends_with("_click.ogg");
        EXPECT_GE(heard.seconds(), music ? 30 : 0.05) << sound;
        EXPECT_LE(heard.seconds(), music ? 120 : click ? 0.1 : 2) << sound;
        EXPECT_GE(heard.peak(), 2000) << sound;
        EXPECT_LE(heard.peak(), music ? 8000 : 14000) << sound;
        EXPECT_LE(heard.jump(), 300) << sound;
    }
    // Without this a pattern that matched nothing would let the test pass with no sound rendered.
    EXPECT_GE(count, 30);
}
