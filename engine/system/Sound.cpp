/*
 * Plays music and effects through SDL_mixer. Sound notes what was asked for and passes it to its
 * Device, which keeps wishes and volumes even when no audio is open. A real file is played at
 * once; otherwise the source renders the sound on another thread, and whenMade looks again at each
 * frame's end until the bytes are there. Since a wish may be withdrawn meanwhile, musicWanted and
 * awaited are checked before such a sound starts. Effects are decoded once, resampled if their
 * pitch differs, and put on a mixer channel.
 */
#include "engine/system/Sound.h"

#include "engine/Loop.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/SideBySide.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <future>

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

// A volume of 0 to 1 becomes 0 to 128, so 0.5 gives 64.
int mixerVolume(float volume) { return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME)); }

// An answer that comes when the player has left may begin something. It waits for him.
bool isUnheard() { return loop().stopped(); }

// The same sound, played faster or slower. The mixer itself knows only one speed.
Chunk resampled(const Mix_Chunk& chunk, float pitch) {
    // The stream is told that the samples have a rate of rate * pitch. At pitch 2 it takes them
    // for 88200 a second and gives out half as many, which then play in half the time.
    const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> stream(
        SDL_NewAudioStream(AUDIO_S16SYS, 2, static_cast<int>(rate * pitch), AUDIO_S16SYS, 2, rate),
        SDL_FreeAudioStream);
    SDL_AudioStreamPut(stream.get(), chunk.abuf, static_cast<int>(chunk.alen));
    // Without this the stream holds back the last samples.
    SDL_AudioStreamFlush(stream.get());
    std::vector<Uint8> samples(static_cast<size_t>(SDL_AudioStreamAvailable(stream.get())));
    SDL_AudioStreamGet(stream.get(), samples.data(), static_cast<int>(samples.size()));
    Mix_Chunk* raw = Mix_QuickLoad_RAW(samples.data(), static_cast<Uint32>(samples.size()));
    // The mixer doesn't copy raw samples, so the deleter owns them for as long as the chunk lives.
    // Moving the vector leaves its buffer where it was, and raw stays valid.
    return {raw, [kept = std::move(samples)](Mix_Chunk* old) { Mix_FreeChunk(old); }};
}

} // namespace

// What the game wishes is kept here, and answers its questions in silence too.
struct Sound::Device {
    Device(bool silent, std::shared_ptr<SoundSource> from);
    ~Device();

    // Hands over a stand-in's bytes, at a later frame's end if another thread has still to make them.
    void whenMade(const std::string& file, const std::function<void(const std::string& wave)>& use);
    void playMusic(const std::string& file, bool loop);
    void start(Mix_Music* loaded, bool loop);
    // From the file of this path, or from the bytes.
    Chunk decode(const std::string& path, const std::string* wave = nullptr);
    void play(Effect effect, bool loop, float pan);
    void report(const std::string& file);

    const std::shared_ptr<SoundSource> source;                   // may be none
    std::map<std::string, std::shared_future<std::string>> made; // outlives the music that plays from it
    // True only when the mixer runs; without it no mixer call may be made for playing or volume.
    bool open = false;
    std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)> music{nullptr, Mix_FreeMusic};
    std::string musicWanted; // empty for none
    bool musicPaused = false;
    float musicVolume = 1, effectsVolume = 1;
    int lastId = 0;
    std::set<int> awaited;                   // effects that are still being made
    // An entry stays after its effect has ended, until the channel is used again.
    std::array<Effect, mostEffects> effects; // by the mixer's channel
    std::map<std::string, Chunk> decoded;    // by the full path, or a stand-in's name
    std::set<std::string> reported;
};

// ALSA writes a page to the error stream where one line is enough.
static void quietenAlsa() {
    struct Nobody {
        static void hear(const char*, int, const char*, int, const char*, ...) {}
    };
    // Loaded by name at run time, so the program also starts where there is no ALSA. The handler
    // then holds for the whole process.
    void* const alsa = SDL_LoadObject("libasound.so.2");
    void* const set = alsa ? SDL_LoadFunction(alsa, "snd_lib_error_set_handler") : nullptr;
    if (set) reinterpret_cast<int (*)(decltype(&Nobody::hear))>(set)(Nobody::hear);
}

