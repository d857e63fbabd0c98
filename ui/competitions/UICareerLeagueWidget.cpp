/*
 * Fills a panel with a club's standing in the user's career league. The first Setup fetches the
 * user's season and passes it on with the club's ID; the second builds the standings, looks for
 * that ID and shows the object only if a row is found.
 */
#include "ui/competitions/UICareerLeagueWidget.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UICareerLeagueWidget)

void UICareerLeagueWidget::Setup(const Team& inTeam) {
    // The season is that of the user's own team. `inTeam` only supplies the ID to look for.
    const auto& season = BaseGameManager::GetTeam().data->leagueUserData;
    if (season)
        Setup(*season, inTeam.GetPlayfabID());
    else
        GetObject().SetActive(false);
}

void UICareerLeagueWidget::Setup(const LeagueUserData& inUserData, const std::string& inPlayfabID) {
    constexpr int32_t matchText = 10001456, matchdayText = 10001438, placeText = 10001479;
    const CareerLeagueData* season = inUserData.careerLeagueData.get();
    const auto* league = season ? Databases::Get().leaguesDatabase->GetLeague(season->leagueID) : nullptr;
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    std::vector<LeagueStandingsEntry> table;
    if (league && season->leagueData) table = season->leagueData->BuildStandingsData({}, user);
    // An empty ID stands for the user. Without a season, league or league data the table stays
    // empty, so past the return below `league` can't be null.
    auto row =
        std::ranges::find(table, inPlayfabID.empty() ? user : inPlayfabID, &LeagueStandingsEntry::playfabID);
    GetObject().SetActive(row != table.end());
    if (row == table.end()) return;

    GameUtility::TextValues matches{.intValue1 = row->matchesPlayed,
                                    .intValue2 = league->GetMatchCountPerTeam()};
    GameUtility::SetTextOptional(matchesPlayedFixtureLabel, Localisation::Localise(matchText, matches));
    GameUtility::SetTextOptional(matchesPlayedLabel, Localisation::Localise(matchdayText, matches));
    // The place is the index in the table plus one: index 2 becomes place 3.
    std::string place = GameUtility::FormatPosition(static_cast<int32_t>(row - table.begin()) + 1);
    GameUtility::SetTextOptional(positionLabel, Localisation::Localise(placeText, {.stringValue1 = place}));
    if (scoreResultGrid) scoreResultGrid->Setup(row->resultsList);
}
