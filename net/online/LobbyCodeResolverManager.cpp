/*
 * Looks up the game server for one lobby code at a time, in a table read from the backend. Resolve
 * only notes the request; OnUpdate answers it from the cached table or asks for a new one, and
 * OnTitleData ends it or sets the time of the next try. While `mAnswerAwaited` isn't 0, a question
 * is out and OnUpdate waits.
 */
#include "net/online/LobbyCodeResolverManager.h"

#include "net/framework/LogsAPI.h"
#include "platform/base/RecordJson.h"
#include "platform/kits/backend/BackendKit.h"

#include <algorithm>

RECORD_TYPE(LobbyCodeEntry)
RECORD_TYPE(LobbyCodeData)

namespace {

constexpr int retries = 3;
constexpr int64_t retryIntervalMS = 2000, maxCacheDurationMS = 900'000;
constexpr size_t clusterCodeLength = 2;

}

const LobbyCodeEntry* LobbyCodeData::SearchForLobbyCode(std::string_view inClusterCode) const {
    // Entries that lack one of the two addresses are passed over, as if the code were unknown.
    auto found = std::ranges::find_if(
        data, [&](const LobbyCodeEntry& entry) { return entry.IsValid() && entry.code == inClusterCode; });
    return found != data.end() ? &*found : nullptr;
}

bool LobbyCodeResolverManager::Resolve(Request inRequest) {
    if (mIsRunning) return false;
    mRequest = std::move(inRequest);
    mIsRunning = true;
    mAnswerAwaited = 0;
    mRetriesLeft = retries;
    mNextTryMS = mClock();
    return true;
}

void LobbyCodeResolverManager::OnUpdate() {
    if (!mIsRunning || mAnswerAwaited || mClock() < mNextTryMS) return;
    // Too short to have the letters that name the server.
    if (mRequest.lobbyCode.size() < clusterCodeLength)
        return Fail(Error::ResolverAPI_Timeout_ClusterCodeNotFound);
    if (mCache && mClock() - mCachedMS >= maxCacheDurationMS) mCache = nullptr;
    // A cached table without the code doesn't end the request; the table is read again.
    if (!mCache || !TryResolveClusterCode(*mCache)) ReadTitleData();
}

void LobbyCodeResolverManager::ReadTitleData() {
    std::string key = std::string(LobbyCodeData::titleDataKey) + "_" + mRequest.gameVersion;
    // The answer to a request that was given up is ignored.
    auto answer = [self = Ref(*this), question = mAnswerAwaited = ++mQuestions](auto inRead) {
        if (self && self->mIsRunning && self->mAnswerAwaited == question) self->OnTitleData(inRead());
    };
    BackendKit::Get().GetTitleData(
        {key},
        [=](const BackendKit::Texts& texts) {
            // Handed over as a function, so that an answer nobody waits for isn't even parsed.
            answer([&]() -> std::shared_ptr<LobbyCodeData> {
                auto text = texts.find(key);
                if (text == texts.end()) return nullptr;
                try {
                    return FromJsonText<LobbyCodeData>(text->second, JsonForm::Stored);
                } catch (const std::exception& error) {
                    LogsAPI::Print(LogsLevel::Error, error.what());
                    return nullptr;
                }
            });
        },
        [=](const PlayFabError&) { answer([] { return std::shared_ptr<LobbyCodeData>(); }); });
}

void LobbyCodeResolverManager::OnTitleData(std::shared_ptr<LobbyCodeData> inData) {
    mAnswerAwaited = 0;
    // Only a table that has the code replaces the cache. OnUpdate has checked the length of the
    // lobby code, so the subtraction can't wrap.
    if (inData && inData->SearchForLobbyCode(
                      mRequest.lobbyCode.substr(mRequest.lobbyCode.size() - clusterCodeLength))) {
        mCache = inData;
        mCachedMS = mClock();
        TryResolveClusterCode(*inData);
    } else if (--mRetriesLeft == 0) {
        // The third failed try is the last, after two waits of 2 seconds. The error depends on
        // that try alone: a table without the code, or no table.
        Fail(inData ? Error::ResolverAPI_Timeout_ClusterCodeNotFound
                    : Error::ResolverAPI_Timeout_PlayfabDataNotAvailable);
    } else {
        mNextTryMS = mClock() + retryIntervalMS;
    }
}

bool LobbyCodeResolverManager::TryResolveClusterCode(const LobbyCodeData& inData) {
    const LobbyCodeEntry* entry =
        inData.SearchForLobbyCode(mRequest.lobbyCode.substr(mRequest.lobbyCode.size() - clusterCodeLength));
    if (!entry) return false;
    // Ended before the callback, which may then call Resolve again. That would overwrite the
    // request, so the callback is moved out first, and the entry is passed as a copy.
    mIsRunning = false;
    auto onComplete = std::move(mRequest.onComplete);
    onComplete(LobbyCodeEntry(*entry));
    return true;
}

void LobbyCodeResolverManager::Fail(Error inError) {
    // As after success, the callback comes last and may start a new request.
    mIsRunning = false;
    auto onError = std::move(mRequest.onError);
    onError(inError);
}
