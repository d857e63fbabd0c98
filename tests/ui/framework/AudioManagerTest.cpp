/*
 * Plays the game's sound files through the audio manager and checks which sounds run, how loud
 * they are and how the files themselves are made. The manager comes from the sounds scene, in a
 * world with an offscreen host. The clock is stepped by hand: Pass moves it and steps the world,
 * and waiting sounds, fades and the return of the music happen in those steps. The fixture has
 * started the music before a test begins.
 */
#include "platform/audio/AudioClip.h"
#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/SceneFile.h"
#include "ui/framework/AudioBehaviour.h"
#include "ui/framework/HapticManager.h"

#include <SDL_mixer.h>
#include <filesystem>
#include <gtest/gtest.h>

namespace {

using Sound = AudioManager::Sound;

class AudioManagerTest : public testing::Test {
protected:
    AudioManagerTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        // Mute settings kept from an earlier test or run could silence sounds, so they are cleared
        // before Setup.
        Preferences::Delete(AudioManager::PREF_AUDIO_SFX);
        Preferences::Delete(AudioManager::PREF_AUDIO_MUSIC);
        audio.Setup();
        audio.StartMusic();
    }
    ~AudioManagerTest() override { Clock::Reset(); }

    // Goes on in steps of 0.1 s, so Pass(0.1) is exactly one step of the world.
    void Pass(double inSeconds) {
        for (double passed = 0; passed < inSeconds; passed += 0.1) {
            Clock::Pass(0.1);
            mWorld.Step();
        }
    }
    bool IsPlaying(Sound inSound) { return audio.GetSound(inSound)->IsPlaying(); }
    static float Loudness(const AudioBehaviour& inSound) {
        return inSound.GetObject().FindBelow<AudioSource>()->volume;
    }
    const AudioBehaviour& Music() {
        for (auto& behaviour : audio.GetObject().FindAllBelow<AudioBehaviour>())
            if (behaviour->audioType == AudioManager::AudioType::Music) return *behaviour;
        throw std::logic_error("no music");
    }

private:
    // The order matters: the host is built on the world, and the manager below is a reference to
    // an object that lives in it.
    World mWorld;
    Host mHost{mWorld, {.size = {8, 8}, .isOffscreen = true}};

protected:
    AudioManager& audio =
        SceneFile::Create("Sounds", mWorld.LoadNow("sounds").AddRoot("root")).Get<AudioManager>();
};

TEST_F(AudioManagerTest, EverySoundHasItsFiles) {
    for (Sound sound = Sound(0); sound < Sound::Count; sound = Sound(int(sound) + 1)) {
        AudioBehaviour* behaviour = audio.GetSound(sound);
        ASSERT_TRUE(behaviour) << NameOf(sound);
        for (size_t i = 0; i < behaviour->audioClips.size(); i++) {
            behaviour->Stop();
            EXPECT_NO_THROW(behaviour->Play(i, 0, 0)) << NameOf(sound);
            EXPECT_TRUE(behaviour->IsPlaying()) << NameOf(sound);
        }
    }
    EXPECT_FALSE(audio.GetSound(Sound::Count));
    EXPECT_FALSE(audio.GetSound(Sound(-1)));
}

// The files aren't too loud, start without silence, and loop without a click.
TEST_F(AudioManagerTest, FilesDontClipWaitOrClick) {
    // Samples have 16 bits and reach 32767 at most, so a peak that touches the limit is caught.
    constexpr int loudest = 32700;
    // 441 samples, which is 10 ms at 44100 a second.
    constexpr std::ptrdiff_t longestWait = 44100 / 100; // samples
    // Looping files are judged by their seam instead of their start: these three by name, and the
    // clips of each behaviour that loops.
    std::set<std::string> loops{"Menu", "Club", "SeasonEnd"};
    for (Sound sound = Sound(0); sound < Sound::Count; sound = Sound(int(sound) + 1))
        if (const AudioBehaviour* behaviour = audio.GetSound(sound); behaviour->loop)
            loops.insert(behaviour->audioClips.begin(), behaviour->audioClips.end());
    for (const auto& file : std::filesystem::directory_iterator("content/sounds")) {
        SCOPED_TRACE(file.path().stem().string());
        auto clip = AudioClip::Get(file.path());
        const auto* samples = reinterpret_cast<const int16_t*>(clip->Samples()->abuf);
        std::vector<int> left; // the left one of two channels
        // alen counts bytes and the two channels alternate, so every second 16-bit value belongs
        // to the left one.
        for (uint32_t i = 0; i < clip->Samples()->alen / sizeof(int16_t); i += 2)
            left.push_back(samples[i]);
        // max returns the sample itself, which may be negative, hence the outer abs.
        int peak = std::abs(std::ranges::max(left, {}, [](int each) { return std::abs(each); }));
        EXPECT_LT(peak, loudest);
        if (!loops.contains(file.path().stem())) {
            // The sound begins with the first sample above a hundredth of the peak: with a peak of
            // 20000, the first beyond 200.
            auto begin = std::ranges::find_if(left, [=](int each) { return std::abs(each) > peak / 100; });
            EXPECT_LE(begin - left.begin(), longestWait);
            continue;
        }
        std::vector<int> steps;
        for (size_t i = 1; i < left.size(); i++)
            steps.push_back(std::abs(left[i] - left[i - 1]));
        // The step that about 99 of 100 do not exceed, index 990 of 1000; nth_element puts it in
        // place without a full sort. The jump from the last sample back to the first may be twice
        // as large.
        auto large = steps.begin() + static_cast<std::ptrdiff_t>(steps.size() * 99 / 100);
        std::ranges::nth_element(steps, large);
        EXPECT_LE(std::abs(left.front() - left.back()), 2 * *large);
    }
}

