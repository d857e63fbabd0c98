/*
 * Describes what the game sends and gets back for events, news and posts. Requests build on
 * RequestBase and carry ids or a match report, while results carry blocks of user data and finance
 * changes by shared pointer. Several calls share one record, so changing a struct changes the
 * contract of the calls named above it. Each struct repeats its fields in its RECORD or
 * DERIVED_RECORD line, and a new field has to be added in both places.
 */
#pragma once
// Events, news and posts.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "match/session/MatchHistoryEntry.h"

// Declaring the name is enough here because std::shared_ptr can hold an incomplete type. Code that
// reads through the pointer needs the full definition.
struct ParsedTweetData;
struct ReducedNewsDataEntry;

namespace PlayFabInterfaces {

// For RequestCollectUnclaimRewards, RequestEventBuyback and RequestJoinEvent.
struct RequestEventInteraction : RequestBase {
    std::string uniqueID;
    std::string eventID;
    DERIVED_RECORD(RequestEventInteraction, RequestBase, uniqueID, eventID)
};

// For DebugResetCurrentEvent, DebugRestartEvent, RequestEventBuyback and RequestJoinEvent.
struct EventInteractionResult {
    // Both pointers start null, so check each before reading through it.
    std::shared_ptr<EventsUserData> eventsUserData;
    std::shared_ptr<FinanceModifyResult> financesResult;
    RECORD(EventInteractionResult, eventsUserData, financesResult)
};

// For RequestClaimEventMatchReward and RequestUnlockEventPremium.
struct RequestEventMatchInteraction : RequestBase {
    std::string uniqueID;
    std::string eventID;
    // An unset match looks the same as match 0.
    int32_t match = 0;
    DERIVED_RECORD(RequestEventMatchInteraction, RequestBase, uniqueID, eventID, match)
};

// Unlike the event requests above, this one carries no eventID; the sender gives uniqueID, match
// and matchID.
struct RequestEventOnMatchEnd : RequestBase {
    std::string uniqueID;
    int32_t match = 0;
    // A report that leaves this unset counts as a loss, so the sender must set it for another
    // outcome.
    MatchHistoryEntry::Result playerResult = MatchHistoryEntry::Result::Lose;
    std::shared_ptr<MatchHistoryEntry> history;
    std::string matchID;
    DERIVED_RECORD(RequestEventOnMatchEnd, RequestBase, uniqueID, match, playerResult, history, matchID)
};

// Inherits eventsUserData and financesResult, so code that handles an EventInteractionResult can
// take this too.
struct EventMatchInteractionResult : EventInteractionResult {
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<PlayerUserData> playerUserData;         // a match also counts for objectives
    std::shared_ptr<FreeRewardUserData> freeRewardUserData; // and for the free pack
    DERIVED_RECORD(EventMatchInteractionResult, EventInteractionResult, teamCustomisationUserData,
                   footballerPackUserData, squadUserData, playerUserData, freeRewardUserData)
};

// For DebugRequestOnMatchEnd, DebugResetCurrentEvent and DebugRestartEvent.
struct DebugEventMatchInteraction : RequestBase {
    std::string uniqueID;
    // False until set, which leaves a win to be asked for explicitly.
    bool isWin = false;
    DERIVED_RECORD(DebugEventMatchInteraction, RequestBase, uniqueID, isWin)
};

// For RequestClaimNewsCompensation and RequestReadNews.
struct RequestNewsFunction : RequestBase {
    std::string newsID;
    DERIVED_RECORD(RequestNewsFunction, RequestBase, newsID)
};

// For RequestClaimNewsCompensation.
struct NewsFunctionResult {
    std::shared_ptr<ReducedNewsDataEntry> newsDataEntry;
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    RECORD(NewsFunctionResult, newsDataEntry, financesResult, squadUserData, footballerPackUserData)
};

struct RequestRecordTweetSeen : RequestBase {
    std::shared_ptr<ParsedTweetData> tweet;
    DERIVED_RECORD(RequestRecordTweetSeen, RequestBase, tweet)
};

}
