#pragma once

#include "platform/audio/AudioSource.h"
#include "ui/framework/AudioManager.h"

// One sound of the game, or its music: clips that take turns in a random order, with fades.
class AudioBehaviour : public Component {
public:
    COMPONENT(AudioBehaviour, Component, audioType, sound, audioClips, clipVolume, loop)

    static constexpr float baseVolume = 0.8f; // of everything

    AudioManager::AudioType audioType = AudioManager::AudioType::Sfx;
    AudioManager::Sound sound = AudioManager::Sound::Count; // `Count` for the music
    std::vector<std::string> audioClips;                    // files in content/sounds, without extension
    float clipVolume = 1;
    bool loop = false;

    // Does nothing while muted, or while it plays in a loop. `inDelay` is in twentieths of a second.
    void Play(float inFadeSeconds = 0, int inDelay = 0) { Play(GetClipID(), inFadeSeconds, inDelay); }
    void Play(size_t inClip, float inFadeSeconds, int inDelay);
    void Prepare() const; // loads its clips, so that it can start without delay
    void Stop();
    void FadeOut(float inSeconds);
    // Fades out the current clip, then plays another one. Stays silent after Stop.
    void PlayNext(float inFadeOutSeconds, float inFadeInSeconds);
    // Raises the volume by `inChange`, then lowers it again.
    void FluctuateVolume(float inSeconds, float inChange);

    void SetMuted(bool inIsMuted);
    void ChangeVolume(float inVolume);
    // Moves towards a share of that volume, to make room for other sounds.
    void MoveShare(float inTarget, float inStep);
    bool IsPlaying() const;
    float GetNormalizedProgress() const; // 1 when nothing plays

protected:
    void Created() override;
    void Step() override;

    float Loudness(float inVolume) const; // the volume of each source
    virtual size_t SourceCount() const { return 1; }
    std::vector<Ref<AudioSource>> mSources;

private:
    // A gradual change of the volume.
    struct Ramp {
        enum class Then { Stay, Return, Stop };
        float from = 0, to = 0;
        float seconds = 0; // 0: no change under way
        float passed = 0;
        Then then = Then::Stay;
    };

    void StepRamp();
    size_t GetClipID();

    std::vector<size_t> mAvailableClipIDs; // not yet played in this round
    Ramp mRamp;
    float mVolume = 0, mShare = 1;
    std::optional<float> mNextFadeIn; // a track change is under way
    bool mIsStopped = false;          // by a call of Stop, not because its clip has ended
};

// A sound with several sources: the crowd, with one for each stand.
class MultiSourceAudioBehaviour : public AudioBehaviour {
public:
    COMPONENT(MultiSourceAudioBehaviour, AudioBehaviour)

    void ResetSources(); // switches all of them on
    void SetSourceState(size_t inIndex, bool inIsOn);
    using AudioBehaviour::ChangeVolume;
    void ChangeVolume(size_t inIndex, float inVolume); // of one source, until the volume of all is changed

protected:
    size_t SourceCount() const override { return 8; }
};
