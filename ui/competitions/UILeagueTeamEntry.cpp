/*
 * Fills one row of a league table from a standings entry: the numbers, the marks for the user's
 * own club, the sign for a changed place and the colour of the zone. A row can be filled again for
 * another club, so Setup sets both sides of each choice and hides the promotion sign.
 * SetupPromotionData then decides whether that sign comes back, which is why it has to follow
 * Setup.
 */
#include "ui/competitions/UILeagueTeamEntry.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "competitions/LeagueUserData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueTeamEntry)

using GameUtility::SetTextOptional;

void UILeagueTeamEntry::Setup(const LeagueStandingsEntry& inEntry, int32_t inIndex,
                              const LeagueEntry* inLeague, std::optional<int32_t> inOverrideColourIndex) {
    GetObject().SetActive(true);
    teamData->Setup(inEntry.playfabID, true);
    SetTextOptional(positionLabel, std::to_string(inIndex + 1));
    SetTextOptional(playedLabel, std::to_string(inEntry.matchesPlayed));
    SetTextOptional(winsLabel, std::to_string(inEntry.wins));
    SetTextOptional(drawsLabel, std::to_string(inEntry.draws));
    SetTextOptional(lossesLabel, std::to_string(inEntry.losses));
    SetTextOptional(pointsLabel, std::to_string(inEntry.points));
    SetTextOptional(goalDifferenceLabel, std::to_string(inEntry.goalDifference));

    bool isPlayer = inEntry.playfabID == App::instance->playfabAccountManager->clientPlayfabID;
    GameUtility::SetActive(playerEntryContainerArray, isPlayer);
    // The scene's style is kept before the first overwrite. Without it, a row that once held the
    // user's club couldn't return to its plain look when it's filled with another one.
    if (auto* backing = GetObject().Find<Image>(); backing && !playerRowStyle.empty()) {
        if (mRowStyle.empty()) mRowStyle = backing->Style();
        backing->SetStyle(isPlayer ? playerRowStyle : mRowStyle);
    }
    GameUtility::SetActive(positionChangedObjects, true, Number(inEntry.positionChange));

    GameUtility::SetActive(guaranteedPromotionContainer, false);
    const std::vector<Colour>& zones = UIColors::Instance().leagueBracketColors;
    using Zone = LeaguesDatabase::PointZone;
    // The override changes the colour alone: index 4 with override 0 still reads "5", but in the
    // colour of the first place.
    GameUtility::SetColor(
        bracketBacking, inLeague ? GetColorForPosition(inOverrideColourIndex.value_or(inIndex), *inLeague)
                                 : zones.at(static_cast<size_t>(inIndex == 0 ? Zone::Champion : Zone::None)));
}

void UILeagueTeamEntry::SetupPromotionData(const std::string& inPlayfabID, const CareerLeagueData& inData,
                                           const std::vector<LeagueStandingsEntry>& inStandings,
                                           const LeagueEntry& inLeague) {
    GameUtility::SetActive(guaranteedPromotionContainer,
                           inData.IsPromotionGuaranteed(inPlayfabID, inStandings, &inLeague));
}

Colour UILeagueTeamEntry::GetColorForPosition(int32_t inIndex, const LeagueEntry& inLeague) {
    // The zone's number is the index, so the colour list needs an entry for each zone a league can
    // return; at() throws otherwise.
    return UIColors::Instance().leagueBracketColors.at(static_cast<size_t>(inLeague.GetPointZone(inIndex)));
}
