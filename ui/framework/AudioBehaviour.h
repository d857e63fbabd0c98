#pragma once

#include "platform/audio/AudioSource.h"
#include "ui/framework/AudioManager.h"

// One sound of the game, or its music: clips that take turns in a random order, with fades.
class AudioBehaviour : public Component {
public:
    COMPONENT(AudioBehaviour, Component, audioType, sound, audioClips, clipVolume, loop)

    static constexpr float baseVolume = 0.8f; // of everything

    AudioManager::AudioType audioType = AudioManager::AudioType::Sfx;
    AudioManager::Sound sound = AudioManager::Sound::Count; // of the music: none
    std::vector<std::string> audioClips;                    // in content/sounds, without their ending
    float clipVolume = 1;
    bool loop = false;

    // Does nothing while muted, or while it plays in a loop. Each count of delay is a twentieth of a second.
    void Play(float inFadeSeconds = 0, int inDelay = 0) { Play(GetClipID(), inFadeSeconds, inDelay); }
    void Play(size_t inClip, float inFadeSeconds, int inDelay);
    void Prepare() const; // its clips, so that it can begin at once
    void Stop();
    void FadeOut(float inSeconds);
    // Another clip, after the one that plays has faded out. What was stopped stays silent.
    void PlayNext(float inFadeOutSeconds, float inFadeInSeconds);
    // Louder by so much, then back again.
    void FluctuateVolume(float inSeconds, float inChange);

    void SetMuted(bool inIsMuted);
    void ChangeVolume(float inVolume);
    // Of that volume, for as long as something else matters more.
    void MoveShare(float inTarget, float inStep);
    bool IsPlaying() const;
    float GetNormalizedProgress() const; // 1 when nothing plays

protected:
    void Created() override;
    void Step() override;

    float Loudness(float inVolume) const; // of each source
    virtual size_t SourceCount() const { return 1; }
    std::vector<Ref<AudioSource>> mSources;

private:
    // A way of the volume from one height to another.
    struct Ramp {
        enum class Then { Stay, Return, Stop };
        float from = 0, to = 0;
        float seconds = 0; // 0: there is none
        float passed = 0;
        Then then = Then::Stay;
    };

    void StepRamp();
    size_t GetClipID();

    std::vector<size_t> mAvailableClipIDs; // not yet played in this round
    Ramp mRamp;
    float mVolume = 0, mShare = 1;
    std::optional<float> mNextFadeIn; // a track change is under way
    bool mIsStopped = false;          // as was asked for, not because its clip has ended
};

// From several places at once: the crowd, with a source for each stand.
class MultiSourceAudioBehaviour : public AudioBehaviour {
public:
    COMPONENT(MultiSourceAudioBehaviour, AudioBehaviour)

    void ResetSources(); // all are on
    void SetSourceState(size_t inIndex, bool inIsOn);
    using AudioBehaviour::ChangeVolume;
    void ChangeVolume(size_t inIndex, float inVolume); // of one, until that of all changes

protected:
    size_t SourceCount() const override { return 8; }
};
