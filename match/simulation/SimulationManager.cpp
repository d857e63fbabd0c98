/*
 * Keeps the simulation of a match a little ahead of its clock and publishes what was made as a
 * snapshot that is replaced, not changed. Calculate makes more frames and publishes them. An added
 * order removes the frames that it affects, and later calls to Calculate make them again with the
 * order in place. The events between the previous and the current time decide whether the clock
 * stops or skipping ends. The last methods create cards and injuries as orders, which they return
 * without adding them.
 */
#include "match/simulation/SimulationManager.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "platform/base/ExtensionMethodsUtility.h"

namespace {

// Events at which the clock stops. MatchEventSet has 64 bits, so a kind with a higher number than
// 63 would not compile here.
constexpr MatchEventSet pausableEvents = {
    MatchEvent::FirstHalfStart, MatchEvent::SecondHalfStart, MatchEvent::SecondHalfEnd,
    MatchEvent::ExtraTime,      MatchEvent::RedCard,         MatchEvent::Goal,
    MatchEvent::Penalty,        MatchEvent::Substitution,    MatchEvent::HalfTimeAction,
    MatchEvent::OutOfPhysical,  MatchEvent::TacticalPauseEnd};
// Events that end skipping. The two sets differ on purpose: a substitution stops the clock but
// does not end skipping, while an injury does the opposite.
constexpr MatchEventSet cancelSkipEvents = {MatchEvent::FirstHalfEnd, MatchEvent::RedCard,
                                            MatchEvent::Goal,         MatchEvent::OnPenaltyHighlight,
                                            MatchEvent::MinorInjury,  MatchEvent::MajorInjury};

// Compares the contents, as a rewound match records its events again.
bool AreSame(const SimulationData& inA, const SimulationData& inB) {
    return inA.timeStamp == inB.timeStamp && inA.team == inB.team && inA.matchEvent == inB.matchEvent &&
           inA.teamOrder == inB.teamOrder && inA.footballer == inB.footballer;
}

// The starters without the goalkeeper, and without injured ones unless inWithInjured.
std::vector<const MatchFootballer*> GetCandidates(const MatchClub& inClub, bool inWithInjured) {
    // The pointers lead into the club's own footballers, so they must not outlive the match
    // inputs.
    std::vector<const MatchFootballer*> result;
    for (int32_t id : inClub.startingEleven) {
        const MatchFootballer& footballer = inClub.GetFootballer(id);
        // Position 0 is the goalkeeper.
        if (footballer.formationPosition == 0) continue;
        if (inWithInjured || footballer.fitness != MatchFootballer::Fitness::Injured)
            result.push_back(&footballer);
    }
    return result;
}

// Removes what it draws, so repeated calls never give the same entry twice. The list must not be
// empty. The rest keeps its order, on which later draws with the same seed depend.
template <class T> T TakeRandom(std::vector<T>& ioList, SeededRandom& ioRandom) {
    int index = RandomUtility::GetRandomRange(0, ExtensionMethodsUtility::Count(ioList) - 1, ioRandom);
    T result = ioList.at(index);
    ioList.erase(ioList.begin() + index);
    return result;
}

std::shared_ptr<AddInjuryOrder> MakeInjury(int inTeam, const MatchFootballer& inFootballer, float inTime,
                                           PlayerData::Injury inInjury) {
    auto order = std::make_shared<AddInjuryOrder>();
    order->teamID = inTeam;
    order->targetFootballerPosition = inFootballer.formationPosition;
    order->injuryTime = inTime;
    order->injuryType = inInjury;
    return order;
}

}

SimulationManager::SimulationManager(std::shared_ptr<MatchHighlightSaveData> inSaveData)
    : mSaveData(std::move(inSaveData)), mFrames(mSaveData) {}

bool SimulationManager::IsReadyToContinue() {
    Calculate();
    return true;
}

void SimulationManager::Calculate() {
    // Normally makes one short piece for each call. While skipping, it goes on until the whole
    // match is made.
    while (Simulate() && mIsSkipped) {
    }
    SetMatch(std::make_shared<SimulatedMatch>(GetSimulated()), Fix::MaxValue);
}

