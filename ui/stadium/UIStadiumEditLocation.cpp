/*
 * Lets the user move between the list of locations and two panels, one for the landscape and one
 * for the climate, which preview a change in the stadium scene and then ask the stadium manager to
 * store it. SetState drives this: it closes the state being left before it shows the next, so a
 * preview that was not bought gives way to the stored stadium. Both panels keep what is stored
 * apart from what is seen, and compare the two to enable their buttons and to decide whether
 * closing has anything to undo. Scene and backend answer later through callbacks, which first
 * check that the panel still exists.
 */
#include "ui/stadium/UIStadiumEditLocation.h"

#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "platform/ui/Slider.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/scenery/LandDraw.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumUpgradeLocationsPanel.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumUpgradeLandscapePanel)
COMPONENT_TYPE(UIStadiumBiomeOption)
COMPONENT_TYPE(UIStadiumUpgradeBiomeSelection)
COMPONENT_TYPE(UIStadiumEditLocation)

using PlayFabInterfaces::StadiumDesignData;

namespace {

constexpr int32_t confirmText = 10001333;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }

}

// The landscape

void UIStadiumUpgradeLandscapePanel::Created() {
    GameUtility::AddOnClickListener(resetButton, [this] { OnResetButton(); });
    generateButton->onClick.ListenAlways([this] { OnGenerateButton(); });
}

void UIStadiumUpgradeLandscapePanel::Show(StadiumUpgradeScreen& inScreen) {
    mScreen = inScreen;
    const StadiumUserData& data = Manager().GetData();
    // Both start from the stored values, so nothing counts as changed until a landscape is
    // generated.
    mStarting = mCurrent = {data.seed, data.urbanValue};
    urbanSlider->SetRange(0, 1);
    urbanSlider->SetValue(data.urbanValue);
    // The first landscape is free, until the stadium has a name.
    const auto& tutorial = BaseGameManager::GetTeam().data->tutorialUserData;
    // Missing tutorial data counts as unfinished, so the price is 0 then too.
    bool isFree = !tutorial || !tutorial->stadiumDetailsCompleted;
    confirmButton->Setup(Localisation::Localise(confirmText),
                         {.money = isFree ? 0 : StadiumDesignData::Instance().landscapeChangeCostInThousands},
                         [this] { SetNewSeed(); });
    Refresh();
}

bool UIStadiumUpgradeLandscapePanel::KeepChoice() {
    // Must run before Close, which sets mCurrent back to mStarting. Nothing is kept while a
    // purchase is being stored, and an older kept landscape is dropped if there is no new one.
    mKept = mCurrent != mStarting && !mIsGeneratingNewSeed ? std::optional(mCurrent) : std::nullopt;
    return mKept.has_value();
}

void UIStadiumUpgradeLandscapePanel::ShowAgain() {
    if (!mKept) return;
    // Show has just reset mCurrent to the stored landscape, so this has to come after it. Taking
    // the value out of mKept means that a second call changes nothing.
    mCurrent = *std::exchange(mKept, std::nullopt);
    urbanSlider->SetValue(mCurrent.urbanValue);
    Preview();
}

void UIStadiumUpgradeLandscapePanel::Refresh() {
    // Land compares seed and urban value together: the same seed with 0.7 instead of 0.5 is
    // already a change.
    confirmButton->SetInteractable(mCurrent != mStarting);
    GameUtility::SetInteractable(resetButton, mCurrent != mStarting);
}

void UIStadiumUpgradeLandscapePanel::OnGenerateButton() {
    // The slider is read here and not while it moves. Without a preset for the stadium's index,
    // the seed is drawn for a default Place.
    const auto* place = Databases::Get().generationPresets->FindPresetByID(Manager().GetData().presetIndex);
    float urbanValue = urbanSlider->Value();
    mCurrent = {LandDraw::DrawSeed(place ? *place : LandDraw::Place(), urbanValue,
                                   *Databases::Get().sceneryTileDatabase),
                urbanValue};
    Preview();
}

void UIStadiumUpgradeLandscapePanel::Preview() {
    StadiumScene* scene = mScreen->GetStadiumScene();
    // Leaves before the buttons are disabled, because the callback that enables them again comes
    // from the scene.
    if (!scene) return;
    generateButton->SetInteractable(false);
    confirmButton->SetInteractable(false); // the user can only buy what has been seen
    scene->SetupOwnStadiumWithCustomSeed(mCurrent.seed, Manager().GetData().biome, mCurrent.urbanValue,
                                         [self = Ref(*this)] {
                                             if (!self) return;
                                             self->generateButton->SetInteractable(true);
                                             // Refresh decides about confirm and reset, as the
                                             // landscape now seen may equal the stored one.
                                             self->Refresh();
                                         });
}

void UIStadiumUpgradeLandscapePanel::OnResetButton() {
    // While a purchase is being stored the preview stays, even if the panel is closed. After a
    // successful one mStarting equals mCurrent, so closing does not load the stadium again.
    if (mCurrent == mStarting || mIsGeneratingNewSeed) return;
    mCurrent = mStarting;
    urbanSlider->SetValue(mStarting.urbanValue);
    if (StadiumScene* scene = mScreen->GetStadiumScene()) scene->SetupOwnStadium(nullptr);
    Refresh();
}

void UIStadiumUpgradeLandscapePanel::SetNewSeed() {
    // Further clicks are ignored until the manager has answered. The flag is cleared on failure
    // too, so the user can try again with the same landscape.
    if (std::exchange(mIsGeneratingNewSeed, true)) return;
    Manager().SetNewLandscapeSeed(mCurrent.seed, mCurrent.urbanValue, [self = Ref(*this)](bool isDone) {
        if (!self) return;
        self->mIsGeneratingNewSeed = false;
        if (!isDone) return;
        self->mStarting = self->mCurrent;
        self->mScreen->ShowMainPanel();
    });
}

