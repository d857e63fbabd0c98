#pragma once

#include "Code/Criteria/Generated/SourceEnum.h"
#include "app/BaseGameManager.h"

#include <functional>

// What fans and media write about the club.
class TweetManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // Shows a post about what has happened, then goes on. There is no screen for posts yet.
    static void ShowTweet(SourceEnum::Source /*inSource*/, const std::function<void()>& inOnContinue) {
        inOnContinue();
    }
};
