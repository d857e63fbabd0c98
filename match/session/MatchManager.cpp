/*
 * Takes one match from the choice of kits to the stored replay. OnStart turns teams and settings
 * into a record, from which the simulation is built; ContinueStart shows the first frame once the
 * simulation is ready, and StartMatch begins the first half and adds the first orders. From then
 * on OnUpdate moves the clock, lets the simulation calculate, passes on the new frame and its
 * events, and finally lets UpdateState decide whether SetState has to go on to the next state.
 * Replays and resumed matches bring their own record and skip parts of this way. OnMatchEnd stops
 * the simulation, stores the match and drops the listeners.
 */
#include "match/session/MatchManager.h"

#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FirstMatch.h"
#include "data/FootballersDesignData.h"
#include "data/Localisation.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "match/session/HighlightFileManager.h"
#include "match/session/LocalTacticalStatusHub.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchRecord.h"
#include "match/session/MatchRules.h"
#include "match/session/MatchStatistics.h"
#include "match/session/SubstitutionShown.h"
#include "match/session/TacticsDatabases.h"
#include "match/session/TeamAIController.h"
#include "match/simulation/SimulationManagerThreaded.h"
#include "platform/base/Clock.h"
#include "platform/base/GameMaths.h"
#include "platform/base/Log.h"
#include "platform/base/Memory.h"

using InputSource = GameTimer::InputSource;

