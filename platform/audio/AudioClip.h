#pragma once
// A sound file, ready to play.

#include <memory>
#include <string>

struct Mix_Chunk;
struct _Mix_Music;

class AudioClip {
public:
    static constexpr int channels = 64; // how many sounds can play at once

    // Loads an OGG or WAV file, or returns the clip if that is in use already. Throws if it can't be loaded.
    static std::shared_ptr<AudioClip> Get(const std::string& inPath);
    // Unpacks a file on another thread, so that the next Get finds it ready.
    static void Prepare(const std::string& inPath);
    // For music: the file is unpacked while it plays. The mixer can only play one stream at a time.
    static std::shared_ptr<AudioClip> Stream(const std::string& inPath);

    ~AudioClip();
    AudioClip(const AudioClip&) = delete;
    AudioClip& operator=(const AudioClip&) = delete;

    double Seconds() const;
    Mix_Chunk* Samples() const { return mSamples; } // null for a stream
    _Mix_Music* Music() const { return mMusic; }    // null unless it is a stream

private:
    AudioClip(Mix_Chunk* inSamples, _Mix_Music* inMusic) : mSamples(inSamples), mMusic(inMusic) {}

    Mix_Chunk* mSamples;
    _Mix_Music* mMusic;
};
