/*
 * Takes a match through its stages, one look per Step. Start adds the component and asks for a
 * bot's team; once that is ready, both teams are set up in the career's match manager. When the
 * manager can go on, KickOff starts the match and shows its screen. From then on Step updates the
 * match until the user leaves the screen, and then cleans up and destroys the object.
 */
#include "tools/match/RunningMatch.h"

#include "career/App.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/BotDesignData.h"
#include "data/DebugUtility.h"
#include "match/engine/StrategyOrders.h"
#include "net/online/NetworkManager.h"
#include "platform/scene/Object.h"
#include "ui/match/MatchScreen.h"

COMPONENT_TYPE(RunningMatch)

void RunningMatch::Start(Kind inKind, int32_t inSeed) {
    RunningMatch& running = App::instance->GetObject().AddChild("RunningMatch").Add<RunningMatch>();
    running.mOpponent = std::make_shared<Team>();
    running.mKind = inKind;
    running.mSeed = inSeed;
    Team& opponent = *running.mOpponent;
    opponent.OnStart(
        PlayFabInterfaces::BotDesignData::Instance().botIds.at(3),
        [&opponent] { opponent.squadManager.GenerateFootballers(); }, true);
}

void RunningMatch::Step() {
    MatchManager& match = *Game::instance->matchManager;
    // Asked only after kick-off: before it another screen is shown, which would count as having
    // left.
    if (mIsUnderWay && HasBeenLeft()) {
        // This flag is global and would carry over to the next match.
        DebugUtility::forcePenalties = false;
        Game::instance->OnMatchEnd(); // the career needs a new manager for its next match
        GetObject().Destroy();
        return;
    }
    if (mIsUnderWay) {
        match.OnUpdate();
        auto* screen = UIManager::instance->GetScreen<MatchScreen>();
        if (mKind == Kind::ShootOut && screen && screen->ActivePanel() == MatchScreen::Panel::Match) {
            // The kind turns plain so that the shoot-out is set only once.
            mKind = Kind::Plain;
            match.SetState(MatchManager::MatchState::Penalties);
        }
    } else if (match.GetTeams()[1]) {
        // A second team in the manager shows that the setup below has been done, so it isn't
        // repeated while waiting.
        if (match.IsReadyToContinueStart()) KickOff();
    } else if (mOpponent->IsReady()) {
        match.settings.matchType = MatchType::CareerLeagueMatch;
        App::instance->networkManager->SetMatchType(match.settings.matchType); // the header names it
        match.SetupTeam(Game::instance->player->team, 0);
        match.SetupTeam(mOpponent, 1);
        match.CalculateHomeTeam();
        match.SetRandomSeed(mSeed);
        match.OnStart();
    }
}

bool RunningMatch::HasBeenLeft() {
    const UIManager* ui = UIManager::instance.Find(); // none while the program ends
    // A busy UI doesn't count as left, as the change to the match screen may still be going on.
    return !ui || (ui->IsIdle() && !dynamic_cast<const MatchScreen*>(ui->CurrentScreen()));
}

void RunningMatch::KickOff() {
    MatchManager& match = *Game::instance->matchManager;
    match.ContinueStart();
    match.StartMatch();
    if (mKind == Kind::Incidents || mKind == Kind::Cup) AddIncidents();
    // There are penalties whatever the score is. Set before kick-off, this would also change the match.
    DebugUtility::forcePenalties = mKind == Kind::Cup;
    mIsUnderWay = true;
    UIManager::instance->ChangeScreen<MatchScreen>(false);
}

// One of the user's footballers is hurt, and another one is sent off. Each takes several attempts: not every
// one hurts, and cards wait for fouls.
void RunningMatch::AddIncidents() {
    MatchManager& match = *Game::instance->matchManager;
    int team = match.GetTeamID(match.GetPlayerTeam());
    // Four attempts on the same footballer, at times 2, 3, 4 and 5.
    for (int i = 0; i < 4; i++) {
        auto injury = std::make_shared<AddInjuryOrder>();
        injury->teamID = team;
        injury->targetFootballerPosition = 9;
        injury->injuryTime = static_cast<float>(2 + i);
        injury->injuryType = PlayerData::Injury::Major;
        match.AddOrder(injury);
    }
    // The cards alternate between positions 6 and 7, six attempts for each, all from the same
    // time.
    for (int i = 0; i < 12; i++) {
        auto card = std::make_shared<AddCardOrder>();
        card->teamID = team;
        card->targetFootballerPosition = 6 + i % 2;
        card->cardTime = 8;
        match.AddOrder(card);
    }
}