namespace {

constexpr float secondsBeforeSecondHalf = 5;

// Read from the last frame calculated, not from the one on show, so the end of a half can be known
// before the clock gets there. Without frames it returns a default set.
HighlightFrameData::HalfTimeStamps GetHalves(const SimulatedMatch& inMatch) {
    if (inMatch.frames.IsEmpty()) return {};
    return inMatch.frames.Last().data->halfTimeStamps;
}

// At half-time the teams are seen leaving for a moment. The user doesn't have to wait until the last one is
// gone.
void ShortenWayToTunnel(MatchManager& ioMatch, float& ioSecondsLeft) {
    constexpr float secondsSeen = 2.5f;
    const SimulatedMatch& match = ioMatch.GetSimulationManager().GetMatch();
    // Until the half ends, the countdown is set anew in every call. So it starts from the full 2.5
    // seconds at the whistle.
    if (Fix::FromFloat(ioMatch.GetCurrentTime()) < GetHalves(match).firstHalfEnd) {
        ioSecondsLeft = secondsSeen;
        return;
    }
    if (ioMatch.gameTimer.IsPaused()) return;
    ioSecondsLeft -= Clock::FrameSeconds();
    if (ioSecondsLeft > 0) return;
    // If the simulation has not got to this event yet, the clock stays where it is. The countdown
    // remains used up, so the next frame tries again.
    auto ready = match.GetMatchEvents(-1, Fix::MaxValue, MatchEvent::HalfTimePlayersReady);
    // Goes one Epsilon past the event, so that it lies behind the clock when UpdateState calls
    // AreTeamsReadyForBreak right afterwards.
    if (!ready.empty()) ioMatch.SetCurrentTime((ready.front().timeStamp + Fix::Epsilon).ToFloat());
}

// While the ball is dead everybody walks to his place. Only these moments are worth watching: play stopping
// or the teams coming out of the tunnel, substitutions, and the last seconds before play goes on. Returns
// when the next of them begins, if the clock should skip to it now; else 0.
float FindEndOfWalk(const MatchManager& inMatch) {
    constexpr int beginning = 75, entrance = 100, lastMoment = 60; // frames
    constexpr MatchEventSet entrances = {MatchEvent::FirstHalfStart, MatchEvent::SecondHalfStart};
    constexpr MatchEventSet stoppages = {MatchEvent::MatchStart,      MatchEvent::FirstHalfStart,
                                         MatchEvent::SecondHalfStart, MatchEvent::Foul,
                                         MatchEvent::Offside,         MatchEvent::FreeKick,
                                         MatchEvent::Penalty,         MatchEvent::ThrowIn,
                                         MatchEvent::BallOutCorner,   MatchEvent::BallOutGoalKick};
    const auto frames = inMatch.GetSimulationManager().GetMatch().frames;
    auto getPlay = [&](int frame) {
        // A frame outside the calculated ones counts as None. As None is not a stoppage, the
        // searches below end there by themselves.
        bool isThere = frame >= 0 && frame < frames.Size() && frames[frame].data;
        return isThere ? frames[frame].data->playState->playType : MatchEvent::None;
    };
    int now = SimulatedMatch::GetIndexBefore(Fix::FromFloat(inMatch.GetCurrentTime()));
    MatchEvent play = getPlay(now);
    // How many frames have to be seen before a skip. The walk before MatchStart may be skipped at
    // once.
    int seen = entrances.Contains(play) ? entrance : play == MatchEvent::MatchStart ? 0 : beginning;
    // If any of these frames was still in play, the stoppage is too young. A ball that goes out in
    // frame 1000 allows no skip before frame 1075.
    for (int frame = now - seen; frame <= now; frame++)
        if (!stoppages.Contains(getPlay(frame))) return 0;
    // The first frame that is no longer a stoppage, or the first one not calculated yet.
    int end = now;
    while (stoppages.Contains(getPlay(end)))
        end++;
    const SimulatedMatch& match = inMatch.GetSimulationManager().GetMatch();
    const auto& events = match.events;
    // Starts a little in the past, as a substitution that has already happened may still be on
    // show.
    int first = std::max(0, now - SubstitutionShown::framesAfter);
    for (int i = match.FindEvent(SimulatedMatch::GetTimeStamp(first));
         i < events.Size() && events[i].timeStamp < SimulatedMatch::GetTimeStamp(end); i++) {
        if (events[i].matchEvent != MatchEvent::Substitution) continue;
        int start = SimulatedMatch::GetIndexBefore(events[i].timeStamp) - SubstitutionShown::framesBefore;
        // The first substitution found decides. If its showing is still to come, the clock skips
        // to the beginning of it. If it is running, nothing is skipped.
        return start > now ? SimulatedMatch::GetTimeStamp(start).ToFloat() : 0;
    }
    // None at the end means that it is not known yet when play goes on. A short rest is not worth
    // a jump: with 115 frames left everything is shown, with 225 left the clock skips to 60 before
    // the end. After that jump only 60 are left, so it does not skip again.
    bool isLong = getPlay(end) != MatchEvent::None && end - now > 2 * lastMoment;
    return isLong ? SimulatedMatch::GetTimeStamp(end - lastMoment).ToFloat() : 0;
}

// Whether one of these teams has had its talk at half-time.
bool HasHalfTimeTalk(const StrategyOrderController& inOrders, std::initializer_list<int> inTeams) {
    return std::ranges::any_of(inOrders.GetAllOrders<HalfTimeTacticOrder>(), [&](const auto& inTalk) {
        // The talk before the match is the same kind of order, marked with isFirstHalfPick, and
        // must not count here.
        return !inTalk->isFirstHalfPick && std::ranges::find(inTeams, inTalk->teamID) != inTeams.end();
    });
}

constexpr float isSeenWell = 0.3f; // the distance from which on two colours are easy to tell apart

// Guests who look like the home team wear their home kit. If both their kits look like the home team's, the
// home team changes. Takes the first choice in which the teams are easy to tell apart, or else the best one.
void ChooseKits(Team& ioHome, Team& ioAway) {
    struct Choice {
        bool isHomeInHomeKit, isAwayInHomeKit;
    };
    // In order of preference. As only a greater distance replaces the best one, the earlier choice
    // wins a tie.
    constexpr Choice choices[] = {{true, false}, {true, true}, {false, false}, {false, true}};
    auto wear = [&](const Choice& inChoice) {
        ioHome.SetWearsHomeKit(inChoice.isHomeInHomeKit);
        ioAway.SetWearsHomeKit(inChoice.isAwayInHomeKit);
    };
    Choice best = choices[0];
    float bestDistance = -1;
    for (const Choice& choice : choices) {
        // The colour of a team depends on the kit it wears, so each choice is really put on to be
        // measured.
        wear(choice);
        // Cut off at isSeenWell, so that all choices that are good enough tie. Distances of 0.1,
        // 0.5 and 0.9 become 0.1, 0.3 and 0.3, and the second choice is taken although the third
        // differs more.
        float distance = std::min(isSeenWell, GameUtility::GetColorDistance(ioHome.GetTeamColor(false),
                                                                            ioAway.GetTeamColor(false)));
        if (distance <= bestDistance) continue;
        bestDistance = distance;
        best = choice;
    }
    // The loop leaves the teams in the last choice it tried, so the best one has to be put on
    // again.
    wear(best);
}

// Each goalkeeper has two kits. The first pair is worn in which both stand out from the teams and each other.
void ChooseKeeperKits(Team& ioHome, Team& ioAway) {
    auto wear = [&](int inPair) {
        // The two bits of the number stand for the two goalkeepers: 0 is both first kits, 1 the
        // second kit for the guests' keeper, 2 for the home keeper, 3 for both.
        ioHome.SetUsingSecondaryKitColor(inPair & 2);
        ioAway.SetUsingSecondaryKitColor(inPair & 1);
    };
    auto getLeastDistance = [&] {
        const Colour worn[] = {ioHome.GetGKTeamColor(), ioAway.GetGKTeamColor(), ioHome.GetTeamColor(false),
                               ioAway.GetTeamColor(false)};
        float least = isSeenWell;
        // Compares each goalkeeper with the other one and with both teams. The two teams are not
        // compared with each other, as ChooseKits has settled that.
        for (int keeper : {0, 1})
            for (int other = keeper + 1; other < 4; other++)
                least = std::min(least, GameUtility::GetColorDistance(worn[keeper], worn[other]));
        return least;
    };
    int best = 0;
    float bestDistance = -1;
    for (int pair = 0; pair < 4; pair++) {
        wear(pair);
        // As in ChooseKits, the distance is cut off, so the lowest number wins among pairs that
        // are good enough.
        if (float distance = getLeastDistance(); distance > bestDistance) {
            bestDistance = distance;
            best = pair;
        }
    }
    wear(best);
}

}

// The record and the statistics exist from the beginning, so a stage can be set or the statistics
// read before OnStart.
MatchManager::MatchManager()
    : mRecord(std::make_unique<MatchRecord>()), mStatistics(std::make_unique<MatchStatistics>()) {}

