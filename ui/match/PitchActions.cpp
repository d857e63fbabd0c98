/*
 * Feeds events of the simulated match into a list and lets sparks fly to counters. The manager's
 * OnUpdate collects the events that have come due, queues those of the chosen team and hands one
 * at a time to an entry. Entries and particles come from pools that grow when none is free: Setup
 * marks one as taken, and the end of its animation or flight frees it again.
 */
#include "ui/match/PitchActions.h"

#include "club/Team.h"
#include "data/NumberFormat.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Methods.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchEventPing.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

COMPONENT_TYPE(PitchActionEntry)
COMPONENT_METHOD(PitchActionEntry, OnAnimationFinished)
COMPONENT_TYPE(PitchActionManager)
COMPONENT_TYPE(UIPitchActionParticle)
COMPONENT_TYPE(UIPitchActionParticleWidget)
COMPONENT_TYPE(UIPitchActionStatEntry)

namespace {

// The first free one, or else a new copy.
template <class T> T& FindReady(std::vector<Ref<T>>& ioPool, T& inPrefab) {
    // The caller has to run Setup on the result before it asks again, as only that makes IsReady
    // false; otherwise the same one is handed out twice.
    for (auto& each : ioPool)
        if (each->IsReady()) return *each;
    Object& prefab = inPrefab.GetObject();
    return *ioPool.emplace_back(prefab.CopyTo(*prefab.Parent()).template Get<T>());
}

// Never overshoots: 10 away with a step of 3 it goes 0.3 of the way, and within one step it lands
// exactly on the target. That also keeps a distance of zero out of the division.
glm::vec2 MoveTowards(glm::vec2 inFrom, glm::vec2 inTo, float inStep) {
    float distance = glm::distance(inFrom, inTo);
    return distance <= inStep ? inTo : glm::mix(inFrom, inTo, inStep / distance);
}

}

// The list

void PitchActionEntry::Setup(const SimulationData& inData, bool inHasText) {
    GetObject().SetActive(true);
    // The newest entry becomes the first child, ahead of older ones still seen.
    GetObject().SetSiblingIndex(0);
    mIsReady = false;
    const Colour& colour = CurrentMatch::FindTeam(inData.team)->GetTeamColor(false);
    backingColor->SetColour(colour);
    eventName->SetColour(UIColors::GetLightOrDarkColor(colour));
    eventName->SetText(inHasText ? MatchEventPing::GetName(inData.matchEvent) : "");
    animator->PlayAgain();
}

void PitchActionEntry::OnAnimationFinished() {
    mIsReady = true;
    GetObject().SetActive(false);
}

void PitchActionManager::Created() { prefab->GetObject().SetActive(false); }

void PitchActionManager::Setup(int inTeamIndex) {
    mTeamIndex = inTeamIndex;
    // Setting the same mode again empties the queue and moves mTime to the present, so events of
    // the former team aren't shown.
    SetMode(mMode);
}

void PitchActionManager::SetMode(Mode inMode) {
    mMode = inMode;
    mDataToPlay.clear();
    if (CurrentMatch::IsActive()) mTime = CurrentMatch::Get().GetCurrentTime();
}

void PitchActionManager::OnUpdate() {
    constexpr float minutesAhead = 0.1f, secondsBetween = 0.4f;
    // While the list is hidden mTime stands still. Once it is seen again, all events since then
    // are gone through, but PlayAction keeps just the latest few.
    if (!GetObject().IsActiveWithParents()) return;
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    float end = CurrentMatch::Get().GetCurrentTime() + minutesAhead;
    int last = match.FindEvent(Fix::FromFloat(end));
    // The end of this range is the start of the next, so while the clock runs forward no event is
    // taken twice: up to 12.1 now, from 12.1 with the next frame.
    for (int i = match.FindEvent(Fix::FromFloat(std::exchange(mTime, end))); i < last; i++)
        PlayAction(match.events[i]);
    if (mTimer >= 0) {
        mTimer -= Clock::FrameSeconds();
    } else if (!mDataToPlay.empty()) {
        GetEntry().Setup(mDataToPlay.front(), mMode == Mode::Text);
        // Removed only after Setup, which reads the front by reference.
        mDataToPlay.pop_front();
        mTimer = secondsBetween;
    }
}

