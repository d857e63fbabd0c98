#pragma once

#include "backend/PushNotifications.h"
#include "platform/scene/Routine.h"
#include "ui/framework/UIDialogBox.h"

#include <memory>

class Animator;
class GridList;
class Label;
class ReceivedNotification;
class UICompetitionsData;
class UIFixtureEntry;
class UIFriendTournamentData;
class UITeamData;

// A friend request. The answers are sent once all requests in the list have one.
class UIFriendInviteNotificationEntry : public Component {
public:
    CLASS_ENUM(State, Unresolved, Accepted, Rejected)
    COMPONENT(UIFriendInviteNotificationEntry, Component, teamData, addButton, declineButton,
              buttonsContainer, addedContainer, rejectedContainer)
    Required<UITeamData> teamData;
    Required<Button> addButton, declineButton;
    Required<Object> buttonsContainer, addedContainer, rejectedContainer;

    void Setup(std::shared_ptr<ReceivedNotification> inNotification);
    void SetState(State inState);
    bool IsResolved() const { return mState != State::Unresolved; }
    void ApplyState();

protected:
    void Created() override;

private:
    std::shared_ptr<ReceivedNotification> mNotification;
    State mState = State::Unresolved;
};

// Requests and messages from other users: to play, to join a tournament, to become friends. Short messages
// appear as a banner, which closes by itself or by a swipe.
class UIPushNotificationDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPushNotificationDialogBox, UIDialogBox, titleText, acceptButton, declineButton, acceptLabel,
              descriptionLabel, teamData, fullScreenNotificationContainer, smallNotificationContainer,
              smallNotificationAnimator, questionContainers, competitionContainer, competitionsData,
              fixtureEntry, friendlyMatchFixtureEntry, roundLabel, timerLabels, leagueInviteNotification,
              tournamentData, slotsFullContainer, tournamentTogglesGrid, leaveCompetitionButton,
              friendInvitesContainer, friendsNotificationsGrid, multipleInvitesContainer, acceptAllButton,
              rejectAllButton)

    Required<Label> titleText;
    std::vector<Ref<Button>> acceptButton, declineButton;
    std::vector<Ref<Label>> acceptLabel, descriptionLabel;
    std::vector<Ref<UITeamData>> teamData; // the sender's club
    Required<Object> fullScreenNotificationContainer, smallNotificationContainer;
    Required<Animator> smallNotificationAnimator; // one state brings the banner in, the other takes it away
    std::vector<Ref<Object>> questionContainers; // not for friend requests, each of which has its own buttons

    // A match of a competition
    Required<Object> competitionContainer;
    Required<UICompetitionsData> competitionsData;
    Required<UIFixtureEntry> fixtureEntry;
    Required<Label> roundLabel, timerLabels;            // how long it can be played
    Required<UIFixtureEntry> friendlyMatchFixtureEntry; // or a match of no competition

    // A tournament among friends. Without a place for it, the user may leave another one.
    Required<Object> leagueInviteNotification, slotsFullContainer;
    Required<UIFriendTournamentData> tournamentData;
    Required<GridList> tournamentTogglesGrid; // of UITournamentToggleEntry
    Required<Button> leaveCompetitionButton;

    // All who want to be friends
    Required<Object> friendInvitesContainer, multipleInvitesContainer;
    Required<GridList> friendsNotificationsGrid; // of UIFriendInviteNotificationEntry
    Required<Button> acceptAllButton, rejectAllButton;

    void OnStart() override;
    void Show(std::shared_ptr<ReceivedNotification> inNotification);
    void Withdraw(); // closes it; answers that were given are still sent
    void OnCloseButton() override;

protected:
    void Step() override;

private:
    using UIDialogBox::Show;
    void ShowMatch();
    void ShowLeague();
    void ShowRequests();
    void LeaveChosen();
    void AnswerAll(UIFriendInviteNotificationEntry::State inState);
    void Answer(bool isAccepted);
    Routine CloseBanner();

    std::shared_ptr<ReceivedNotification> mNotification;
    std::vector<Ref<UIFriendInviteNotificationEntry>> mEntries;
    int32_t mSelectedSlot = -1;
};