// Routines that still wait may refer to this match.
MatchManager::~MatchManager() { StopRoutines(); }

// The way to kick-off

void MatchManager::SetupTeam(TeamPtr inTeam, int inIndex) { mTeams.at(inIndex) = std::move(inTeam); }

bool MatchManager::AllTeamsReady() const {
    // An empty place counts as not ready.
    return std::ranges::all_of(mTeams, [](const TeamPtr& inTeam) { return inTeam && inTeam->IsReady(); });
}

void MatchManager::CalculateHomeTeam() {
    // Does nothing until both teams are there. The team in place 0 is the home team.
    if (mTeams[0] && mTeams[1]) CalculateHomeTeam(*mTeams[0], *mTeams[1]);
}

void MatchManager::CalculateHomeTeam(Team& ioHome, Team& ioAway) {
    // First of all, as the colours depend on it.
    ioHome.SetIsHomeTeam(true);
    ioAway.SetIsHomeTeam(false);
    ChooseKits(ioHome, ioAway);
    // Has to follow ChooseKits, as the goalkeepers are compared with the colours the teams wear by
    // then.
    ChooseKeeperKits(ioHome, ioAway);
}

std::shared_ptr<MatchInputs> MatchManager::MakeInputs() const {
    return MatchRules::MakeInputs(mTeams, mRandomSeed, settings);
}

void MatchManager::OnStart() {
    mIsReadyToStartSecondHalfFromServer = false;
    // A resumed match goes on from its old time and keeps the inputs that SetReconnectionData put
    // into the record. Both teams have to be set up in either case.
    float startTime = mResumedTime.value_or(0);
    if (!mResumedTime) {
        // The simulation below is built from the record, so the inputs and clubs have to be in it
        // first.
        mRecord->inputs = MakeInputs();
        mRecord->appVersion = PlayfabUtilities::GetVersion();
        for (int i : {0, 1})
            mRecord->SetClub(i, *mTeams[i]);
        // The tutorial match does not begin at 0 but at a moment of its own.
        if (DebugUtility::simulatingTutorial || (settings.isNewGame && settings.isTutorialActive))
            startTime = FirstMatch::startTime;
    }
    // Made from the seed and the names, so a match resumed with the same ones gets the same name
    // again.
    mHighlightID = HighlightFileManager::MakeName(mRecord->inputs->randomSeed, mTeams[0]->GetName(),
                                                  mTeams[1]->GetName());
    mSimulationManager = std::make_unique<SimulationManagerThreaded>(mRecord->MakeSaveData(), startTime);
    if (DebugUtility::skipMatches) mSimulationManager->SkipMatch();
    // Offline nobody else leads the other team, so it gets a controller. That one refers to this
    // match and is removed in OnMatchEnd.
    if (!IsPlayingOnline()) {
        Team& opponent = *GetOpponent(GetPlayerTeam());
        opponent.teamAIController = std::make_unique<TeamAIController>(opponent, *this);
    }
    mWaitingOnStart = true;
}

bool MatchManager::IsReadyToContinueStart() {
    // The flag goes first: once ContinueStart has cleared it, the simulation isn't asked any more.
    return mWaitingOnStart && mSimulationManager->IsReadyToContinue();
}

void MatchManager::ContinueStart() {
    mWaitingOnStart = false;
    // Calculates before anything is shown, as the views get the current frame at the end of this
    // method.
    ReCalculate();
    SetState(MatchState::None);
    if (IsPlayingBotInEvent()) {
        mStatusHub = std::make_unique<LocalTacticalStatusHub>();
        // After a reconnection the pause time already used by each player is carried over. In a
        // new match the list has nothing to carry.
        for (int i = 0; i < std::ssize(mReconnectPlayerTimers); i++)
            mStatusHub->SetPlayerPauseTimer(i, mReconnectPlayerTimers[i]);
    }
    matchHighlightManager.OnNewFrame(GetCurrentFrame());
}

void MatchManager::ReCalculate() { mSimulationManager->Calculate(); }

void MatchManager::StartMatch() {
    // A resumed match has its orders in the record, and ReconnetSetState gives it its state.
    // Starting it again would add the orders twice.
    if (mResumedTime) return;
    for (const TeamPtr& team : mTeams)
        team->squadManager.ResetMatchSubs();
    SetState(MatchState::FirstHalf);
    // The first match of a new game gets neither a team talk nor injuries and cards made here.
    if (settings.isNewGame) return;
    int player = GetTeamID(GetPlayerTeam());
    if (IsShowingLiveStatus()) {
        auto talk = std::make_shared<HalfTimeTacticOrder>();
        talk->teamID = player;
        // A negative option means that the user has chosen nothing. Then the first talk in the
        // database is used.
        talk->id = selectedFirstHalfOption >= 0 ? selectedFirstHalfOption
                                                : Databases::Get().halfTimeTacticsDatabase->data.front().id;
        // Keeps HasHalfTimeTalk from taking this order for the talk in the break.
        talk->isFirstHalfPick = true;
        AddOrder(std::move(talk));
    }
    AddPreMatchOrders(player);
    // Online, only the orders of the user's own team are made here. Team numbers are 0 and 1, so 1
    // - player is the other side.
    if (!IsPlayingOnline()) AddPreMatchOrders(1 - player);
}

