#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIScreen.h"

class Button;
class Image;
class Label;
class TextInput;
class UIEmblemSelectionEntry;
class UIKitMakerWidget;
class UIKitSelectionEntry;
class UITeamData;
class UITeamEmblemWidget;

// Founds the club of a new career in four steps: kit, emblem, a look at both together, name. Nothing is sent
// before the last step is confirmed.
class CreateTeamScreen : public UIScreen {
public:
    CLASS_ENUM(TeamStep, Kit, Emblem, Reveal, NameYourClub)

    COMPONENT(CreateTeamScreen, UIScreen, containers, pageContainers, emblemSelections, kitSelections,
              uiTeamData, leftKitButton, rightKitButton, kitsPerPage, pipLabel, kitReveal, badge,
              nationalityButton, flag, teamName, invalidNameContainer, invalidNameReason, backButton,
              continueButton, backButtonLabel, continueButtonLabel, inputBlocker)

    std::vector<Ref<Object>> containers, pageContainers; // by TeamStep
    std::vector<Ref<UIEmblemSelectionEntry>> emblemSelections;
    std::vector<Ref<UIKitSelectionEntry>> kitSelections;
    Required<UITeamData> uiTeamData; // shows the choice at once
    Required<Button> leftKitButton, rightKitButton;
    int32_t kitsPerPage = 4;
    Ref<Label> pipLabel;
    Required<UIKitMakerWidget> kitReveal;
    Required<UITeamEmblemWidget> badge;
    Required<Button> nationalityButton;
    Ref<Image> flag;
    Required<TextInput> teamName;
    Ref<Object> invalidNameContainer;
    Ref<Label> invalidNameReason;
    Required<Button> backButton, continueButton;
    Ref<Label> backButtonLabel, continueButtonLabel;
    Required<Object> inputBlocker; // over the two buttons

    void OnStart() override;
    void OnEnter() override;
    UIManager::NavigationResult OnBackButton() override;

    // A random name for a club without one. It passes the checks that typed names have to pass.
    static std::string DrawName();

    void SetStep(TeamStep inStep);
    void SelectKit(int32_t inID);
    void SelectEmblem(int32_t inID) { mSelectedEmblemID = inID; }

private:
    void OnContinueButtonLocal();
    Routine BlockForAMoment();
    void TurnKitPage(int32_t inPages);
    void OnNationalityButton();
    void UpdateFlag();

    void ShowChosenKit();
    void SetupKits();
    void SetupButtons();
    void SetupEmblems();
    void Reveal();
    void CheckName();

    // Each saves one thing that has changed, then goes on with the next.
    void SaveEmblem();
    void SaveKit();
    void SaveName();
    std::function<void()> Then(void (CreateTeamScreen::*inStep)()); // unless the screen is gone by then

    TeamStep mStep = TeamStep::Kit;
    int32_t mSelectedKitID = -1;
    int32_t mSelectedEmblemID = -1;
    int32_t mKitPagingIndex = 0;
};
