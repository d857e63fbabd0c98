#pragma once
// Changes the landscape around the stadium: more town or more country, or another climate. A change is
// previewed before it is paid, and undone if it isn't.

#include "platform/scene/Component.h"
#include "stadium/world/WorldTypes.h"

#include <optional>

class Button;
class Slider;
class StadiumUpgradeScreen;
class Toggle;
class UIFinancesButton;

class UIStadiumUpgradeLandscapePanel : public Component {
public:
    COMPONENT(UIStadiumUpgradeLandscapePanel, Component, resetButton, generateButton, confirmButton,
              urbanSlider)

    Ref<Button> resetButton;
    Required<Button> generateButton;
    Required<UIFinancesButton> confirmButton;
    Required<Slider> urbanSlider; // takes effect with the button beside it

    void Show(StadiumUpgradeScreen& inScreen);
    void ShowAgain(); // with the landscape that was seen when the user went to fetch money
    bool KeepChoice();
    void Close();

protected:
    void Created() override;

private:
    struct Land {
        int32_t seed = -1;
        float urbanValue = 0.5f;
        bool operator==(const Land&) const = default;
    };

    void Refresh();
    void Preview();
    void OnResetButton();
    void OnGenerateButton();
    void SetNewSeed();

    Ref<StadiumUpgradeScreen> mScreen;
    Land mStarting, mCurrent; // as it is stored, and as it is seen
    std::optional<Land> mKept;
    bool mIsGeneratingNewSeed = false; // the backend is being asked
};

class UIStadiumBiomeOption : public Component {
public:
    COMPONENT(UIStadiumBiomeOption, Component, toggle, currentSelection)

    Required<Toggle> toggle;
    Ref<Object> currentSelection; // the club's own
};

class UIStadiumUpgradeBiomeSelection : public Component {
public:
    COMPONENT(UIStadiumUpgradeBiomeSelection, Component, generateButton, confirmButton, biomes)

    Required<Button> generateButton;
    Required<UIFinancesButton> confirmButton;
    std::vector<Ref<UIStadiumBiomeOption>> biomes; // from the first climate on

    void Show(StadiumUpgradeScreen& inScreen);
    void Close();

protected:
    void Created() override;

private:
    void RefreshButtons();
    void OnGenerate();
    void OnConfirm();

    Ref<StadiumUpgradeScreen> mScreen;
    Biome mDefaultBiome = Biome::None;          // the club's own
    Biome mSelectedBiome = Biome::None;         // chosen
    Biome mCurrentGeneratedBiome = Biome::None; // seen
};

// Leads from the locations to the two panels above, and back.
class UIStadiumEditLocation : public Component {
public:
    CLASS_ENUM(State, None, Biome, Landscape)

    COMPONENT(UIStadiumEditLocation, Component, biomeButton, landscapeButton, closeButtons, states,
              landscapeWidget, biomeWidget)

    Ref<Button> biomeButton, landscapeButton;
    std::vector<Ref<Button>> closeButtons;
    std::vector<Ref<Object>> states; // by State; for None the locations to choose from
    Required<UIStadiumUpgradeLandscapePanel> landscapeWidget;
    Required<UIStadiumUpgradeBiomeSelection> biomeWidget;

    void Show(StadiumUpgradeScreen& inScreen);
    void ShowAgain();
    bool KeepChoice(); // false if no new landscape is seen
    void OnClose();    // undoes what is only previewed
    bool OnBack();     // false if there is nothing to go back from
    State GetState() const { return mState; }
    void SetState(State inState);

protected:
    void Created() override;

private:
    Ref<StadiumUpgradeScreen> mScreen;
    State mState = State::None;
};