// The injuries and cards that the match will bring.
void MatchManager::AddPreMatchOrders(int inTeam) {
    // In a tutorial there are injuries only if it is the first career match, and no cards at all.
    // Outside tutorials both are added.
    if (!settings.isTutorialActive || settings.IsFirstCareerMatch())
        for (OrderPtr& order : mSimulationManager->CalculateMatchInjuries(inTeam, settings.isTutorialActive))
            AddOrder(std::move(order));
    if (!settings.isTutorialActive)
        for (OrderPtr& order : mSimulationManager->CalculateMatchCards(inTeam))
            AddOrder(std::move(order));
}

void MatchManager::SetupReplay(const MatchRecord& inMatch,
                               std::unique_ptr<SimulationManager> inSimulationManager) {
    *mRecord = inMatch;
    // The seed and the teams come from the record, and the caller brings the simulation, so
    // OnStart is not needed.
    mRandomSeed = inMatch.inputs->randomSeed;
    mTeams = inMatch.MakeTeams();
    mSimulationManager = std::move(inSimulationManager);
    // Keeps StoreReplay from saving a replay as if it were a new match.
    mIsReplay = true;
    // Set directly: SetState would send analytics and tell the listeners as for a live match.
    mMatchState = MatchState::FirstHalf;
}

void MatchManager::SetReplayTime(float inTime) {
    // The time may lie before or after the present one. So the state is not carried on from the
    // last one but read from the frame at the new time.
    SetCurrentTime(inTime);
    mSimulationManager->Calculate();
    // Not before the teams come out again: in the second half, footballers on their way off are hidden.
    FramePtr frame = GetCurrentFrame();
    bool isSecondHalf =
        frame && frame->IsSecondHalf() && frame->playState->playType != MatchEvent::FirstHalfEnd;
    mMatchState = isSecondHalf ? MatchState::SecondHalf : MatchState::FirstHalf;
}

void MatchManager::SetReconnectionData(const MatchRecord& inMatch, float inMatchTime,
                                       std::vector<float> inPlayerPauseTimers) {
    *mRecord = inMatch;
    // Only keeps what is needed. OnStart and ContinueStart use it, so this has to be called before
    // them. Unlike SetupReplay it does not fill in the teams.
    mRandomSeed = inMatch.inputs->randomSeed;
    mResumedTime = inMatchTime;
    mReconnectPlayerTimers = std::move(inPlayerPauseTimers);
}

void MatchManager::ReconnetSetState(MatchState inState, std::optional<int> inForfeitingTeam) {
    if (inForfeitingTeam) mForfeitGoals = GetForfeitGoals(*inForfeitingTeam);
    mForfeitingTeam = inForfeitingTeam;
    // SetState calculates penalties only on entering MatchState::Penalties. A match that is
    // resumed at its end passes that state by, so it is done here.
    if (inState == MatchState::MatchFinished && RequiresPenalties()) CalculatePenalties();
    // The match screen has started the clock, but in the break it has to stand still.
    if (inState == MatchState::HalfTimeOver || inState == MatchState::SecondHalfReveal)
        gameTimer.Pause(InputSource::None);
    SetState(inState);
    // Sends what the states before this one would have sent.
    if (inState >= MatchState::HalfTime) SendStartAnalytics();
    // Only from the second half on, as SetState sends this one itself for SecondHalfReveal. In the
    // same way the start events above are left to SetState for the first half.
    if (inState >= MatchState::SecondHalf) SendMatchAnalytics("MatchTeamTalk");
}

bool MatchManager::IsPlayingBotInEvent() const {
    return !IsPlayingOnline() && !DebugUtility::matchTestingRunning &&
           (settings.isPlayingBot || settings.matchType == MatchType::TournamentEventMatch);
}

// Each frame

void MatchManager::OnUpdate() {
    // The clock is finished in these states, so nothing has to be moved on.
    if (mMatchState == MatchState::Penalties || mMatchState == MatchState::MatchFinished) return;
    for (const TeamPtr& team : mTeams)
        team->OnUpdate();
    if (!gameTimer.IsPaused()) {
        // First the time, then what belongs to it. A listener in FollowClock may pause the match,
        // which ShortenStoppage tests before each step.
        AdvanceClock();
        FollowClock();
        if (gameTimer.isWatchedClosely) ShortenStoppage();
        if (gameTimer.isTimeSlowDown) UpdateSlowDown();
    } else if (mEventPauseTimer > 0) {
        UpdateSlowDown();
        // Happens once, as with the timer at 0 this branch is not entered again. During a tactical
        // pause the clock is not started here, only reported as ready; while a tutorial is
        // showing, it stays paused.
        if (mEventPauseTimer == 0 && !services.isAnyTutorialShowing())
            mIsInTacticalPause ? ReadyToResumeTacticalPause() : gameTimer.Play(InputSource::None);
    }
    if (mStatusHub) UpdateStatusHub();
    // Comes last, so that the state is judged by the time reached in this frame.
    UpdateState();
}

