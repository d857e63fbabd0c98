#pragma once

#include "competitions/FriendsUserData.h"
#include "ui/competitions/UILeagueWidgetBase.h"

class UIFriendTournamentData;

// The card of one of the user's slots for tournaments among friends. A free slot offers a new tournament; a
// taken one shows how far the user is and what they can do there.
class UILeagueWidgetFriends : public Component {
public:
    using State = UILeagueWidgetBase::State;

    COMPONENT(UILeagueWidgetFriends, Component, emptySlotContainer, inProgressContainer, stateContainers,
              createTournamentButton, tournamentData, currentRoundLabels, nextFixture, matchResultsFixture,
              playContainers, waitContainers, timeToNextMatchLabel, playButton, viewDrawButtons, quitButtons,
              viewLobbyButton, revealResultsButton, waitingForPlayersLabel, outcomeLabel, championLabel,
              endLabel, viewDrawLabels, hostContainers)

    Required<Object> emptySlotContainer, inProgressContainer;
    std::vector<Ref<Object>> stateContainers; // by State
    Required<Button> createTournamentButton;
    Required<UIFriendTournamentData> tournamentData;
    std::vector<Ref<Label>> currentRoundLabels;
    Required<UIFixtureEntry> nextFixture, matchResultsFixture;
    std::vector<Ref<Object>> playContainers, waitContainers; // by whether the user can play now
    Required<Label> timeToNextMatchLabel;
    Required<Button> playButton, viewLobbyButton, revealResultsButton;
    std::vector<Ref<Button>> viewDrawButtons, quitButtons;
    std::vector<Ref<Label>> viewDrawLabels; // a league has a table
    Required<Label> waitingForPlayersLabel;
    std::vector<Ref<Label>> outcomeLabel; // shown once the tournament is over for the user
    Required<Label> championLabel;        // the winner, if it isn't the user
    std::vector<Ref<Label>> endLabel;     // whether it was cancelled or the user was removed
    std::vector<Ref<Object>> hostContainers;

    void Setup(std::shared_ptr<FriendsLeagueData> inData);
    bool CanPlay() const; // now

protected:
    void Created() override;

private:
    State FindState() const;
    void ShowFixture(const MatchData& inNext);
    void ShowOutcome();

    std::shared_ptr<FriendsLeagueData> mLeagueData;
    State mState = State::None;
};
