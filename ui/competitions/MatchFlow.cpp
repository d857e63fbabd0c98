/*
 * Connects the screens of a competition with FixtureScreen through the continue button of the
 * lower bar. Offer sets up that button, Continue opens the match, and Follow keeps a tournament
 * among friends up to date.
 */
#include "ui/competitions/MatchFlow.h"

#include "backend/FriendsManager.h"
#include "career/Game.h"
#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "data/Localisation.h"
#include "ui/competitions/FixtureScreen.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"

void MatchFlow::Offer(CompetitionsDatabase::Competition inCompetition) {
    constexpr int32_t playText = 10004483;
    auto record = Game::instance->leagueManager->GetCompetition(inCompetition);
    const MatchData* next = record ? record->GetNextPlayerMatchData() : nullptr;
    // The test for `next` comes first, as it also covers a missing record.
    bool isOpen = next && !next->GetOpponentID(record->playerID).empty() && record->IsOpen(next);
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonActive(isOpen);
    if (!isOpen) return;
    // The bar is shared by the screens, and another one, such as LeagueScreen, may have left the
    // button locked.
    bar.SetContinueButtonInteractable(true);
    bar.SetContinueButtonLabel(Localisation::Localise(playText), false);
}

void MatchFlow::Continue(CompetitionsDatabase::Competition inCompetition) {
    UIManager::instance->ChangeScreen<FixtureScreen>(
        true, [inCompetition](FixtureScreen& screen) { screen.SetupCompetition(inCompetition); });
}

void MatchFlow::Follow(CompetitionsDatabase::Competition inCompetition, UIScreen& inScreen,
                       std::function<void()> inShow) {
    FriendsManager& friends = *Game::instance->friendsManager;
    if (inCompetition != CompetitionsDatabase::Competition::FriendsCompetition || !friends.ShouldRefresh())
        return;
    // The answer can arrive after the user has moved on. A screen that still exists but is not the
    // current one must not run inShow either, as that may call Offer and change the lower bar
    // under another screen.
    friends.RefreshData([self = Ref(inScreen), show = std::move(inShow)] {
        if (self && UIManager::instance->CurrentScreen() == self.Find()) show();
    });
}