void MatchManager::AdvanceClock() {
    float now = GetCurrentTime();
    float allowed = 0;
    if (settings.online) {
        // The clock of an online match has to stay below this time. The lag is how far it could
        // still go.
        allowed = settings.online->GetAllowedMaxSimulationTime();
        gameTimer.onlineLag = allowed - now;
    }
    gameTimer.OnUpdate(mSimulationManager->GetMatch(), now);
    // Has to come before the time is changed, so that the simulation knows where this step began.
    // ShortenStoppage does the same.
    mSimulationManager->UpdatePreviousTime();
    float step = gameTimer.GetDeltaTime();
    if (settings.online) {
        // While this game catches up with the other one, a step that goes too far would be refused, and the
        // clock would stand still.
        if (gameTimer.onlineLag > 1) step = std::min(step, gameTimer.onlineLag / 2);
        // A lag of 4 cuts a step of 3 to 2, which is still below the limit. A step that would
        // reach the limit is not made at all, and the time spent waiting is added up until the
        // clock can go on.
        if (GetOpponentMatchState() == UserMatchState::InMenus || now + step >= allowed) {
            mTimeWaitingForServerUpdate += Clock::FrameSeconds();
            return;
        }
        mTimeWaitingForServerUpdate = 0;
        // Without all orders the clock waits too, but this does not count as waiting for the
        // server.
        if (!mSimulationManager->HasAllOrders()) return;
    }
    // With a step of 0.05 or more, this stops the clock as soon as it is past the last frame
    // calculated. The next frame tries again.
    if (int frames = mSimulationManager->GetMatch().frames.Size(); frames > 0) {
        // The worker is not that far yet.
        Fix limit = SimulatedMatch::GetTimeStamp(frames - 1) + Fix::FromFloat(std::max(step, 0.05f));
        if (Fix::FromFloat(now + step) > limit) return;
    }
    SetCurrentTime(now + step);
}

void MatchManager::FollowClock() {
    // First of all, as the frame and the events looked up below come from the simulation at the
    // new time. This runs once for each step, in normal play and in a skipped stoppage alike.
    mSimulationManager->Calculate();
    UpdateSkipSpeed();
    ShowNextFrame();
    UpdatePausableEvents();
    for (const TeamPtr& team : mTeams) {
        team->OnSimulationUpdate();
        if (team->isPlayerTeam) CheckForCaptainRedCard();
    }
}

// The user doesn't see what is skipped, but substitutions and injuries in it still count: so it passes in
// steps as small as those of normal play.
void MatchManager::ShortenStoppage() {
    constexpr float step = 0.08f;
    // This is 0 if nothing should be skipped, and then the loop is not entered.
    float end = FindEndOfWalk(*this);
    // An event on the way may pause the match. The rest is then left for later.
    while (GetCurrentTime() < end && !gameTimer.IsPaused()) {
        mSimulationManager->UpdatePreviousTime();
        // The last step is cut to land exactly on the end: 0.2 minutes pass as 0.08, 0.08 and
        // 0.04.
        SetCurrentTime(std::min(GetCurrentTime() + step, end));
        FollowClock();
    }
}

void MatchManager::UpdateSkipSpeed() {
    constexpr float highlightMinutes = 2;
    // A user who wants only the result is not slowed down by highlights.
    if (gameTimer.isSkipToEnd) return;
    // A goal is celebrated to the end, or its card would stay over later play.
    bool isCelebration = gameTimer.isInSlowMotion ||
                         (mCurrentFrame && mCurrentFrame->playState->playType == MatchEvent::GoalCelebration);
    bool isHighlight = isCelebration || mSimulationManager->CancelSkip();
    if (gameTimer.speed == GameTimer::Speed::Skip && isHighlight) {
        gameTimer.speed = GameTimer::Speed::SkipHighlight;
        // A highlight that begins at 20 is shown at least until 22, and longer if another one is
        // running by then. Without this the speed could change to and fro within a few frames.
        mSkipHighlightTime = GetCurrentTime() + highlightMinutes;
    } else if (gameTimer.speed == GameTimer::Speed::SkipHighlight && GetCurrentTime() > mSkipHighlightTime &&
               !isHighlight) {
        gameTimer.speed = GameTimer::Speed::Skip;
    }
}

void MatchManager::ShowNextFrame() {
    Fix now = Fix::FromFloat(GetCurrentTime());
    FramePtr next = mSimulationManager->GetMatch().GetNextFrame(mCurrentFrame, now).data;
    // Compares the frames themselves by address, so the same one is not sent to the views twice.
    if (!next || (mCurrentFrame && &*next == &*mCurrentFrame)) return;
    mCurrentFrame = std::move(next);
    // In a new game's first match nothing is sent before the second half, though mCurrentFrame
    // goes on following the clock.
    if (!settings.isNewGame || mMatchState == MatchState::SecondHalf)
        matchHighlightManager.OnNewFrame(mCurrentFrame);
}

