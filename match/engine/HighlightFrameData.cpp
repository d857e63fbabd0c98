/*
 * Carries one frame of the match: footballers, ball, team data, play state and the caches drawn
 * from them. SetupFirstFrame builds the first one; a later one takes over its predecessor through
 * StartFrame and then needs OnStart, which points allFootballers at its own footballers, applies
 * the orders that are due and computes the caches. Until OnExit, orders, events and random numbers
 * go through the shared save data; after it, GetSaveData throws. Team data is shared with the
 * previous frame until ChangeTeamData copies it.
 */
#include "match/engine/HighlightFrameData.h"

#include "match/engine/MatchHighlightSaveData.h"
#include "match/engine/SimDesignData.h"

namespace {

constexpr Fix halfTime = 45;

// Minutes of stoppage time that an event brings.
Fix GetStoppage(MatchEvent inEvent) {
    using enum MatchEvent;
    switch (inEvent) {
    case Foul:
    case Injury:
    case Offside:
    case YellowCard:
    case RedCard:
    case Goal:
    case Penalty:
    case FreeKick:
    case GoalKick:
    case ThrowIn:
    case Corner:
    case BallOut:
    case BallOutCorner:
    case BallOutGoalKick:
    case GoalCelebration:
    case MinorInjury:
    case MajorInjury:
        return 0.1;
    case Substitution:
        return 0.5;
    default:
        return 0;
    }
}

// How a team puts its opponents under pressure: from how far away, and how strongly.
struct Pressing {
    Fix reach = 1;
    Fix strength = 1;
    // Added before strength multiplies the sum, so {2, 2, 0.1} gives at least 0.2, even with
    // nobody near.
    Fix extra = 0;
};

// By mentality. An attacking team leaves gaps, a defending one stays close to its opponents.
const Pressing& GetPressing(int inMentality) {
    // {} stands for the defaults of 1, 1 and 0, which leave the pressure as it is.
    static constexpr Pressing pressings[] = {{0.4, 0.4}, {0.6, 0.75}, {}, {2, 2, 0.1}, {2, 2, 0.1}};
    constexpr int balanced = 2;
    // Ids from 5 up count as balanced; the id must not be negative.
    return pressings[inMentality < std::ssize(pressings) ? inMentality : balanced];
}

}

void HighlightFrameData::SetupFirstFrame(MatchHighlightSaveData& ioSaveData) {
    *this = HighlightFrameData();
    mInputs = ioSaveData.inputs;
    mSaveData = &ioSaveData;
    mAttackMentalityTime.fill(SimDesignData::defaultAttackMentalityTime);
    mDefenseMentalityTime.fill(SimDesignData::defaultDefencekMentalityTime);
    playState = FirstHalfStartState(0);
    // Both before the first footballer: the loop below takes the slots from them.
    for (int team = 0; team < 2; team++)
        teamData[team] = std::make_shared<SimulationTeamData>(*mInputs, team, *this);
    ballController.SetPosition(Pitch::centerPoint, true);

    for (int team = 0; team < 2; team++) {
        for (int i = 0; i < teamSize; i++) {
            const MatchFootballer& footballer =
                GetClub(team).GetFootballerInSlot(teamData[team]->GetFormationData(i).formationPositionID);
            FootballerController& controller = footballers[team][i];
            controller.playerData.SetFormationPosition(footballer.formationPosition);
            controller.playerData.Setup(footballer, team, *this);
            controller.team = static_cast<int8_t>(team);
            controller.position = Pitch::benches[team];
            controller.Setup(*this);
        }
    }
    OnStart();
}

