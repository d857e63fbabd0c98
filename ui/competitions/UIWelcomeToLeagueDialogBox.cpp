/*
 * Fills and opens the briefing for a league season. The static Show fetches the dialog, has
 * ShowFavourites, ShowGoal and ShowReset fill their parts from the league manager, and ends with
 * the member Show, which opens the dialog and starts the countdown. Called alone, the member Show
 * reopens it with the contents it last had. With isSeasonStart the static one also has the league
 * manager start the season, so that call changes the game as well as the screen.
 */
#include "ui/competitions/UIWelcomeToLeagueDialogBox.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/NumberFormat.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/StarSeasonTimer.h"
#include "ui/competitions/UICompetitionPrizeEntry.h"
#include "ui/competitions/UICompetitionPrizesDialogBox.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIWelcomeToLeagueDialogBox)

using GameUtility::SetTextOptional;

namespace {

LeagueManager& GetManager() { return *Game::instance->leagueManager; }

}

void UIWelcomeToLeagueDialogBox::OnStart() {
    UIDialogBox::OnStart();
    // The listener reads mLeagueID at the time of the tap, so the prizes belong to the league of
    // the latest briefing.
    GameUtility::AddOnClickListener(showPrizesButton, [this] {
        UICompetitionPrizesDialogBox::Show(CompetitionsDatabase::Competition::CareerLeague, mLeagueID);
    });
}

void UIWelcomeToLeagueDialogBox::Show(bool isSeasonStart, int32_t inLeagueID) {
    constexpr int32_t newSeasonText = 10001390, seasonText = 10001391;
    const auto* league = GetManager().GetCurrentLeagueDatabaseEntry();
    // Without a current league nothing opens, and the season isn't started either.
    if (!league) return;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIWelcomeToLeagueDialogBox>();
    // Only the league panel and the prizes button follow inLeagueID. The rival's reward, the goal
    // and the reset part use the user's current league.
    dialog->mLeagueID = inLeagueID >= 0 ? inLeagueID : league->ID;
    if (dialog->leagueData) dialog->leagueData->Setup(dialog->mLeagueID);
    if (dialog->competitionsData) dialog->competitionsData->Setup(*league);
    // Only the first reward is shown. Its type and its value come from two parallel lists, and
    // at() throws if there is a type without a value.
    if (dialog->rivalReward && !league->rivalReward.rewardType.empty())
        dialog->rivalReward->Setup(league->rivalReward.rewardType[0], league->rivalReward.rewardString.at(0));
    dialog->ShowFavourites();
    dialog->ShowGoal();
    dialog->ShowReset();
    GameUtility::SetActive(dialog->leagueResetContainer, !isSeasonStart);
    if (isSeasonStart) {
        SetTextOptional(dialog->seasonStartHeader, Localisation::Localise(newSeasonText));
        // The parts above are already filled, so they show the league data from before this call.
        GetManager().OnSeasonStart();
    } else {
        // The seasons already played don't include the running one: after 4 of them this is season
        // 5.
        SetTextOptional(dialog->seasonStartHeader,
                        Localisation::Localise(
                            seasonText, {.intValue1 = GetManager().GetLeagueData()->leaguesPlayed + 1}));
    }
    GameUtility::SetActive(dialog->seasonResetContainer, league->isSuperStarLeague);
    dialog->Show();
}

void UIWelcomeToLeagueDialogBox::Show() {
    UIDialogBox::Show();
    // The dialog may be gone when the countdown ends, hence the Ref and the check.
    CountDownStarSeason({seasonResetTimeLabel}, [self = Ref(*this)] {
        if (self) self->Hide();
    });
}

void UIWelcomeToLeagueDialogBox::ShowFavourites() {
    std::vector<const CompetitionTeamData*> clubs;
    // Clubs without squad data are left out, because the sort below needs their rating. The
    // pointers lead into the league's own list and are used only within this method.
    if (const auto& teams = GetManager().leagueTeamData)
        for (const CompetitionTeamData& club : teams->leagueTeamsData)
            if (club.saveData && club.saveData->squadUserData) clubs.push_back(&club);
    // The highest rating comes first, and clubs with equal ratings keep their order in the league:
    // 80, 85, 80 becomes the second, the first, the third.
    std::ranges::stable_sort(clubs, std::greater(), [](const CompetitionTeamData* club) {
        return club->saveData->squadUserData->GetStartingElevenOVR();
    });
    // The loop runs over the places on the dialog and not over the clubs. With three places and
    // two clubs the third is hidden, and clubs beyond the last place aren't shown.
    for (size_t i = 0; i < seasonFavoritesTeamData.size(); i++) {
        GameUtility::SetActive(seasonFavoritesTeamData[i], i < clubs.size());
        if (i < clubs.size()) seasonFavoritesTeamData[i]->Setup(clubs[i]->playfabID, true);
    }
    GameUtility::SetActive(seasonFavouritesContainer, !clubs.empty());

    const CareerLeagueData* season = GetManager().GetCareerLeagueData();
    // The rival is optional: without season data or with an empty ID the panel is hidden and not
    // set up.
    bool hasRival = season && !season->rivalID.empty();
    GameUtility::SetActive(rivalTeamData, hasRival);
    if (hasRival) rivalTeamData->Setup(season->rivalID, true);
}

void UIWelcomeToLeagueDialogBox::ShowGoal() {
    constexpr int32_t midTableText = 10001386, orBetterText = 10001387, championsText = 10001339;
    int32_t target = BaseGameManager::GetTeam().data->playerUserData->leagueTargetPosition;
    auto zone = GetManager().GetCurrentLeagueDatabaseEntry()->GetPointZone(target);
    SetTextOptional(seasonGoalLabel, zone == LeaguesDatabase::PointZone::None
                                         ? Localisation::Localise(midTableText)
                                         : Localisation::Localise(zone));
    // Positions count from 0, so a target of 3 reads as fourth or better. A target of 0 asks for
    // the title, as nothing is better than that.
    SetTextOptional(fanExpectationsLabel, target > 0 ? GameUtility::FormatPosition(target + 1) + " " +
                                                           Localisation::Localise(orBetterText)
                                                     : Localisation::Localise(championsText));
}

// After some seasons in the same league, the user gets new opponents there.
void UIWelcomeToLeagueDialogBox::ShowReset() {
    constexpr int32_t nextSeasonText = 10001388, seasonsText = 10001389;
    // At least 1, so that the share for the slider below never divides by zero.
    int32_t needed = std::max(GetManager().GetCurrentLeagueDatabaseEntry()->resetCount, 1);
    // With 5 seasons needed and 4 played, 1 is left: the label takes the text for the next season
    // and the slider stands at 0.8.
    int32_t played = GetManager().GetLeagueData()->timesInSameLeague, left = needed - played;
    SetTextOptional(resetLabel,
                    Localisation::Localise(left == 1 ? nextSeasonText : seasonsText, {.intValue1 = left}));
    GameUtility::SetSliderShareOptional(resetSlider, static_cast<float>(played) / static_cast<float>(needed));
}