void MatchManager::UpdatePausableEvents() {
    auto event = mSimulationManager->HasPausableEvent(mEventsTriggered);
    if (!event) return;
    // The list is handed to HasPausableEvent each time, so that it can tell which events have been
    // dealt with. One event at most is taken in each call.
    mEventsTriggered.push_back(*event);
    // Set before the listeners are told, so they find the slow-down already running.
    mEventPauseTimer = PlayFabInterfaces::DesignData::Instance().pausableEventTimer;
    gameTimer.isTimeSlowDown = true;
    if (event->matchEvent == MatchEvent::Goal) SendMatchAnalytics("MatchGoalEvent");
    OnMatchPauseEvent(*event);
}

void MatchManager::UpdateSlowDown() {
    // Held at exactly 0, which OnUpdate and the next line test for.
    mEventPauseTimer = std::max(0.0f, mEventPauseTimer - Clock::FrameSeconds());
    if (mEventPauseTimer == 0) gameTimer.isTimeSlowDown = false;
}

void MatchManager::UpdateStatusHub() {
    if (viewer.isWatching) mStatusHub->SetMatchState(GetTeamID(GetPlayerTeam()), viewer.matchState);
    mStatusHub->OnUpdate();
}

// States

void MatchManager::SetState(MatchState inState) {
    Log::Info(fmt::format("SetState: {}", NameOf(inState)));
    // Set before the teams are told, so that whoever asks for the state meanwhile gets the new
    // one.
    mMatchState = inState;
    mCurrentData = nullptr;
    for (const TeamPtr& team : mTeams)
        team->OnMatchStateChanged(inState);
    switch (inState) {
    case MatchState::None:
        break;
    case MatchState::FirstHalf:
        SendStartAnalytics();
        break;
    case MatchState::HalfTime:
        // When the break is over already, this leaves at once. The listeners hear only of the
        // second half, not of a break that does not take place.
        if (!EnterHalfTime()) return SetState(MatchState::SecondHalf);
        break;
    case MatchState::HalfTimeOver:
        EnterHalfTimeOver();
        break;
    case MatchState::SecondHalfReveal:
        SendMatchAnalytics("MatchTeamTalk");
        mStateChangeTimer = secondsBeforeSecondHalf;
        break;
    case MatchState::SecondHalf:
        // The counterpart of the pause in EnterHalfTime.
        gameTimer.Play(InputSource::None);
        break;
    case MatchState::Penalties:
        // The clock stops first, as the shoot-out is worked out at once and needs no match time.
        gameTimer.Pause(InputSource::None);
        CalculatePenalties();
        break;
    case MatchState::MatchFinished:
        gameTimer.Pause(InputSource::None);
        break;
    }
    // Saved at once, so that an interrupted user doesn't see the end of the match, or the break, a second
    // time.
    if (inState >= MatchState::Penalties || inState == MatchState::HalfTime) services.onAnyMatchInputs();
    // A user who skips to the end sees nothing of the break.
    bool isOfBreak = inState >= MatchState::HalfTime && inState <= MatchState::SecondHalf;
    if (!gameTimer.isSkipToEnd || !isOfBreak) OnMatchStateChanged(inState);
}

void MatchManager::SendStartAnalytics() const {
    for (const char* event : {"MatchStart", "MatchPlaystyle", "MatchMentalities"})
        SendMatchAnalytics(event);
}

void MatchManager::SendMatchAnalytics(const char* inEvent) const {
    // Test runs send nothing.
    if (!DebugUtility::matchTestingRunning) services.sendMatchAnalyticsEvent(inEvent);
}

// False if the break is over already.
bool MatchManager::EnterHalfTime() {
    // The online side is told before anything else, so that it knows of the break even if it is
    // skipped here.
    if (settings.online) {
        settings.online->OnHalfTimeStart();
        // The other user has had the break while this game was cut off, and may still be waiting in it.
        if (HasHalfTimeTalk(*GetStrategyOrderController(), {0, 1})) {
            settings.online->OnHalfTimeReady();
            return false;
        }
    }
    // A user who skips to the end keeps the clock running, and UpdateState leaves each state of
    // the break at its next call.
    if (!gameTimer.isSkipToEnd) gameTimer.Pause(InputSource::None);
    // What is left of the last slow-down would end the break early.
    mEventPauseTimer = 0;
    gameTimer.isTimeSlowDown = false;
    if (!settings.isNewGame)
        mStateChangeTimer = mStateChangeDuration =
            PlayFabInterfaces::DesignData::Instance().halfTimePauseDuration;
    if (mStatusHub) mStatusHub->ResetTimers();
    mSimulationManager->Calculate();
    // The clock may have gone past the moment in which the teams are ready.
    auto ready =
        mSimulationManager->GetMatch().GetMatchEvents(-1, Fix::MaxValue, MatchEvent::HalfTimePlayersReady);
    if (!ready.empty()) SetCurrentTime(ready.front().timeStamp.ToFloat());
    return true;
}

void MatchManager::ShortenBreak(float inSecondsLeft) {
    if (mMatchState != MatchState::HalfTime || !settings.online) return;
    // Can only make the break shorter: with 20 seconds left, a value of 5 gives 5 and a value of
    // 30 changes nothing.
    mStateChangeTimer = std::min(mStateChangeTimer, inSecondsLeft);
    if (mStateChangeTimer > 0) return;
    // This way passes HalfTimeOver by, so what EnterHalfTimeOver would have reported is reported
    // here.
    settings.online->OnHalfTimeReady();
    SetState(MatchState::SecondHalfReveal);
}