Sound::Device::Device(bool silent, std::shared_ptr<SoundSource> from) : source(std::move(from)) {
    if (silent) return;
    quietenAlsa();
    // A buffer of 1024 samples at 44100 a second adds about 23 ms of delay.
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
    // Music and chunks have to be freed while the mixer is still open. A chunk goes only when both
    // effects and decoded have let go of it.
    music.reset();
    effects = {};
    decoded.clear();
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Sound::Device::report(const std::string& file) {
    // Tells of each name once, however often it fails.
    if (reported.insert(file).second) log("No sound from %s: %s", file.c_str(), Mix_GetError());
}

void Sound::Device::whenMade(const std::string& file, const std::function<void(const std::string&)>& use) {
    // The first request for a name starts the rendering. Later ones share its result, which stays
    // here for good, so each sound is made once.
    auto& wave = made[file];
    if (!wave.valid())
        wave = std::async(std::launch::async, [source = source, file] {
            // Keeps the rendering from taking time that the frames need.
            giveWay();
            return source->render(file);
        });
    // Bytes that are ready are used before this function returns, so callers must have their state
    // in order first.
    if (wave.wait_for(std::chrono::seconds(0)) == std::future_status::ready) return use(wave.get());
    loop().atFrameEnd([=, this] { whenMade(file, use); });
}

void Sound::Device::playMusic(const std::string& file, bool loop) {
    // A real file goes before the source.
    if (const std::string path = files().find(file); !path.empty())
        return start(Mix_LoadMUS(path.c_str()), loop);
    whenMade(file, [=, this](const std::string& wave) {
        // Another piece may be wanted by now. If the same one was asked for twice while it was
        // being made, the first answer starts it and the second finds music set. The mixer reads
        // from these bytes as it plays; they stay in made.
        if (file == musicWanted && !music)
            start(Mix_LoadMUS_RW(SDL_RWFromConstMem(wave.data(), static_cast<int>(wave.size())), 1), loop);
    });
}

void Sound::Device::start(Mix_Music* loaded, bool loop) {
    // Takes ownership of the music; null means that it couldn't be loaded.
    music.reset(loaded);
    if (!music || Mix_PlayMusic(music.get(), loop ? -1 : 1) != 0) report(musicWanted);
    // A pause that was asked for while the piece was still being made had nothing to act on, so it
    // is made good here.
    if (musicPaused || isUnheard()) Mix_PauseMusic();
}

Chunk Sound::Device::decode(const std::string& path, const std::string* wave) {
    // A failed sound leaves an empty entry and is tried again at the next request.
    Chunk& chunk = decoded[path];
    if (chunk) return chunk;
    SDL_RWops* const bytes = wave ? SDL_RWFromConstMem(wave->data(), static_cast<int>(wave->size()))
                                  : SDL_RWFromFile(path.c_str(), "rb");
    // The 1 lets the mixer close the bytes, also on failure.
    chunk.reset(Mix_LoadWAV_RW(bytes, 1), Mix_FreeChunk);
    if (!chunk) report(path);
    return chunk;
}

void Sound::Device::play(Effect effect, bool loop, float pan) {
    int channel = Mix_GroupAvailable(-1);
    // Every channel is busy, so the one that has played longest is given up.
    if (channel < 0) channel = Mix_GroupOldest(-1);
    Mix_HaltChannel(channel);
    Mix_Volume(channel, mixerVolume(effect.gain * effectsVolume));
    // Only the side away from the sound gets quieter: pan 0.5 gives 127 left and 255 right, pan -1
    // gives 255 and 0.
    Mix_SetPanning(channel, static_cast<Uint8>(255 * std::min(1.f, 1 - pan)),
                   static_cast<Uint8>(255 * std::min(1.f, 1 + pan)));
    // For an effect the number counts repeats, so 0 plays it once; for music 1 does.
    Mix_PlayChannel(channel, effect.chunk.get(), loop ? -1 : 0);
    if (isUnheard()) Mix_Pause(channel);
    // Keeps the chunk alive while it plays. A resampled one has no other owner. The channel was
    // halted above, so the chunk replaced here is no longer in use.
    effects[static_cast<size_t>(channel)] = std::move(effect);
}

static std::shared_ptr<SoundSource> (*makeSource)() = nullptr;

void setSoundSource(std::shared_ptr<SoundSource> (*make)()) { makeSource = make; }

Sound::Sound(bool silent) : device_(std::make_unique<Device>(silent, makeSource ? makeSource() : nullptr)) {}
Sound::~Sound() = default;

void Sound::addStandIns(std::string_view text, std::string_view listName) {
    if (device_->source) device_->source->addList(text, listName);
}

bool Sound::canPlay(const std::string& file) {
    played_.insert(file);
    const bool known = (device_->source && device_->source->has(file)) || files().exists(file);
    // The order matters: missing_ is filled in silence too, but the log hears of a name once and
    // only with a device open.
    if (!known && missing_.insert(file).second && device_->open) log("There is no sound %s.", file.c_str());
    return known && device_->open;
}

void Sound::playMusic(const std::string& file, bool loop) {
    // Also lifts an earlier pause, so a new piece begins unpaused.
    stopMusic();
    device_->musicWanted = file;
    if (canPlay(file)) device_->playMusic(file, loop);
}

void Sound::stopMusic() {
    device_->musicWanted.clear();
    device_->musicPaused = false;
    device_->music.reset();
}

void Sound::pauseMusic() {
    // Remembered for music that has yet to start.
    device_->musicPaused = true;
    if (device_->open) Mix_PauseMusic();
}

void Sound::resumeMusic() {
    device_->musicPaused = false;
    if (device_->open) Mix_ResumeMusic();
}

int Sound::playEffect(const std::string& file, bool loop, float pitch, float pan, float gain) {
    // Drawn before anything can fail, so the first id is 1 and silence gives ids too.
    const int id = ++device_->lastId;
    if (!canPlay(file)) return id;
    const auto play = [=, device = device_.get()](const Chunk& chunk) {
        if (!chunk) return;
        // The values are brought into range here. At pitch 1 the shared chunk is used as it is;
        // any other pitch makes a new one for each play.
        device->play({id, std::clamp(gain, 0.f, 1.f),
                      pitch == 1 ? chunk : resampled(*chunk, std::clamp(pitch, 0.1f, 10.f))},
                     loop, std::clamp(pan, -1.f, 1.f));
    };
    if (const std::string path = files().find(file); !path.empty()) {
        play(device_->decode(path));
        return id;
    }
    // Must come before whenMade, which may use the bytes at once and looks for the id.
    device_->awaited.insert(id);
    device_->whenMade(file, [=, device = device_.get()](const std::string& wave) {
        // stopEffect and stopEffects take the id away, and then the finished sound isn't begun.
        if (device->awaited.erase(id)) play(device->decode(file, &wave));
    });
    return id;
}

void Sound::stopEffect(int id) {
    device_->awaited.erase(id);
    // The position in the array is the channel. An effect that has ended may still be found;
    // halting its idle channel changes nothing.
    const auto found = std::ranges::find(device_->effects, id, &Effect::id);
    if (device_->open && found != device_->effects.end())
        Mix_HaltChannel(static_cast<int>(found - device_->effects.begin()));
}

void Sound::stopEffects() {
    device_->awaited.clear();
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
    // Worked out anew from each effect's own gain: gain 0.5 at volume 0.5 gives 32 of 128.
    for (int channel = 0; channel < mostEffects; ++channel)
        Mix_Volume(channel,
                   mixerVolume(device_->effects[static_cast<size_t>(channel)].gain * device_->effectsVolume));
}

} // namespace engine
