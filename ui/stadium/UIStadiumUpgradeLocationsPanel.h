#pragma once

#include "platform/scene/Component.h"
#include "stadium/management/SurroundingsDatabases.h"

class Button;
class GridList;
class StadiumUpgradeScreen;
class UIFinancesButton;

// Where the ground stands. Each place is made up anew until one is confirmed.
class UIStadiumUpgradeLocationsPanel : public Component {
public:
    COMPONENT(UIStadiumUpgradeLocationsPanel, Component, entries, confirmButton, regenerateButton, closeButton)

    Required<GridList> entries;
    Required<UIFinancesButton> confirmButton;
    Ref<Button> regenerateButton, closeButton;

    void Show(StadiumUpgradeScreen& inScreen);
    void Close(); // the stored land is seen again

protected:
    void Created() override;

private:
    struct Land {
        int32_t seed = 0;
        Biome biome = Biome::None;
        float urbanValue = 0;
        bool operator==(const Land&) const = default;
    };

    void Select(int32_t inIndex);
    void StartRegeneration();
    void OnConfirm();

    Ref<StadiumUpgradeScreen> mScreen;
    Land mOriginal, mNew;
    int32_t mSelectedIndex = 0;
};
