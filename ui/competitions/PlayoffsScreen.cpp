/*
 * Fills the play-off draw from the user's current career season and sends the user on from it.
 * Entering sets up the league headers, the league above and one entry per match, with lines that
 * lead to the final.
 */
#include "ui/competitions/PlayoffsScreen.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "ui/competitions/FixtureScreen.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIKnockoutEntry.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(PlayoffsScreen)

void PlayoffsScreen::OnEnter() {
    UIScreen::OnEnter();
    const LeagueManager& manager = *Game::instance->leagueManager;
    if (const auto* league = manager.GetCurrentLeagueDatabaseEntry()) {
        GameUtility::ForEach(competitionsData, [&](UICompetitionsData& header) { header.Setup(*league); });
        nextLeague->Setup(league->ID + 1);
    }
    const CareerLeagueData* season = manager.GetCareerLeagueData();
    // The layout must be up to date before the draw's height is measured.
    Rectangle::LayOutAll();
    const float wayToFinal = draw->Height() / 4;
    for (size_t i = 0; i < fixtures.size(); i++) {
        bool exists = season && season->playOffsData && i < season->playOffsData->matchData.size();
        GameUtility::SetActive(fixtures[i], exists);
        if (!exists) continue;
        fixtures[i]->Setup(season->playOffsData->matchData[i], *season->playOffsData);
        bool isFinal = i + 1 == fixtures.size();
        // The last entry is the final. With a draw 400 high, the first entry's line gets -100, the
        // final's 0 and any other's 100.
        fixtures[i]->SetLines(isFinal, isFinal ? 0 : i == 0 ? -wayToFinal : wayToFinal);
    }
}

UIManager::NavigationResult PlayoffsScreen::OnContinueButton() {
    GameStateManager& states = *Game::instance->gameStateManager;
    using State = GameState::State;
    // In these two states the game state decides what comes next; otherwise the league's fixtures
    // open.
    if (states.GetState() == State::MatchSimulationState || states.GetState() == State::EndSeasonState)
        return UIManager::NavigationResult::LetGameStateHandle;
    UIManager::instance->ChangeScreen<FixtureScreen>(true, [](FixtureScreen& screen) {
        screen.SetupCompetition(CompetitionsDatabase::Competition::CareerLeague);
    });
    return UIManager::NavigationResult::HandledByScreen;
}
