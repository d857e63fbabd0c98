#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class PageCarousel;
class TextInput;
class Toggle;
class UICompetitionsData;
struct FriendsLeagueData;

// A tab for a tournament among friends, or for a new one, above the cards of the tournaments.
class UITournamentToggleEntry : public Component {
public:
    COMPONENT(UITournamentToggleEntry, Component, toggle, tournamentNameLabel, emptySlotContainer,
              playNowContainer, hostOnlyContainer, competitionData)
    Required<Toggle> toggle;
    Required<Label> tournamentNameLabel;
    Ref<Object> emptySlotContainer, playNowContainer;
    Ref<Object> hostOnlyContainer; // on those that the user has set up
    Ref<UICompetitionsData> competitionData;

    void Setup(const FriendsLeagueData* inData, int32_t inIndex, bool isPlayable);
};

// The user's friends: tournaments with them, and challenges to a match.
class FriendsScreen : public UIScreen {
public:
    COMPONENT(FriendsScreen, UIScreen, tournamentsContainer, toggleGrid, tournamentEntryGrid, scrollRect,
              friendsGrid, friendsContainer, noFriendsContainer, fewFriendsContainer, onlineLabel,
              challengeFriendButton, addFriendButton, codeInputField, joinButton, collectRewardContainer)

    Required<Object> tournamentsContainer;  // below the friends until there is a tournament
    Required<GridList> toggleGrid;          // of UITournamentToggleEntry
    Required<GridList> tournamentEntryGrid; // of UILeagueWidgetFriends
    Required<PageCarousel> scrollRect;
    Required<GridList> friendsGrid; // of UIFriendEntry: who was there last
    std::vector<Ref<Object>> friendsContainer;
    Ref<Object> noFriendsContainer;
    Ref<Object> fewFriendsContainer; // shows the reward for each new friend
    Ref<Label> onlineLabel;
    Required<Button> challengeFriendButton; // to a list of all friends
    Required<Button> addFriendButton;
    Required<TextInput> codeInputField; // of a match that somebody has opened
    Required<Button> joinButton;
    Ref<Object> collectRewardContainer; // a reward for a friend who has joined by the user's link

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    void OnRefreshButton() override;

private:
    void Setup();
    void ShowFriends();
    void ShowMissedResults();
    void AskForNotifications();

    bool mIsPlaced = false; // the first tournament is only selected once; later the user's choice stays
};
