#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Label;
class UICompetitionsData;
class UILeagueData;

// What each place of a competition brings, how it is played and when it opens.
class UICompetitionPrizesDialogBox : public UIDialogBox {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UICompetitionPrizesDialogBox, UIDialogBox, prizeGrid, competitionsData, leagueData, formatLabel,
              teamCountLabel, opensInLabel, infoContainer)
    Required<GridList> prizeGrid; // of UICompetitionPrizeEntry
    Ref<UICompetitionsData> competitionsData;
    Ref<UILeagueData> leagueData;
    Ref<Label> formatLabel, teamCountLabel, opensInLabel;
    Ref<Object> infoContainer; // format, number of clubs and opening; hidden for leagues

    // With `inTierID` it shows that career league, otherwise the competition.
    static void Show(Competition inCompetition, int32_t inTierID = -1);
    using UIDialogBox::Show;

private:
    void ShowCompetition(Competition inCompetition);
    void ShowLeague(int32_t inLeagueID);
    void ShowInfo(const CompetitionsDatabase::CompetitionDatabaseEntry& inEntry);
};