// Takes over what lasts from one frame to the next. The pointers in allFootballers and the caches
// aren't copied: they belong to the old frame's footballers, and OnStart has to make them anew.
void HighlightFrameData::StartFrame(const HighlightFrameData& inPrevious,
                                    MatchHighlightSaveData& ioSaveData) {
    timeStamp = inPrevious.timeStamp + SimDesignData::perUpdateMinutePlayed;
    frameCount = inPrevious.frameCount + 1;
    for (int team = 0; team < 2; team++)
        for (int i = 0; i < teamSize; i++)
            footballers[team][i].StartFrame(inPrevious.footballers[team][i]);
    subbedFootballers = inPrevious.subbedFootballers;
    ballController = inPrevious.ballController;
    // Copies the pointers only, so both frames share the data; mHasOwnTeamData below starts out
    // false for that reason.
    teamData = inPrevious.teamData;
    playState = inPrevious.playState;
    queuedFouls = inPrevious.queuedFouls;
    possession = inPrevious.possession;
    halfTimeStamps = inPrevious.halfTimeStamps;

    mHasOwnTeamData = {};
    mInputs = inPrevious.mInputs;
    mSaveData = &ioSaveData;
    mStoppages = inPrevious.mStoppages;
    mAttackMentalityTime = inPrevious.mAttackMentalityTime;
    mDefenseMentalityTime = inPrevious.mDefenseMentalityTime;
    mHasKickOffHighlight = inPrevious.mHasKickOffHighlight;
    mMatchEvents = 0;
    mEventCount = 0;
}

void HighlightFrameData::OnStart() {
    int8_t place = 0;
    for (Team& team : footballers) {
        for (int8_t i = 0; i < teamSize; i++) {
            team[i].cacheIndex = i;
            // Runs on through both teams, so the second one starts at teamSize. CalculateDistances
            // numbers its table in the same order.
            team[i].distanceCacheIndex = place;
            allFootballers[place++] = &team[i];
        }
    }
    // Before the caches, as an order may change the team data or the footballers they are made of.
    AddOrders();
    // Holds from the frame after the first half's end is recorded, not just from the second
    // kick-off.
    mIsSecondHalf = timeStamp >= halfTimeStamps.firstHalfEnd;
    CalculateCacheData();
}

void HighlightFrameData::AddOrders() {
    auto orders = mSaveData->strategyOrderController.GetOrders();
    for (const auto& order : *orders) {
        // An order stamped with this very time waits for the next frame.
        if (!order->IsExecutedImidiatly() || order->IsExecutedInSim() || order->GetTimeStamp() >= timeStamp)
            continue;
        order->Execute(ChangeTeamData(order->teamID), *this);
        order->AddMatchEvent(*this);
        OnAnyTeamOrdersApplied();
    }
}

void HighlightFrameData::OnAnyTeamOrdersApplied() {
    for (FootballerController* controller : allFootballers)
        controller->OnAnyTeamOrdersApplied(*this);
}

// Copies the team's data on the first call in a frame; later calls get the same copy. Earlier
// frames keep the old data, so changes have to go through here. A reference taken from teamData
// before the first call still leads to the old data.
SimulationTeamData& HighlightFrameData::ChangeTeamData(int inTeam) {
    if (!std::exchange(mHasOwnTeamData.at(inTeam), true))
        teamData[inTeam] = std::make_shared<SimulationTeamData>(*teamData[inTeam]);
    return *teamData[inTeam];
}

FootballerController& HighlightFrameData::Substitute(int inTeam, int inIndex, int inNewId,
                                                     FixVec2 inPosition) {
    FootballerController& place = footballers[inTeam][inIndex];
    const MatchFootballer& footballer = GetClub(inTeam).GetFootballer(inNewId);
    // Built apart from the slot, whose old contents are still needed for the one who leaves.
    FootballerController substitute;
    substitute.playerData.SetFormationPosition(place.playerData.formationPosition);
    substitute.playerData.Setup(footballer, inTeam, *this);
    substitute.team = static_cast<int8_t>(inTeam);
    substitute.position = inPosition;
    substitute.Setup(*this);

    // Until the next frame, allFootballers has the one who goes off in place of the new one.
    auto leaving = std::make_shared<FootballerController>(place);
    leaving->playerData.SetFormationPosition(-1);
    std::ranges::replace(allFootballers, &place, leaving.get());
    subbedFootballers.push_back(std::move(leaving));
    // The slot stays where it is, so a pointer or reference to it now leads to the new footballer.
    return place = substitute;
}

