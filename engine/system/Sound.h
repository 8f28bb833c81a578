#pragma once

// Music and effects. Without a sound device, and for a missing file, there is silence and nothing else.

#include <memory>
#include <set>
#include <string>
#include <string_view>

namespace engine {

// Supplies the sounds for which there is no real file. A phone has none; the desktop program brings one.
class SoundSource {
public:
    virtual ~SoundSource() = default;
    virtual void addList(std::string_view text, std::string_view listName) = 0;
    virtual bool has(std::string_view name) const = 0;
    // The bytes of a wave file. From any thread.
    virtual std::string render(std::string_view name) const = 0;
};

// Each engine that starts from now on gets its source from this function.
void setSoundSource(std::shared_ptr<SoundSource> (*make)());

class Sound {
public:
    explicit Sound(bool silent);
    ~Sound();

    // Hands a list to the source.
    void addStandIns(std::string_view text, std::string_view listName);

    // One piece of music at a time; it repeats unless told not to.
    void playMusic(const std::string& file, bool loop = true);
    void stopMusic();
    void pauseMusic();
    void resumeMusic();

    // Pitch 1 is the file's own; pan -1 is left, 1 right; gain 0 to 1. Returns the effect's id, never 0, also
    // in silence.
    int playEffect(const std::string& file, bool loop = false, float pitch = 1, float pan = 0,
                   float gain = 1);
    void stopEffect(int id);
    void stopEffects();
    void pauseEffects();
    void resumeEffects();

    // 0 to 1.
    float musicVolume() const;
    float effectsVolume() const;
    void setMusicVolume(float volume);
    void setEffectsVolume(float volume);

    // The names of the effects and the music that were to be played, also in silence.
    const std::set<std::string>& played() const { return played_; }
    void forgetPlayed() { played_.clear(); }
    // Those of them that neither a file nor the source has.
    const std::set<std::string>& missing() const { return missing_; }

private:
    struct Device;
    // Notes it. False when it can't be heard.
    bool canPlay(const std::string& file);

    std::set<std::string> played_, missing_;
    std::unique_ptr<Device> device_;
};

Sound& sound();

} // namespace engine