void UIStadiumUpgradeLandscapePanel::Close() { OnResetButton(); }

// The climate

void UIStadiumUpgradeBiomeSelection::Created() {
    generateButton->onClick.ListenAlways([this] { OnGenerate(); });
    for (size_t i = 0; i < biomes.size(); i++)
        biomes[i]->toggle->onChange.ListenAlways([this, i](bool isOn) {
            // The toggle that is switched off reports a change as well, and must not replace the
            // choice.
            if (!isOn) return;
            // Biome values are one ahead of the list, as None has no option: biomes[0] stands for
            // the value 1.
            mSelectedBiome = static_cast<Biome>(i + 1);
            RefreshButtons();
        });
}

void UIStadiumUpgradeBiomeSelection::Show(StadiumUpgradeScreen& inScreen) {
    mScreen = inScreen;
    mDefaultBiome = mSelectedBiome = mCurrentGeneratedBiome = Manager().GetData().biome;
    confirmButton->Setup(Localisation::Localise(confirmText),
                         {.money = StadiumDesignData::Instance().stadiumBiomeChangeCostInThousands},
                         [this] { OnConfirm(); });
    for (size_t i = 0; i < biomes.size(); i++) {
        bool isOwn = static_cast<Biome>(i + 1) == mDefaultBiome;
        // Set silently, so that filling the panel is not taken for a choice by the listeners from
        // Created.
        biomes[i]->toggle->SetValueSilently(isOwn);
        GameUtility::SetActive(biomes[i]->currentSelection, isOwn);
    }
    RefreshButtons();
}

void UIStadiumUpgradeBiomeSelection::RefreshButtons() {
    // Confirm looks at what is stored, generate at what is seen. With 2 stored and seen and 3
    // chosen, both are enabled; once 3 has been previewed, only confirm is. A climate can
    // therefore be bought without a preview.
    confirmButton->SetInteractable(mSelectedBiome != mDefaultBiome);
    generateButton->SetInteractable(mSelectedBiome != mCurrentGeneratedBiome);
}

void UIStadiumUpgradeBiomeSelection::OnGenerate() {
    const StadiumUserData& data = Manager().GetData();
    if (StadiumScene* scene = mScreen->GetStadiumScene())
        scene->SetupOwnStadiumWithCustomSeed(data.seed, mSelectedBiome, data.urbanValue,
                                             [self = Ref(*this), biome = mSelectedBiome] {
                                                 if (!self) return;
                                                 self->mCurrentGeneratedBiome = biome;
                                                 self->RefreshButtons();
                                             });
}

void UIStadiumUpgradeBiomeSelection::OnConfirm() {
    Manager().SetStadiumBiomeSelection(mSelectedBiome, [self = Ref(*this)](bool isDone) {
        if (!self || !isDone) return;
        // What was bought becomes the stored climate, so a later Close keeps its preview, or loads
        // the stadium if the climate was never previewed.
        self->mDefaultBiome = self->mSelectedBiome;
        self->mScreen->ShowMainPanel();
    });
}

void UIStadiumUpgradeBiomeSelection::Close() {
    // Marks the stored climate as seen and compares the one seen before, so a second Close does
    // not load the stadium again.
    if (std::exchange(mCurrentGeneratedBiome, mDefaultBiome) == mDefaultBiome || !mScreen) return;
    if (StadiumScene* scene = mScreen->GetStadiumScene()) scene->SetupOwnStadium(nullptr);
}

// Choosing one of the two

void UIStadiumEditLocation::Created() {
    GameUtility::AddOnClickListener(biomeButton, [this] { SetState(State::Biome); });
    GameUtility::AddOnClickListener(landscapeButton, [this] { SetState(State::Landscape); });
    GameUtility::AddOnClickListener(closeButtons, [this] { OnBack(); });
    GameUtility::SetActive(biomeButton, false); // a location brings its climate
}

void UIStadiumEditLocation::Show(StadiumUpgradeScreen& inScreen) {
    // Needed before SetState, which uses the screen both to close the old state and to show the
    // new one.
    mScreen = inScreen;
    SetState(State::None);
}

bool UIStadiumEditLocation::KeepChoice() {
    return mState == State::Landscape && landscapeWidget->KeepChoice();
}

void UIStadiumEditLocation::ShowAgain() {
    // Opens the panel with the stored landscape first; the kept one, if there is one, is then put
    // over it.
    SetState(State::Landscape);
    landscapeWidget->ShowAgain();
}

void UIStadiumEditLocation::SetState(State inState) {
    // Must come before mState changes, because OnClose reads it to find the panel that is being
    // left.
    OnClose();
    mState = inState;
    GameUtility::SetActive(states, true, Number(inState));
    switch (inState) {
    case State::None:
        return mScreen->locationsPanel->Show(*mScreen);
    case State::Biome:
        return biomeWidget->Show(*mScreen);
    case State::Landscape:
        return landscapeWidget->Show(*mScreen);
    }
}

void UIStadiumEditLocation::OnClose() {
    // mState stays as it is. Calling this twice is harmless for the two panels, which find nothing
    // left to undo.
    switch (mState) {
    case State::None:
        return mScreen->locationsPanel->Close();
    case State::Biome:
        return biomeWidget->Close();
    case State::Landscape:
        return landscapeWidget->Close();
    }
}

bool UIStadiumEditLocation::OnBack() {
    if (mState == State::None) return false;
    SetState(State::None);
    return true;
}