void HighlightFrameData::OnHalfTimeTactic(const HalfTimeTacticEntry& inEntry, int inTeam) {
    mAttackMentalityTime[inTeam] = inEntry.attackDuration;
    mDefenseMentalityTime[inTeam] = inEntry.defenceDuration;
}

void HighlightFrameData::OnSimUpdate() {
    if (playState->playType != MatchEvent::LiveMatch) return;
    auto run = [](Fix& ioTime) {
        ioTime -= SimDesignData::perUpdateMinutePlayed;
        // From a tenth of a minute down the rest is dropped, so the time ends at exactly 0 and
        // never goes below.
        if (ioTime <= 0.1) ioTime = 0;
    };
    for (int team = 0; team < 2; team++) {
        // Only the extreme mentalities use up time: 0 the attack's, 4 the defence's.
        int mentality = teamData[team]->GetChosenMentality();
        if (mentality == 4) run(mDefenseMentalityTime[team]);
        if (mentality == 0) run(mAttackMentalityTime[team]);
    }
}

void HighlightFrameData::RecordKickOffHighlights() {
    for (int half = 0; half < 2; half++) {
        // Due once after 3 minutes and once after 48, as 1 * 45 + 3. mHasKickOffHighlight goes
        // from frame to frame, so neither comes twice.
        if (mHasKickOffHighlight[half] || GetActualTimeStamp() <= half * halfTime + 3) continue;
        mHasKickOffHighlight[half] = true;
        RecordEvent(MatchEvent::KickOffHighlight);
    }
}

void HighlightFrameData::OnExit() {
    randomSampleAmount = mSaveData->random.SampleCount();
    mSaveData = nullptr;
}

MatchHighlightSaveData& HighlightFrameData::GetSaveData() const {
    if (!mSaveData) throw std::logic_error("The frame is done: nothing can happen in it any more");
    return *mSaveData;
}

MatchRandom& HighlightFrameData::GetRandom() { return GetSaveData().random; }

// Adds the event to the save data and keeps the frame's own books: half times, stoppage time, the
// footballer's counts and which events it had. The result is the stored event, so a caller can set
// what differs, such as footballerPosition, which starts as the place of the last touch.
SimulationData& HighlightFrameData::RecordEvent(MatchEvent inEvent, int inTeam,
                                                FootballerHandle inFootballer) {
    switch (inEvent) {
    case MatchEvent::FirstHalfStart:
        halfTimeStamps.firstHalfStart = timeStamp;
        break;
    case MatchEvent::FirstHalfEnd:
        halfTimeStamps.firstHalfEnd = timeStamp;
        break;
    case MatchEvent::SecondHalfStart:
        halfTimeStamps.secondHalfStart = timeStamp;
        break;
    case MatchEvent::SecondHalfEnd:
        halfTimeStamps.secondHalfEnd = timeStamp;
        break;
    default:
        break;
    }
    // At 30 a substitution adds 0.5 to the first half's sum, at 60 to the second's. At exactly 45,
    // and from 90 on, an event adds nothing.
    if (timeStamp > 0 && timeStamp < halfTime) mStoppages[0] += GetStoppage(inEvent);
    if (timeStamp > halfTime && timeStamp < 2 * halfTime) mStoppages[1] += GetStoppage(inEvent);
    // An own goal is counted for no footballer: it is recorded for the other team.
    if (inFootballer && inFootballer.team == inTeam)
        for (FootballerController& controller : footballers[inTeam])
            if (controller.GetHandle() == inFootballer) controller.playerData.Count(inEvent);

    const BallController& ball = ballController;
    SimulationData& event = GetSaveData().highlightData.Add({
        .matchEvent = inEvent,
        .team = static_cast<int8_t>(inTeam),
        .footballer = inFootballer,
        .timeStamp = timeStamp,
        .ballSpeed = ball.GetSpeed(),
        .footballerPosition = ball.lastTouchFootballerPosition,
        .ballPosition = {ball.position.x, ball.height, ball.position.y},
        .ballTargetPosition = {ball.targetPosition.x, ball.height, ball.targetPosition.y},
        .isEventDuringPenalty = ball.isPenalty,
    });
    if (mEventCount++ == 0) mFirstEvent = event.index;
    // One bit per kind of event, so the number of a MatchEvent has to stay below 64.
    mMatchEvents |= uint64_t{1} << Number(inEvent);
    return event;
}

