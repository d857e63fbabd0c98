/*
 * Fills a row with one match of a league or cup, and can be called again on the same row for
 * another match. Setup switches between the fixture and the result parts by whether the match has
 * a result, while ShowTeams and ShowStandings fill the clubs and their table places. The lists of
 * labels and containers are optional: where one has too few elements, its part is skipped.
 */
#include "ui/competitions/UIFixtureEntry.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "data/NumberFormat.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFixtureEntry)

using GameUtility::SetActive;

void UIFixtureEntry::Setup(const MatchData* inData, const std::vector<LeagueStandingsEntry>& inStandings,
                           Competition inCompetition) {
    if (!inData) return;
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    const auto& result = inData->h;
    GetObject().SetActive(true);
    if (matchResult) {
        // The argument is true if the user is the home club. In a match between two others it is
        // false, just as when the user plays away.
        if (result) matchResult->Setup(result->GetResult(inData->x == user));
        SetActive(matchResult, result != nullptr);
    }
    ShowTeams(*inData);
    ShowStandings(*inData, inStandings, inCompetition);
    SetActive(fixtureContainer, !result);
    SetActive(resultContainer, result != nullptr);
    SetActive(playerBackingContainer, inData->IsPlayerMatch(user));
    if (!result || resultsLabel.size() != 2) return;
    resultsLabel[0]->SetText(std::to_string(result->y));
    resultsLabel[1]->SetText(std::to_string(result->x));
}

void UIFixtureEntry::ShowTeams(const MatchData& inData) {
    const std::string* clubs[] = {&inData.x, &inData.y};
    for (size_t i = 0; i < 2; i++) {
        bool isKnown = !clubs[i]->empty();
        // An empty club ID means that the club isn't known yet. The club's view and its
        // placeholder are checked separately, so a layout may have one without the other.
        if (teamData.size() >= 2) {
            teamData[i]->Setup(*clubs[i], i == 0);
            SetActive(teamData[i], isKnown);
        }
        if (unknownTeamData.size() >= 2) SetActive(unknownTeamData[i], !isKnown);
    }
    SetActive(disableUnkownHomeContainers, !inData.x.empty());
    SetActive(disableUnkownAwayContainers, !inData.y.empty());
}

void UIFixtureEntry::ShowStandings(const MatchData& inData,
                                   const std::vector<LeagueStandingsEntry>& inStandings,
                                   Competition inCompetition) {
    if (standingsLabel.size() != 2) return;
    for (auto& label : standingsLabel)
        label->SetText(""); // clears the places of an earlier league match, as cups have none
    const std::vector<Colour>& zones = UIColors::Instance().leagueBracketColors;
    const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    // The table is in order of rank, so the index gives the place: the away club at index 2 writes
    // the text for place 3 into slot 1. Clubs that don't play in this match are skipped.
    for (int32_t i = 0; i < std::ssize(inStandings); i++) {
        const std::string& club = inStandings[static_cast<size_t>(i)].playfabID;
        if (!inData.IsPlayerMatch(club)) continue;
        size_t slot = club == inData.x ? 0 : 1;
        standingsLabel[slot]->SetText(GameUtility::FormatPosition(i + 1));
        if (slot >= standingsBacking.size() || !standingsBacking[slot]) continue;
        bool isAmongFriends = inCompetition == Competition::FriendsCompetition;
        // Among friends the leader gets colour 4 and the others colour 0, so the palette needs at
        // least five colours. Elsewhere the colour depends on the user's current league, and
        // without one the backing keeps its colour.
        if (isAmongFriends || league)
            standingsBacking[slot]->SetColour(isAmongFriends
                                                  ? zones.at(i == 0 ? 4 : 0)
                                                  : UILeagueTeamEntry::GetColorForPosition(i, *league));
    }
}
