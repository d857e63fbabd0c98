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

// A competition's card in the hub: what the user is at in it, what he can do there now, and what it can win
// him. All is read from the competition's record; what he asks for goes through the league manager.
class UILeagueWidgetBase : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;
    CLASS_ENUM(State, None = -1,
               PreTournament, // he plays no match soon: the way in, and when it begins
               Fixture,       // his next match
               Winner, KnockedOut,
               ResultsAvailable, // of a match that he has missed
               ClaimRewards,     // it is over for him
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
    Ref<Object> followContainer; // the way to the draw for who plays no match in it
    std::vector<Ref<Label>> playButtonLabels;

    std::vector<Ref<Object>> containersForWhenKnockout, containersForWhenNotKnockout; // whether he is out
    // For the league that nobody can enter: whether he is among those whom it takes, and his place there
    Ref<Label> qualifyingContainer, currentQualificationLabel;
    Ref<Object> notQualifyingContainer;
    Ref<Label> knockedOutRoundLabel, revealRoundLabel, knockedOutText;
    Ref<Label> nextCupTimer, timeToNextMatchLabel, tomorrowLabel;
    Ref<GridList> rewardsGrid; // to be collected
    Ref<GridList> prizeGrid;   // what each round brings
    std::vector<Ref<Object>> VIPDisableContainers;
    Ref<Object> notifyMeContainer; // for who has switched notifications off
    Ref<Button> notifyMeButton;

    void Setup();
    State GetState() const { return mState; }
    PlayStatus GetPlayStatus() const { return mPlayStatus; }
    void SetState(State inState);

    static PreCompetitionState GetPreCompetitionState(Competition inCompetition);
    // For who is led here from elsewhere to do just that.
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
    bool OnlyWatches() const; // the best, among whom he is not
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
