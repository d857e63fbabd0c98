#pragma once

#include "club/TeamLooksDatabases.h"
#include "platform/scene/Object.h"
#include "platform/ui/Pointer.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Image;
class KitView;
class Label;
class TextInput;
class Toggle;
class UIEmblemSelectionEntry;
class UIKitSelectionEntry;
class UITeamData;

// Kits and emblems of the user's club. A choice shows at once, and is saved when the user leaves. A new
// career can begin here, too: then the user also names the club, and goes on to its stadium.
class EditApperanceScreen : public UIScreen, public DragHandler {
public:
    CLASS_ENUM(Mode, Kits, Emblems)
    CLASS_ENUM(KitsMode, Home, Away)

    COMPONENT(EditApperanceScreen, UIScreen, backButton, saveButton, pipsGrid, leftButton, rightButton,
              pipLabel, kitGrid, kitsAvailableLabel, kitsHomeToggle, kitsAwayToggle, kitsModeLabel,
              emblemGrid, emblemsAvailableLabel, uiTeamData, kitView, navigationToggles, kitsPerPage,
              emblemsPerPage, kits, emblems, homeAwayContainer, objectsToDisable, tutorialPanel,
              tutorialConfirmButton, teamNameEntryWidget, teamName, invalidNameContainer, invalidNameReason,
              nationalityButton, flag, preRegKitContainers, preRegKitEntries, preRegEmblemContainers,
              preRegEmblemEntries)

    Required<Button> backButton; // shown while nothing has changed, else the next
    Required<Button> saveButton;
    // One for each page. Its second child shows on the current page, its first on all others.
    Ref<GridList> pipsGrid;
    Required<Button> leftButton, rightButton;
    Ref<Label> pipLabel;
    Required<GridList> kitGrid;
    std::vector<Ref<Label>> kitsAvailableLabel;
    Required<Toggle> kitsHomeToggle, kitsAwayToggle;
    Ref<Label> kitsModeLabel;
    Required<GridList> emblemGrid;
    std::vector<Ref<Label>> emblemsAvailableLabel;
    Required<UITeamData> uiTeamData;
    Required<KitView> kitView;
    std::vector<Ref<Toggle>> navigationToggles; // by Mode
    int32_t kitsPerPage = 4;
    int32_t emblemsPerPage = 4;

    // On the shown pages
    std::vector<Ref<UIKitSelectionEntry>> kits;
    std::vector<Ref<UIEmblemSelectionEntry>> emblems;

    // In a new career
    Ref<Object> homeAwayContainer;             // hidden then
    std::vector<Ref<Object>> objectsToDisable; // hidden then, too
    Ref<Object> tutorialPanel, teamNameEntryWidget;
    Required<Button> tutorialConfirmButton;
    Required<TextInput> teamName;
    Ref<Object> invalidNameContainer;
    Ref<Label> invalidNameReason;
    Ref<Button> nationalityButton;
    Ref<Image> flag;
    // Gifts for users who registered before the game came out, in places of their own
    std::vector<Ref<Object>> preRegKitContainers, preRegEmblemContainers;
    std::vector<Ref<UIKitSelectionEntry>> preRegKitEntries;
    std::vector<Ref<UIEmblemSelectionEntry>> preRegEmblemEntries;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;
    bool AllowScreenChange(std::function<void()> inOnAllowScreenChange) override;

    void SelectKit(int32_t inID); // for home or away, whichever is shown
    void SelectEmblem(int32_t inID);
    int32_t GetSelectedKitID() const;

    // A swipe turns the page.
    void Dragged(const PointerEvent&) override {}
    void DragEnded(const PointerEvent& inEvent) override;

private:
    void SetupNewCareer();
    void CheckName();
    void UpdateFlag();
    void OnKitPurchased();
    void OnTutorialConfirmButton();
    void SetupKit(UIKitSelectionEntry& outEntry, const TeamKitDatabaseEntry& inKit);
    void SetupEmblem(UIEmblemSelectionEntry& outEntry, const TeamEmblemDatabaseEntry& inEmblem);
    void ChangeMode(Mode inMode);
    void ChangeKitsMode(KitsMode inMode);
    void ShowLooks();
    void ForgetNew() const;
    void ShowSide();
    void ShowChosen();
    void RefreshList();
    void GetCurrentSelection();
    void TurnPage(int32_t inPages);
    void SetupPips();
    void SetupKits();
    void SetupEmblems();
    void RefreshEmblemGrid();
    void ShowCounts();
    void ShowChange();

    bool HasEmblemChanged() const;
    bool HasKitChanged() const;
    bool HasToSave() const; // false in a new career, which is saved as a whole
    void SaveEmblem();
    void SaveKits();
    void FoundClub();
    void OnSaved();
    std::function<void()> Then(void (EditApperanceScreen::*inStep)()); // unless the screen is gone by then

    // The page of each mode
    int32_t& PageIndex() { return mMode == Mode::Kits ? mKitPagingIndex : mEmblemPagingIndex; }
    int32_t PageCount() const;

    int32_t mOriginalEmblemID = -1, mOriginalKitID = -1, mOriginalAwayKitID = -1;
    int32_t mSelectedEmblemID = -1, mSelectedKitID = -1, mSelectedAwayKitID = -1;
    Mode mMode = Mode::Kits;
    KitsMode mKitsMode = KitsMode::Home;
    int32_t mKitPagingIndex = 0, mEmblemPagingIndex = 0;
    std::string mInitialTeamName; // the random name that was suggested
    bool mIsNewCareer = false;
    int32_t mUnlockedKitCount = 0, mUnlockedBadgeCount = 0;
    TeamKitDatabase::Entries mTeamKits;
    TeamEmblemDatabase::Entries mTeamEmblems;
    std::function<void()> mGoOn; // continues to the requested screen, once all is saved
    Subscription mLanguageChange;
};
