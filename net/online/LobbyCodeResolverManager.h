#pragma once
// Finds the game server of a lobby by its code, in a table of the backend.

#include "net/framework/Utility.h"
#include "net/online/ClientError.h"
#include "net/online/LobbyCodeData.h"
#include "platform/base/Ref.h"

#include <functional>

class LobbyCodeResolverManager : public Referable {
public:
    struct Request {
        std::string lobbyCode;
        std::string gameVersion;
        std::function<void(const LobbyCodeEntry&)> onComplete;
        std::function<void(Error)> onError;
    };

    explicit LobbyCodeResolverManager(Utility::Clock inClock) : mClock(inClock) {}

    // Asks three times before it gives up. False while it is looking for another lobby.
    bool Resolve(Request inRequest);
    void OnUpdate();
    void Stop() { mIsRunning = false; }

private:
    void ReadTitleData();
    void OnTitleData(std::shared_ptr<LobbyCodeData> inData);
    bool TryResolveClusterCode(const LobbyCodeData& inData);
    void Fail(Error inError);

    const Utility::Clock mClock;
    Request mRequest;
    bool mIsRunning = false;
    int mAnswerAwaited = 0; // the number of the open request; 0 for none
    int mQuestions = 0;
    int mRetriesLeft = 0;
    int64_t mNextTryMS = 0;
    std::shared_ptr<LobbyCodeData> mCache; // the last table that was useful
    int64_t mCachedMS = 0;
};
