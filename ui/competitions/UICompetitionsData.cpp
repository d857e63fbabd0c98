#include "ui/competitions/UICompetitionsData.h"

#include "app/Game.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"

COMPONENT_TYPE(UICompetitionsData)

namespace {

struct Header {
    std::string name, icon;
};

Header GetHeader(const DatabaseScriptableObject& inDatabase, const std::string& inNameID,
                 const std::string& inIcon) {
    std::string file = inDatabase.GetCachedIcon(inIcon);
    return {Localisation::Localise(inNameID), file.substr(0, file.rfind('.'))};
}

// Of the user's club.
Header GetLeagueHeader() {
    const auto& competitions = Game::instance->player->team->data->leagueUserData;
    if (!competitions || !competitions->careerLeagueData) return {};
    const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
    const auto* league = leagues.GetLeague(competitions->careerLeagueData->leagueID);
    return league ? GetHeader(leagues, league->nameID, league->icon) : Header();
}

Header GetCupHeader(UICompetitionsData::Competition inCompetition) {
    const CompetitionsDatabase* cups = Databases::Get().competitionsDatabase.Get();
    if (!cups) return {};
    auto cup = std::ranges::find(cups->data, inCompetition,
                                 &CompetitionsDatabase::CompetitionDatabaseEntry::competition);
    return cup == cups->data.end() ? Header() : GetHeader(*cups, cup->nameID, cup->icon);
}

}

void UICompetitionsData::Setup(Competition inCompetition) {
    bool isLeague = inCompetition == Competition::CareerLeague || inCompetition == Competition::StarLeague;
    Header header = isLeague ? GetLeagueHeader() : GetCupHeader(inCompetition);
    GameUtility::SetTextOptional(nameLabels, header.name);
    if (!header.icon.empty()) GameUtility::SetSpriteOptional(icons, Sprite(header.icon));
}
