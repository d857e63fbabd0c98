/*
 * Simulates a match frame by frame, each frame built from the one before it, and marks those that
 * belong to a highlight. Generate first releases old frames and then adds new ones until the
 * target time is reached. Going back cuts the list at a frame that still has its data and puts the
 * random generator and the events back to that point, so that the next Generate carries on as if
 * the later frames had never been made.
 */
#include "match/simulation/MatchHighlightData.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

constexpr int keptFrames = 300;      // one frame in this many is kept for good
constexpr int highlightWindow = 500; // frames in which an event can still become a highlight
constexpr int highlightLead = 50;    // frames that have to follow it first

// AfterQuietTime events count only if the last highlight is long enough ago; Always events count
// regardless.
enum class Highlight { Never, AfterQuietTime, Always };

Highlight GetHighlight(MatchEvent inEvent) {
    using enum MatchEvent;
    switch (inEvent) {
    case Shot:
    case ShotOnTarget:
    case GoalKeeperSave:
    case GoalkeeperSweep:
        return Highlight::AfterQuietTime;
    case Woodwork:
    case RedCard:
    case Goal:
    case OnPenaltyHighlight:
    case KickOffHighlight:
    case MinorInjury:
    case MajorInjury:
        return Highlight::Always;
    default:
        return Highlight::Never;
    }
}

SimulatedMatch::Frame MakeEntry(const FramePtr& inFrame) {
    // These values are copied out of the frame because they have to outlast its memory. Outside
    // live play, ball and possession keep their default of -1.
    SimulatedMatch::Frame entry{.data = inFrame, .randomSampleAmount = inFrame->randomSampleAmount};
    if (inFrame->playState->playType == MatchEvent::LiveMatch) {
        entry.ball = inFrame->ballController.position.x;
        entry.possession = static_cast<int8_t>(inFrame->ballController.possessionTeam);
    }
    return entry;
}

}

MatchHighlightData::MatchHighlightData(std::shared_ptr<MatchHighlightSaveData> inSaveData)
    : mSaveData(std::move(inSaveData)) {}

void MatchHighlightData::Generate(Fix inCurrentTime, Fix inTargetTime) {
    if (mFrames.IsEmpty()) MakeFirstFrame();
    if (GetMaxTimeStep() > inTargetTime) return;
    constexpr Fix shownAgain = 5; // minutes
    ReleaseBefore(FixMath::Min(inCurrentTime, GetMaxTimeStep()) - shownAgain);
    // At least one frame is made, even if the newest one is exactly at the target time.
    do {
        SimulateFrame();
        MarkHighlights(inCurrentTime);
    } while (GetMaxTimeStep() < inTargetTime);
}

void MatchHighlightData::MakeFirstFrame() {
    HighlightFrameData* frame;
    FramePtr holder = mPool->Take(frame);
    // The memory may still hold an earlier frame, so the setup has to come before anything reads
    // from it.
    frame->SetupFirstFrame(*mSaveData);
    AnyPlayState state = frame->playState;
    state->OnEnter(*frame);
    frame->playState = state;
    frame->OnAnyTeamOrdersApplied();
    frame->OnExit();
    mFrames.Add(MakeEntry(holder));
}

void MatchHighlightData::SimulateFrame() {
    const FramePtr previous = mFrames.Last().data;
    if (!previous) throw std::logic_error("Trying to simulate the match with an invalid frame.");
    HighlightFrameData* frame;
    FramePtr holder = mPool->Take(frame);

    // Only the steps below may draw random numbers. A draw anywhere else would change the course of the
    // match.
    MatchRandom& random = mSaveData->random;
    random.SetLocked(true);
    // The generator must stand where the previous frame left it. If something drew in between, a
    // match that goes back to that frame could not repeat the same course.
    if (random.SampleCount() != previous->randomSampleAmount)
        throw std::logic_error("Sample Count Changed betwen frame start and end");
    frame->StartFrame(*previous, *mSaveData);
    random.SetLocked(false);

    frame->OnStart();
    // The teams take turns in moving first.
    int first = frame->frameCount % 2 ? 0 : 1;
    for (int team : {first, 1 - first}) {
        for (FootballerController& controller : frame->footballers[team]) {
            if (controller.playerData.IsOutOfTheMatch())
                controller.position = {SimDesignData::outOfMatchPosition, SimDesignData::outOfMatchPosition};
            else
                controller.OnUpdate(*frame);
        }
    }
    frame->OnSimUpdate();
    frame->ballController.OnUpdate(*frame);
    frame->playState->OnUpdate(*frame);
    frame->RecordKickOffHighlights();
    if (frame->playState->GoToNextState(*frame)) {
        // The next state is entered while the frame still holds the old one, and replaces it only
        // afterwards.
        AnyPlayState next = frame->playState->GetNextState(*frame);
        frame->playState->OnExit(*frame);
        next->OnEnter(*frame);
        frame->playState = std::move(next);
    }
    frame->OnExit();
    // The entry copies values out of the frame, so this has to follow every step that changes it.
    mFrames.Add(MakeEntry(holder));
}

