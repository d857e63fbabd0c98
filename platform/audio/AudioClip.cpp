/*
 * Loads sound files through SDL_mixer and shares them by path. Get looks in `clips` for a clip
 * that somebody still holds, then takes the file from `prepared`, where Prepare has a thread
 * unpack it, and only otherwise reads it itself. Stream uses neither map, so each call makes a
 * clip of its own. All three open the mixer first, because samples are converted to the device's
 * format as they are loaded.
 */
#include "platform/audio/AudioClip.h"

#include "platform/base/BackgroundWork.h"
#include "platform/base/Log.h"
#include "platform/device/Host.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <future>

namespace {

struct FreeSamples {
    void operator()(Mix_Chunk* inSamples) const { Mix_FreeChunk(inSamples); }
};
using OwnedSamples = std::unique_ptr<Mix_Chunk, FreeSamples>;

// Weak, so that the map doesn't keep samples in memory: once the last holder lets go, Get loads
// the file again.
std::unordered_map<std::string, std::weak_ptr<AudioClip>> clips;
std::unordered_map<std::string, std::future<OwnedSamples>> prepared; // until Get takes them

// Opens the sound device; off screen, or if there is none, a silent one.
class Mixer {
public:
    Mixer() {
        bool isHeard = !Host::Find() || !Host::Find()->IsOffscreen();
        if (isHeard && !Open(nullptr)) {
            Log::Info("There is no sound device: the game is silent");
            isHeard = false;
        }
        if (!isHeard && !Open("dummy")) throw std::runtime_error(std::string("No sound: ") + Mix_GetError());
        Mix_AllocateChannels(AudioClip::channels);
    }
    // Clearing the map waits for threads that are still unpacking and frees what Get never took;
    // both have to happen before the mixer closes.
    ~Mixer() {
        prepared.clear();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

private:
    // A failed attempt shuts the audio subsystem down again, so that the next call initialises it
    // anew and the hint for another driver takes effect.
    static bool Open(const char* inDriver) {
        if (inDriver) SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, inDriver, SDL_HINT_OVERRIDE);
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
        if (Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0) return true;
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
};

void OpenMixer() { static Mixer mixer; }

Mix_Chunk* Load(const std::string& inPath) {
    // Taking the entry out hands the samples over exactly once. If the thread is still unpacking,
    // get() blocks until it is done; if it failed, the result is null and a later Get reads the
    // file afresh.
    auto ready = prepared.extract(inPath);
    return ready ? ready.mapped().get().release() : Mix_LoadWAV(inPath.c_str());
}

}

std::shared_ptr<AudioClip> AudioClip::Get(const std::string& inPath) {
    OpenMixer();
    if (auto clip = clips[inPath].lock()) return clip;
    Mix_Chunk* samples = Load(inPath);
    if (!samples) throw std::runtime_error(fmt::format("No sound: {}: {}", inPath, Mix_GetError()));
    std::shared_ptr<AudioClip> clip(new AudioClip(samples, nullptr));
    clips[inPath] = clip;
    return clip;
}

void AudioClip::Prepare(const std::string& inPath) {
    OpenMixer();
    if (prepared.contains(inPath) || !clips[inPath].expired()) return;
    // The function below is kept until Get takes the result, but `work` has to end as soon as the file is
    // unpacked.
    auto work = std::make_unique<BackgroundWork>();
    prepared[inPath] = std::async(std::launch::async, [inPath, work = std::move(work)]() mutable {
        auto underWay = std::move(work);
        return OwnedSamples(Mix_LoadWAV(inPath.c_str()));
    });
}

std::shared_ptr<AudioClip> AudioClip::Stream(const std::string& inPath) {
    OpenMixer();
    Mix_Music* music = Mix_LoadMUS(inPath.c_str());
    if (!music) throw std::runtime_error(fmt::format("No music: {}: {}", inPath, Mix_GetError()));
    return std::shared_ptr<AudioClip>(new AudioClip(nullptr, music));
}

AudioClip::~AudioClip() {
    if (mSamples) Mix_FreeChunk(mSamples);
    if (mMusic) Mix_FreeMusic(mMusic);
}

double AudioClip::Seconds() const {
    if (mMusic) return Mix_MusicDuration(mMusic);
    int rate = 0, speakers = 0;
    uint16_t format = 0;
    Mix_QuerySpec(&rate, &format, &speakers);
    // Bytes divided by bytes per second. With 44100 Hz, 2 speakers and 16 bits that is 176400 a
    // second, so 88200 bytes last 0.5 s.
    return static_cast<double>(mSamples->alen) / (rate * speakers * (SDL_AUDIO_BITSIZE(format) / 8));
}