void MatchManager::EnterHalfTimeOver() {
    mStateChangeTimer = secondsBeforeSecondHalf;
    if (settings.online) settings.online->OnHalfTimeReady();
    // A user who has given the talk has nothing left to do, so the wait ends at once on this side.
    if (HasHalfTimeTalk(*GetStrategyOrderController(), {GetTeamID(GetPlayerTeam())})) mStateChangeTimer = 0;
}

void MatchManager::UpdateState() {
    bool isSkipToEnd = gameTimer.isSkipToEnd;
    switch (mMatchState) {
    case MatchState::FirstHalf:
        // Offline only: the two clocks of an online match must not jump apart. It borrows the
        // timer of the break, which EnterHalfTime then sets afresh.
        if (!settings.online) ShortenWayToTunnel(*this, mStateChangeTimer);
        if (AreTeamsReadyForBreak())
            SetState(settings.isNewGame ? MatchState::SecondHalf : MatchState::HalfTime);
        break;
    case MatchState::HalfTime:
        // Otherwise it lasts until the user is ready.
        if (IsShowingLiveStatus()) {
            float before = mStateChangeTimer;
            mStateChangeTimer -= Clock::FrameSeconds();
            // True in just one frame, when the timer passes the mark, as from 5.01 to 4.99. So the
            // message is shown once.
            if (before >= secondsBeforeSecondHalf && mStateChangeTimer < secondsBeforeSecondHalf)
                services.showInfo(Localisation::Localise(10001252));
        }
        if (mStateChangeTimer <= 0 || isSkipToEnd)
            SetState(IsShowingLiveStatus() ? MatchState::HalfTimeOver : MatchState::SecondHalfReveal);
        break;
    case MatchState::HalfTimeOver:
        mStateChangeTimer -= Clock::FrameSeconds();
        // Against a bot there is no signal to wait for, so the match gives it to itself.
        if (mStateChangeTimer <= 0 && IsPlayingBotInEvent()) mIsReadyToStartSecondHalfFromServer = true;
        // Needs both the end of the wait and the signal, which OnStart has cleared. Skipping to
        // the end needs neither.
        if ((mStateChangeTimer <= 0 && mIsReadyToStartSecondHalfFromServer) || isSkipToEnd)
            SetState(MatchState::SecondHalfReveal);
        break;
    case MatchState::SecondHalfReveal:
        mStateChangeTimer -= Clock::FrameSeconds();
        if (mStateChangeTimer <= 0 || isSkipToEnd) SetState(MatchState::SecondHalf);
        break;
    case MatchState::SecondHalf:
        // Asked only when the match is over, as a draw before that says nothing about penalties.
        if (IsOver()) SetState(RequiresPenalties() ? MatchState::Penalties : MatchState::MatchFinished);
        break;
    case MatchState::None:
    case MatchState::Penalties:
    case MatchState::MatchFinished:
        break;
    }
}

bool MatchManager::AreTeamsReadyForBreak() const {
    const SimulatedMatch& match = mSimulationManager->GetMatch();
    Fix now = Fix::FromFloat(GetCurrentTime());
    // Counts only from the end of the first half up to now, so an event that the simulation has
    // calculated ahead of the clock does not start the break early.
    return match.GetMatchEventCount(-1, GetHalves(match).firstHalfEnd, now,
                                    MatchEvent::HalfTimePlayersReady) > 0;
}

// A minute after the final whistle.
bool MatchManager::IsOver() const {
    Fix end = GetHalves(mSimulationManager->GetMatch()).secondHalfEnd;
    // MaxValue means that the simulation has not got to the final whistle yet. With a whistle at
    // 93.5 the match is over at 94.5.
    return end != Fix::MaxValue && Fix::FromFloat(GetCurrentTime()) >= end + 1;
}

bool MatchManager::RequiresPenalties() const {
    // For tests, whatever the score is.
    if (DebugUtility::forcePenalties) return true;
    const Team& team = GetPlayerTeam();
    const auto& league = team.data->leagueUserData;
    // The play-offs stay in the career until the next season, so other matches have to be told apart from
    // them.
    bool isPlayOff = settings.matchType == MatchType::CareerLeagueMatch && league &&
                     league->careerLeagueData && league->careerLeagueData->playOffsData;
    // Being a match that can need penalties is not enough. The score has to be level too.
    return (isPlayOff || settings.requiresPenalties) && GetTeamResult(team) == Result::Draw;
}

// Teams

Team& MatchManager::GetPlayerTeam() const {
    for (const TeamPtr& team : mTeams)
        if (team && team->isPlayerTeam) return *team;
    throw std::logic_error("Team not found");
}

Team* MatchManager::GetOpponent(const Team& inTeam) const {
    for (const TeamPtr& team : mTeams)
        if (team && team->isPlayerTeam != inTeam.isPlayerTeam) return team.get();
    return nullptr;
}

int MatchManager::GetTeamID(const Team& inTeam) const {
    for (int i : {0, 1})
        if (mTeams[i] && mTeams[i]->isPlayerTeam == inTeam.isPlayerTeam) return i;
    throw std::logic_error("Team not found");
}

// Time, and what is to be seen at it