bool SimulationManager::Simulate() {
    constexpr Fix wholeMatch = 110;
    Fix newest = mFrames.GetMaxTimeStep();
    Fix now = mIsSkipped ? newest : Fix::FromFloat(mCurrentTime);
    Fix limit = mIsSkipped ? wholeMatch : now + 5;
    // Adds a tenth of a minute beyond the newest frame, up to five minutes ahead of the clock.
    // With the clock at 30 and the newest frame at 32, the target is 32.1. If the clock has
    // overtaken the frames, the target is a tenth after the clock instead.
    mFrames.Generate(now, FixMath::Min(limit, FixMath::Max(now, newest) + 0.1));
    return mFrames.GetMaxTimeStep() < limit;
}

void SimulationManager::AddOrder(std::shared_ptr<BaseStrategyOrder> inOrder, bool inSetID) {
    // The controller has to know the order first, since the rewinding below looks through its list
    // and resets its orders.
    mSaveData->strategyOrderController.AddOrder(inOrder, inSetID);
    OnAddOrder(std::move(inOrder));
}

void SimulationManager::OnAddOrder(std::shared_ptr<BaseStrategyOrder> inOrder) {
    Fix rewoundTo = Rewind(*inOrder);
    // Publishes the shortened match at once, so that frames made without the order are no longer
    // shown.
    SetMatch(std::make_shared<SimulatedMatch>(GetSimulated()), rewoundTo);
}

Fix SimulationManager::Rewind(const BaseStrategyOrder& inOrder) {
    Fix time = inOrder.GetTimeStamp();
    auto orders = mSaveData->strategyOrderController.GetOrders();
    for (const auto& order : *orders)
        if (!order->IsExecutedInSim() && order->IsExecutedImidiatly())
            time = FixMath::Min(time, order->GetTimeStamp());
    // The result can be earlier than requested, as only frames with data can be continued from.
    // The orders have to be reset to this time and not to the requested one.
    time = mFrames.RemoveFramesNewerThan(time);
    mSaveData->strategyOrderController.OnRecalculate(time.ToFloat());
    Log::Info(fmt::format("({}) On Add Order new sim time: {} Sample Count: {}",
                          NameOf(inOrder.GetOrderType()), time.ToText(), mSaveData->random.SampleCount()));
    return time;
}

void SimulationManager::ReleaseMatch() {
    OnMatchEnd();
    // Has to come before the release, as it still adds frames and needs the newest one.
    Calculate(); // takes what came last
    constexpr Fix shownNow = 0.5;
    mFrames.ReleaseBefore(FixMath::Min(Fix::FromFloat(mCurrentTime), mFrames.GetMaxTimeStep()) - shownNow);
    // The previous snapshot still holds the released frames. Only replacing it lets them return to
    // the pool, where the next line can free them; frames held elsewhere return later.
    SetMatch(std::make_shared<SimulatedMatch>(GetSimulated()), Fix::MaxValue);
    mFrames.FreeReleased();
}

void SimulationManager::SetMatch(std::shared_ptr<const SimulatedMatch> inMatch, Fix inRewoundTo) {
    mMatch = std::move(inMatch);
    // After a rewind, the events from there on are looked at again, as they may have changed.
    // MaxValue leaves the time as it is.
    mPreviousTime = FixMath::Min(mPreviousTime, inRewoundTo);
}

std::shared_ptr<const SimulationTeamData> SimulationManager::GetLatestTeamData(int inTeam) const {
    FramePtr frame = GetCurrentFrame();
    return frame ? frame->teamData.at(inTeam) : nullptr;
}

std::optional<SimulationData>
SimulationManager::HasPausableEvent(std::span<const SimulationData> inTriggered) {
    Fix now = Fix::FromFloat(mCurrentTime);
    for (int i = mMatch->FindEvent(mPreviousTime); i < mMatch->events.Size(); i++) {
        const SimulationData& event = mMatch->events[i];
        if (event.timeStamp > now) break;
        if (!pausableEvents.Contains(event.matchEvent)) continue;
        auto isSame = [&](const SimulationData& inOther) { return AreSame(inOther, event); };
        if (std::ranges::any_of(inTriggered, isSame)) continue;
        // Sets the clock back to the event. If it ran from 30 to 30.4 and a goal fell at 30.2, it
        // stands at 30.2, and events after that are left for later calls.
        mCurrentTime = event.timeStamp.ToFloat();
        return event;
    }
    return {};
}

