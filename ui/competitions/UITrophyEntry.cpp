/*
 * Fills a tile with a competition's name and a team's number of wins, and leads from there to the
 * trophy cabinet. Setup serves the competition configured on the tile, SetupLeagueTierTrophy a
 * single league; both end in Show, which keeps the count that OnButtonClick later hands to the
 * cabinet. For a bot, Setup first writes invented wins into the team's own data, so that they are
 * counted in the same way as those of a real club.
 */
#include "ui/competitions/UITrophyEntry.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "platform/base/RandomUtility.h"
#include "platform/base/SeededRandom.h"
#include "platform/base/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/club/trophies/TrophyController.h"
#include "ui/competitions/TrophyCabinetScreen.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITrophyEntry)

using enum CompetitionsDatabase::Competition;

namespace {

// The order of the draws decides what a bot has won.
void MakeUpTrophies(Team& ioTeam) {
    // Without league data there is no place for the wins, and the super league cup is left alone
    // too.
    if (!ioTeam.data->leagueUserData) return;
    LeagueUserData& league = *ioTeam.data->leagueUserData;
    // The seed depends only on the team's ID, so a repeated call overwrites the wins with the same
    // numbers.
    SeededRandom random(Text::Hash(ioTeam.GetPlayfabID()));
    auto draw = [&](int32_t min, int32_t max) { return RandomUtility::GetRandomRange(min, max, random); };
    auto& superLeagueCup = ioTeam.data->superLeagueCupUserData;
    if (!superLeagueCup) superLeagueCup = std::make_shared<SuperLeagueCupUserData>();
    bool isStrong = ioTeam.IsSuperLeagueBot();
    // A strong bot draws from 1 upwards for each of these three cups. For any other bot a coin
    // flip either gives 0 outright or leads to a second draw, so the flips also decide how many
    // random values are used up.
    for (int32_t* wins : {&league.cupWins, &league.superCupWins, &league.championsCupWins})
        *wins = isStrong ? draw(1, 5) : RandomUtility::GetCoinFlip(random) ? 0 : draw(0, 1);
    superLeagueCup->wins = isStrong ? draw(0, 2) : 0;
}

int32_t CountWins(CompetitionsDatabase::Competition inCompetition, bool inIsTopLeague, const Team& inTeam) {
    // Only career leagues are counted league by league; the other competitions pass 0 as the
    // league ID.
    if (inCompetition != CareerLeague) return TrophyController::GetWins(inTeam, inCompetition, 0);
    int32_t top = TrophyController::GetWins(inTeam, CareerLeague,
                                            Databases::Get().leaguesDatabase->GetTopBasicLeague().ID);
    const auto& league = inTeam.data->leagueUserData;
    // The tile for the lower leagues gets the remainder: with 7 league wins, 2 of them in the top
    // league, it shows 5. Without a league record there is no total to subtract from.
    return inIsTopLeague || !league ? top : league->leagueWins - top;
}

int32_t GetNameText(CompetitionsDatabase::Competition inCompetition, bool inIsTopLeague) {
    constexpr int32_t topLeagueText = 10001403, leagueText = 10001404, superLeagueCupText = 10004309,
                      eventText = 10004310;
    switch (inCompetition) {
    case Cup:
        return 10001399;
    case SuperCup:
        return 10001400;
    case ChampionsCup:
        return 10001401;
    case EliteLeague:
        return 10001402;
    case VIPLeague:
        return 10000100;
    case SuperLeagueCup:
        return superLeagueCupText;
    case TournamentEvent:
        return eventText;
    // Career leagues come here, since their name also depends on the tile being for the top league
    // or for those below.
    default:
        return inIsTopLeague ? topLeagueText : leagueText;
    }
}

}

void UITrophyEntry::Created() {
    GameUtility::AddOnClickListener(button, [this] { OnButtonClick(); });
    if (toggle)
        toggle->onChange.ListenAlways([this](bool isOn) {
            // The toggle reports both directions, but only switching it on counts as a tap.
            if (isOn) OnButtonClick();
        });
}

void UITrophyEntry::Setup(Team& ioTeam) {
    // This has to happen before CountWins, which reads the numbers written here.
    if (ioTeam.IsBotPlayfabID()) MakeUpTrophies(ioTeam);
    // For career leagues the general look set here is replaced below by that of one particular
    // league.
    competitionsData->Setup(competition);
    if (competition == CareerLeague) {
        const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
        const auto& record = ioTeam.data->leagueUserData;
        int32_t own = record && record->careerLeagueData ? record->careerLeagueData->leagueID : 0;
        int32_t top = leagues.GetTopBasicLeague().ID;
        competitionsData->Setup(isTopLeague  ? leagues.GetTopBasicLeague()
                                : own == top ? leagues.GetPenultimateBasicLeague() // the top has its own tile
                                             : *leagues.GetLeague(own));
    }
    Show(Localisation::Localise(GetNameText(competition, isTopLeague)),
         CountWins(competition, isTopLeague, ioTeam));
}

void UITrophyEntry::SetupLeagueTierTrophy(int32_t inLeagueID, Team& ioTeam) {
    const auto* league = Databases::Get().leaguesDatabase->GetLeague(inLeagueID);
    // An unknown league leaves the tile as it was, with its old name and count.
    if (!league) return;
    competitionsData->Setup(*league);
    Show(league->GetName(), TrophyController::GetWins(ioTeam, CareerLeague, inLeagueID));
}

void UITrophyEntry::Show(const std::string& inName, int32_t inWins) {
    mWins = inWins;
    GameUtility::SetTextOptional(leagueName, inName);
    GameUtility::SetTextOptional(winCount, std::to_string(inWins));
    // One of the two containers is shown at a time, so a club without wins gets a look of its own.
    GameUtility::SetActive(winsContainer, inWins > 0);
    GameUtility::SetActive(noWinsContainer, inWins <= 0);
}

void UITrophyEntry::OnButtonClick() const {
    // The values are copied, so the callback needs nothing from this tile after the screen has
    // changed.
    auto show = [kind = competition, isTop = isTopLeague, wins = mWins](TrophyCabinetScreen& screen) {
        screen.SetupLeague(kind, isTop, wins);
    };
    // Inside the cabinet a tap only switches what it shows. From any other screen the cabinet is
    // opened first and gets the same callback.
    if (auto* cabinet = dynamic_cast<TrophyCabinetScreen*>(UIManager::instance->CurrentScreen()))
        return show(*cabinet);
    UIManager::instance->ChangeScreen<TrophyCabinetScreen>(true, nullptr, show);
}
