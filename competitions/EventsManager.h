#pragma once
// Events, which are tournaments for a limited time, and the club's run in each.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "competitions/EventsUserData.h"

#include <functional>
#include <set>

struct MatchHistoryEntry;

class EventsManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;

    const EventsUserData& GetUserData() const;
    const EventUserData* GetCurrentEvent() const;          // that is being played; null if there is none
    const EventUserData* GetMostRecentActiveEvent() const; // also the one that is about to begin
    std::vector<const EventUserData*> GetPastEventsWithUnclaimedRewards() const;
    static const EventsDatabaseEntry& GetEntry(const EventUserData& inEvent);
    static bool HasVIPPass();

    void GetEventsUserData(Action inCallback);
    void ParseResult(std::shared_ptr<EventsUserData> inRecord);

    // The next match will be one of this run.
    void StartEventMatch(const std::string& inUniqueID, const std::string& inMatchID = {});
    const std::string& GetCurrentMatchID() const { return mCurrentMatchID; }

    // What the events screen shows after a match. ShowPostMatch returns true once for each.
    struct PostMatchData {
        std::string uniqueID;
        bool isWin = false;
    };
    void SetupPostMatchData(const std::string& inUniqueID, bool inIsWin);
    bool ShowPostMatch();
    PostMatchData postMatchData;

    // The backend decides on prices. The callbacks are only called on success; a second tap does nothing.
    void RequestJoinEvent(const std::string& inUniqueID, Action inCallback);
    void RequestEventBuyback(const std::string& inUniqueID, Action inCallback);
    void RequestClaimEventMatchReward(const std::string& inUniqueID, int32_t inMatch, Action inCallback);
    void RequestCollectUnclaimRewards(const std::string& inUniqueID, Action inCallback);
    void RequestUnlockEventPremium(const std::string& inUniqueID, int32_t inMatch, Action inCallback);
    void RequestOnMatchEnd(const std::string& inUniqueID, int32_t inMatch,
                           std::shared_ptr<MatchHistoryEntry> inHistory, const std::string& inMatchID,
                           Action inCallback);

private:
    template <class Answer, class Request>
    void Send(AzureFunction inFunction, const Request& inRequest, Action inCallback);

    std::string mCurrentEventUniqueID;
    std::string mCurrentMatchID;
    bool mShowPostMatch = false;
    std::set<AzureFunction> mRunning;
};
