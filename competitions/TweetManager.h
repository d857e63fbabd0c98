#pragma once
// What fans and media write about the club, and when the user reads it.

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

    // Shows a post about what has happened, then calls the action; at once if there is no post.
    static void ShowTweet(Source inSource, Action inOnContinue);
    void TweetShown(); // delays the next post on the home screen

    bool HasPost() const;              // asked in each frame
    std::string GetLatestPost() const; // empty if there is none
    // Only the first change between two matches gets a post. Returns false for the others.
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
