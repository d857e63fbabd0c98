/*
 * Registers the records of calls by name between two games, forgets kept calls and turns one into
 * bytes.
 */
#include "net/online/NetworkRPCManager.h"

#include "net/framework/SerializerAPI.h"

RECORD_TYPE(NetworkRPCManager::RPCCachedCall)
RECORD_TYPE(NetworkMatchRegularUpdate)

void NetworkRPCManager::Reset() {
    cachedCalls.clear();
    activatedCalls.clear();
}

Bytes NetworkRPCManager::SendCall(const RPCCachedCall& inCall) {
    Bytes bytes;
    SerializerAPI::Serialize(inCall, bytes);
    return bytes;
}
