#include "ui/competitions/UIFixtureList.h"

#include "app/App.h"
#include "app/Game.h"
#include "backend/PlayfabAccountManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "platform/ui/Rectangle.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/framework/GridList.h"

#include <algorithm>

COMPONENT_TYPE(UIFixtureList)

void UIFixtureList::Setup() {
    entries->HideAllEntries();
    mPlayedCount = 0;
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    if (!season || !season->leagueData) return;
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    std::vector<const MatchData*> matches;
    for (const MatchData& match : season->leagueData->matchData)
        if (match.IsPlayerMatch(user)) matches.push_back(&match);
    if (shownCount > 0 && std::ssize(matches) > shownCount) {
        auto next = std::ranges::find_if(matches, [](const MatchData* match) { return !match->h; });
        auto first = std::min(next, matches.end() - shownCount);
        matches = {first, first + shownCount};
    }
    auto standings = season->leagueData->BuildStandingsData({}, user);
    for (const MatchData* match : matches) {
        auto* row = entries->GetOrCreateNextItem<UIFixtureEntry>();
        row->Setup(match, standings, CompetitionsDatabase::Competition::CareerLeague);
        if (match->h) mPlayedCount++;
    }
}

bool UIFixtureList::IsEmpty() const { return entries->NextIndex() == 0; }

const Rectangle* UIFixtureList::FindLastPlayed() const {
    if (mPlayedCount == 0) return nullptr;
    return &Rectangle::Of(entries->Get<UIFixtureEntry>(mPlayedCount - 1)->GetObject());
}
