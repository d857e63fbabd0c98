/*
 * Runs a countdown on the given labels for clubs in a super star league, and acts on its end only
 * while the user is at the club.
 */
#include "ui/competitions/StarSeasonTimer.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "competitions/LeagueManager.h"
#include "data/TimeFormat.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"

void CountDownStarSeason(std::vector<Ref<Label>> inLabels, std::function<void()> inOnEnd) {
    const LeagueManager& league = *Game::instance->leagueManager;
    if (!league.IsInSuperStarLeague()) return; // others may run into the next month
    GameUtility::AutoUpdateTimer(
        league.TimeToStarSeasonEnd(),
        [onEnd = std::move(inOnEnd)] {
            bool isAtClub = Game::instance->gameStateManager->GetState() == GameState::State::FrontendState;
            // The timer alone isn't enough: in any other game state, or if the league manager
            // doesn't yet count the season as over, nothing happens.
            if (!isAtClub || !Game::instance->leagueManager->IsStarSeasonOver()) return;
            if (onEnd) onEnd();
            UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
        },
        GameUtility::GetShortTimeSpanString, std::move(inLabels));
}
