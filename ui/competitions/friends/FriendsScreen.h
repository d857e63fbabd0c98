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

// A place for a tournament among friends, in the row above their cards.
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

// Whom the user plays with: their tournaments, and the way to a match against one of them.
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
    Ref<Object> fewFriendsContainer; // what each one that comes would bring
    Ref<Label> onlineLabel;
    Required<Button> challengeFriendButton; // to all of them
    Required<Button> addFriendButton;
    Required<TextInput> codeInputField; // of a match that somebody has opened
    Required<Button> joinButton;
    Ref<Object> collectRewardContainer; // for a friend who has come by the user's link

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnRefreshButton() override;

private:
    void Setup();
    void ShowFriends();
    void ShowMissedResults();
    void AskForNotifications();

    bool mIsPlaced = false; // it opens on the first tournament, and then stays where the user has left it
};
