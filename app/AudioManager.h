/*
 * Gives the program one shared object to which sounds, music and the moments of a match are
 * reported. Each of these calls has an empty body, so it returns at once and changes nothing.
 */
#pragma once

#include "match/engine/MatchEvent.h"

// Music and sounds. There are none yet.
class AudioManager {
public:
    // Count stands last so that it can serve as the number of sounds. A new name goes before it.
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

    static AudioManager& Get() {
        // Built on the first call and kept until the program ends. All source files that include
        // this share the one object, and callers get a reference they must not delete.
        static AudioManager manager;
        return manager;
    }

    void Setup() {}
    void StartMusic() {}
    void StopAll() {}
    void Play(Sound) {}
    void MatchEffects(MatchEvent) {} // of whatever is commented on
    void OnMatchStart() {}
    void OnMatchEnd() {}
};
