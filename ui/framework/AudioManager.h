#pragma once

#include "match/base/MatchEvent.h"
#include "platform/audio/AudioListener.h"

class AudioBehaviour;

// Plays the sounds and the music, which Sounds.xml lists. Without an AudioManager, as in most tests,
// everything is silent.
class AudioManager : public Component {
public:
    CLASS_ENUM(Sound, CameraTransition, ScreenTransition, ConfirmClick, TutorialClick, TutorialHighlight,
               ConfettiCannon, Applause, MoneyGain, MoneyCashed, MoneySpend, AchievementGained, Clacking,
               ScrollSwoosh, TrainingGain, SignedFootballer, ScoutedFootballer, OpponentReveal,
               ChatNotification, TacticsNotification, AmbientLocation, Rain, AmbientCrowd,
               RefWhistleFirstHalfStart, RefWhistleFirstHalfEnd, RefWhistleSecondHalfStart,
               RefWhistleSecondHalfEnd, CrowdExcited, CrowdGoal, CrowdGoalLoop, CrowdMiss, CrowdUpset,
               GoalPostHit, ShotBallKick, PenaltyBallKick, BallKick, BallBounce, CollectCareerRoad,
               CollectLegendaryPlayer, CollectPlayer, PlayerUpgrade, StadiumUpgrade, TutorialPositive,
               TutorialPositive2, BankXP, LocationCity, LocationRural, LocationTown, MatchDrawLoss, MatchWin,
               CupDrawLoss, CupWin, PitchPatternChange, ProPlayerCollect, ProPlayerUpgrade,
               StadiumUpgradeComplete, VerticalScroll, VerticalScrollStadium, SubPlayer, TweetPopup,
               NewsPopup, Promotion, RushClock, NewsAnim, GoalScoredAnim, LogoSting, MentalityAttack,
               MentalityDefend, Count)
    CLASS_ENUM(AudioType, Sfx, Music)
    CLASS_ENUM(ListenerType, All, Camera)
    COMPONENT(AudioManager, Component, listeners)

    // The user's settings: 1 for on.
    static constexpr const char* PREF_AUDIO_MUSIC = "Audio_MusicOn";
    static constexpr const char* PREF_AUDIO_SFX = "Audio_SFXOn";

    static AudioManager& Get();

    void Add(AudioBehaviour& inBehaviour); // each behaviour adds itself
    void Setup();                          // until then nothing is heard
    void StartMusic();
    void PlayNextMusicTrack();

    // Queues the sound. One sound starts in each frame, and a sound that is already queued isn't added again.
    void Play(Sound inSound);
    void Play(Sound inSound, float inFadeSeconds); // at once
    void Stop(Sound inSound);
    void StopAll(); // except the music
    AudioBehaviour* GetSound(Sound inSound) const;

    void Mute(AudioType inType) { SetMuted(inType, true); }
    void UnMute(AudioType inType) { SetMuted(inType, false); }
    void ReloadMuteStateFromPrefs();
    // Selects the listener for sounds that have a position.
    void ChangeListener(ListenerType inType);

    void PrepareMatch(); // loads the sounds of the crowd while the match is loaded
    void OnMatchStart();
    void OnMatchEnd();
    void MatchEffects(MatchEvent inEvent); // plays the sounds of a commentary event
    void SetRain(bool inIsRaining);        // heard during matches

    std::vector<Ref<AudioListener>> listeners; // by ListenerType

protected:
    void Created() override;
    void Step() override;
    void Destroyed() override;

private:
    void SetMuted(AudioType inType, bool inIsMuted);
    void StirCrowd(float inChange);
    void LowerMusicBehindJingles();

    static inline AudioManager* sInstance = nullptr;

    Ref<AudioBehaviour> mMusic;
    std::array<Ref<AudioBehaviour>, static_cast<size_t>(Sound::Count)> mSounds;
    int mActivePlayCalls = 0; // sounds started directly in this frame, which begin one after the other
    std::vector<Sound> mQueuedSounds;
    bool mIsRaining = false;
    double mSingsUntil = 0; // game seconds until which the crowd sings loudly after a goal
};
