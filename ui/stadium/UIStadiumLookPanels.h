#pragma once
// The grass of the pitch, the colours around it, and the showpiece on it. All changes are previewed at once,
// and stored when they are confirmed.

#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"
#include "stadium/management/StadiumUserData.h"

#include <functional>
#include <optional>

class Button;
class GridList;
class Image;
class Label;
class StadiumUpgradeScreen;
class Toggle;
class UIColourPalette;
class UIFinancesButton;
class UIMoneyWidget;
class UIStadiumSectionData;

// A tile for something to choose: its name, and whether the club has it.
class UIStadiumSectionPresetWidget : public Component {
public:
    COMPONENT(UIStadiumSectionPresetWidget, Component, selectedToggle, stadiumLabel, titleLabel, infoLabel,
              locked, newNotification)

    Required<Toggle> selectedToggle;
    Ref<Image> stadiumLabel; // its picture
    Ref<Label> titleLabel;
    Ref<Label> infoLabel; // how it is won
    Ref<Object> locked, newNotification;

    struct Option {
        std::string title;
        Sprite picture;
        bool isChosen = false;
        bool isLocked = false;
        bool isNew = false;
        bool canBeTried = true; // even if it is locked
        int32_t experienceLeft = -1;
        bool isAwaited = false; // won, but not on the device yet
    };
    void Setup(const Option& inOption, std::function<void()> inOnChosen);

protected:
    void Created() override;

private:
    std::function<void()> mOnChosen;
};

// The grass, and colours for what lies around it and for the stands.
class UIStadiumColourCustomization : public Component {
public:
    CLASS_ENUM(State, None, Seat, PitchEdge, Cladding, Roof, Pitch)

    COMPONENT(UIStadiumColourCustomization, Component, pitchData, stateButtons, grassWidget, carouselOptions,
              swatches, noRoofLabel, palette, plainButton, plainLabel, confirmButton, moneyWidget,
              closeButtons)

    Ref<UIStadiumSectionData> pitchData;   // as it is proposed
    std::vector<Ref<Toggle>> stateButtons; // by State, from Seat on
    Required<Object> grassWidget, swatches;
    Ref<Label> noRoofLabel;             // in place of swatches
    Required<GridList> carouselOptions; // in grassWidget
    Required<UIColourPalette> palette;  // in swatches
    Required<Button> plainButton;       // chooses no colour of its own
    Ref<Label> plainLabel;
    Required<UIFinancesButton> confirmButton;
    Ref<UIMoneyWidget> moneyWidget;
    std::vector<Ref<Button>> closeButtons;

    void Show(StadiumUpgradeScreen& inScreen);
    void ShowAgain(); // with the choice made before the user went to the store for money
    bool KeepChoice();
    void Revert();

protected:
    void Created() override;

private:
    void SetState(State inState);
    void ShowGrass();
    void ShowSwatches();
    void Paint(int32_t inColour); // -1 for plain
    int32_t GetColour() const;
    void Refresh();
    void SaveChanges();

    Ref<StadiumUpgradeScreen> mScreen;
    State mState = State::None;
    bool mIsPreviewed = false;
    std::optional<StadiumUserData> mKept;
    std::optional<StadiumUserData> mNewData; // with its own pitch; empty while nothing is proposed
};

class UIStadiumUpgradeCosmeticsPanel : public Component {
public:
    COMPONENT(UIStadiumUpgradeCosmeticsPanel, Component, cosmeticsGrid, deselectToggle, confirmButton,
              closeButtons, upsellContainer, selectCosmeticsContainer)

    Required<GridList> cosmeticsGrid;
    Required<Toggle> deselectToggle; // chooses none of them
    Required<Button> confirmButton;
    std::vector<Ref<Button>> closeButtons;
    Ref<Object> upsellContainer, selectCosmeticsContainer; // without and with something to choose

    void OnOpen(StadiumUpgradeScreen& inScreen);
    void Revert();

protected:
    void Created() override;

private:
    void Select(int32_t inId);
    void ConfirmCosmetics();

    Ref<StadiumUpgradeScreen> mScreen;
    int32_t currentSelected = -1;
    int32_t originalSelected = -1;
};
