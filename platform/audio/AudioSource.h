#pragma once
// Plays one sound at a time. IsPlaying and Progress go by the game's clock and not by the sound device, so
// that the game behaves the same without one, or when a script runs it.

#include "platform/audio/AudioClip.h"
#include "platform/scene/Component.h"

class AudioSource : public Component {
public:
    COMPONENT(AudioSource, Component, clip, volume, isLooping, isMuted, playsWhenEnabled, isStreamed, reach)

    std::string clip; // path of the sound file; a change takes effect with the next Play
    float volume = 1; // 0 to 1
    bool isLooping = false;
    // A muted source doesn't start to play; a sound that is already playing goes on silently.
    bool isMuted = false;
    bool playsWhenEnabled = false;
    bool isStreamed = false; // for music; only the stream that began last is heard
    // The distance from the listener at which the sound can't be heard any more. 0: equally loud everywhere.
    float reach = 0;

    void Play(float inAfterSeconds = 0); // from the start
    void Stop();
    bool IsPlaying() const; // true also while it waits to start
    // 0 to 1; 1 when it has ended, was stopped or never played.
    float Progress() const;

    // Pauses all sounds, while the game is in the background, or resumes them.
    static void HoldAll(bool inIsHeld);

protected:
    void Enabled() override;
    void LateStep() override;
    void Disabled() override { Stop(); }

private:
    void Begin();
    bool HasChannel() const;
    int Loudness() const;

    std::shared_ptr<AudioClip> mPlayed; // null before Play and after Stop
    bool mLoops = false;
    double mStart = 0; // when it begins, in seconds that leave out pauses
    int mChannel = -1; // of the mixer; -1 until the sound has begun
};
