#include "ui/competitions/UICareerLeagueWidget.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"

COMPONENT_TYPE(UICareerLeagueWidget)

void UICareerLeagueWidget::Setup(const Team& inTeam) {
    if (const LeagueUserData* data = Game::instance->leagueManager->GetLeagueData())
        Setup(*data, inTeam.GetPlayfabID());
}

void UICareerLeagueWidget::Setup(const LeagueUserData& inUserData, std::string inPlayfabID) {
    constexpr int32_t matchText = 10001456, matchdayText = 10001438, placeText = 10001479;
    const std::string& user = BaseGameManager::GetTeam().GetPlayfabID();
    if (inPlayfabID.empty()) inPlayfabID = user;
    const auto& season = inUserData.careerLeagueData;
    if (!season || !season->leagueData) return;
    auto table = season->leagueData->BuildStandingsData({}, user);
    auto row = std::ranges::find(table, inPlayfabID, &LeagueStandingsEntry::playfabID);
    if (row == table.end()) return;
    StringVariableParser::intValue1 = row->matchesPlayed;
    StringVariableParser::intValue2 = season->leagueData->GetMatchCountPerTeam();
    GameUtility::SetTextOptional(matchesPlayedFixtureLabel, Localisation::Localise(matchText));
    GameUtility::SetTextOptional(matchesPlayedLabel, Localisation::Localise(matchdayText));
    StringVariableParser::stringValue1 =
        GameUtility::FormatPosition(static_cast<int32_t>(row - table.begin()) + 1);
    GameUtility::SetTextOptional(positionLabel, Localisation::Localise(placeText));
    if (scoreResultGrid) scoreResultGrid->Setup(row->resultsList);
}
