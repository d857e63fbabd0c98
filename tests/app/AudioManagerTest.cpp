/*
 * Tests the sounds in a small scene of their own, without the app or a backend. Pass moves the
 * clock and the world in tenths of a second, so queues and fades can be followed step by step, and
 * loudness is read from the audio source below a sound's object.
 */
#include "app/AudioBehaviour.h"
#include "app/HapticManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/SceneFile.h"

#include <gtest/gtest.h>

namespace {

using Sound = AudioManager::Sound;

class AudioManagerTest : public testing::Test {
protected:
    AudioManagerTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        // Deleted before Setup, so that sounds switched off by an earlier test are not muted here.
        Preferences::Delete(AudioManager::PREF_AUDIO_SFX);
        Preferences::Delete(AudioManager::PREF_AUDIO_MUSIC);
        audio.Setup();
        audio.StartMusic();
    }
    ~AudioManagerTest() override { Clock::Reset(); }

    // Pass(0.1) is exactly one frame, which the test of waiting sounds depends on.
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
        // Looked up by type, because the music is not asked for as one of the sounds.
        for (auto& behaviour : audio.GetObject().FindAllBelow<AudioBehaviour>())
            if (behaviour->audioType == AudioManager::AudioType::Music) return *behaviour;
        throw std::logic_error("no music");
    }

private:
    // Members are made in the order of declaration, and audio is built from a scene loaded into
    // this world, so the world has to come first.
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
            // Stopped first, so that a clip played before can't pass for this one.
            behaviour->Stop();
            EXPECT_NO_THROW(behaviour->Play(i, 0, 0)) << NameOf(sound);
            EXPECT_TRUE(behaviour->IsPlaying()) << NameOf(sound);
        }
    }
    EXPECT_FALSE(audio.GetSound(Sound::Count));
    EXPECT_FALSE(audio.GetSound(Sound(-1)));
}

// The repeated requests for BankXP count as one: the first frame starts it, the second MoneyGain,
// and the third finds nothing waiting.
TEST_F(AudioManagerTest, OneWaitingSoundStartsInEachFrame) {
    for (Sound sound : {Sound::BankXP, Sound::BankXP, Sound::MoneyGain, Sound::BankXP})
        audio.Play(sound);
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
    Pass(2);
    EXPECT_FALSE(Music().IsPlaying());
    EXPECT_TRUE(IsPlaying(Sound::AmbientCrowd));
    audio.MatchEffects(MatchEvent::Goal);
    Pass(2);
    // Measured two seconds after the goal. At thirty seconds the cheering has to be less than half
    // as loud, yet still running.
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
    // By 22 seconds after the start the volume is back at its old value and not merely close to
    // it.
    Pass(20);
    EXPECT_FLOAT_EQ(Loudness(Music()), before);
}

TEST_F(AudioManagerTest, WhatIsSwitchedOffStaysOff) {
    Preferences::SetInt(AudioManager::PREF_AUDIO_SFX, 0);
    // Writing the preference alone isn't relied on; the manager is told to read it again.
    audio.ReloadMuteStateFromPrefs();
    audio.Play(Sound::BankXP, 0);
    EXPECT_FALSE(IsPlaying(Sound::BankXP));
    EXPECT_TRUE(Music().IsPlaying());
    audio.UnMute(AudioManager::AudioType::Sfx);
    // With 0 as the second argument the sound starts within the call, so no frame is needed before
    // the check.
    audio.Play(Sound::BankXP, 0);
    EXPECT_TRUE(IsPlaying(Sound::BankXP));
}

TEST_F(AudioManagerTest, VibrationFollowsItsLevel) {
    using enum HapticManager::MMVibration;
    // The level shifts what is asked for: 3 raises Warning to Failure, 2 leaves Medium alone, and
    // 1 lowers Medium to Low and VeryLow to nothing. Failure can't rise further, and a negative
    // level silences even that.
    const struct {
        int level;
        HapticManager::MMVibration asked, felt;
    } cases[] = {{3, Failure, Failure}, {3, Warning, Failure}, {7, Low, Medium},  {1, VeryLow, None},
                 {1, Medium, Low},      {2, Medium, Medium},   {-2, Failure, None}};
    for (auto& each : cases) {
        HapticManager::SetVibrationLevel(each.level);
        EXPECT_EQ(HapticManager::AdjustVibrationForPlayerPrefs(each.asked), each.felt) << each.level;
    }
}

}
