#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "competitions/MediaDatabases.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class Label;
class Person;
class Rectangle;
class Sprite;
class UICompetitionsData;
class UIPlayerData;
class UIPortraitWidget;

// A post: what somebody has written about the club, and who it was. It may offer the way into a cup.
class UITweetEntry : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UITweetEntry, Component, tweetDescription, senderName, senderType, senderFollowers,
              senderHandle, senderPicture, companyIcon, portraitWidget, footballerData, companyContainer,
              followersContainer, fromContainer, joinCupContainer, joinButton, competitionsData)

    Required<Label> tweetDescription;
    Required<Label> senderName, senderType, senderFollowers, senderHandle;
    Required<Rectangle> senderPicture;
    Required<Image> companyIcon;
    Required<UIPortraitWidget> portraitWidget; // of a fan or the stadium's builder
    Required<UIPlayerData> footballerData;     // or of a footballer
    Ref<Object> companyContainer;              // or the sign of a company
    Ref<Object> followersContainer;            // where the sender has any
    Ref<Object> fromContainer;                 // all about the sender
    Ref<Object> joinCupContainer;              // replaces it in an offer to join a cup
    Ref<Button> joinButton;
    Ref<UICompetitionsData> competitionsData;

    void Setup(const ParsedTweetData& inTweet);
    void SetupForJoinCompetition();
    // The user has tapped the join button, but the match isn't closed yet.
    bool IsJoinCommandPending() const { return mJoinButtonClicked && mCompetition != Competition::Count; }
    void JoinCompetition() const; // leads to the cup and enters it
    void OnJoinButton();

protected:
    void Created() override;

private:
    void ShowSender(const TweetsDatabase::TweetData& inTweet);
    void ShowCompany(const Sprite& inSign);
    void ShowPerson(const Person& inPerson, CriteriaEnum::Criteria inWho);
    void ShowFollowers(int32_t inCount);

    bool mJoinButtonClicked = false;
    Competition mCompetition = Competition::Count;
};
