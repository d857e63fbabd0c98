#include "platform/audio/AudioSource.h"

#include "platform/audio/AudioListener.h"
#include "platform/base/Clock.h"
#include "platform/scene/Transform.h"

#include <SDL_mixer.h>

COMPONENT_TYPE(AudioSource)
COMPONENT_TYPE(AudioListener)

namespace {

// Who plays on each channel. The mixer gives a channel away as soon as its sound has ended.
std::array<const AudioSource*, AudioClip::channels> owners;

}

void AudioSource::Enabled() {
    if (playsWhenEnabled) Play();
}

void AudioSource::Play(float inAfterSeconds) {
    if (isMuted || clip.empty() || !IsOn()) return;
    Stop();
    mPlayed = AudioClip::Get(clip);
    mLoops = isLooping;
    mStart = Clock::RealSeconds() + inAfterSeconds;
    if (inAfterSeconds <= 0) Begin();
}

void AudioSource::Begin() {
    mChannel = Mix_PlayChannel(-1, mPlayed->Samples(), mLoops ? -1 : 0);
    if (mChannel < 0) return; // too many at once: this one goes unheard
    owners[static_cast<size_t>(mChannel)] = this;
    Mix_Volume(mChannel, Loudness());
}

bool AudioSource::HasChannel() const {
    return mChannel >= 0 && owners[static_cast<size_t>(mChannel)] == this;
}

void AudioSource::Stop() {
    if (HasChannel()) Mix_HaltChannel(mChannel);
    mChannel = -1;
    mPlayed = nullptr;
}

bool AudioSource::IsPlaying() const {
    return mPlayed && (mLoops || Clock::RealSeconds() < mStart + mPlayed->Seconds());
}

float AudioSource::Progress() const {
    if (!IsPlaying()) return 1;
    double rounds = std::max(0.0, Clock::RealSeconds() - mStart) / mPlayed->Seconds();
    return static_cast<float>(rounds - std::floor(rounds));
}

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
    if (mPlayed && mChannel < 0 && Clock::RealSeconds() >= mStart) Begin();
    if (HasChannel()) Mix_Volume(mChannel, Loudness());
}
