#pragma once

// Music and effects. Without a sound device, and for a missing file, there is silence and nothing else.

#include <memory>
#include <string_view>

namespace engine {

class Sound {
public:
    explicit Sound(bool silent);
    ~Sound();

    // One piece of music at a time; it repeats unless told not to.
    void playMusic(std::string_view file, bool loop = true);
    void stopMusic();
    void pauseMusic();
    void resumeMusic();
    bool musicPlaying() const;

    // Pitch 1 is the file's own; pan -1 is left, 1 right; gain 0 to 1. Returns the effect's id, never 0, also
    // in silence.
    int playEffect(std::string_view file, bool loop = false, float pitch = 1, float pan = 0, float gain = 1);
    void stopEffect(int id);
    void stopEffects();
    void pauseEffects();
    void resumeEffects();

    // 0 to 1.
    float musicVolume() const;
    float effectsVolume() const;
    void setMusicVolume(float volume);
    void setEffectsVolume(float volume);

private:
    struct Device;
    std::unique_ptr<Device> device_;
};

Sound& sound();

} // namespace engine
