// Orders of both managers, pauses and chat.

#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "data/OnlinePlayDesignData.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "match/session/LocalTacticalStatusHub.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchRecord.h"
#include "match/session/TeamAIController.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Log.h"
#include "platform/base/RandomUtility.h"

using InputSource = GameTimer::InputSource;

namespace {

// Match minutes from an order to its effect.
constexpr float orderDelay = SimDesignData::messageTimeOffset;
// In match minutes. IsBeforeRestart uses the same delay, so that an order only counts as given in
// the break if its effect would still fall before the restart.
constexpr float halfTimeOrderDelay = 0.75f;

// inTime is the clock of the match or, online, of the game server.
void SetTimeStamp(BaseStrategyOrder& ioOrder, float inTime, bool inIsHalfTime) {
    // By default an order counts from the clock and waits for orderDelay. The branches below
    // change either the starting time or the delay. A substitution in the break at minute 47.5,
    // for example, is stamped 48.25.
    float asked = inTime, delay = orderDelay;
    OrderType type = ioOrder.GetOrderType();
    if (type == OrderType::AddInjuryOrder) {
        // Counts from the injury itself, not from the moment at which the order is given. Cards
        // work the same way.
        asked = static_cast<AddInjuryOrder&>(ioOrder).injuryTime;
    } else if (type == OrderType::AddCardOrder) {
        asked = static_cast<AddCardOrder&>(ioOrder).cardTime;
    } else if (type == OrderType::AddMatchEventOrder) {
        // Such an event happens at exactly the time given, like the end of a time-out.
        delay = 0;
    } else if (inIsHalfTime && type == OrderType::SubstitutionOrder) {
        // Also set on the way to the tunnel, because AddOrder passes the result of IsBreak.
        static_cast<SubstitutionOrder&>(ioOrder).isHalfTimeOrder = true;
        delay = halfTimeOrderDelay;
    } else if (inIsHalfTime && type == OrderType::SwapPlayersOrder) {
        delay = halfTimeOrderDelay;
    }
    ioOrder.SetTimeStamp(Fix::FromFloat(asked + delay));
}

// The orders that KeepInOrder keeps in sequence. Both change who plays where, so a later one may
// rely on the result of an earlier one.
bool IsChangeOfPlace(const BaseStrategyOrder& inOrder) {
    return inOrder.GetOrderType() == OrderType::SubstitutionOrder ||
           inOrder.GetOrderType() == OrderType::SwapPlayersOrder;
}

// Orders given in the break take effect sooner than those given on the way to it, although they build on
// them.
void KeepInOrder(BaseStrategyOrder& ioOrder, const StrategyOrderController& inController) {
    // Only ever moves the new order back, to the latest stamp among its own team's changes of
    // place; orders of the other team don't delay it. If an earlier swap is stamped 47.75 and the
    // new one 47.65, the new one becomes 47.75 too.
    auto orders = inController.GetOrders();
    for (const auto& order : *orders)
        if (order->teamID == ioOrder.teamID && IsChangeOfPlace(*order))
            ioOrder.rawTimeStamp = std::max(ioOrder.rawTimeStamp, order->rawTimeStamp);
}

// A footballer who is replaced on the way to the tunnel still walks there himself, so that he isn't seen
// turning into his substitute.
float GetStartOfBreak(const SimulatedMatch& inMatch, float inNow) {
    // Searches without a time limit, since the simulation runs ahead of the clock and may already
    // know when the players will be ready. If it doesn't, or if that moment has passed, the
    // present time counts.
    auto ready = inMatch.GetMatchEvents(-1, Fix::MaxValue, MatchEvent::HalfTimePlayersReady);
    return ready.empty() ? inNow : std::max(inNow, ready.front().timeStamp.ToFloat());
}

// The first match of a new career begins at the end of the break: orders given then still belong to the
// break.
bool IsBeforeRestart(const SimulatedMatch& inMatch, float inTime) {
    // Tests the time at which the order would take effect, not the present. With a restart at
    // 45.5, an order at 44.5 is due at 45.25 and belongs to the break; one at 45.0 is due at 45.75
    // and doesn't.
    Fix due = Fix::FromFloat(inTime + halfTimeOrderDelay);
    return inMatch.GetMatchEventCount(-1, due, MatchEvent::SecondHalfStart) == 0;
}

// An order that is neither a formation nor a play style is a change of mentality. GetMentality
// relies on the same rule.
const char* GetAnalyticsEvent(const TacticsChangeOrder& inOrder) {
    if (inOrder.isFormation) return "MatchFormation";
    return inOrder.isPlayStyle ? "MatchPlaystyle" : "MatchMentalities";
}

}

