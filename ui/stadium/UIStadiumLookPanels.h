#pragma once
// The grass of the pitch, and the showpiece on it. Both are seen at once, and stored when they are confirmed.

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
class UIStadiumSectionData;

// Something to choose: its name, and whether the club has it.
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
        bool canBeTried = true; // also a locked one
        int32_t experienceLeft = -1;
        bool isAwaited = false; // won, but not on the device yet
    };
    void Setup(const Option& inOption, std::function<void()> inOnChosen);

protected:
    void Created() override;

private:
    std::function<void()> mOnChosen;
};

class UIStadiumColourCustomization : public Component {
public:
    COMPONENT(UIStadiumColourCustomization, Component, pitchData, carouselOptions, confirmButtons,
              closeButtons)

    Ref<UIStadiumSectionData> pitchData; // as it is proposed
    Required<GridList> carouselOptions;
    std::vector<Ref<Button>> confirmButtons, closeButtons;

    void Show(StadiumUpgradeScreen& inScreen);
    void Revert();

protected:
    void Created() override;

private:
    void Refresh();
    void SaveChanges();

    Ref<StadiumUpgradeScreen> mScreen;
    std::optional<StadiumPitchUserData> mNewPitchData; // none while nothing is proposed
};

class UIStadiumUpgradeCosmeticsPanel : public Component {
public:
    COMPONENT(UIStadiumUpgradeCosmeticsPanel, Component, cosmeticsGrid, deselectToggle, confirmButton,
              closeButtons, upsellContainer, selectCosmeticsContainer)

    Required<GridList> cosmeticsGrid;
    Required<Toggle> deselectToggle; // none
    Required<Button> confirmButton;
    std::vector<Ref<Button>> closeButtons;
    Ref<Object> upsellContainer, selectCosmeticsContainer; // while there is nothing to choose, and else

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
