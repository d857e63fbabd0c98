/*
 * Lists the user's matches of the career league season, one row per match, with the next one
 * highlighted. The list picks the matches, builds the table once and hands both to the rows, which
 * show the opponent's place before a match and the score after it. The list also counts the played
 * rows, from which FindLastPlayed gets its row, so Setup has to run first.
 */
#include "ui/competitions/UIFixtureList.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/MatchList.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "platform/ui/Image.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UIOwnFixtureEntry)
COMPONENT_TYPE(UIFixtureList)

void UIOwnFixtureEntry::Setup(const MatchData& inMatch, const std::vector<LeagueStandingsEntry>& inStandings,
                              bool inIsNext) {
    constexpr int32_t homeText = 10041000, awayText = 10041001;
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    std::string opponentID = inMatch.GetOpponentID(user);
    bool isHome = inMatch.x == user;
    GetObject().SetActive(true);
    if (auto* backing = GetObject().Find<Image>()) {
        // The row's own style is stored before it is first overwritten. Rows are used again, so
        // one that was highlighted earlier needs it to return to normal.
        if (mRowStyle.empty()) mRowStyle = backing->Style();
        backing->SetStyle(inIsNext ? nextStyle : mRowStyle);
    }
    roundLabel->SetText(std::to_string(inMatch.r + 1));
    venueLabel->SetText(Localisation::Localise(isHome ? homeText : awayText));
    opponent->Setup(opponentID, !isHome);

    auto place = std::ranges::find(inStandings, opponentID, &LeagueStandingsEntry::playfabID);
    bool isPlayed = inMatch.h != nullptr, hasPlace = !isPlayed && place != inStandings.end();
    // If the opponent isn't in the table, this is the table's length. The place text made from it
    // is then hidden, as hasPlace is false.
    auto index = static_cast<int32_t>(place - inStandings.begin());
    GameUtility::SetActive(placeLabel, hasPlace);
    placeLabel->SetText(GameUtility::FormatPosition(index + 1));
    const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    GameUtility::SetActive(placeBacking, hasPlace && league);
    if (league) placeBacking->SetColour(UILeagueTeamEntry::GetColorForPosition(index, *league));
    GameUtility::SetActive(resultContainer, isPlayed);
    if (!isPlayed) return;
    // An away match that the home club won 3–1 reads "1–3" here.
    scoreLabel->SetText(fmt::format("{}–{}", inMatch.h->GetGoals(isHome), inMatch.h->GetGoals(!isHome)));
    matchResult->Setup(inMatch.h->GetResult(isHome));
}

void UIFixtureList::Setup() {
    entries->HideAllEntries();
    // Reset before the early return, so that without a season FindLastPlayed doesn't point to a
    // row of an earlier call.
    mPlayedCount = 0;
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    if (!season || !season->leagueData) return;
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    std::vector<const MatchData*> matches;
    for (const MatchData& match : season->leagueData->matchData)
        if (match.IsPlayerMatch(user)) matches.push_back(&match);
    if (shownCount > 0 && std::ssize(matches) > shownCount) {
        // The window starts at the first unplayed match but never runs past the end. Of 20 matches
        // with 5 shown, a next match at index 8 gives 8 to 12, while one at index 18, or none at
        // all, gives 15 to 19.
        auto next = std::ranges::find_if(matches, [](const MatchData* match) { return !match->h; });
        auto first = std::min(next, matches.end() - shownCount);
        matches = {first, first + shownCount};
    }
    auto standings = season->leagueData->BuildStandingsData({}, user);
    const MatchData* next = ExtensionMethodsUtility::GetNextMatchData(season->leagueData->matchData, user);
    for (const MatchData* match : matches) {
        // The next match is recognised by its address, so both pointers have to lead into the
        // season's own list, not into copies.
        entries->GetOrCreateNextItem<UIOwnFixtureEntry>()->Setup(*match, standings, match == next);
        if (match->h) mPlayedCount++;
    }
}

bool UIFixtureList::IsEmpty() const { return entries->NextIndex() == 0; }

const Rectangle* UIFixtureList::FindLastPlayed() const {
    if (mPlayedCount == 0) return nullptr;
    // Takes the played matches to be at the top of the list: with three played, the last of them
    // is in row 2.
    return &Rectangle::Of(entries->Get<UIOwnFixtureEntry>(mPlayedCount - 1)->GetObject());
}
