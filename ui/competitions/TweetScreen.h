#pragma once

#include "Code/Criteria/Generated/SourceEnum.h"
#include "competitions/Shown.h"
#include "ui/framework/UIScreen.h"

class Animator;
class Button;
class Label;
class UICompetitionsData;
class UINewspaperEntry;
class UITweetEntry;

// One post about the club, on a screen of its own. After a match it is shown while the club's screens are
// loading: a change to another screen is held back until the user continues.
class TweetScreen : public UIScreen {
public:
    CLASS_ENUM(TweetScreenMode, PostMatchTweet, FrontEndTweet, PostCompetitionMatchTweet,
               PostEndSeasonMatchTweet, PostFriendMatchTweet, PostEventMatchTweet)
    using Action = std::function<void()>;

    COMPONENT(TweetScreen, UIScreen, tweetEntry, tweetAnimator, additionalTweetButton,
              additionalTweetButtonLabel, newspaperEntry, fullScreenContinueButton, competitionsData)

    Required<UITweetEntry> tweetEntry;
    Ref<Animator> tweetAnimator;
    Ref<Button> additionalTweetButton;
    Ref<Label> additionalTweetButtonLabel;
    Ref<UINewspaperEntry> newspaperEntry;
    Ref<Button> fullScreenContinueButton;          // behind the post
    Required<UICompetitionsData> competitionsData; // what was played; not between matches

    static void Show(TweetScreenMode inMode, Action inOnComplete = nullptr);
    // For posts between matches. During the tutorial `inOnContinue` is called at once. `inAdditionalAction`
    // belongs to the button beside Continue.
    static void ShowTweet(Action inOnContinue, const ParsedTweetData& inTweet,
                          TweetScreenAdditionalAction inButton = TweetScreenAdditionalAction::Count,
                          Action inAdditionalAction = nullptr);

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    bool AllowScreenChange(Action inOnAllowScreenChange) override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    using Sources = std::vector<SourceEnum::Source>;

    void SetMode(TweetScreenMode inMode);
    bool TryOfferCup();
    ParsedTweetData PickPostMatchTweet();
    void ShowNewspaper();
    void ShowCompetition();
    Routine JoinCup();
    // Calls `inGoOn` once `inIsReady` is true, but not in the first seconds. The screen change that follows
    // is held back until the user has read the post.
    Routine Advance(std::function<bool()> inIsReady, Action inGoOn);
    void SetContinue(bool inIsReady);
    void AskForStoreReview() const;
    bool SkipAnimation();

    TweetScreenMode mMode = TweetScreenMode::FrontEndTweet;
    Action mOnContinue;
    Action mOnAdditionalButton;
    Action mOnContinueButton; // the screen change that was held back
    bool mShowContinueButton = true;
    bool mDidPlayerWinLastMatch = false;
};