// With two users the game server's clock may still be in the first half.
bool MatchManager::IsOnWayToTunnel() const {
    // The clock can already be past the first half while the state still says FirstHalf. This gap
    // is the walk to the tunnel.
    return mMatchState == MatchState::FirstHalf && IsSecondHalf() && !settings.online;
}

bool MatchManager::IsBreak() const {
    // In a new career the state isn't asked at all, only the simulated events. This needs a
    // simulation, as GetSimulationManager throws without one.
    if (settings.isNewGame) return IsBeforeRestart(GetSimulationManager().GetMatch(), GetCurrentTime());
    // Depends on the order of the values in MatchState: whatever lies from HalfTime up to, but not
    // including, SecondHalf is part of the break.
    return IsOnWayToTunnel() || (mMatchState >= MatchState::HalfTime && mMatchState < MatchState::SecondHalf);
}

void MatchManager::AddOrder(OrderPtr inOrder) {
    Log::Info(fmt::format("[{}] AddOrder: {}", GetCurrentTime(), NameOf(inOrder->GetOrderType())));
    // Online the stamp comes from the game server's clock, since the clock on this device may
    // differ from it.
    float now = settings.online ? settings.online->GetMatchTime() : GetCurrentTime();
    bool isBreak = IsBreak();
    if (IsOnWayToTunnel() && IsChangeOfPlace(*inOrder))
        now = GetStartOfBreak(GetSimulationManager().GetMatch(), now);
    // Must come before KeepInOrder, which raises the stamp; the other way round, its result would
    // be overwritten.
    SetTimeStamp(*inOrder, now, isBreak);
    if (isBreak && IsChangeOfPlace(*inOrder)) KeepInOrder(*inOrder, *GetStrategyOrderController());
    if (settings.online) {
        // The order doesn't enter the simulation here. That happens in OnServerOrder once the
        // server has sent it back, so OnOrderAddedEvent isn't raised on this path.
        settings.online->SendOrder(inOrder);
    } else {
        GetSimulationManager().AddOrder(inOrder, true);
        OnOrderAddedEvent(*inOrder);
    }
    // Raised online as well, and in addition to OnOrderAddedEvent offline.
    if (gameTimer.IsPaused()) OnOrderQueuedEvent(*inOrder);
    if (inOrder->GetOrderType() == OrderType::TacticsChangeOrder && mTeams.at(inOrder->teamID)->isPlayerTeam)
        SendMatchAnalytics(GetAnalyticsEvent(static_cast<const TacticsChangeOrder&>(*inOrder)));
    services.onAnyMatchInputs();
}

void MatchManager::OnServerOrder(OrderPtr inOrder) {
    // Checked against the inputs with which the match started.
    if (!inOrder->IsValid(*mRecord->inputs))
        return Log::Warning(fmt::format("Dropped an order: {}", NameOf(inOrder->GetOrderType())));
    // A user who comes back into a match gets all orders again.
    auto orders = GetStrategyOrderController()->GetOrders();
    // Team, ID and stamp must all be equal for an order to count as known. Without this check, a
    // repeated order would be added to the simulation a second time.
    if (std::ranges::any_of(*orders, [&](const OrderPtr& known) {
            return known->teamID == inOrder->teamID && known->orderID == inOrder->orderID &&
                   known->rawTimeStamp == inOrder->rawTimeStamp;
        }))
        return;
    GetSimulationManager().AddOrder(std::move(inOrder), false);
}

const StrategyOrderController* MatchManager::GetStrategyOrderController() const {
    // Points into the simulation manager's own data, so it mustn't be kept beyond the life of that
    // manager.
    return mSimulationManager ? &mSimulationManager->GetSaveData().strategyOrderController : nullptr;
}

MatchManager::OrderPtr MatchManager::GetStrategyOrderOnTimestamp(float inTime, int inTeam) const {
    OrderPtr last;
    auto orders = GetStrategyOrderController()->GetOrders();
    for (const OrderPtr& order : *orders) {
        // Orders that the simulation hasn't executed yet are passed over. The break below relies
        // on a team's executed orders being sorted by time. With executions at 10, 20 and 30, a
        // query for 20 gives the second; one for 5 gives null.
        if (order->teamID != inTeam || !order->IsExecutedInSim()) continue;
        if (order->GetExecutedTimeStamp() > inTime) break;
        last = order;
    }
    return last;
}

int32_t MatchManager::GetMentality(const Team& inTeam) const {
    constexpr int32_t balanced = 2;
    auto data = GetLatestTeamData(inTeam);
    // The starting value, which the orders below replace. The last matching order in the list
    // wins, so a new choice shows at once.
    int32_t mentality = data ? data->GetChosenMentality() : balanced;
    for (const auto& order : GetStrategyOrderController()->GetAllOrders<TacticsChangeOrder>())
        if (order->teamID == GetTeamID(inTeam) && !order->isFormation && !order->isPlayStyle)
            mentality = order->id;
    return mentality;
}