float MatchManager::GetCurrentTime() const {
    // Asked before the simulation exists, this is 0. Setting the time that early throws instead.
    return mSimulationManager ? mSimulationManager->GetCurrentTime() : 0;
}
void MatchManager::SetCurrentTime(float inTime) { GetSimulationManager().SetCurrentTime(inTime); }

// Just past the present time, so that as an upper limit it takes in the events of this very
// moment.
Fix MatchManager::GetEndOfMoment() const { return Fix::FromFloat(GetCurrentTime()) + Fix::Epsilon; }

float MatchManager::GetCurrentTime01() const {
    constexpr float longestMatch = 100;
    float end = GetHalves(GetSimulationManager().GetMatch()).secondHalfEnd.ToFloat();
    // An end that is still unknown is MaxValue, and the smaller value, 100, is used: at minute 45
    // this gives 0.45. With an end at 95, minute 47.5 gives 0.5. In the minute after the whistle
    // the result is slightly above 1.
    return GetCurrentTime() / std::min(longestMatch, end);
}

bool MatchManager::IsSecondHalf() const {
    // True from just after the whistle, so the break counts as well. SetReplayTime draws the line
    // later, when the teams come out.
    return mSimulationManager &&
           Fix::FromFloat(GetCurrentTime()) > GetHalves(mSimulationManager->GetMatch()).firstHalfEnd;
}

FramePtr MatchManager::GetCurrentFrame() const {
    return mSimulationManager ? mSimulationManager->GetCurrentFrame() : FramePtr();
}

std::shared_ptr<const SimulationTeamData> MatchManager::GetLatestTeamData(const Team& inTeam) const {
    return mSimulationManager ? mSimulationManager->GetLatestTeamData(GetTeamID(inTeam)) : nullptr;
}

const MatchStatistics& MatchManager::GetStatistics() const {
    // Brought up to date on each call. The reference is to the same object every time, so its
    // figures change with later calls.
    if (mSimulationManager) mStatistics->Update(mSimulationManager->GetMatch(), GetEndOfMoment());
    return *mStatistics;
}

SimulationManager& MatchManager::GetSimulationManager() const {
    if (!mSimulationManager) throw std::logic_error("The match has not started yet");
    return *mSimulationManager;
}
void MatchManager::SetSimulationManager(std::unique_ptr<SimulationManager> inSimulationManager) {
    mSimulationManager = std::move(inSimulationManager);
}

// The end

void MatchManager::OnMatchEnd() {
    // First of all, as a waiting routine may refer to what is taken apart below.
    StopRoutines();
    if (mSimulationManager) {
        // The record must not change while it is written.
        mSimulationManager->OnMatchEnd();
        StoreReplay();
    }
    for (const TeamPtr& team : mTeams) {
        if (!team) continue;
        // The teams may be used after this match, so they give back the kit choice and the
        // controller that refers to it.
        team->SetUsingSecondaryKitColor(false);
        team->teamAIController = nullptr;
    }
    matchHighlightManager.OnMatchEnd();
    mStatusHub = nullptr;
    // Listeners are dropped last, after the simulation has stopped and the match is stored.
    OnMatchStateChanged.Clear();
    OnMatchPauseEvent.Clear();
    OnOrderQueuedEvent.Clear();
    OnOrderAddedEvent.Clear();
    OnChatMessageEvent.Clear();
}

void MatchManager::ReleaseFrames() {
    if (!mSimulationManager) return;
    // Frees the frames but keeps the manager itself. The replay is stored in OnMatchEnd, so this
    // belongs after it.
    mSimulationManager->ReleaseMatch();
    ReturnFreeMemory(); // they took more than anything else
}

void MatchManager::StoreReplay() {
    // The flag is set by the same test that reads it, so a second call saves nothing. A replay is
    // not saved again.
    if (!mIsReplay && !std::exchange(mIsStored, true))
        App::instance->highlightFileManager->Save(mHighlightID, GetMatchRecord());
}

void MatchManager::OnApplicationQuit() {
    // Only stops the simulation. Nothing is stored and no listener is dropped.
    if (mSimulationManager) mSimulationManager->OnMatchEnd();
}

MatchRecord MatchManager::GetMatchRecord() const {
    MatchRecord record = *mRecord;
    // The orders go into the copy, so the result holds all those given so far while mRecord stays
    // as it was.
    record.SetOrders(*GetStrategyOrderController());
    return record;
}

void MatchManager::SetStage(const MatchStage& inStage) {
    mRecord->stage = std::make_shared<MatchStage>(inStage);
}

// Null if no stage has been set. The pointer is valid until the next SetStage or until the record
// is replaced.
const MatchStage* MatchManager::GetStage() const { return mRecord->stage.get(); }

void MatchManager::StartRoutine(Routine inRoutine) {
    // Handles of finished routines are dropped here, or the list would grow throughout the match.
    std::erase_if(mRoutines, [](const RoutineHandle& inHandle) { return !inHandle.IsRunning(); });
    mRoutines.push_back(App::instance->StartRoutine(std::move(inRoutine)));
}

void MatchManager::StopRoutines() {
    for (RoutineHandle& routine : mRoutines)
        routine.Stop();
    mRoutines.clear();
}