SimulationData& HighlightFrameData::RecordEvent(MatchEvent inEvent,
                                                const FootballerController& inController) {
    return RecordEvent(inEvent, inController.team, inController.GetHandle());
}

const SimulationData& HighlightFrameData::GetEvent(int inIndex) const {
    return GetSaveData().highlightData[inIndex];
}

SimulationData& HighlightFrameData::ChangeEvent(int inIndex) {
    return GetSaveData().highlightData.Change(inIndex, timeStamp);
}

// Searches those who have gone off too. In the frame of a substitution it doesn't find the new
// footballer yet, as allFootballers lacks him; GetFootballerOnPitch and GetPlayerData do.
const FootballerController* HighlightFrameData::GetFootballer(FootballerHandle inFootballer) const {
    if (!inFootballer) return nullptr;
    for (const FootballerController* controller : allFootballers)
        if (controller->GetHandle() == inFootballer) return controller;
    for (const auto& controller : subbedFootballers)
        if (controller->GetHandle() == inFootballer) return controller.get();
    return nullptr;
}

FootballerController* HighlightFrameData::GetFootballer(FootballerHandle inFootballer) {
    return const_cast<FootballerController*>(std::as_const(*this).GetFootballer(inFootballer));
}

const FootballerController* HighlightFrameData::GetFootballerOnPitch(FootballerHandle inFootballer) const {
    if (!inFootballer) return nullptr;
    auto footballer =
        std::ranges::find(footballers[inFootballer.team], inFootballer, &FootballerController::GetHandle);
    return footballer == footballers[inFootballer.team].end() ? nullptr : &*footballer;
}

FootballerController* HighlightFrameData::GetFootballerOnPitch(FootballerHandle inFootballer) {
    return const_cast<FootballerController*>(std::as_const(*this).GetFootballerOnPitch(inFootballer));
}

// A footballer who went off is shared by the frames that hold him, so a change to his data shows
// in the earlier ones as well.
PlayerData* HighlightFrameData::GetPlayerData(FootballerHandle inFootballer) {
    if (!inFootballer) return nullptr;
    for (FootballerController& controller : footballers[inFootballer.team])
        if (controller.GetHandle() == inFootballer) return &controller.playerData;
    for (const auto& controller : subbedFootballers)
        if (controller->GetHandle() == inFootballer) return &controller->playerData;
    return nullptr;
}

const FootballerController* HighlightFrameData::GetGoalkeeper(int inTeam) const {
    auto keeper = std::ranges::find_if(footballers[inTeam], &FootballerController::IsGoalKeeper);
    return keeper == footballers[inTeam].end() ? nullptr : &*keeper;
}

const FootballerController*
HighlightFrameData::GetClosestOpponent(const FootballerController& inController) const {
    // The index comes from the cache, so it is as old as the last CalculateCacheData, and negative
    // if nobody was found.
    int index = GetDataCache(inController).closestOpponentIndex;
    return index < 0 ? nullptr : &footballers[1 - inController.team][index];
}

bool HighlightFrameData::IsMarkedForSubstitution(FootballerHandle inFootballer) const {
    // Later orders have to be ignored: a match that is played again has all its orders from the start.
    auto orders = GetSaveData().strategyOrderController.GetPendingOrders<SubstitutionOrder>(timeStamp);
    return std::ranges::any_of(orders, [&](const auto& inOrder) {
        return inOrder->teamID == inFootballer.team && inOrder->targetDatabaseID == inFootballer.id;
    });
}

