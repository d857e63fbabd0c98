#pragma once
// Plays one sound at a time. What it answers follows the game's clock, so that a run without a sound device,
// or one by script, goes the same way.

#include "platform/audio/AudioClip.h"
#include "platform/scene/Component.h"

class AudioSource : public Component {
public:
    COMPONENT(AudioSource, Component, clip, volume, isLooping, isMuted, playsWhenEnabled, isStreamed, reach)

    std::string clip; // its path; a change counts from the next Play
    float volume = 1; // 0 to 1
    bool isLooping = false;
    // Refuses to play; what plays already goes on unheard.
    bool isMuted = false;
    bool playsWhenEnabled = false;
    bool isStreamed = false; // music: of those, the last one that began is heard
    // The distance in the world at which nothing is heard any more. 0: equally loud everywhere.
    float reach = 0;

    void Play(float inAfterSeconds = 0); // from the start
    void Stop();
    bool IsPlaying() const; // also while it waits to start
    // 0 to 1; 1 when it has ended, was stopped or never played.
    float Progress() const;

    // While the game is in the background.
    static void HoldAll(bool inIsHeld);

protected:
    void Enabled() override;
    void LateStep() override;
    void Disabled() override { Stop(); }

private:
    void Begin();
    bool HasChannel() const;
    int Loudness() const;

    std::shared_ptr<AudioClip> mPlayed; // none: not playing
    bool mLoops = false;
    double mStart = 0; // real seconds
    int mChannel = -1; // of the mixer; -1 until it has begun
};
