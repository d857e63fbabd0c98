/*
 * Holds one behaviour for each sound and one for the music, and decides what is heard in menus and
 * matches. Behaviours register through Add; after that, callers name a sound, and one that isn't
 * registered is simply silent. Play with one argument queues a sound, and Step starts one from the
 * queue in each frame, while Play with a fade starts at once. Step also changes music tracks,
 * lowers the music behind jingles and calms the singing after a goal.
 */
#include "ui/framework/AudioManager.h"

#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/scene/Object.h"
#include "ui/framework/AudioBehaviour.h"
#include "ui/framework/UIServices.h"

COMPONENT_TYPE(AudioManager)

namespace {

constexpr float matchFadeSeconds = 1.5f;
constexpr double secondsOfSinging = 15;
constexpr float secondsToCalmDown = 5, murmur = 0.2f;

// These sounds are music themselves, so the background music is lowered while they play.
constexpr AudioManager::Sound jingles[] = {
    AudioManager::Sound::MatchWin,    AudioManager::Sound::MatchDrawLoss, AudioManager::Sound::CupWin,
    AudioManager::Sound::CupDrawLoss, AudioManager::Sound::Promotion,     AudioManager::Sound::LogoSting,
};

}

AudioManager& AudioManager::Get() {
    // Stands in while there is no manager, so callers needn't check for null. A behaviour created
    // that early registers with this one and stays unknown to the real manager, so the manager has
    // to come first.
    static AudioManager silent;
    return sInstance ? *sInstance : silent;
}

void AudioManager::Created() { sInstance = this; }

void AudioManager::Add(AudioBehaviour& inBehaviour) {
    // A second behaviour for the same sound replaces the first. `at` throws if the sound is out of
    // range.
    if (inBehaviour.audioType == AudioType::Music)
        mMusic = inBehaviour;
    else
        mSounds.at(static_cast<size_t>(inBehaviour.sound)) = inBehaviour;
}

void AudioManager::Destroyed() {
    // A newer manager may have taken the place already, and it must stay.
    if (sInstance == this) sInstance = nullptr;
}

void AudioManager::Step() {
    // This can hold for many frames in a row. PlayNext ignores repeated calls, and it stays silent
    // after a Stop, as during a match.
    if (mMusic && mMusic->GetNormalizedProgress() >= 1) PlayNextMusicTrack();
    if (!mQueuedSounds.empty()) {
        Sound next = mQueuedSounds.front();
        mQueuedSounds.erase(mQueuedSounds.begin());
        Play(next, 0);
    }
    // Counts the direct Play calls between two steps, to spread them out: three of them start
    // after 0, 0.05 and 0.1 seconds.
    mActivePlayCalls = 0;
    LowerMusicBehindJingles();
    // The crowd keeps singing after a goal, but calms down after a while.
    if (AudioBehaviour* singing = GetSound(Sound::CrowdGoalLoop))
        singing->MoveShare(Clock::GameSeconds() < mSingsUntil ? 1 : murmur,
                           Clock::FrameSeconds() / secondsToCalmDown);
}

// ---- Sounds

AudioBehaviour* AudioManager::GetSound(Sound inSound) const {
    auto index = static_cast<size_t>(inSound);
    return index < mSounds.size() ? mSounds[index].Find() : nullptr;
}

void AudioManager::Play(Sound inSound) {
    // A sound that already waits isn't queued twice, so two equal events in one frame are heard
    // once.
    if (GetSound(inSound) && !std::ranges::count(mQueuedSounds, inSound)) mQueuedSounds.push_back(inSound);
}

void AudioManager::Play(Sound inSound, float inFadeSeconds) {
    if (AudioBehaviour* sound = GetSound(inSound)) sound->Play(inFadeSeconds, mActivePlayCalls++);
}

void AudioManager::Stop(Sound inSound) {
    if (AudioBehaviour* sound = GetSound(inSound)) sound->Stop();
}

void AudioManager::StopAll() {
    // Comes first, or Step would still start the sounds that wait.
    mQueuedSounds.clear();
    for (const Ref<AudioBehaviour>& sound : mSounds)
        if (sound) sound->Stop();
    // The music stopped at kick-off. If the match is abandoned, it has to start again.
    if (mMusic && !mMusic->IsPlaying()) mMusic->Play(matchFadeSeconds);
}

// ---- Music and settings

void AudioManager::LowerMusicBehindJingles() {
    constexpr float behind = 0.15f, secondsToChange = 0.8f;
    bool isJinglePlaying = std::ranges::any_of(jingles, [this](Sound sound) {
        const AudioBehaviour* jingle = GetSound(sound);
        return jingle && jingle->IsPlaying();
    });
    // A full change would take 0.8 seconds, so the way from 1 down to 0.15 takes about 0.68.
    if (mMusic) mMusic->MoveShare(isJinglePlaying ? behind : 1, Clock::FrameSeconds() / secondsToChange);
}

void AudioManager::StartMusic() {
    if (mMusic) mMusic->Play();
}

void AudioManager::PlayNextMusicTrack() {
    if (mMusic) mMusic->PlayNext(0.5f, 0);
}

// Must run after the behaviours have registered: their sources begin muted, and only registered
// ones are reached here.
void AudioManager::Setup() {
    ReloadMuteStateFromPrefs();
    ChangeListener(ListenerType::All);
}

