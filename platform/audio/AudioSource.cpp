/*
 * Plays clips on the mixer's channels while keeping time by its own clock. Play fetches the clip
 * and notes when it starts; Begin looks for a channel, at once or later from LateStep, which also
 * updates the loudness. Sources share `owners`, which tells whether a channel still plays this
 * source's sound, and the pause clock that HoldAll stops and Now reads.
 */
#include "platform/audio/AudioSource.h"

#include "platform/audio/AudioListener.h"
#include "platform/base/Clock.h"
#include "platform/scene/Transform.h"

#include <SDL_mixer.h>

COMPONENT_TYPE(AudioSource)
COMPONENT_TYPE(AudioListener)

namespace {

// The source that last began on each channel. The mixer reuses a channel as soon as its sound has ended.
std::array<const AudioSource*, AudioClip::channels + 1> owners;

// The mixer's only stream has no channel; it gets the number after them.
constexpr int streamChannel = AudioClip::channels;

// Total length of the pauses that are over, and the start of the current one. Held from 10 s to 14
// s, Now stays at 10 during the pause and gives 11 at 15 s.
double secondsHeld = 0;
std::optional<double> heldSince;

// The clock of all sounds, which stops while they are paused.
double Now() { return heldSince.value_or(Clock::RealSeconds()) - secondsHeld; }

void SetLoudness(int inChannel, int inLoudness) {
    if (inChannel == streamChannel)
        Mix_VolumeMusic(inLoudness);
    else
        Mix_Volume(inChannel, inLoudness);
}

}

void AudioSource::Enabled() {
    if (playsWhenEnabled) Play();
}

void AudioSource::Play(float inAfterSeconds) {
    if (isMuted || clip.empty() || !IsOn()) return;
    Stop();
    mPlayed = isStreamed ? AudioClip::Stream(clip) : AudioClip::Get(clip);
    mLoops = isLooping;
    mStart = Now() + inAfterSeconds;
    if (inAfterSeconds <= 0) Begin();
}

void AudioSource::Begin() {
    if (mPlayed->Music())
        mChannel = Mix_PlayMusic(mPlayed->Music(), mLoops ? -1 : 0) == 0 ? streamChannel : -1;
    else
        mChannel = Mix_PlayChannel(-1, mPlayed->Samples(), mLoops ? -1 : 0);
    // `mChannel` stays set after the sound has ended, which keeps LateStep from starting it a
    // second time.
    if (mChannel < 0) return; // all channels are taken: LateStep tries again
    owners[static_cast<size_t>(mChannel)] = this;
    SetLoudness(mChannel, Loudness());
}

// False once another source has begun on the same channel, so that Stop and LateStep leave that
// one's sound alone. The owners are only compared, never followed.
bool AudioSource::HasChannel() const {
    return mChannel >= 0 && owners[static_cast<size_t>(mChannel)] == this;
}

void AudioSource::Stop() {
    if (HasChannel()) mChannel == streamChannel ? Mix_HaltMusic() : Mix_HaltChannel(mChannel);
    mChannel = -1;
    mPlayed = nullptr;
}

bool AudioSource::IsPlaying() const { return mPlayed && (mLoops || Now() < mStart + mPlayed->Seconds()); }

float AudioSource::Progress() const {
    if (!IsPlaying()) return 1;
    // A source that still waits counts as 0. A looping clip of 2 s that began 5 s ago has done 2.5
    // rounds, which gives 0.5.
    double rounds = std::max(0.0, Now() - mStart) / mPlayed->Seconds();
    return static_cast<float>(rounds - std::floor(rounds));
}

void AudioSource::HoldAll(bool inIsHeld) {
    // A repeated call changes nothing here: the first start of a pause is kept, and its length is
    // added once.
    if (inIsHeld && !heldSince) heldSince = Clock::RealSeconds();
    if (!inIsHeld && heldSince) secondsHeld += Clock::RealSeconds() - *std::exchange(heldSince, std::nullopt);
    inIsHeld ? Mix_Pause(-1) : Mix_Resume(-1);
    inIsHeld ? Mix_PauseMusic() : Mix_ResumeMusic();
}

// Falls off linearly with distance. Volume 0.5 and reach 10 at a distance of 5 give 0.25, or 32 of
// the mixer's 128.
int AudioSource::Loudness() const {
    float loudness = isMuted ? 0 : std::clamp(volume, 0.0f, 1.0f);
    AudioListener* listener = AudioListener::Current();
    if (reach > 0 && listener) {
        glm::vec3 way =
            Transform::WorldMatrix(GetObject())[3] - Transform::WorldMatrix(listener->GetObject())[3];
        loudness *= std::max(0.0f, 1 - glm::length(way) / reach);
    }
    return static_cast<int>(std::lround(loudness * MIX_MAX_VOLUME));
}

void AudioSource::LateStep() {
    if (mPlayed && mChannel < 0 && Now() >= mStart) Begin();
    if (HasChannel()) SetLoudness(mChannel, Loudness());
}
