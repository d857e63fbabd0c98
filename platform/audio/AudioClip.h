#pragma once
// A sound file, ready to play.

#include <memory>
#include <string>

struct Mix_Chunk;
struct _Mix_Music;

class AudioClip {
public:
    static constexpr int channels = 64; // sounds at a time

    // OGG or WAV, by path; one that is in use is not loaded twice. Throws if there is none.
    static std::shared_ptr<AudioClip> Get(const std::string& inPath);
    // Unpacks it on another thread, so that the next Get finds it ready.
    static void Prepare(const std::string& inPath);
    // Unpacked while it plays, for minutes of music. The mixer plays one of them at a time.
    static std::shared_ptr<AudioClip> Stream(const std::string& inPath);

    ~AudioClip();
    AudioClip(const AudioClip&) = delete;
    AudioClip& operator=(const AudioClip&) = delete;

    double Seconds() const;
    Mix_Chunk* Samples() const { return mSamples; } // null for a stream
    _Mix_Music* Music() const { return mMusic; }    // only of a stream

private:
    AudioClip(Mix_Chunk* inSamples, _Mix_Music* inMusic) : mSamples(inSamples), mMusic(inMusic) {}

    Mix_Chunk* mSamples;
    _Mix_Music* mMusic;
};
