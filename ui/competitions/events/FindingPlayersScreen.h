#pragma once

#include "platform/base/DateTime.h"
#include "ui/framework/UIScreen.h"

class Image;
class Label;
class UICompetitionsData;
class UITeamData;

// Looks for an opponent in an event, shows the club, and starts the match.
class FindingPlayersScreen : public UIScreen {
public:
    COMPONENT(FindingPlayersScreen, UIScreen, competitionData, homeTeam, awayTeam, homeTeamContainer,
              awayTeamContainer, searchingHomeTeamContainer, searchingAwayTeamContainer, eventNames, match,
              eventIcons)

    Ref<UICompetitionsData> competitionData;
    Required<UITeamData> homeTeam, awayTeam; // the user's club and the other one
    Ref<Object> homeTeamContainer, awayTeamContainer, searchingHomeTeamContainer, searchingAwayTeamContainer;
    std::vector<Ref<Label>> eventNames, match;
    std::vector<Ref<Image>> eventIcons;

    // Call it before the screen is shown.
    void Setup(int32_t inMatch, const std::string& inEventUniqueID);
    void OnEnter() override;
    UIManager::NavigationResult OnBackButton() override;

private:
    void Search();
    void SetupOpponent(const std::string& inPlayfabID, bool inIsBot);
    void ReportMatch(bool inIsBot);
    Routine StartMatch(bool inIsBot);

    std::string mEventUniqueID, mEventID, mOpponentID;
    DateTime mMatchmakingStart;
};
