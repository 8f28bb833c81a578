#include "engine/system/Sound.h"

#include "engine/system/Files.h"
#include "engine/system/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace engine {

namespace {

constexpr int rate = 44100;
constexpr int mostEffects = 32; // at once; one more ends the oldest

using Chunk = std::shared_ptr<Mix_Chunk>;

struct Effect {
    int id = 0;
    float gain = 1;
    Chunk chunk;
};

int mixerVolume(float volume) { return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME)); }

// The same sound, played faster or slower. The mixer itself knows only one speed.
Chunk resampled(const Mix_Chunk& chunk, float pitch) {
    const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> stream(
        SDL_NewAudioStream(AUDIO_S16SYS, 2, static_cast<int>(rate * pitch), AUDIO_S16SYS, 2, rate),
        SDL_FreeAudioStream);
    SDL_AudioStreamPut(stream.get(), chunk.abuf, static_cast<int>(chunk.alen));
    SDL_AudioStreamFlush(stream.get());
    std::vector<Uint8> samples(static_cast<size_t>(SDL_AudioStreamAvailable(stream.get())));
    SDL_AudioStreamGet(stream.get(), samples.data(), static_cast<int>(samples.size()));
    Mix_Chunk* raw = Mix_QuickLoad_RAW(samples.data(), static_cast<Uint32>(samples.size()));
    return {raw, [kept = std::move(samples)](Mix_Chunk* old) { Mix_FreeChunk(old); }};
}

} // namespace

// What the game wishes is kept here, and answers its questions in silence too.
struct Sound::Device {
    explicit Device(bool silent);
    ~Device();

    void playMusic(std::string_view file, bool loop);
    Chunk decode(std::string_view file);
    void play(Effect effect, bool loop, float pan);
    void report(std::string_view file, const char* why);

    bool open = false;
    std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)> music{nullptr, Mix_FreeMusic};
    bool musicWanted = false, musicPaused = false;
    float musicVolume = 1, effectsVolume = 1;
    int lastId = 0;
    std::array<Effect, mostEffects> effects; // by the mixer's channel
    std::map<std::string, Chunk> decoded;    // by the full path
    std::set<std::string, std::less<>> reported;
};

// ALSA writes a page to the error stream where one line is enough.
static void quietenAlsa() {
    struct Nobody {
        static void hear(const char*, int, const char*, int, const char*, ...) {}
    };
    void* const alsa = SDL_LoadObject("libasound.so.2");
    void* const set = alsa ? SDL_LoadFunction(alsa, "snd_lib_error_set_handler") : nullptr;
    if (set) reinterpret_cast<int (*)(decltype(&Nobody::hear))>(set)(Nobody::hear);
}

Sound::Device::Device(bool silent) {
    if (silent) return;
    quietenAlsa();
    open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(rate, AUDIO_S16SYS, 2, 1024) == 0;
    if (!open) {
        log("No sound device: %s", SDL_GetError());
        return;
    }
    Mix_Init(MIX_INIT_OGG);
    Mix_AllocateChannels(mostEffects);
}

Sound::Device::~Device() {
    if (!open) return;
    music.reset();
    effects = {};
    decoded.clear();
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Sound::Device::report(std::string_view file, const char* why) {
    if (reported.emplace(file).second) log("No sound from %s: %s", std::string(file).c_str(), why);
}

void Sound::Device::playMusic(std::string_view file, bool loop) {
    const std::string path = files().find(file);
    if (path.empty()) return report(file, "there is no such file");
    music.reset(Mix_LoadMUS(path.c_str()));
    if (!music || Mix_PlayMusic(music.get(), loop ? -1 : 1) != 0) report(file, Mix_GetError());
}

Chunk Sound::Device::decode(std::string_view file) {
    const std::string path = files().find(file);
    if (path.empty()) {
        report(file, "there is no such file");
        return nullptr;
    }
    Chunk& chunk = decoded[path];
    if (!chunk) chunk.reset(Mix_LoadWAV(path.c_str()), Mix_FreeChunk);
    if (!chunk) report(file, Mix_GetError());
    return chunk;
}

void Sound::Device::play(Effect effect, bool loop, float pan) {
    int channel = Mix_GroupAvailable(-1);
    if (channel < 0) channel = Mix_GroupOldest(-1);
    Mix_HaltChannel(channel);
    Mix_Volume(channel, mixerVolume(effect.gain * effectsVolume));
    Mix_SetPanning(channel, static_cast<Uint8>(255 * std::min(1.f, 1 - pan)),
                   static_cast<Uint8>(255 * std::min(1.f, 1 + pan)));
    Mix_PlayChannel(channel, effect.chunk.get(), loop ? -1 : 0);
    effects[static_cast<size_t>(channel)] = std::move(effect);
}

Sound::Sound(bool silent) : device_(std::make_unique<Device>(silent)) {}
Sound::~Sound() = default;

void Sound::playMusic(std::string_view file, bool loop) {
    stopMusic();
    device_->musicWanted = true;
    if (device_->open) device_->playMusic(file, loop);
}

void Sound::stopMusic() {
    device_->musicWanted = device_->musicPaused = false;
    device_->music.reset();
}

void Sound::pauseMusic() {
    device_->musicPaused = true;
    if (device_->open) Mix_PauseMusic();
}

void Sound::resumeMusic() {
    device_->musicPaused = false;
    if (device_->open) Mix_ResumeMusic();
}

bool Sound::musicPlaying() const {
    return device_->musicWanted && !device_->musicPaused && (!device_->open || Mix_PlayingMusic());
}

int Sound::playEffect(std::string_view file, bool loop, float pitch, float pan, float gain) {
    const int id = ++device_->lastId;
    Chunk chunk = device_->open ? device_->decode(file) : nullptr;
    if (!chunk) return id;
    if (pitch != 1) chunk = resampled(*chunk, std::clamp(pitch, 0.1f, 10.f));
    device_->play({id, std::clamp(gain, 0.f, 1.f), std::move(chunk)}, loop, std::clamp(pan, -1.f, 1.f));
    return id;
}

void Sound::stopEffect(int id) {
    const auto found = std::ranges::find(device_->effects, id, &Effect::id);
    if (device_->open && found != device_->effects.end())
        Mix_HaltChannel(static_cast<int>(found - device_->effects.begin()));
}

void Sound::stopEffects() {
    if (device_->open) Mix_HaltChannel(-1);
}

void Sound::pauseEffects() {
    if (device_->open) Mix_Pause(-1);
}

void Sound::resumeEffects() {
    if (device_->open) Mix_Resume(-1);
}

float Sound::musicVolume() const { return device_->musicVolume; }
float Sound::effectsVolume() const { return device_->effectsVolume; }

void Sound::setMusicVolume(float volume) {
    device_->musicVolume = std::clamp(volume, 0.f, 1.f);
    if (device_->open) Mix_VolumeMusic(mixerVolume(device_->musicVolume));
}

void Sound::setEffectsVolume(float volume) {
    device_->effectsVolume = std::clamp(volume, 0.f, 1.f);
    if (!device_->open) return;
    for (int channel = 0; channel < mostEffects; ++channel)
        Mix_Volume(channel,
                   mixerVolume(device_->effects[static_cast<size_t>(channel)].gain * device_->effectsVolume));
}

} // namespace engine