void HighlightFrameData::CalculateCacheData() {
    for (int team = 0; team < 2; team++)
        CalculateOffsideLine(team);
    // Has to come before CalculateFootballersCache, which gets its distances from this table.
    CalculateDistances();
    for (int team = 0; team < 2; team++)
        CalculateFootballersCache(team);
}

void HighlightFrameData::CalculateOffsideLine(int inTeam) {
    // Starts at the halfway line, which it never passes: with outfield players at 0.6 and 0.7 it
    // stays 0.5, with one at 0.3 it becomes 0.3. For an inverted team it runs the other way, from
    // 0.5 up.
    Fix line = 0.5;
    bool isInverted = IsInvertedPitchPosition(inTeam);
    for (const FootballerController& controller : footballers[inTeam]) {
        if (controller.playerData.IsOutOfTheMatch() || controller.IsGoalKeeper()) continue;
        line = isInverted ? FixMath::Max(line, controller.position.x)
                          : FixMath::Min(line, controller.position.x);
    }
    mOffsideLine[inTeam] = line;
}

void HighlightFrameData::CalculateDistances() {
    std::array<FixVec2, 2 * teamSize> positions;
    for (size_t i = 0; i < positions.size(); i++)
        positions[i] = footballers[i / teamSize][i % teamSize].position;
    // Each pair is measured once and stored both ways; the entry of a footballer with himself
    // isn't written.
    for (size_t i = 0; i < positions.size(); i++)
        for (size_t j = i + 1; j < positions.size(); j++)
            mDistances[i][j] = mDistances[j][i] = FixVec2::PitchDistance(positions[i], positions[j]);
}

void HighlightFrameData::CalculateFootballersCache(int inTeam) {
    const Team& team = footballers[inTeam];
    const Team& opponents = footballers[1 - inTeam];
    // The mentality of the opponents counts, since they do the pressing.
    const Pressing& pressing = GetPressing(teamData[1 - inTeam]->GetMentalityID());
    for (int i = 0; i < teamSize; i++) {
        FootballerDataCache cache;
        cache.distanceToBall = FixVec2::PitchDistance(ballController.position, team[i].position);
        Fix pressure;
        for (int8_t j = 0; j < teamSize; j++) {
            const FootballerController& opponent = opponents[j];
            Fix distance = GetDistance(team[i], opponent);
            if (distance <= cache.distanceToClosestOpponent) {
                cache.distanceToClosestOpponent = distance;
                cache.closestOpponentIndex = j;
            }
            Fix range = opponent.modifiedPressuringDistance * pressing.reach;
            // Also keeps a range of 0 out of the division below.
            if (distance >= range) continue;
            Fix stat = opponent.GetStat01();
            // Falls off evenly with the distance: a stat of 0.8 at a quarter of the range adds 0.8
            // - 0.2 = 0.6.
            pressure += stat - stat * (distance / range);
        }
        // A sum of 0.6 becomes 0.24 if the opponents have mentality 0, and (0.6 + 0.1) * 2 = 1.4,
        // cut to 1, if they have mentality 4.
        pressure = (pressure + pressing.extra) * pressing.strength;
        cache.opponentPressure01 = FixMath::Min(pressure, 1);
        mFootballersCache[inTeam][i] = cache;
    }

    // Among equals the last one counts, here and for the ball's target.
    Fix best = Fix::MaxValue;
    for (int i = 0; i < teamSize; i++) {
        Fix distance = GetDataCache(team[i]).distanceToBall;
        if (distance > best) continue;
        best = distance;
        mClosestFootballerToBall[inTeam] = i;
    }
    mClosestToBallTarget[inTeam] = -1;
    // A ball low enough to be controlled has no such footballer: the index stays -1.
    if (ballController.height <= SimDesignData::canControlMaxHeight) return;
    best = Fix::MaxValue;
    for (int i = 0; i < teamSize; i++) {
        Fix distance = Pitch::DistanceSqrMagnitude(team[i].position, ballController.targetPosition);
        if (distance > best) continue;
        best = distance;
        mClosestToBallTarget[inTeam] = i;
    }
}

