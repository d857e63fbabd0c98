#pragma once

#include "career/GameState.h"
#include "competitions/CompetitionsDatabase.h"

struct MatchHistoryEntry;

// The screens after a cup match: the result if it was played without the user, the rewards, the state of the
// competition and, once the club is out or has won, the prize.
class PostCompetitionMatchState : public GameState {
public:
    using Competition = CompetitionsDatabase::Competition;
    CLASS_ENUM(InternalState, None, Results, Rewards, CoachReport, CompetitionStateScreen,
               CompetitionResultsScreen, ReputationLeaderboard, Newspaper, Exit)

    State GetState() const override { return State::PostMatchCompetitionState; }
    UIManager::ScreenSet GetScreenSet() const override { return mScreenSetToUnload; }
    bool RequireScreenSetChange() const override { return false; }
    void OnEnter() override;
    void OnExit(const GameState* inNextState, Action inOnScreensUnloaded) override;
    void OnContinueButton() override;

    // Called before the state is entered, with the screens of the match, if there was one, and its
    // competition.
    void Setup(UIManager::ScreenSet inScreenSet, Competition inCompetition);

    bool IsSettingUpCompetitions() const { return mIsSettingUpCompetitions; }
    Competition GetCompetition() const { return mCompetition; }
    // The match that was played without the user, and how many fans it won or lost.
    std::shared_ptr<const MatchHistoryEntry> GetMatchHistory() const { return mMatchHistory; }
    int32_t GetFanVariation() const { return mFanVariation; }

private:
    void GoToNextState();
    bool IsNeeded(InternalState inState) const;
    void SetInternalState(InternalState inState);
    void RequestRewards();
    void ShowMissedResult();

    UIManager::ScreenSet mScreenSetToUnload;
    InternalState mState = InternalState::None;
    Competition mCompetition = Competition::Count;
    bool mIsCompetitionDoneForPlayer = false;
    bool mIsSettingUpCompetitions = false;
    std::shared_ptr<const MatchHistoryEntry> mMatchHistory;
    int32_t mFanVariation = 0;
};
