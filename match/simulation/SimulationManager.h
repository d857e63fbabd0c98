#pragma once
// Simulates one match: makes frames ahead of the minute that is shown, and makes them again for an order that
// comes late. This class works within the call; the session uses SimulationManagerThreaded, which has a
// thread of its own.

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
    // Called before the clock moves on. HasPausableEvent and CancelSkip look at what has happened since.
    void UpdatePreviousTime() { mPreviousTime = Fix::FromFloat(mCurrentTime); }

    // Whether there are frames to show, and nothing is left to catch up with.
    virtual bool IsReadyToContinue();
    // Called with each step of the clock. Afterwards the match is up to date.
    virtual void Calculate();
    // Whether the match that is shown takes all orders into account.
    virtual bool HasAllOrders() const { return true; }
    // Ends all work in the background. What has been simulated stays.
    virtual void OnMatchEnd() {}
    // For a match that is over: keeps its events, but releases all frames except the last ones.
    void ReleaseMatch();
    // For developers: the next calculation makes the whole match, whatever the clock says.
    void SkipMatch() { mIsSkipped = true; }

    // Frames newer than the order are made again. With inSetID the order gets the next number.
    void AddOrder(std::shared_ptr<BaseStrategyOrder> inOrder, bool inSetID);

    // What screens read. The reference is valid until the next calculation; a copy stays valid and costs
    // little.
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

    // Cards and minor injuries that a team will get in the match, drawn at kick-off. They are orders that
    // have to be added, and are independent of the match's own random numbers.
    using Orders = std::vector<std::shared_ptr<BaseStrategyOrder>>;
    Orders CalculateMatchCards(int inTeam, SeededRandom& ioRandom = RandomUtility::GlobalRandom()) const;
    Orders CalculateMatchInjuries(int inTeam, bool inIsForced = false,
                                  SeededRandom& ioRandom = RandomUtility::GlobalRandom()) const;
    // For developers: an order that injures somebody of the team now. Null if everybody is injured already.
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
