/*
 * Fills the prize dialog either for a career league or for another competition, then opens it.
 * Show picks the way by the league ID. Both ways switch the parts of the dialog that belong to the
 * other one off, empty the grid and add one row for each reward. They differ in the row titles: a
 * cup row needs the last round of the cup, a league row its place. Only competitions get the block
 * with format, opening and number of clubs.
 */
#include "ui/competitions/UICompetitionPrizesDialogBox.h"

#include "competitions/LeaguesDatabase.h"
#include "data/CompetitionsDesignData.h"
#include "data/Databases.h"
#include "ui/competitions/UICompetitionPrizeEntry.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UICompetitionPrizesDialogBox)

namespace {

std::string GetOpeningText(CompetitionsDatabase::Competition inCompetition) {
    using enum CompetitionsDatabase::Competition;
    constexpr int32_t anyTimeText = 10001343, monthText = 10001344, weekText = 10001345, daysText = 10001346,
                      roundADayText = 10034000;
    // The super cup is the one case with a number in its text: its interval in days is read from
    // the global data, so the text follows that setting. The others have fixed texts, and a
    // competition without a case counts as open at any time.
    switch (inCompetition) {
    case Cup:
        return Localisation::Localise(roundADayText);
    case SuperCup:
        return Localisation::Localise(
            daysText, {.intValue1 = PlayFabInterfaces::SuperCupGlobalData::Instance().dayInterval});
    case ChampionsCup:
    case VIPLeague:
        return Localisation::Localise(weekText);
    case EliteLeague:
        return Localisation::Localise(monthText);
    default:
        return Localisation::Localise(anyTimeText);
    }
}

}

void UICompetitionPrizesDialogBox::Show(Competition inCompetition, int32_t inTierID) {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UICompetitionPrizesDialogBox>();
    // League IDs start at 0, so 0 already selects a league and only a negative value, such as the
    // default, leads to `inCompetition`.
    if (inTierID >= 0)
        dialog->ShowLeague(inTierID);
    else
        dialog->ShowCompetition(inCompetition);
    dialog->Show();
}

void UICompetitionPrizesDialogBox::ShowCompetition(Competition inCompetition) {
    if (competitionsData) competitionsData->Setup(inCompetition);
    GameUtility::SetActive(infoContainer, true);
    GameUtility::SetActive(leagueData, false);
    // The grid is emptied before the lookup, so an unknown competition shows no prizes instead of
    // those from the last opening.
    prizeGrid->HideAllEntries();
    const auto* entry = Databases::Get().competitionsDatabase->GetCompetitionEntry(inCompetition);
    if (!entry) return;
    ShowInfo(*entry);
    // Taken over the whole list before the first row is filled, because each row's title depends
    // on it.
    int32_t maxRound = GetMaxRound(entry->rewards);
    for (const auto& reward : entry->rewards)
        prizeGrid->GetOrCreateNextItem<UICompetitionPrizeEntry>()->Setup(reward, maxRound);
}

void UICompetitionPrizesDialogBox::ShowLeague(int32_t inLeagueID) {
    GameUtility::SetActive(infoContainer, false);
    GameUtility::SetActive(leagueData, true);
    prizeGrid->HideAllEntries();
    const auto* league = Databases::Get().leaguesDatabase->GetLeague(inLeagueID);
    if (!league) return;
    if (competitionsData) competitionsData->Setup(*league);
    if (leagueData) leagueData->Setup(inLeagueID);
    // The rewards of a league carry their place by their order: the first is for place 0, which
    // the row writes as first. Reordering them would move prizes to other places.
    int32_t place = 0;
    for (const auto& reward : league->rewards)
        prizeGrid->GetOrCreateNextItem<UICompetitionPrizeEntry>()->SetupPlace(reward, place++);
}

void UICompetitionPrizesDialogBox::ShowInfo(const CompetitionsDatabase::CompetitionDatabaseEntry& inEntry) {
    constexpr int32_t knockoutText = 10001341, groupsText = 10001342;
    // Only the plain cup is described as a knockout; all other competitions get the text for
    // groups.
    bool isKnockout = inEntry.competition == Competition::Cup;
    GameUtility::SetTextOptional(formatLabel, Localisation::Localise(isKnockout ? knockoutText : groupsText));
    GameUtility::SetTextOptional(opensInLabel, GetOpeningText(inEntry.competition));
    GameUtility::SetTextOptional(teamCountLabel, std::to_string(inEntry.teamCount));
}
