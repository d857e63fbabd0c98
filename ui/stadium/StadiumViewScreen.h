#pragma once

#include "ui/framework/UIScreen.h"

#include <functional>

class Button;
class Label;
class Team;
class Toggle;
class UIClubDetailsData;
class UITeamData;

// Another club's stadium, to look around and to like.
class StadiumViewScreen : public UIScreen {
public:
    CLASS_ENUM(Mode, RegularCam, AnimatedCam)

    COMPONENT(StadiumViewScreen, UIScreen, teamData, clubDetails, actionButton, loadingContainer,
              likeStadiumToggle, cameraModeToggles, nextButton, playfabID, autoTest)

    Required<UITeamData> teamData;
    Required<UIClubDetailsData> clubDetails;
    Required<Button> actionButton; // leaves
    Ref<Object> loadingContainer;
    Required<Toggle> likeStadiumToggle;
    std::vector<Ref<Toggle>> cameraModeToggles; // by Mode
    Ref<Button> nextButton;                     // for developers, who visit many in a row
    Ref<Label> playfabID;
    bool autoTest = false; // shows them the next one by itself

    // Call it before the screen is shown. Without an action the screen leads home.
    void SetupScene(const std::string& inPlayFabID, std::function<void()> inOnExitAction);

    static void EnterDebugMode(std::vector<std::string> inIDs);

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;

private:
    void OnNextButton();
    Routine ShowNextSoon();
    std::function<void()> IfStillHere(void (StadiumViewScreen::*inStep)());
    void OnTeamReady(Team& inTeam);
    void OnStadiumLoaded();
    void OnLikeToggle(bool inIsOn);
    void ShowLikes();
    void OnActionButton();
    void SendLike(); // if there is one
    void Leave();

    std::string mTargetPlayfabID;
    std::function<void()> mOnExitAction;
    Ref<Team> mTeam;
    std::vector<std::string> mDebugIDs; // still to be visited, the next one last
};