Fix HighlightFrameData::GetActualTimeStamp() const {
    // Until the second half starts, secondHalfStart has to lie beyond the time stamp.
    if (timeStamp < halfTimeStamps.secondHalfStart) return timeStamp - halfTimeStamps.firstHalfStart;
    // If the second half starts at 48, a time stamp of 50 gives 47.
    return halfTime + timeStamp - halfTimeStamps.secondHalfStart;
}

int HighlightFrameData::GetGoals() const {
    int goals = 0;
    for (const FootballerController* controller : allFootballers)
        goals += controller->playerData.goalsScored;
    return goals;
}

int HighlightFrameData::GetGoalDelta(int inTeam) const {
    // The count of the other team's goals starts at the largest number, so nearly every difference wraps
    // around. Shots are tuned with that.
    uint32_t goals[] = {INT32_MAX, INT32_MAX};
    goals[inTeam] = 0;
    for (int team = 0; team < 2; team++)
        for (const FootballerController& controller : footballers[team])
            goals[team] += controller.playerData.goalsScored;
    // At 2 goals to 1 this is 2 - 2147483648, so -2147483646.
    return static_cast<int>(goals[inTeam] - goals[1 - inTeam]);
}

bool HighlightFrameData::PlayerRequiresWin() const {
    int lead = 0;
    bool isBuffed = false;
    for (int team = 0; team < 2; team++) {
        bool isPlayerTeam = GetClub(team).isPlayerTeam;
        if (isPlayerTeam) isBuffed = GetClub(team).isMatchBuffed;
        for (const FootballerController& controller : footballers[team])
            lead += isPlayerTeam ? controller.playerData.goalsScored : -controller.playerData.goalsScored;
    }
    // True for a draw as well: 1:1 gives a lead of 0. Without a player's team isBuffed stays
    // false.
    return isBuffed && lead < 1;
}

float HighlightFrameData::GetPossession01ForTeam(int inTeam) const {
    uint32_t own = possession[inTeam], other = possession[1 - inTeam];
    // Also with no possession at all, which would otherwise be 0 / 0.
    if (other == 0) return 1;
    return static_cast<float>(own) / static_cast<float>(own + other);
}

// First the time left, then the full time. The other mentalities have no clock of their own: they
// get 0 with a half-time tactic and 15 without.
HighlightFrameData::MentalityTimer HighlightFrameData::GetMentalityTimer(int inMentality, int inTeam) const {
    const HalfTimeTacticEntry* tactic = teamData[inTeam]->GetHalfTimeTactic();
    switch (inMentality) {
    case 0:
        return {mAttackMentalityTime[inTeam],
                tactic ? Fix(tactic->attackDuration) : SimDesignData::defaultAttackMentalityTime};
    case 4:
        return {mDefenseMentalityTime[inTeam],
                tactic ? Fix(tactic->defenceDuration) : SimDesignData::defaultDefencekMentalityTime};
    default:
        return tactic ? MentalityTimer{0, 0} : MentalityTimer{15, 15};
    }
}

int HighlightFrameData::GetSuggestedSub(int inTeam, int inFootballerId,
                                        std::span<const int32_t> inSubstitutes) const {
    const FootballerController* footballer =
        GetFootballer({static_cast<int8_t>(inTeam), static_cast<int16_t>(inFootballerId)});
    if (!footballer) return -1;
    FootballerPosition position =
        teamData[inTeam]->GetFormationData(footballer->playerData.formationPosition).slotPosition;
    // -1 is also the answer if all are injured or there are none.
    int best = -1;
    bool canBestPlay = false;
    for (int32_t id : inSubstitutes) {
        const MatchFootballer& substitute = GetClub(inTeam).GetFootballer(id);
        if (substitute.fitness == MatchFootballer::Fitness::Injured) continue;
        bool canPlay = substitute.CanPlay(position);
        // One who can play there beats one who can't; among equals the last in the list wins. With
        // can't, can, can't, can it is the fourth.
        if (canBestPlay && !canPlay) continue;
        best = id;
        canBestPlay = canPlay;
    }
    return best;
}
