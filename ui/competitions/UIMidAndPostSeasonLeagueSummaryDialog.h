#pragma once

#include "platform/scene/Component.h"

class GridList;
class UILeagueData;
class UITeamData;

// A league on the ladder.
class UILeagueStepEntry : public Component {
public:
    COMPONENT(UILeagueStepEntry, Component, leagueData)
    Required<UILeagueData> leagueData;

    void Setup(int32_t inLeagueID);
    // Moves the highlight from the previous league to the current one. `inTime`: how far it already is, from
    // 0 to 1.
    void Light(int32_t inPreviousID, int32_t inCurrentID, float inTime);

private:
    int32_t mLeagueID = 0;
};

// The leagues around the user's, the highest on top. The highlight moves from the league of the last season
// to that of the next.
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
    void Light(float inTime);
    void PlaceClub(float inShare);

    int32_t mCurrentLeagueID = 0, mPreviousLeagueID = 0, mTopShownID = 0;
    float mTimer = 1; // seconds; the move takes one
};