TEST_F(AudioManagerTest, OneWaitingSoundStartsInEachFrame) {
    for (Sound sound : {Sound::BankXP, Sound::BankXP, Sound::MoneyGain, Sound::BankXP})
        audio.Play(sound);
    // Four requests make two waiting sounds, as BankXP is asked for three times. One step starts
    // one of them, in the order of asking.
    Pass(0.1);
    EXPECT_TRUE(IsPlaying(Sound::BankXP));
    EXPECT_FALSE(IsPlaying(Sound::MoneyGain));
    audio.Stop(Sound::BankXP);
    Pass(0.1);
    EXPECT_TRUE(IsPlaying(Sound::MoneyGain));
    Pass(0.1);
    EXPECT_FALSE(IsPlaying(Sound::BankXP)) << "asked for three times, heard once";
}

TEST_F(AudioManagerTest, TheMatchTakesOverFromTheMusic) {
    EXPECT_TRUE(Music().IsPlaying());
    audio.OnMatchStart();
    // No step has run since the match began, so a channel in use must still be at volume 0.
    // Mix_Volume with -1 asks for the volume without changing it.
    for (int channel = 0; channel < AudioClip::channels; channel++)
        EXPECT_TRUE(!Mix_Playing(channel) || Mix_Volume(channel, -1) == 0) << "it fades in";
    Pass(2);
    EXPECT_FALSE(Music().IsPlaying());
    EXPECT_TRUE(IsPlaying(Sound::AmbientCrowd));
    audio.MatchEffects(MatchEvent::Goal);
    Pass(2);
    // The loop is compared with itself: 30 s after the goal it still plays, at less than half of
    // its volume 2 s after it.
    float loud = Loudness(*audio.GetSound(Sound::CrowdGoalLoop));
    Pass(28);
    EXPECT_LT(Loudness(*audio.GetSound(Sound::CrowdGoalLoop)), loud / 2);
    EXPECT_FALSE(Music().IsPlaying()) << "silent until the end";
    EXPECT_TRUE(IsPlaying(Sound::CrowdGoalLoop));
    audio.OnMatchEnd();
    Pass(2);
    EXPECT_TRUE(Music().IsPlaying());
    EXPECT_FALSE(IsPlaying(Sound::AmbientCrowd));
    EXPECT_FALSE(IsPlaying(Sound::CrowdGoalLoop));
    Pass(400);
    EXPECT_TRUE(Music().IsPlaying()) << "one track after the other";
}

TEST_F(AudioManagerTest, TheMusicStepsBackBehindAJingle) {
    float before = Loudness(Music());
    audio.Play(Sound::MatchWin, 0);
    Pass(2);
    EXPECT_LT(Loudness(Music()), before / 2);
    Pass(20);
    EXPECT_FLOAT_EQ(Loudness(Music()), before);
}

TEST_F(AudioManagerTest, WhatIsSwitchedOffStaysOff) {
    Preferences::SetInt(AudioManager::PREF_AUDIO_SFX, 0);
    audio.ReloadMuteStateFromPrefs();
    audio.Play(Sound::BankXP, 0);
    EXPECT_FALSE(IsPlaying(Sound::BankXP));
    EXPECT_TRUE(Music().IsPlaying());
    audio.UnMute(AudioManager::AudioType::Sfx);
    audio.Play(Sound::BankXP, 0);
    EXPECT_TRUE(IsPlaying(Sound::BankXP));
}

TEST_F(AudioManagerTest, TheMusicComesBackHoweverAMatchEnds) {
    audio.OnMatchStart();
    Pass(2);
    // The match is broken off without OnMatchEnd, and the music has to be back within two steps.
    audio.StopAll();
    Pass(0.2);
    EXPECT_TRUE(Music().IsPlaying());

    // Muted for the whole match, the music cannot be heard again at its end, so unmuting has to
    // bring it back.
    audio.Mute(AudioManager::AudioType::Music);
    audio.OnMatchStart();
    Pass(2);
    audio.OnMatchEnd();
    Pass(2);
    audio.UnMute(AudioManager::AudioType::Music);
    Pass(0.2);
    EXPECT_TRUE(Music().IsPlaying());
}

TEST_F(AudioManagerTest, VibrationFollowsItsLevel) {
    using enum HapticManager::MMVibration;
    // Level 2 leaves the strength as asked, 1 takes it one step down and 3 one step up, with
    // Failure as the top. Level 7 still lifts Low by a single step, to Medium, and -2 gives None.
    const struct {
        int level;
        HapticManager::MMVibration asked, felt;
    } cases[] = {{3, Failure, Failure}, {3, Warning, Failure}, {7, Low, Medium},   {1, VeryLow, None},
                 {1, Medium, Low},      {2, Medium, Medium},   {-2, Failure, None}};
    for (auto& each : cases) {
        HapticManager::SetVibrationLevel(each.level);
        EXPECT_EQ(HapticManager::AdjustVibrationForPlayerPrefs(each.asked), each.felt) << each.level;
    }
}

}