void MatchManager::OnSkipToEnd() {
    // Has to come first: it lets the clock go and records the end of the time-out, which would
    // otherwise stay open while the match is skipped.
    if (mIsInTacticalPause) ReadyToResumeTacticalPause();
    gameTimer.isSkipToEnd = true;
    // True if the state is still before HalfTimeOver at this moment.
    hasSkippedTalk = mMatchState < MatchState::HalfTimeOver;
    gameTimer.speed = GameTimer::Speed::Skip;
    matchHighlightManager.EndHighlight();
    // Somebody has to look after the team.
    Team& team = GetPlayerTeam();
    team.teamAIController = std::make_unique<TeamAIController>(team, *this);
}

// Passes on the armband of a captain who was sent off.
void MatchManager::CheckForCaptainRedCard() {
    try {
        FramePtr frame = GetCurrentFrame();
        if (!frame) return;
        Team& team = GetPlayerTeam();
        auto id = static_cast<int8_t>(GetTeamID(team));
        // Without a red card in the team there is nothing to do, which spares the search through
        // the orders.
        if (frame->teamData.at(id)->GetAmountOfRedCards(*frame) == 0) return;
        // A new captain may have been chosen already.
        for (const auto& order : GetStrategyOrderController()->GetAllOrders<SetTeamRoleOrder>())
            if (order->teamID == id && order->GetExecutionTime01(GetCurrentTime()) < 1) return;
        auto find = [&](const Footballer& inFootballer) {
            return frame->GetFootballerOnPitch({id, static_cast<int16_t>(inFootballer.databaseId)});
        };
        if (auto captain = team.GetCaptain()) {
            // Goes on only if the captain is found, still wears the armband in the simulation and
            // is out of the match. Once a new captain has taken over there, this stops further
            // orders.
            const FootballerController* controller = find(*captain);
            if (!controller || !controller->playerData.isCaptain || !controller->playerData.IsOutOfTheMatch())
                return;
            // An order that was already given takes a while.
            if (std::exchange(mDismissedCaptainID, captain->databaseId) == captain->databaseId) return;
        }
        // Both conditions count: the candidate must be found on the pitch and must not be out of
        // the match himself.
        auto best = team.squadManager.GetMaxOVRStartingEleven([&](const Footballer& inFootballer) {
            const FootballerController* controller = find(inFootballer);
            return controller && !controller->playerData.IsOutOfTheMatch();
        });
        if (!best) return;
        auto order = std::make_shared<SetTeamRoleOrder>();
        order->teamID = id;
        order->footballerID = best->databaseId;
        order->role = TeamRole::Captain;
        // Takes the usual way, so online the change goes through the game server too.
        AddOrder(std::move(order));
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent("Error with checking for captain red card.", failure);
    }
}

// Half time and pauses

void MatchManager::ReadyToStartSecondHalf() {
    // Online the server is only told that this user is ready. Offline nobody else has to agree, so
    // the remaining wait is dropped.
    if (settings.online)
        settings.online->OnHalfTimeReady();
    else
        mStateChangeTimer = 0;
}

// Counts the events that ended time-outs, which also works when the match goes on after a restart.
int32_t MatchManager::GetTacticalPausesLeft() const {
    bool isPlaying = mMatchState == MatchState::FirstHalf || mMatchState == MatchState::SecondHalf;
    if (!isPlaying || IsShowingLiveStatus() || settings.isNewGame || gameTimer.isSkipToEnd) return 0;
    // Any match event ordered for the user's team counts as a time-out taken. The one in progress
    // isn't counted yet, because its order comes at its end; StartTacticalPause therefore checks
    // mIsInTacticalPause as well.
    int taken = GetStrategyOrderController()->GetOrderCount<AddMatchEventOrder>(GetTeamID(GetPlayerTeam()));
    return PlayFabInterfaces::DesignData::Instance().tacticalPauseEventCount - taken;
}

void MatchManager::StartTacticalPause() {
    if (mIsInTacticalPause || GetTacticalPausesLeft() <= 0) return;
    mIsInTacticalPause = true;
    mEventPauseTimer =
        static_cast<float>(PlayFabInterfaces::DesignData::Instance().tacticalPauseEventDuration);
    // Has to be matched by a Play with the same source, which ReadyToResumeTacticalPause does.
    gameTimer.Pause(InputSource::None);
}

