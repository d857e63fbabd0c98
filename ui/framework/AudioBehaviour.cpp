/*
 * Plays clips through one or more child sources and fades them. Play starts a clip and sets a
 * ramp, which Step moves on in each frame; Step also starts the next clip of a track change once
 * the current one has ended. ChangeVolume keeps the volume of the ramp, and Loudness multiplies it
 * by the share from MoveShare, so a fade and a lowering behind other sounds can overlap without
 * undoing each other.
 */
#include "ui/framework/AudioBehaviour.h"

#include "platform/base/Clock.h"
#include "platform/base/ContentFile.h"
#include "platform/base/GameMaths.h"
#include "platform/base/RandomUtility.h"
#include "platform/scene/Object.h"

#include <numeric>

COMPONENT_TYPE(AudioBehaviour)
COMPONENT_TYPE(MultiSourceAudioBehaviour)

namespace {

constexpr float delaySeconds = 0.05f;

}

void AudioBehaviour::Created() {
    if (audioClips.empty()) audioClips = {std::string(NameOf(sound))};
    for (size_t i = 0; i < SourceCount(); i++) {
        auto& source = GetObject().AddChild("Source").Add<AudioSource>();
        // Sources begin muted, and Play skips muted ones, so nothing is heard until
        // SetMuted(false) is called.
        source.isMuted = true;
        source.isStreamed = audioType == AudioManager::AudioType::Music;
        mSources.emplace_back(source);
    }
    AudioManager::Get().Add(*this);
}

size_t AudioBehaviour::GetClipID() {
    // An empty list starts a new round. With three clips each is picked once in three calls, but
    // the last of one round can also be the first of the next.
    if (mAvailableClipIDs.empty()) {
        mAvailableClipIDs.resize(audioClips.size());
        std::iota(mAvailableClipIDs.begin(), mAvailableClipIDs.end(), 0);
    }
    // A generator of its own, so that sounds don't change the random numbers of the game.
    static SeededRandom chance(1);
    auto place = mAvailableClipIDs.begin() +
                 RandomUtility::GetRandomRange(0, static_cast<int32_t>(mAvailableClipIDs.size()) - 1, chance);
    size_t clip = *place;
    mAvailableClipIDs.erase(place);
    return clip;
}

namespace {

std::string PathOf(const std::string& inClip) {
    return fmt::format("{}/sounds/{}.ogg", ContentFile::Folder(), inClip);
}

}

void AudioBehaviour::Prepare() const {
    for (const std::string& clip : audioClips)
        AudioClip::Prepare(PathOf(clip));
}

void AudioBehaviour::Play(size_t inClip, float inFadeSeconds, int inDelay) {
    mIsStopped = false; // also while muted, so that PlayNext can start it later
    if (GameUtility::ApproximatelyZero(inFadeSeconds)) inFadeSeconds = 0;
    float volume = inFadeSeconds > 0 ? 0 : clipVolume;
    bool hasStarted = false;
    for (Ref<AudioSource>& source : mSources) {
        // A source that already loops goes on undisturbed, while one that plays a single time is
        // started again.
        if (source->isMuted || (source->isLooping && source->IsPlaying())) continue;
        source->clip = PathOf(audioClips.at(inClip));
        source->isLooping = loop;
        source->volume = Loudness(volume); // set before the first sample is played
        // A delay of 3 means 0.15 seconds.
        source->Play(static_cast<float>(inDelay) * delaySeconds);
        hasStarted = true;
    }
    // If no source started, a fade that is under way is left alone.
    if (!hasStarted) return;
    mRamp = {.from = 0, .to = clipVolume, .seconds = inFadeSeconds};
    ChangeVolume(volume);
}

void AudioBehaviour::Stop() {
    for (Ref<AudioSource>& source : mSources)
        source->Stop();
    mRamp = {};
    mIsStopped = true;
}

void AudioBehaviour::FadeOut(float inSeconds) {
    if (IsPlaying() && !GameUtility::ApproximatelyZero(inSeconds))
        mRamp = {.from = clipVolume, .to = 0, .seconds = inSeconds, .then = Ramp::Then::Stop};
}

