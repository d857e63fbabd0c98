#pragma once
// What fans and media write about the club, and when the player reads it.

#include "Code/Criteria/Generated/SourceEnum.h"
#include "career/BaseGameManager.h"
#include "competitions/TweetsUserData.h"
#include "platform/base/Event.h"

#include <functional>

class UIScreen;

class TweetManager : public BaseGameManager {
public:
    using Source = SourceEnum::Source;
    using Action = std::function<void()>;

    void OnStart() override;

    // Shows a post about what has happened, then goes on. Without one it goes on at once.
    static void ShowTweet(Source inSource, Action inOnContinue);
    void TweetShown(); // the next one at the home screen has to wait

    bool HasPost() const;              // asked in each frame
    std::string GetLatestPost() const; // empty if there is none
    // Of several changes between two matches only the first is worth a post. False if there is none.
    bool ShowCaptainChangedTweet();

    // After a match, at most one post every ten minutes. False if there is nothing to say.
    bool CheckOnHomeScreenEnter();

private:
    void OnScreenChange(UIScreen* inScreen);
    bool ShowTrophies();
    void ChooseSubject();
    void ShowTweetOnce(Source inSource);

    std::shared_ptr<TweetsUserData> mTweetUserData;
    std::optional<ParsedTweetData> mLatestPost; // of this session
    double mLastCheckTimestamp = 0;             // game seconds
    int32_t mCachedTeamOVR = 0;
    bool mCaptainChangedTweetShown = false;
    Subscription mScreenChange;
};