void MatchManager::ReadyToResumeTacticalPause() {
    if (settings.online) return;
    // Released before the order is added, so that the time-out itself doesn't make AddOrder
    // announce it as queued.
    gameTimer.Play(InputSource::None);
    // A second call ends here, so that each time-out gives one order and is counted once.
    if (!std::exchange(mIsInTacticalPause, false)) return;
    mEventPauseTimer = 0;
    auto end = std::make_shared<AddMatchEventOrder>();
    end->teamID = GetTeamID(GetPlayerTeam());
    end->matchEvent = MatchEvent::TacticalPauseEnd;
    AddOrder(std::move(end));
}

void MatchManager::DoBotPause(std::function<void()> inCallback) {
    constexpr float shortest = 2;
    if (!mStatusHub) return;
    // The teams are 0 and 1, so this is the other one.
    int bot = 1 - GetTeamID(GetPlayerTeam());
    float left = GetPlayerPauseTimer(bot);
    // Too little time is left for a believable pause, so the callback comes at once and the clock
    // isn't stopped.
    if (left < shortest) {
        if (inCallback) inCallback();
        return;
    }
    mStatusHub->SetMatchState(bot, UserMatchState::InMenus);
    gameTimer.Pause(InputSource::Opponent);
    // Never longer than the bot's remaining time: with 3 seconds left, the pause lasts 3, whatever
    // is drawn.
    float seconds = std::min(RandomUtility::GetRandomRange(5.0f, 10.0f), left);
    StartRoutine(UnpauseBotAction(bot, seconds, std::move(inCallback)));
}

Routine MatchManager::UnpauseBotAction(int inTeam, float inSeconds, std::function<void()> inCallback) {
    co_await RealSeconds(inSeconds);
    // The match may have ended during the wait. Then neither the status nor the clock is touched,
    // and the callback is dropped.
    if (mMatchState == MatchState::MatchFinished) co_return;
    mStatusHub->SetMatchState(inTeam, UserMatchState::WatchingMatch);
    gameTimer.Play(InputSource::Opponent);
    // The pause ends in any case, but the callback is only for a viewer who is still watching.
    if (viewer.isWatching && inCallback) inCallback();
}

void MatchManager::DoBotDisconnection() {
    if (mStatusHub) StartRoutine(Reconnect(1 - GetTeamID(GetPlayerTeam())));
}

// Changes only the status that is shown; the clock runs on meanwhile.
Routine MatchManager::Reconnect(int inTeam) {
    mStatusHub->SetConnectionStatus(inTeam, PlayerConnectionStatus::Disconnected);
    co_await Seconds(EngineRandom::Range(2.0f, 5.0f));
    mStatusHub->SetConnectionStatus(inTeam, PlayerConnectionStatus::Connected);
}

PlayerConnectionStatus MatchManager::GetConnectionStatus(int inTeam) const {
    // The bot's pretended status goes first. Without a bot of this kind or a server, the team
    // counts as connected.
    if (mStatusHub) return mStatusHub->GetConnectionStatus(inTeam);
    return settings.online ? settings.online->GetStatus(inTeam) : PlayerConnectionStatus::Connected;
}

UserMatchState MatchManager::GetOpponentMatchState() const {
    if (mStatusHub) return mStatusHub->GetMatchState(1 - GetTeamID(GetPlayerTeam()));
    return settings.online ? settings.online->GetOpponentMatchState() : UserMatchState::WatchingMatch;
}

float MatchManager::GetPlayerPauseTimer(int inTeam) const {
    if (mStatusHub) return mStatusHub->GetPlayerPauseTimer(inTeam);
    if (settings.online) return settings.online->GetPlayerPauseTimer(inTeam);
    // With neither a status hub nor a server nothing is used up, so the full time is returned and
    // GetPlayerPauseTimer01 gives 1.
    return PlayFabInterfaces::LobbyInstanceDesignData::Instance().tacticalChangesTimerPerHalf;
}

float MatchManager::GetPlayerPauseTimer01(int inTeam) const {
    return GetPlayerPauseTimer(inTeam) /
           PlayFabInterfaces::LobbyInstanceDesignData::Instance().tacticalChangesTimerPerHalf;
}

std::vector<float> MatchManager::GetPlayerPauseTimers() const {
    // Online matches give an empty list too, although GetPlayerPauseTimer has values for them.
    // Otherwise the index is the team's ID.
    if (!mStatusHub) return {};
    return {mStatusHub->GetPlayerPauseTimer(0), mStatusHub->GetPlayerPauseTimer(1)};
}

// Chat

void MatchManager::SendChatMessage(const ChatMessage& inMessage) {
    // Offline the message goes straight to the listeners of OnChatMessageEvent, before this call
    // returns.
    if (settings.online)
        settings.online->SendChatMessage(inMessage);
    else
        OnChatMessage(inMessage);
}