// Looks at the same span of events as HasPausableEvent, but leaves the clock alone and does not
// know which ones were handled.
bool SimulationManager::CancelSkip() const {
    Fix now = Fix::FromFloat(mCurrentTime);
    for (int i = mMatch->FindEvent(mPreviousTime);
         i < mMatch->events.Size() && mMatch->events[i].timeStamp <= now; i++)
        if (cancelSkipEvents.Contains(mMatch->events[i].matchEvent)) return true;
    return false;
}

SimulationManager::Orders SimulationManager::CalculateMatchCards(int inTeam, SeededRandom& ioRandom) const {
    using namespace SimDesignData;
    Orders orders;
    if (RandomUtility::GetRandom01(ioRandom) >= preMatchCardChance) return orders;
    int count = RandomUtility::GetRandomRange(minYellowCardCount, maxYellowCardCount, ioRandom);
    // Injured footballers are included here, unlike for injuries. There have to be at least
    // startingElevenSubsetCount candidates, since each draw below removes one.
    auto candidates = GetCandidates(mSaveData->inputs->clubs.at(inTeam), true);
    std::vector<const MatchFootballer*> booked;
    for (int i = 0; i < startingElevenSubsetCount; i++)
        booked.push_back(TakeRandom(candidates, ioRandom));
    for (int i = 0; i < count; i++) {
        auto order = std::make_shared<AddCardOrder>();
        order->teamID = inTeam;
        order->cardTime = 10;
        // The cards go only to the group drawn above, not to the whole eleven.
        order->targetFootballerPosition =
            ExtensionMethodsUtility::GetRandomElement(booked, ioRandom)->formationPosition;
        orders.push_back(std::move(order));
    }
    return orders;
}

SimulationManager::Orders SimulationManager::CalculateMatchInjuries(int inTeam, bool inIsForced,
                                                                    SeededRandom& ioRandom) const {
    using namespace SimDesignData;
    Orders orders;
    // The chance is drawn before inIsForced is looked at, so forcing an injury does not shift the
    // random numbers that follow.
    if (RandomUtility::GetRandom01(ioRandom) >= preMatchInjuryChance && !inIsForced) return orders;
    int count = RandomUtility::GetRandomRange(minMinorInjuryCount, maxMinorInjuryCount, ioRandom);
    auto candidates = GetCandidates(mSaveData->inputs->clubs.at(inTeam), false);
    // Each footballer is drawn at most once, so there are fewer injuries than planned if the
    // candidates run out.
    for (; count > 0 && !candidates.empty(); count--) {
        int minute = RandomUtility::GetRandomRange(minInjuryMinute, maxInjuryMinute, ioRandom);
        orders.push_back(MakeInjury(inTeam, *TakeRandom(candidates, ioRandom), static_cast<float>(minute),
                                    PlayerData::Injury::Minor));
    }
    return orders;
}

std::shared_ptr<BaseStrategyOrder> SimulationManager::ForceMatchInjuries(PlayerData::Injury inInjury,
                                                                         int inTeam) const {
    const MatchClub& club = mSaveData->inputs->clubs.at(inTeam);
    std::vector<const MatchFootballer*> candidates;
    // Unlike GetCandidates, this includes the goalkeeper.
    for (int32_t id : club.startingEleven)
        if (club.GetFootballer(id).fitness != MatchFootballer::Fitness::Injured)
            candidates.push_back(&club.GetFootballer(id));
    if (candidates.empty()) return nullptr;
    // Draws from the global generator, so the match seed does not determine who is hit. The injury
    // happens at the clock's present time, and the result is null if every starter is injured
    // already.
    return MakeInjury(inTeam, *TakeRandom(candidates, RandomUtility::GlobalRandom()), mCurrentTime, inInjury);
}
