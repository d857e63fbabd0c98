#pragma once

#include "competitions/TweetManager.h"
#include "platform/base/DateTime.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/framework/UIScreen.h"

#include <glm/vec2.hpp>

class Animator;
class Button;
class Image;
class Label;
class StadiumScene;
class UIStadiumColourCustomization;
class UIStadiumConversionWidget;
class UIStadiumData;
class UIStadiumEditLocation;
class UIStadiumFreeCashWidget;
class UIStadiumGroupSelection;
class UIStadiumRegionSelectionWidget;
class UIStadiumUpgradeCameraPanel;
class UIStadiumUpgradeCompleteWidget;
class UIStadiumUpgradeCosmeticsPanel;
class UIStadiumUpgradeLocationsPanel;
class UIStadiumUpgradePreviewPanel;
class UIStadiumUpgradeStandSelect;

// The stadium builder: the user's own stadium, and below it a panel for each kind of change. Whatever a panel
// previews on the stadium is undone if the user leaves it without a purchase.
class StadiumUpgradeScreen : public UIScreen {
public:
    CLASS_ENUM(State, Main, UpgradeStadium, ChangeLandscape, ChangeColours, Renovation, UpgradeStand, Empty,
               Video, ImageCapture, Cosmetics)

    COMPONENT(StadiumUpgradeScreen, UIScreen, stateObjects, bakingImageContainer, bakingImage,
              bakingImageAnimator, stadiumData, stadiumRegionLabel, stadiumLevelLabel, trainingInfoContainer,
              standSelectPanel, upgradeStandPanel, completePanel, cashWidget, colorPanel, locationsPanel,
              editLocation, cosmeticsPanel, cameraPanel, previewPanel, reigonSelectionWidget,
              conversionWidget, landscapeButton, pitchButton, cosmeticsModeButton, imageCaptureModeButton,
              cameraModeButton, reigonSelectButton, reigonLockedContainer, detailsButton, viewLikesButton,
              likeAnimator)

    std::vector<Ref<Object>> stateObjects; // by State
    Ref<Object> bakingImageContainer;
    Required<Image> bakingImage; // the stadium as it was
    Required<Animator> bakingImageAnimator;
    Required<UIStadiumData> stadiumData;
    Ref<Label> stadiumRegionLabel;
    std::vector<Ref<Label>> stadiumLevelLabel; // how many stadiums the club has
    Ref<Object> trainingInfoContainer;         // shown if further seats bring training slots
    Required<UIStadiumUpgradeStandSelect> standSelectPanel;
    Required<UIStadiumGroupSelection> upgradeStandPanel;
    Required<UIStadiumUpgradeCompleteWidget> completePanel;
    Required<UIStadiumFreeCashWidget> cashWidget;
    Required<UIStadiumColourCustomization> colorPanel;
    Required<UIStadiumUpgradeLocationsPanel> locationsPanel;
    Required<UIStadiumEditLocation> editLocation; // around locationsPanel
    Required<UIStadiumUpgradeCosmeticsPanel> cosmeticsPanel;
    Required<UIStadiumUpgradeCameraPanel> cameraPanel;
    Required<UIStadiumUpgradePreviewPanel> previewPanel;
    Required<UIStadiumRegionSelectionWidget> reigonSelectionWidget;
    Required<UIStadiumConversionWidget> conversionWidget;
    Ref<Button> landscapeButton, pitchButton, cosmeticsModeButton, imageCaptureModeButton, cameraModeButton,
        reigonSelectButton, detailsButton, viewLikesButton;
    Ref<Animator> likeAnimator;
    Ref<Object> reigonLockedContainer; // in place of that button while something is being built

    // For developers, as long as the program runs
    static inline bool ignoreUpgradeLevels = false, ignoreLocationUnlocks = false, ignorePitchUnlocks = false,
                       useSequenceCamera = false; // while no panel is open

    // Set on the way here by the tab or from home: the stadium's income is then offered first.
    static inline bool doAutoCashPopUp = false;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    UIManager::NavigationResult OnBackButton() override;

    State GetState() const { return mState; }
    void SetState(State inState, bool inBackButton);
    void ShowMainPanel() { SetState(State::Main, false); }
    // Shows what people write about a change; closing that leads back here.
    static void ShowPost(SourceEnum::Source inSource);
    void ShowUpgradePanel(Direction inDirection, bool inLevelUp);
    void Refresh(); // after a change has been stored
    void Revert();  // drops a choice that wasn't confirmed
    void LookAtStand(Direction inDirection);
    StadiumScene* GetStadiumScene() const; // null if there is none

private:
    static void FetchNewLocations();
    bool IsCovered() const; // by the regions, or by the panel for a finished stand
    void ShowNewLikes(const std::function<void()>& inOnComplete);
    void OnReigonSelectButton();
    void ShowDetails();
    void ClosePanel(State inState);
    void OpenPanel(State inState, bool inBackButton);
    void SetCamera(State inState);
    void HoldPicture();
    Routine SwipePicture();
    void SelectTappedStand();
    void CheckForBuildJobs();
    void OnJobsChecked(bool inStadiumChanged, bool inLevelIncreased);

    State mState = State::Main;
    bool mIsLookLeftOpen = false; // with a choice that isn't built
    bool mAreColoursLeftOpen = false;
    bool mIsLandLeftOpen = false;
    bool mIsCheckingForJobsProcessing = false;
    DateTime mNextCheck; // after the backend found nothing finished
    glm::vec2 mPressedAt{0};
    Subscription mOnMakingLand, mOnLandShown;
};