void MatchHighlightData::ReleaseBefore(Fix inTime) {
    // mReleased only moves forward here, so no frame is visited twice. Frames 0, 300, 600 and so
    // on keep their data, and since frame 0 is among them, there is something to go back to for
    // any time.
    for (; mReleased < mFrames.Size() && SimulatedMatch::GetTimeStamp(mReleased) < inTime; mReleased++)
        if (mReleased % keptFrames != 0) mFrames.Change(mReleased).data = {};
}

void MatchHighlightData::MarkHighlights(Fix inCurrentTime) {
    int size = mFrames.Size();
    const HighlightFrameData& newest = *mFrames.Last().data;
    for (int i = 0; i < newest.GetEventCount(); i++) {
        Highlight highlight = GetHighlight(mSaveData->highlightData[newest.GetFirstEvent() + i].matchEvent);
        if (highlight != Highlight::Never)
            mHighlightEvents.push_back({size - 1, highlight == Highlight::Always});
    }
    mWindowStart = std::max(mWindowStart, size - highlightWindow);
    std::erase_if(mHighlightEvents,
                  [&](const HighlightEvent& inEvent) { return inEvent.frame < mWindowStart; });

    bool isQuiet = inCurrentTime - mLastHighlightTime > SimDesignData::highlightTimeInterval;
    bool isFound = std::ranges::any_of(mHighlightEvents, [&](const HighlightEvent& inEvent) {
        // An event counts once 50 frames have followed it: with 1000 frames, one in frame 949 does
        // and one in frame 950 does not yet. A shot that comes too soon after a highlight stays in
        // the list and may still count later, until the window leaves it behind.
        return inEvent.frame < size - highlightLead && (inEvent.isAlways || isQuiet);
    });
    if (!isFound) return;
    // Marks from the start of the window, but only frames after the clock, as the others have been
    // shown already. With 1000 frames and a clock far behind, these are frames 500 to 999.
    for (int i = std::max(mWindowStart, SimulatedMatch::GetIndexBefore(inCurrentTime + Fix::Epsilon) + 1);
         i < size; i++) {
        mFrames.Change(i).isHighlight = true;
        mLastHighlightTime = FixMath::Max(mLastHighlightTime, SimulatedMatch::GetTimeStamp(i));
    }
    // The next highlight starts after this one, so its frames and events are not used again.
    mWindowStart = size;
    mHighlightEvents.clear();
}

Fix MatchHighlightData::RemoveFramesNewerThan(Fix inTime) {
    if (mFrames.IsEmpty()) return inTime;
    // Adding Epsilon makes this the last frame at or before the time, not strictly before it.
    int last = std::clamp(SimulatedMatch::GetIndexBefore(inTime + Fix::Epsilon), 0, mFrames.Size() - 1);
    // Released frames cannot be continued from. If frame 750 was released, this goes back to 600,
    // and the caller gets that earlier time.
    while (last > 0 && !mFrames[last].data)
        last--;
    mFrames.Cut(last + 1);
    mReleased = std::min(mReleased, last + 1);
    mWindowStart = last + 1;
    mHighlightEvents.clear();

    // Starts again from the seed and moves on to the count stored with the last frame, so that the
    // same numbers are drawn from here.
    mSaveData->random = MatchRandom(mSaveData->inputs->randomSeed);
    mSaveData->random.UpdateSamples(mFrames.Last().randomSampleAmount);
    mSaveData->highlightData.RemoveNewerThan(GetMaxTimeStep());
    return GetMaxTimeStep();
}

Fix MatchHighlightData::RestoreFrames(const FrameList& inFrames, Fix inTime) {
    mFrames = inFrames;
    // The restored list has been through the releasing already, so only frames made from now on
    // are looked at.
    mReleased = mFrames.Size();
    return RemoveFramesNewerThan(inTime);
}

Fix MatchHighlightData::GetMaxTimeStep() const {
    return mFrames.IsEmpty() ? 0 : SimulatedMatch::GetTimeStamp(mFrames.Size() - 1);
}
