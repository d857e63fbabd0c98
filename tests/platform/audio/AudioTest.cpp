/*
 * Plays a silent clip of known length and checks its state and progress without waiting in real
 * time. The fixture moves a hand-stepped clock and then steps the world, so the expected progress
 * follows from simple sums. The clock outlives the fixture, which therefore resets it at the end.
 */
#include "platform/audio/AudioSource.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"

#include <SDL_mixer.h>
#include <filesystem>
#include <gtest/gtest.h>

namespace {

// Two seconds of silence.
std::string MakeSound() {
    // One channel of 2-byte samples: 8000 * 2 * 2 gives 32,000 bytes of sound behind a 44-byte
    // header.
    constexpr uint32_t rate = 8000, size = rate * 2 * 2;
    Bytes file;
    auto add = [&](std::string_view text) { file.insert(file.end(), text.begin(), text.end()); };
    // WAV stores numbers with the lowest byte first, whatever the byte order of the machine.
    auto number = [&](uint32_t value, int bytes) {
        for (int i = 0; i < bytes; i++)
            file.push_back(static_cast<uint8_t>(value >> 8 * i));
    };
    add("RIFF"), number(36 + size, 4), add("WAVEfmt "), number(16, 4), number(1, 2), number(1, 2);
    number(rate, 4), number(rate * 2, 4), number(2, 2), number(16, 2), add("data"), number(size, 4);
    // The added bytes are zero, which is silence in signed 16-bit samples.
    file.resize(file.size() + size);
    std::string path = std::filesystem::temp_directory_path() / "silence.wav";
    EXPECT_TRUE(Files::Replace(path, file));
    return path;
}

class AudioTest : public testing::Test {
protected:
    AudioTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        mSource.clip = MakeSound();
    }
    ~AudioTest() override { Clock::Reset(); }

    void Pass(double inSeconds) {
        Clock::Pass(inSeconds);
        mWorld.Step();
    }

    // Must stay the first member: the host and the source both refer to it, so it has to be built
    // before them and destroyed after them.
    World mWorld;
    Host mHost{mWorld, {.size = {8, 8}, .isOffscreen = true}};
    AudioSource& mSource = mWorld.LoadNow("sounds").AddRoot("whistle").Add<AudioSource>();
};

TEST_F(AudioTest, ProgressFollowsTheClock) {
    EXPECT_EQ(mSource.Progress(), 1) << "nothing has played yet";
    mSource.Play();
    Pass(0.5);
    EXPECT_TRUE(mSource.IsPlaying());
    EXPECT_NEAR(mSource.Progress(), 0.25f, 0.001f);
    Pass(1.6);
    EXPECT_FALSE(mSource.IsPlaying());
    EXPECT_EQ(mSource.Progress(), 1);

    mSource.isLooping = true;
    mSource.Play(1);
    Pass(0.9);
    EXPECT_TRUE(mSource.IsPlaying()) << "waits to start";
    EXPECT_EQ(mSource.Progress(), 0);
    // 0.9 + 3.1 seconds less the delay of 1 leave 3 seconds, one and a half rounds of the clip.
    Pass(3.1);
    EXPECT_TRUE(mSource.IsPlaying());
    EXPECT_NEAR(mSource.Progress(), 0.5f, 0.001f) << "in the second round";
    mSource.Stop();
    EXPECT_FALSE(mSource.IsPlaying());
}

TEST_F(AudioTest, MusicGoesOnAfterACall) {
    mSource.isStreamed = true;
    mSource.Play();
    Pass(0.5);
    AudioSource::HoldAll(true);
    EXPECT_TRUE(Mix_PausedMusic());
    // A minute is far longer than the clip, so a source that still counted time would have ended.
    Pass(60);
    AudioSource::HoldAll(false);
    EXPECT_FALSE(Mix_PausedMusic());
    EXPECT_NEAR(mSource.Progress(), 0.25f, 0.001f) << "from where it was";
}

TEST_F(AudioTest, MutedAndHiddenOnesStayQuiet) {
    mSource.isMuted = true;
    mSource.Play();
    EXPECT_FALSE(mSource.IsPlaying()) << "refused";
    mSource.isMuted = false;
    mSource.Play();
    mSource.isMuted = true;
    Pass(0.1);
    EXPECT_TRUE(mSource.IsPlaying()) << "goes on unheard";

    mSource.GetObject().SetActive(false);
    EXPECT_FALSE(mSource.IsPlaying());
    // Unmuted again, so that the refusal below can come only from the inactive object.
    mSource.isMuted = false;
    mSource.Play();
    EXPECT_FALSE(mSource.IsPlaying());
}

}
