#pragma once

#include "competitions/LeagueUserData.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"

class Button;
class GridList;
class Image;
class Label;
class Rectangle;
class UICompetitionsData;
class UIFinancesButton;
class UIFixtureEntry;

// A competition's card in the hub: how far the user is, what they can do there now, and what they can win. It
// reads the competition's record, and passes the user's requests to the league manager.
class UILeagueWidgetBase : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;
    CLASS_ENUM(State, None = -1,
               PreTournament, // no match soon: offers to enter, and counts down to the start
               Fixture,       // the user's next match
               Winner, KnockedOut,
               ResultsAvailable, // of a match that the user has missed
               ClaimRewards,     // the competition is over for the user
               FriendsLobby, FriendsCanceled, FriendsRemoved, LoadingNewData)
    CLASS_ENUM(PlayStatus, None = -1, Now, Tomorrow, UnkownOpponent)

    COMPONENT(UILeagueWidgetBase, Component, competition, competitionsData, stateContainers,
              preCompetitionStateContainers, playContainers, nextFixture, matchResultsFixture,
              enterCompetitionButton, entryFeeContainers, entryRewardContainer, entryRewardText,
              entryRewardSprite, playButton, revealResultsButton, collectEntryRewardButton,
              collectRewardsButton, VIPMoreInfoButton, viewDrawButtons, followContainer, viewPrizesButtons,
              playButtonLabels, containersForWhenKnockout, containersForWhenNotKnockout, qualifyingContainer,
              notQualifyingContainer, currentQualificationLabel, knockedOutRoundLabel, revealRoundLabel,
              knockedOutText, nextCupTimer, timeToNextMatchLabel, tomorrowLabel, rewardsGrid, prizeGrid,
              VIPDisableContainers, notifyMeContainer, notifyMeButton)

    Competition competition = Competition::Cup;
    Required<UICompetitionsData> competitionsData;
    std::vector<Ref<Object>> stateContainers;               // by State
    std::vector<Ref<Object>> preCompetitionStateContainers; // by PreCompetitionState
    std::vector<Ref<Object>> playContainers;                // by PlayStatus
    Required<UIFixtureEntry> nextFixture, matchResultsFixture;

    Ref<UIFinancesButton> enterCompetitionButton;
    std::vector<Ref<Object>> entryFeeContainers;
    Ref<Object> entryRewardContainer; // the pack that entering brings
    Ref<Label> entryRewardText;
    Ref<Image> entryRewardSprite;
    Ref<Button> playButton, revealResultsButton, collectEntryRewardButton, collectRewardsButton,
        VIPMoreInfoButton;
    std::vector<Ref<Button>> viewDrawButtons, viewPrizesButtons;
    Ref<Object> followContainer; // leads to the draw if the user has no match in it
    std::vector<Ref<Label>> playButtonLabels;

    std::vector<Ref<Object>> containersForWhenKnockout, containersForWhenNotKnockout; // out, still in
    // For the Elite League, which is joined by qualifying: whether the user qualifies, and their place in
    // that ranking
    Ref<Label> qualifyingContainer, currentQualificationLabel;
    Ref<Object> notQualifyingContainer;
    Ref<Label> knockedOutRoundLabel, revealRoundLabel, knockedOutText;
    Ref<Label> nextCupTimer, timeToNextMatchLabel, tomorrowLabel;
    Ref<GridList> rewardsGrid; // to be collected
    Ref<GridList> prizeGrid;   // what each round brings
    std::vector<Ref<Object>> VIPDisableContainers;
    Ref<Object> notifyMeContainer; // shown while notifications are off
    Ref<Button> notifyMeButton;

    void Setup();
    State GetState() const { return mState; }
    PlayStatus GetPlayStatus() const { return mPlayStatus; }
    void SetState(State inState);

    static PreCompetitionState GetPreCompetitionState(Competition inCompetition);
    // For users who followed an offer to enter.
    void AutoEnterCompetition() { OnEnterCompetition(); }

    virtual void OnPlayButton();
    virtual void OnViewDrawButton();
    virtual void OnViewPrizeButton();
    virtual void OnRevealResultsButton();
    virtual void OnCollectEntryRewardButton();
    virtual void OnCollectCompetitionRewardButton();

protected:
    void Created() override;
    void Destroyed() override { mOnRefresh.End(); }

private:
    bool OnlyWatches() const; // true for the Elite League if the user isn't in it
    void ShowQualification();
    void SetCompetitionStatus();
    void ShowFixture(const MatchData& inNext);
    void ShowOutcome(bool inIsChampion);
    void SetPreCompetitionState();
    void SetupEntryFee();
    void SetPlayStatus(PlayStatus inStatus);
    void ShowPlayWindow();
    void ShowRewards();
    void ShowPrizes();
    void CountDown(TimeSpan inTime, const Ref<Label>& inLabel);
    void OnEnterCompetition();

    std::shared_ptr<CompetitionDataBase> mCompetitionData;
    State mState = State::None;
    PlayStatus mPlayStatus = PlayStatus::None;
    Ref<Rectangle> mMoneyReward, mInfluenceReward; // where they are shown
    Subscription mOnRefresh;
};