void AudioBehaviour::FluctuateVolume(float inSeconds, float inChange) {
    // Waits its turn behind any other ramp, so it can't cancel a fade-out. Half the time goes into
    // each direction: 3 seconds are 1.5 there and 1.5 back. A negative change lowers the volume
    // first.
    if (IsPlaying() && mRamp.seconds <= 0 && inSeconds > 0)
        mRamp = {.from = clipVolume,
                 .to = clipVolume + inChange,
                 .seconds = inSeconds / 2,
                 .then = Ramp::Then::Return};
}

void AudioBehaviour::PlayNext(float inFadeOutSeconds, float inFadeInSeconds) {
    // Further calls are ignored while a change is pending, so it may be called in each frame.
    if (mNextFadeIn) return;
    if (IsPlaying()) {
        mNextFadeIn = inFadeInSeconds;
        // The fade ends in Stop, after which Step sees silence and starts the next clip.
        FadeOut(inFadeOutSeconds);
    } else if (!mIsStopped) {
        Play(inFadeInSeconds);
    }
}

void AudioBehaviour::Step() {
    if (mRamp.seconds > 0) StepRamp();
    // The request is cleared as it is read, so it starts one clip only.
    if (mNextFadeIn && !IsPlaying()) Play(*std::exchange(mNextFadeIn, std::nullopt));
}

void AudioBehaviour::StepRamp() {
    mRamp.passed += Clock::FrameSeconds();
    ChangeVolume(std::lerp(mRamp.from, mRamp.to, std::min(mRamp.passed / mRamp.seconds, 1.0f)));
    if (mRamp.passed < mRamp.seconds) return;
    // Cleared before the follow-up, which may set a new ramp. The way back swaps both ends and
    // keeps the default `Stay`, so it doesn't turn round again.
    Ramp ended = std::exchange(mRamp, {});
    if (ended.then == Ramp::Then::Stop) Stop();
    if (ended.then == Ramp::Then::Return)
        mRamp = {.from = ended.to, .to = ended.from, .seconds = ended.seconds};
}

void AudioBehaviour::SetMuted(bool inIsMuted) {
    for (Ref<AudioSource>& source : mSources)
        source->isMuted = inIsMuted;
}

void AudioBehaviour::MoveShare(float inTarget, float inStep) {
    if (mShare == inTarget) return;
    // Goes at most one step: from 1 towards 0.15 with a step of 0.1 it reaches 0.9. The last
    // volume is then applied again with the new share.
    mShare += std::clamp(inTarget - mShare, -inStep, inStep);
    ChangeVolume(mVolume);
}

void AudioBehaviour::ChangeVolume(float inVolume) {
    mVolume = inVolume;
    for (Ref<AudioSource>& source : mSources)
        source->volume = Loudness(inVolume);
}

float AudioBehaviour::Loudness(float inVolume) const {
    // The square root keeps several sources from adding up to more loudness than one. At full
    // volume and share a single source gets 0.8, and each of eight about 0.28.
    return inVolume * mShare * baseVolume / std::sqrt(static_cast<float>(mSources.size()));
}

bool AudioBehaviour::IsPlaying() const {
    return std::ranges::any_of(mSources, [](const Ref<AudioSource>& source) { return source->IsPlaying(); });
}

float AudioBehaviour::GetNormalizedProgress() const { return mSources.empty() ? 1 : mSources[0]->Progress(); }

void MultiSourceAudioBehaviour::ResetSources() {
    for (size_t i = 0; i < mSources.size(); i++)
        SetSourceState(i, true);
}

void MultiSourceAudioBehaviour::ChangeVolume(size_t inIndex, float inVolume) {
    if (inIndex < mSources.size()) mSources[inIndex]->volume = Loudness(inVolume);
}

void MultiSourceAudioBehaviour::SetSourceState(size_t inIndex, bool inIsOn) {
    if (inIndex < mSources.size()) mSources[inIndex]->SetEnabled(inIsOn);
}
