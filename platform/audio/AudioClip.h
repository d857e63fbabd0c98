#pragma once
// A sound file, unpacked and ready to play.

#include <memory>
#include <string>

struct Mix_Chunk;

class AudioClip {
public:
    static constexpr int channels = 64; // sounds at a time

    // OGG or WAV, by path; one that is in use is not loaded twice. Throws if there is none.
    static std::shared_ptr<AudioClip> Get(const std::string& inPath);

    ~AudioClip();
    AudioClip(const AudioClip&) = delete;
    AudioClip& operator=(const AudioClip&) = delete;

    double Seconds() const;
    Mix_Chunk* Samples() const { return mSamples; }

private:
    explicit AudioClip(Mix_Chunk* inSamples) : mSamples(inSamples) {}

    Mix_Chunk* mSamples;
};
