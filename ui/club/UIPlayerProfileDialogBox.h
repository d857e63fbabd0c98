/*
 * Declares the dialog for a manager's club, which Open fills and may fill again for another club
 * while answers for the earlier one are still on their way.
 */
#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIDialogBox.h"

class ScrollView;
class Team;
class UIPlayerStatsData;
class UITeamData;

// A manager, who may be a bot, and their club.
class UIPlayerProfileDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPlayerProfileDialogBox, UIDialogBox, teamData, allTimeStats, addFriendContainer,
              normalAddFriendContainer, inviteSentContainer, addFriendButton, viewStadiumButton,
              viewStadiumContainers, loadingContainer, loadedContainer, profileScroll)

    Required<UITeamData> teamData;
    Required<UIPlayerStatsData> allTimeStats;
    Ref<Object> addFriendContainer, normalAddFriendContainer, inviteSentContainer;
    Ref<Button> addFriendButton;
    Ref<Button> viewStadiumButton;
    std::vector<Ref<Object>> viewStadiumContainers;
    // Shown in turn: the first from Open on, the second once OnTeamReady has the team.
    Ref<Object> loadingContainer, loadedContainer;
    Ref<ScrollView> profileScroll;

    void OnStart() override;
    // The name is the one under which the club was listed.
    void Open(const std::string& inPlayFabID, const std::string& inTeamName);

private:
    void OnTeamReady(Team& inTeam);
    void OnAddFriendButton();
    void OnViewStadiumButton();

    // Callbacks compare this with the id they captured, to ignore answers for an earlier club.
    std::string mPlayfabID;
    // Replaces the name in the team's record, unless it is empty.
    std::string mTeamName;
};
