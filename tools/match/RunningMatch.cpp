#include "tools/match/RunningMatch.h"

#include "app/App.h"
#include "app/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/BotDesignData.h"
#include "platform/scene/Object.h"
#include "ui/match/MatchScreen.h"

COMPONENT_TYPE(RunningMatch)

void RunningMatch::Start(From inFrom) {
    RunningMatch& running = App::instance->GetObject().AddChild("RunningMatch").Add<RunningMatch>();
    running.mOpponent = std::make_shared<Team>();
    running.mFrom = inFrom;
    Team& opponent = *running.mOpponent;
    opponent.OnStart(
        PlayFabInterfaces::BotDesignData::Instance().botIds.at(3),
        [&opponent] { opponent.squadManager.GenerateFootballers(); }, true);
}

void RunningMatch::Step() {
    MatchManager& match = *Game::instance->matchManager;
    // Once it has been left, the career has a new manager for its next match.
    if (mIsUnderWay && !match.IsActive()) {
        GetObject().Destroy();
        return;
    }
    if (mIsUnderWay) {
        match.OnUpdate();
        auto* screen = UIManager::instance->GetScreen<MatchScreen>();
        if (mFrom == From::ShootOut && screen && screen->ActivePanel() == MatchScreen::Panel::Match) {
            mFrom = From::KickOff;
            match.SetState(MatchManager::MatchState::Penalties);
        }
    } else if (match.GetTeams()[1]) {
        if (match.IsReadyToContinueStart()) KickOff();
    } else if (mOpponent->IsReady()) {
        match.settings.matchType = MatchType::CareerLeagueMatch;
        match.SetupTeam(Game::instance->player->team, 0);
        match.SetupTeam(mOpponent, 1);
        match.CalculateHomeTeam();
        match.SetRandomSeed(7);
        match.OnStart();
    }
}

void RunningMatch::KickOff() {
    MatchManager& match = *Game::instance->matchManager;
    match.ContinueStart();
    match.StartMatch();
    mIsUnderWay = true;
    UIManager::instance->ChangeScreen<MatchScreen>(false);
}
