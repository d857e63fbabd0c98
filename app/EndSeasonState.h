#pragma once

#include "career/GameState.h"

struct LeagueData;

// The end of a season, step by step: the backend ranks and pays the club, the player sees what he has
// reached, the next season is set up while he reads the newspaper. Whoever leaves in the middle comes back to
// his results.
class EndSeasonState : public GameState {
public:
    using InternalState = EndSeasonInternalState;

    State GetState() const override { return State::EndSeasonState; }
    UIManager::ScreenSet GetScreenSet() const override { return mScreens; }
    bool RequireScreenSetChange() const override { return false; }
    void OnEnter() override;
    void OnUpdate() override;
    void OnContinueButton() override;

    void SaveTransferWindowFinished(); // in the review of the season
    bool IsSettingUpLeague() const { return mIsSettingUpLeague; }
    // The final table, by account ids. Null for who sees his results on another device.
    const std::shared_ptr<const LeagueData>& GetFinalTable() const { return mFinalTable; }

private:
    void Begin();
    void SetInternalState(InternalState inState);
    void EndSeason();
    void Save(InternalState inState);

    UIManager::ScreenSet mScreens; // those of the last match, until this is over
    InternalState mState = InternalState::None;
    bool mIsSettingUpLeague = false;
    std::shared_ptr<const LeagueData> mFinalTable;
};
