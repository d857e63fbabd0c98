#include "ui/competitions/UIFixtureList.h"

#include "app/App.h"
#include "app/Game.h"
#include "backend/PlayfabAccountManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(UIFixtureList)

void UIFixtureList::Setup() {
    entries->HideAllEntries();
    mShownCount = mNextIndex = 0;
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    if (!season || !season->leagueData) return;
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    auto standings = season->leagueData->BuildStandingsData({}, user);
    for (const MatchData& match : season->leagueData->matchData) {
        if (!match.IsPlayerMatch(user) || (upcomingCount > 0 && match.h)) continue;
        if (upcomingCount > 0 && mShownCount == upcomingCount) break;
        auto* row = entries->GetOrCreateNextItem<UIFixtureEntry>();
        row->Setup(&match, standings, CompetitionsDatabase::Competition::CareerLeague);
        mShownCount++;
        if (match.h) mNextIndex = mShownCount;
    }
}