void AudioManager::ChangeListener(ListenerType inType) {
    for (size_t i = 0; i < listeners.size(); i++)
        if (listeners[i]) listeners[i]->SetEnabled(i == static_cast<size_t>(inType));
}

void AudioManager::ReloadMuteStateFromPrefs() {
    // A setting that was never saved counts as 1, which is on. Other values mute.
    SetMuted(AudioType::Music, Preferences::GetInt(PREF_AUDIO_MUSIC, 1) != 1);
    SetMuted(AudioType::Sfx, Preferences::GetInt(PREF_AUDIO_SFX, 1) != 1);
}

void AudioManager::SetMuted(AudioType inType, bool inIsMuted) {
    if (inType == AudioType::Music) {
        if (mMusic) mMusic->SetMuted(inIsMuted);
        return;
    }
    for (const Ref<AudioBehaviour>& sound : mSounds)
        if (sound) sound->SetMuted(inIsMuted);
}

// ---- The match

void AudioManager::PrepareMatch() {
    for (Sound sound :
         {Sound::AmbientLocation, Sound::AmbientCrowd, Sound::CrowdGoalLoop, Sound::CrowdExcited})
        if (const AudioBehaviour* behaviour = GetSound(sound)) behaviour->Prepare();
}

void AudioManager::SetRain(bool inIsRaining) {
    // Kept even if no match is running, because OnMatchStart reads it to start the rain along with
    // the other sounds.
    mIsRaining = inIsRaining;
    AudioBehaviour* rain = GetSound(Sound::Rain);
    const AudioBehaviour* outside = GetSound(Sound::AmbientLocation);
    // The ambient sound of the location serves as the sign that a match is on.
    if (!rain || !outside || !outside->IsPlaying()) return;
    inIsRaining ? rain->Play(matchFadeSeconds) : rain->FadeOut(matchFadeSeconds);
}

void AudioManager::OnMatchStart() {
    // This fade ends in a Stop, which keeps Step from starting another track until the music is
    // played again by OnMatchEnd or StopAll.
    if (mMusic) mMusic->FadeOut(matchFadeSeconds);
    Play(Sound::AmbientLocation, matchFadeSeconds);
    Play(Sound::AmbientCrowd, matchFadeSeconds);
    if (mIsRaining) Play(Sound::Rain, matchFadeSeconds);
}

void AudioManager::OnMatchEnd() {
    if (mMusic) mMusic->Play(matchFadeSeconds);
    for (Sound sound : {Sound::AmbientCrowd, Sound::AmbientLocation, Sound::Rain, Sound::CrowdGoalLoop,
                        Sound::CrowdExcited})
        if (AudioBehaviour* behaviour = GetSound(sound)) behaviour->FadeOut(matchFadeSeconds);
}

void AudioManager::StirCrowd(float inChange) {
    // The change takes 1.5 seconds each way. It is ignored while the volume is already changing,
    // so a burst of events doesn't add up.
    if (AudioBehaviour* crowd = GetSound(Sound::AmbientCrowd)) crowd->FluctuateVolume(3, inChange);
}

void AudioManager::MatchEffects(MatchEvent inEvent) {
    // Events can follow closely, for example a corner and then a shot on target. Without this test
    // the second would start the same reaction again over the first.
    auto playUnlessPlaying = [this](Sound inSound) {
        AudioBehaviour* sound = GetSound(inSound);
        if (sound && !sound->IsPlaying()) Play(inSound, 0);
    };
    switch (inEvent) {
    case MatchEvent::FirstHalfStart:
        return Play(Sound::RefWhistleFirstHalfStart);
    case MatchEvent::FirstHalfEnd:
        return Play(Sound::RefWhistleFirstHalfEnd);
    case MatchEvent::SecondHalfStart:
        return Play(Sound::RefWhistleSecondHalfStart);
    case MatchEvent::SecondHalfEnd:
        return Play(Sound::RefWhistleSecondHalfEnd);
    case MatchEvent::Shot:
        return Play(Sound::CrowdMiss);
    case MatchEvent::ShotOnTarget:
    case MatchEvent::Penalty:
    case MatchEvent::FreeKick:
    case MatchEvent::Corner:
    case MatchEvent::Substitution:
        StirCrowd(0.1f);
        return playUnlessPlaying(Sound::CrowdExcited);
    case MatchEvent::YellowCard:
    case MatchEvent::RedCard:
    case MatchEvent::SecondYellow:
        StirCrowd(-0.1f);
        return playUnlessPlaying(Sound::CrowdUpset);
    case MatchEvent::Foul:
    case MatchEvent::Injury:
    case MatchEvent::Mistake:
    case MatchEvent::MinorInjury:
    case MatchEvent::MajorInjury:
        return StirCrowd(-0.1f);
    case MatchEvent::Woodwork:
    case MatchEvent::HitCrossbar:
        return Play(Sound::GoalPostHit);
    case MatchEvent::Rebound:
    case MatchEvent::Deflection:
    case MatchEvent::BallKick:
        return Play(Sound::BallKick);
    case MatchEvent::Goal:
        // The cheer is left out in a replay, but the singing still starts.
        if (!uiServices.isShowingReplay()) Play(Sound::CrowdGoal);
        // Another goal moves the end further out: goals at 100 and 110 seconds keep the crowd
        // singing until 125, after which Step brings it down to a murmur.
        mSingsUntil = Clock::GameSeconds() + secondsOfSinging;
        return Play(Sound::CrowdGoalLoop, 1);
    default:
        return;
    }
}
