#pragma once
// Drives one match from the minute that is shown: makes frames ahead of it, and makes them anew for an order
// that comes late. This one works within the call; the session has the one that works on a thread of its own.

#include "match/simulation/MatchHighlightData.h"
#include "platform/base/RandomUtility.h"

#include <atomic>

class SimulationManager {
public:
    explicit SimulationManager(std::shared_ptr<MatchHighlightSaveData> inSaveData);
    virtual ~SimulationManager() = default;
    SimulationManager(const SimulationManager&) = delete;
    SimulationManager& operator=(const SimulationManager&) = delete;

    // The display clock, in match minutes.
    float GetCurrentTime() const { return mCurrentTime; }
    void SetCurrentTime(float inTime) { mCurrentTime = inTime; }
    // Before the clock moves on: what happened since then is checked below.
    void UpdatePreviousTime() { mPreviousTime = Fix::FromFloat(mCurrentTime); }

    // There are frames to show, and nothing is left to catch up with.
    virtual bool IsReadyToContinue();
    // With each step of the clock. Afterwards the match is up to date.
    virtual void Calculate();
    // Whether all orders have a part in what there is to see.
    virtual bool HasAllOrders() const { return true; }
    // Nothing goes on in the background any more. What has been made stays.
    virtual void OnMatchEnd() {}
    // After it the match is only asked for what has happened: of its frames the last ones stay.
    void ReleaseMatch();
    // For developers: the next calculation makes the whole match, whatever the clock says.
    void SkipMatch() { mIsSkipped = true; }

    // Frames newer than the order are made anew. Orders made on this device get a number.
    void AddOrder(std::shared_ptr<BaseStrategyOrder> inOrder, bool inSetID);

    // What screens read. It holds until the next calculation; a copy holds for ever and costs little.
    const SimulatedMatch& GetMatch() const { return *mMatch; }
    FramePtr GetCurrentFrame() const { return mMatch->GetFrame(Fix::FromFloat(mCurrentTime)); }
    // In the current frame; null without one.
    std::shared_ptr<const SimulationTeamData> GetLatestTeamData(int inTeam) const;
    MatchHighlightSaveData& GetSaveData() const { return *mSaveData; }

    // The first event since the clock's last step that slows the match down and is not among those already
    // announced. The clock goes back to it.
    std::optional<SimulationData> HasPausableEvent(std::span<const SimulationData> inTriggered);
    // Whether something has happened since then for which a user who skips ahead wants to stop.
    bool CancelSkip() const;

    // Cards and minor injuries that the match will bring to a team, drawn at kick-off. They are orders to be
    // added, so the match's own chance has no part in them.
    using Orders = std::vector<std::shared_ptr<BaseStrategyOrder>>;
    Orders CalculateMatchCards(int inTeam, SeededRandom& ioRandom = RandomUtility::GlobalRandom()) const;
    Orders CalculateMatchInjuries(int inTeam, bool inIsForced = false,
                                  SeededRandom& ioRandom = RandomUtility::GlobalRandom()) const;
    // For developers: somebody of the team is injured now. Null if everybody is already.
    std::shared_ptr<BaseStrategyOrder> ForceMatchInjuries(PlayerData::Injury inInjury, int inTeam) const;

protected:
    virtual void OnAddOrder(std::shared_ptr<BaseStrategyOrder> inOrder);

    // Makes the frames of a tenth of a minute. False once they reach five minutes ahead of the clock.
    bool Simulate();
    // Drops the frames after the order and returns the minute from which the match goes on.
    Fix Rewind(const BaseStrategyOrder& inOrder);
    SimulatedMatch GetSimulated() const { return mFrames.GetMatch(); }
    MatchHighlightData& GetFrames() { return mFrames; }
    void SetMatch(std::shared_ptr<const SimulatedMatch> inMatch, Fix inRewoundTo);

    std::atomic<float> mCurrentTime = 0;

private:
    std::shared_ptr<MatchHighlightSaveData> mSaveData;
    MatchHighlightData mFrames;
    std::shared_ptr<const SimulatedMatch> mMatch = std::make_shared<SimulatedMatch>();
    Fix mPreviousTime;
    std::atomic<bool> mIsSkipped = false;
};
