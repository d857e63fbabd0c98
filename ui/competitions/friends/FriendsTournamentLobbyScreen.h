#pragma once

#include "competitions/FriendsUserData.h"
#include "ui/framework/UIScreen.h"

#include <functional>

class Animator;
class Button;
class GridList;
class Label;
class Toggle;
class UICompetitionsData;
class UITeamData;

// A tournament by its name and its kind: "Sunday Cup", "Cup, Knockout".
class UIFriendTournamentData : public Component {
public:
    COMPONENT(UIFriendTournamentData, Component, nameLabel, typeLabel, competitionsData)
    std::vector<Ref<Label>> nameLabel;
    std::vector<Ref<Label>> typeLabel;
    Ref<UICompetitionsData> competitionsData; // for the look

    void Setup(const FriendsLeagueSharedData& inData);
};

// A user who takes part or is invited, or a bot that will join.
class UITournamentPlayerEntry : public Component {
public:
    COMPONENT(UITournamentPlayerEntry, Component, invitedContainer, regularContainer, botContainer,
              clubContainer, hostContainer, kickPlayerButton, teamData, numberLabel, revealAnimator)
    std::vector<Ref<Object>> invitedContainer, regularContainer; // before and after accepting the invitation
    std::vector<Ref<Object>> botContainer, clubContainer;
    Ref<Object> hostContainer;
    Ref<Button> kickPlayerButton; // for the host, to remove anybody else
    Ref<UITeamData> teamData;
    Ref<Label> numberLabel;
    Ref<Animator> revealAnimator;

    // Null is a bot.
    void Setup(const LeagueInvite* inInvite, const FriendsLeagueData& inData, int32_t inIndex);

protected:
    void Created() override;

private:
    std::string mTournamentID, mPlayfabID;
    bool mWasInvited = false;
};

// Shown before a tournament among friends starts: who takes part, and ways to invite others. The host starts
// it, and can fill it up with bots.
class FriendsTournamentLobbyScreen : public UIScreen {
public:
    COMPONENT(FriendsTournamentLobbyScreen, UIScreen, playerGridList, cancelLeagueButton, shareInviteButton,
              copyInviteLinkButton, leaveLeagueButton, invitePlayerButton, fillWithBotsToggle, botsLabel,
              teamInvitedsLabel, tournamentUIData, hostOnlyContainers, guestOnlyContainers,
              inviteFriendEntryContainer)
    Required<GridList> playerGridList; // of UITournamentPlayerEntry
    Required<Button> cancelLeagueButton, shareInviteButton, copyInviteLinkButton, leaveLeagueButton,
        invitePlayerButton;
    Required<Toggle> fillWithBotsToggle;
    Ref<Label> botsLabel; // how many bots would join, or how many clubs are needed to start
    Required<Label> teamInvitedsLabel;
    Required<UIFriendTournamentData> tournamentUIData;
    std::vector<Ref<Object>> hostOnlyContainers, guestOnlyContainers;
    Ref<Object> inviteFriendEntryContainer; // shown to users who may invite others

    static void Open(const std::shared_ptr<FriendsLeagueData>& inData);
    // Asks first where the user gives something up. A lobby closes with its host.
    static void Leave(const FriendsLeagueData& inData, std::function<void()> inThen);
    void Setup(std::shared_ptr<FriendsLeagueData> inData);
    void Refresh(); // call it when new data have arrived

    bool CanStartLeague(const FriendsLeagueData& inData) const;
    int32_t GetBotCount() const;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    void OnRefreshButton() override;
    UIManager::NavigationResult OnContinueButton() override; // starts it
    bool IsOutdated() const override;

private:
    void GoToTournament();
    std::string GetBotsText() const; // or how many clubs are needed to start
    void MakeLink(std::function<void(const std::string& text)> inThen);

    std::shared_ptr<FriendsLeagueData> mTournamentData;
};
