#pragma once

#include "platform/scene/Component.h"

class GridList;
class UILeagueData;
class UITeamData;

// A league on the ladder.
class UILeagueStepEntry : public Component {
public:
    COMPONENT(UILeagueStepEntry, Component, leagueData, currentContainer)
    Required<UILeagueData> leagueData;
    std::vector<Ref<Object>> currentContainer; // the club plays here now

    void Setup(int32_t inLeagueID);
    void SetCurrent(int32_t inLeagueID); // the one that the club plays in

private:
    int32_t mLeagueID = 0;
};

// The leagues around the user's, the highest on top. First the one is lit in which he has played, then the
// one where he plays next.
class UIMidAndPostSeasonLeagueSummaryDialog : public Component {
public:
    COMPONENT(UIMidAndPostSeasonLeagueSummaryDialog, Component, tierEntries, profileData)
    Required<GridList> tierEntries;
    Ref<UITeamData> profileData; // the club's badge, which goes from the one to the other

    void Setup();
    void Show();
    void Hide();
    bool SkipMove(); // false if nothing moves any more

protected:
    void Step() override;

private:
    void SetLit(int32_t inLeagueID);
    void PlaceClub(float inShare);

    int32_t mCurrentLeagueID = 0, mPreviousLeagueID = 0, mTopShownID = 0;
    float mTimer = 1; // seconds; the move takes one
};