// Only events that have a name for users.
void PitchActionManager::PlayAction(const SimulationData& inData) {
    // In a match that is played within a minute the list would otherwise fall far behind.
    constexpr size_t mostWaiting = 3;
    // Events without a team are left out even if both teams are shown, since an entry takes its
    // colour from the team.
    if (inData.team < 0 || (mTeamIndex >= 0 && inData.team != mTeamIndex)) return;
    if (MatchEventPing::GetName(inData.matchEvent).empty()) return;
    mDataToPlay.push_back(inData);
    if (mDataToPlay.size() > mostWaiting) mDataToPlay.pop_front();
}

PitchActionEntry& PitchActionManager::GetEntry() { return FindReady(mEntries, *prefab); }

// Sparks

void UIPitchActionParticleWidget::Created() { prefab->GetObject().SetActive(false); }

void UIPitchActionParticleWidget::SetupParticle(const Team* inTeam, glm::vec2 inStart, glm::vec2 inTarget,
                                                std::function<void()> inOnComplete) {
    FindReady(mParticles, *prefab).Setup(inTeam, inStart, inTarget, std::move(inOnComplete));
}

void UIPitchActionParticle::Setup(const Team* inTeam, glm::vec2 inStart, glm::vec2 inTarget,
                                  std::function<void()> inOnComplete) {
    GetObject().SetActive(true);
    mReady = false;
    mTimer = 0;
    mTargetPosition = inTarget;
    mDistanceTotal = glm::distance(inStart, inTarget);
    // One place for each backing, so that Step can use the same index for both.
    mCurrentPositions.assign(backings.size(), inStart);
    mOnCompleteAction = std::move(inOnComplete);
    if (inTeam) GameUtility::SetColor(coloredBackings, inTeam->GetTeamColor(false));
    for (auto& backing : backings)
        backing->SetPosition(inStart);
    if (animator) animator->PlayAgain();
}

void UIPitchActionParticle::Step() {
    // The head at index 0 is read below, so there has to be at least one backing.
    if (mReady || mCurrentPositions.empty()) return;
    mTimer += Clock::FrameSeconds();
    float scale = Rectangle::Of(GetObject()).WorldScale().x;
    float left = glm::distance(mCurrentPositions[0], mTargetPosition);
    float way = mDistanceTotal > 0 ? std::clamp(1 - left / mDistanceTotal, 0.0f, 1.0f) : 1;
    // Places are in device pixels but speeds in layout units, hence the scale. Halfway, with the
    // default speeds, it is 225 units a second, or 450 pixels at a scale of 2.
    float step = (startSpeed + (endSpeed - startSpeed) * way) * scale * Clock::FrameSeconds();
    for (size_t i = 0; i < mCurrentPositions.size(); i++) {
        // Each part of the tail waits for its turn: with a delay of 1 s, the part at index 2 sets
        // off after 2 s.
        if (i > 0 && mTimer <= static_cast<float>(i) * delayForTrail) continue;
        mCurrentPositions[i] = MoveTowards(mCurrentPositions[i], mTargetPosition, step);
        backings[i]->SetPosition(mCurrentPositions[i]);
    }
    // The flight ends when the head is within one layout unit of the target; the tail is not
    // waited for.
    if (glm::distance(mCurrentPositions[0], mTargetPosition) >= scale) return;
    mReady = true;
    GetObject().SetActive(false);
    // Taken out of the member before the call, so it runs once, and it may start a new flight with
    // this same particle, which is already free.
    if (auto complete = std::exchange(mOnCompleteAction, nullptr)) complete();
}

// A counter

void UIPitchActionStatEntry::Setup(MatchEvent inEvent, const Colour& inBackingColor, int inEventCount) {
    mStatValue = inEventCount;
    header->SetText(MatchEventPing::GetName(inEvent));
    statValue->SetText(GameUtility::FormatMatchStat(inEventCount));
    backing->SetColour(inBackingColor);
    for (Label* label : {header.Find(), statValue.Find()})
        label->SetColour(UIColors::GetLightOrDarkColor(inBackingColor));
}

void UIPitchActionStatEntry::IncrementStatValue() {
    // Counts on from the number given to Setup: after 4 it shows 5.
    statValue->SetText(std::to_string(++mStatValue));
    animator->Play("NumberUpAnim");
}
