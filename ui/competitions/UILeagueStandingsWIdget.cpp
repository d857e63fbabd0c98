#include "ui/competitions/UILeagueStandingsWIdget.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/App.h"
#include "app/Game.h"
#include "app/UISetters.h"
#include "backend/PlayfabAccountManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Localisation.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(UILeagueStandingsWIdget)

namespace {

const std::string& GetUser() { return App::instance->playfabAccountManager->clientPlayfabID; }

}

void UILeagueStandingsWIdget::Setup() {
    const LeagueManager& manager = *Game::instance->leagueManager;
    if (competitionData) competitionData->Setup(CompetitionsDatabase::Competition::CareerLeague);
    if (const auto* league = manager.GetCurrentLeagueDatabaseEntry()) {
        GameUtility::SetActive(autoPromotionContainer, league->promotionCount > 0);
        GameUtility::SetActive(playOffContainer, league->playoffCount > 0);
        GameUtility::SetActive(relegationContainer, league->relegationCount > 0);
    }
    const CareerLeagueData* season = manager.GetCareerLeagueData();
    if (!season || !season->leagueData) return;
    ShowPlayed(*season->leagueData);
    ShowTable(*season->leagueData);
}

void UILeagueStandingsWIdget::ShowPlayed(const LeagueData& inSeason) {
    constexpr int32_t playedText = 10001484;
    StringVariableParser::intValue1 = inSeason.GetMatchesPlayed(GetUser());
    StringVariableParser::intValue2 = inSeason.GetMatchCountPerTeam();
    GameUtility::SetTextOptional(gamesPlayedLabel, Localisation::Localise(playedText));
}

void UILeagueStandingsWIdget::ShowTable(const LeagueData& inSeason) {
    const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    teamEntriesList->HideAllEntries();
    dividerList->HideAllEntries();
    int32_t place = 0;
    for (const LeagueStandingsEntry& club : inSeason.BuildStandingsData({}, GetUser())) {
        if (league && place > 0 && league->GetPointZone(place) != league->GetPointZone(place - 1)) {
            auto* divider = dividerList->GetOrCreateNextItem<Object>();
            divider->SetSiblingIndex(SIZE_MAX);
            divider->SetActive(true);
        }
        auto* row = teamEntriesList->GetOrCreateNextItem<UILeagueTeamEntry>();
        row->GetObject().SetSiblingIndex(SIZE_MAX);
        row->Setup(club, place++, league);
    }
}
