/*
 * Writes a league's tier, name, colours and pictures into the widgets that the scene provides,
 * then adds the user's standing. Setup looks the league up by ID; ShowMatchday comes last and
 * doesn't depend on that ID, as it reads the running season from LeagueManager.
 */
#include "ui/competitions/UILeagueData.h"

#include "career/Game.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueData)

void UILeagueData::Setup(int32_t inLeagueID) {
    constexpr int32_t topTierText = 10001605, tierText = 10001606;
    const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
    const auto* league = leagues.GetLeague(inLeagueID);
    if (!league) return;
    // Tiers count down towards the top league while IDs count up, which needs IDs from 0 without
    // gaps: of 6 leagues, ID 5 is tier 0 and ID 0 is tier 5.
    int32_t tier = static_cast<int32_t>(leagues.data.size()) - 1 - league->ID;
    GameUtility::SetTextOptional(tierLabel,
                                 tier == 0 ? Localisation::Localise(topTierText)
                                           : Localisation::Localise(tierText) + " " + std::to_string(tier));
    GameUtility::SetTextOptional(tierNumberLabels, std::to_string(tier));
    const UIColors& colours = UIColors::Instance();
    if (colorTierLabel) {
        GameUtility::SetColor(tierLabel, colours.GetLeagueTierColor(tier));
        GameUtility::SetColor(tierNumberLabels, colours.GetLeagueTierColor(tier));
    }
    GameUtility::SetColor(tierBackingColors, colours.GetLeagueTierColor(league->ID + 1));
    GameUtility::SetTextOptional(nameLabel, league->GetName());

    auto getPicture = [&](const std::string& key) {
        std::string file = leagues.GetCachedIcon(key);
        // Sprites are named without the file's extension: "cups/gold.png" becomes "cups/gold".
        // With no dot, rfind gives npos and the whole name stays.
        return Sprite(file.substr(0, file.rfind('.')));
    };
    if (icon) icon->SetPicture(getPicture(league->icon));
    if (trophy) trophy->SetPicture(getPicture(league->trophyIcon));
    if (!trophies.empty()) GameUtility::SetSpriteOptional(trophies, getPicture(league->trophyIcon));
    ShowMatchday();
}

void UILeagueData::ShowMatchday() {
    constexpr int32_t finalText = 10001464, semiFinalText = 10001608, matchesText = 10001290;
    using enum LeaguesDatabase::PointZone;
    const LeagueManager& manager = *Game::instance->leagueManager;
    const CareerLeagueData* season = manager.GetCareerLeagueData();
    if (!season || !season->leagueData) return;
    const std::string& user = BaseGameManager::GetTeam().GetPlayfabID();
    int32_t position = season->GetPlayerPosition(user);
    GameUtility::SetTextOptional(playerPositionLabel, GameUtility::FormatPosition(position + 1));
    auto zone = manager.GetLeagueData()->GetCurrentPointsZone(user, *Databases::Get().leaguesDatabase);
    GameUtility::SetActive(promotionContainers, zone == Promotion || zone == Champion);
    if (season->playOffsData) {
        const MatchData* next = manager.GetNextPlayOffMatchData();
        // Round 0 of the play-offs is the semi-final. With no match left to play, the label stays
        // on the final.
        bool isFinal = !next || next->r >= 1;
        return GameUtility::SetTextOptional(fixtureCountLabel,
                                            Localisation::Localise(isFinal ? finalText : semiFinalText));
    }
    int32_t count = season->leagueData->GetMatchCountPerTeam();
    const MatchData* next = manager.GetNextCareerMatchData();
    // Rounds count from 0: with r at 4 and 10 matches it shows 5/10. After the last match there is
    // no next one, and it shows 10/10.
    GameUtility::SetTextOptional(fixtureCountLabel, fmt::format("{}/{}", next ? next->r + 1 : count, count));
    GameUtility::SetTextOptional(fixtureMaxCountLabel,
                                 std::to_string(count) + " " + Localisation::Localise(matchesText));
}
