#pragma once

#include "platform/scene/Component.h"
#include "stadium/management/SurroundingsDatabases.h"

class Button;
class GridList;
class Image;
class Toggle;
class StadiumUpgradeScreen;
class UIFinancesButton;

// Lets the user choose the stadium's location. Each choice generates a new landscape, until one is confirmed.
class UIStadiumUpgradeLocationsPanel : public Component {
public:
    COMPONENT(UIStadiumUpgradeLocationsPanel, Component, entries, confirmButton, regenerateButton,
              closeButton, regularPanel)

    Ref<GridList> entries; // null if the location stays, and only its landscape changes
    Required<UIFinancesButton> confirmButton;
    Ref<Button> regenerateButton, closeButton;
    Ref<Object> regularPanel; // not for a new club, which has to choose

    virtual void Show(StadiumUpgradeScreen& inScreen);
    // A new club begins with the landscape of this region; -1 for the one that its record has.
    void SetTargetEntryID(int32_t inID) { mTargetEntryID = inID; }
    void Close(); // shows the stored landscape again

protected:
    void Created() override;

    Ref<StadiumUpgradeScreen> mScreen;

private:
    struct Land {
        int32_t seed = 0;
        Biome biome = Biome::None;
        float urbanValue = 0;
        bool operator==(const Land&) const = default;
    };

    void ShowEntries();
    const UIGenerationPresets::GenerationPresetInfo& GetSelected() const;
    void Select(ptrdiff_t inIndex);
    void StartRegeneration();
    void OnConfirm();

    Land mOriginal, mNew;
    ptrdiff_t mSelectedIndex = 0; // among all landscapes
    int32_t mTargetEntryID = -1;
};

// A picture of the landscape around the club's stadium. No scene uses it yet.
class UIStadiumCurrentLocationIcon : public Component {
public:
    COMPONENT(UIStadiumCurrentLocationIcon, Component, icon)
    Required<Image> icon;

    void Refresh();
};

// Shows the stadium from all sides: the camera moves by itself, or is led by a finger. The landscape can be
// changed here, too.
class UIStadiumUpgradePreviewPanel : public UIStadiumUpgradeLocationsPanel {
public:
    CLASS_ENUM(Mode, RegularCam, AnimatedCam)

    COMPONENT(UIStadiumUpgradePreviewPanel, UIStadiumUpgradeLocationsPanel, cameraModeToggles)
    std::vector<Ref<Toggle>> cameraModeToggles; // by Mode

    void Show(StadiumUpgradeScreen& inScreen) override;

protected:
    void Created() override;
};
