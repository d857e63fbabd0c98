#pragma once

#include "career/GameState.h"

struct LeagueData;

// The end of a season, step by step: the backend ranks and pays the club, the user sees the results, and the
// next season is set up while they read the newspaper. A user who quits in the middle comes back to the
// results.
class EndSeasonState : public GameState {
public:
    using InternalState = EndSeasonInternalState;

    State GetState() const override { return State::EndSeasonState; }
    UIManager::ScreenSet GetScreenSet() const override { return mScreens; }
    bool RequireScreenSetChange() const override { return false; }
    void OnEnter() override;
    void OnUpdate() override;
    void OnContinueButton() override;

    void SaveTransferWindowFinished(); // the one in the season review
    bool IsSettingUpLeague() const { return mIsSettingUpLeague; }
    // The final table, by account ids. Null if the season was ended on another device.
    const std::shared_ptr<const LeagueData>& GetFinalTable() const { return mFinalTable; }

private:
    void Begin();
    void SetInternalState(InternalState inState);
    void EndSeason();
    void Save(InternalState inState);

    UIManager::ScreenSet mScreens; // those of the last match, which stay loaded until this state ends
    InternalState mState = InternalState::None;
    bool mIsSettingUpLeague = false;
    std::shared_ptr<const LeagueData> mFinalTable;
};
