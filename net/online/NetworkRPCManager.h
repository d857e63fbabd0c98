#pragma once
// Calls from one player's game to the other's by name, as matches between two phones without a server would
// need them. Nothing uses this: matches use the messages of MatchMessages.h.

#include "platform/base/Bytes.h"
#include "platform/base/Record.h"

#include <map>

class NetworkRPCManager {
public:
    CLASS_ENUM(MethodCalls, SetupMatch, PlayerReady, SyncSimulationTime, StartMatch, StartSecondHalf,
               StartHighlight, RemoveOrder, OnAllPlayersReady, MatchPlayerReady, ResumePlay, EndHighlight,
               AddOrder, AddChatMessage, OnTacticalPauseTriggered, MatchRegularUpdate)

    struct RPCCachedCall {
        MethodCalls methodName = MethodCalls::SetupMatch;
        int32_t ID = 0;
        std::vector<std::string> parameters;
        RECORD(RPCCachedCall, methodName, ID, parameters)
    };

    static constexpr float resendInterval = 0.1f; // seconds

    std::vector<RPCCachedCall> cachedCalls;                 // until they are answered
    std::map<int32_t, std::vector<int32_t>> activatedCalls; // by player

    void Reset();
    static Bytes SendCall(const RPCCachedCall& inCall); // what would be sent
};

struct NetworkMatchRegularUpdate {
    int64_t timeStamp = 0;
    float simulationMatchTime = 0;
    RECORD(NetworkMatchRegularUpdate, timeStamp, simulationMatchTime)
};
