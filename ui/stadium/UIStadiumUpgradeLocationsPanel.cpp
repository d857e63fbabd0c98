/*
 * Lets the user pick a location, previews land for it in the stadium scene and saves the choice.
 * mOriginal is the land to go back to and mNew the land on show; their difference decides whether
 * the confirm button works and whether Close has to restore the scene. Show must run first, as it
 * sets both and the screen that the rest works through. In a new game the land is free, a preview
 * starts at once, the close button is hidden and confirming moves the game on. The preview panel
 * adds a choice of cameras.
 */
#include "ui/stadium/UIStadiumUpgradeLocationsPanel.h"

#include "backend/AddressableManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "economy/CareerXPManager.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/scenery/LandDraw.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumLookPanels.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumUpgradeLocationsPanel)
COMPONENT_TYPE(UIStadiumUpgradePreviewPanel)
COMPONENT_TYPE(UIStadiumCurrentLocationIcon)

namespace {

constexpr int32_t confirmText = 10001333;

using PlayFabInterfaces::StadiumDesignData;
using Preset = UIGenerationPresets::GenerationPresetInfo;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }
const UIGenerationPresets& Presets() { return *Databases::Get().generationPresets; }

bool IsWon(const Preset& inPreset) {
    const auto& unlocked = BaseGameManager::GetTeam().data->teamCustomisationUserData->unlockedLocationIDs;
    return unlocked && std::ranges::find(*unlocked, inPreset.id) != unlocked->end();
}

// Further locations come with the extra content.
bool IsLocationAvailable(const Preset& inPreset) {
    const auto& initial = StadiumDesignData::Instance().initialStartingLocations;
    // A won location stays locked until the extra content is downloaded; starting locations and
    // own land don't wait for it.
    return StadiumUpgradeScreen::ignoreLocationUnlocks ||
           std::ranges::find(initial, inPreset.id) != initial.end() ||
           Manager().GetData().IsOwnLand(inPreset.id, *Databases::Get().stadiumRegionDatabase) ||
           (IsWon(inPreset) && App::instance->addressableManager->AreAddressablesDownloaded());
}

// A new club chooses its location for free.
bool IsNewGame() { return Game::instance->gameStateManager->GetState() == GameState::State::NewGameState; }

void Begin(int32_t inPresetID) {
    const auto* region = Databases::Get().stadiumRegionDatabase->GetEntryFromPresetIndex(inPresetID);
    // A preset without a region skips the prestige step, but the game still moves on.
    if (region) Manager().ActivatePrestigeMode(region->ID, nullptr);
    Game::instance->gameStateManager->OnContinueButton();
}

const char* SoundOf(const Preset& inPreset) {
    return inPreset.maxUrbanValue < 0.33f   ? "LocationRural"
           : inPreset.maxUrbanValue < 0.66f ? "LocationTown"
                                            : "LocationCity";
}

}

void UIStadiumUpgradeLocationsPanel::Created() {
    GameUtility::AddOnClickListener(closeButton, [this] {
        if (mScreen) mScreen->SetState(StadiumUpgradeScreen::State::Main, true);
    });
    GameUtility::AddOnClickListener(regenerateButton, [this] { StartRegeneration(); });
}

void UIStadiumUpgradeLocationsPanel::Show(StadiumUpgradeScreen& inScreen) {
    mScreen = inScreen;
    const StadiumUserData& data = Manager().GetData();
    mOriginal = mNew = {data.seed, data.biome, data.urbanValue};
    // In a new game the target region decides, and if it isn't found the preset in the save does.
    // A preset that can't be found selects index 0.
    const auto* region =
        IsNewGame() ? Databases::Get().stadiumRegionDatabase->GetEntry(mTargetEntryID) : nullptr;
    const Preset* preset = Presets().FindPresetByID(region ? region->presetIndex : data.presetIndex);
    mSelectedIndex = preset ? preset - Presets().presets.data() : 0;
    int32_t price = IsNewGame() ? 0 : StadiumDesignData::Instance().stadiumBiomeChangeCostInThousands;
    confirmButton->Setup(Localisation::Localise(confirmText), {.money = price}, [this] { OnConfirm(); });
    confirmButton->SetInteractable(false);
    GameUtility::SetActive(closeButton, !IsNewGame());
    GameUtility::SetActive(regularPanel, !IsNewGame());
    if (entries) ShowEntries();
    if (IsNewGame()) StartRegeneration();
}

void UIStadiumUpgradeLocationsPanel::ShowEntries() {
    entries->HideAllEntries();
    for (const Preset* each : Manager().GetLocationEntries()) {
        const Preset& preset = *each;
        // The index is the preset's place in the full preset list, not among these entries,
        // because GetSelected looks it up there.
        ptrdiff_t i = each - Presets().presets.data();
        auto* option = entries->GetOrCreateNextItem<UIStadiumSectionPresetWidget>();
        // An entry hidden above may be handed out again, so it has to be switched on.
        option->GetObject().SetActive(true);
        option->Setup({.title = Localisation::Localise(preset.name),
                       .picture = Sprite(preset.icon),
                       .isChosen = i == mSelectedIndex,
                       .isLocked = !IsLocationAvailable(preset),
                       .isNew = Game::instance->teamCustomisationManager->IsLocationNew(preset.id),
                       .canBeTried = false,
                       .experienceLeft = Game::instance->careerXPManager->GetXPRequiredToNextRewardOfType(
                           CareerXPRewardType::Biome, preset.id),
                       .isAwaited = IsWon(preset)},
                      [this, i] { Select(i); });
    }
}

const Preset& UIStadiumUpgradeLocationsPanel::GetSelected() const {
    return Presets().presets.at(static_cast<size_t>(mSelectedIndex));
}

void UIStadiumUpgradeLocationsPanel::Select(ptrdiff_t inIndex) {
    // Choosing the same location again keeps the land on show; the regenerate button draws anew
    // for it.
    if (std::exchange(mSelectedIndex, inIndex) == inIndex) return;
    uiServices.playSound(SoundOf(GetSelected()));
    StartRegeneration();
}

void UIStadiumUpgradeLocationsPanel::StartRegeneration() {
    const Preset& preset = GetSelected();
    LandDraw::Land land = LandDraw::Draw(preset, *Databases::Get().sceneryTileDatabase);
    mNew = {land.seed, preset.biome, land.urbanValue};
    // The user can only buy what has been seen.
    confirmButton->SetInteractable(false);
    // The button comes on only once the scene has called back, and stays off if the land drawn
    // equals the original. The panel may be gone by then.
    if (StadiumScene* scene = mScreen->GetStadiumScene())
        scene->SetupOwnStadiumWithCustomSeed(mNew.seed, mNew.biome, mNew.urbanValue, [self = Ref(*this)] {
            if (self) self->confirmButton->SetInteractable(self->mNew != self->mOriginal);
        });
}

void UIStadiumUpgradeLocationsPanel::OnConfirm() {
    if (mNew == mOriginal) return;
    bool isNewGame = IsNewGame();
    // The callback gets copies of the land and preset, because another location may be on show
    // when the answer comes: what was bought becomes mOriginal, not what is being previewed.
    Manager().SetBiomeSelections(
        mNew.biome, mNew.seed, mNew.urbanValue, GetSelected().id, isNewGame,
        [self = Ref(*this), isNewGame, land = mNew, preset = GetSelected().id](bool isDone) {
            // A new game begins even if the panel is gone, so this comes before the check of self.
            // Outside a new game a failure leaves mOriginal alone, so the land on show still
            // counts as unsaved.
            if (isDone && isNewGame) return Begin(preset);
            if (!self) return;
            if (isNewGame)
                return self->mScreen->SetState(StadiumUpgradeScreen::State::ChangeLandscape, false);
            if (!isDone) return;
            self->mOriginal = land;
            StadiumUpgradeScreen::ShowPost(SourceEnum::Source::StadiumLocationChanged);
        });
    if (!isNewGame) return;
    // With both lands equal, a Close during the request doesn't put the old stadium back.
    mOriginal = mNew; // it stays while the request is on its way
    mScreen->SetState(StadiumUpgradeScreen::State::Empty, false);
}

void UIStadiumUpgradeLocationsPanel::Close() {
    // Only land that was previewed but not saved makes the scene set up the club's own stadium
    // again. Afterwards the two lands are equal, so a second call does nothing.
    if (StadiumScene* scene = mScreen && mNew != mOriginal ? mScreen->GetStadiumScene() : nullptr)
        scene->SetupOwnStadium(nullptr);
    mNew = mOriginal;
}

void UIStadiumCurrentLocationIcon::Refresh() {
    // An unknown preset leaves the icon as it is.
    if (const Preset* preset = Presets().FindPresetByID(Manager().GetData().presetIndex))
        icon->SetPicture(Sprite(preset->icon));
}

void UIStadiumUpgradePreviewPanel::Created() {
    UIStadiumUpgradeLocationsPanel::Created();
    for (size_t i = 0; i < cameraModeToggles.size(); i++)
        cameraModeToggles[i]->onChange.ListenAlways([this, i](bool isOn) {
            // The toggle's index is read as a Mode. A toggle reporting that it went off is
            // ignored, so only the one that goes on sets the camera.
            StadiumScene* scene = isOn && mScreen ? mScreen->GetStadiumScene() : nullptr;
            using CameraType = StadiumScene::CameraType;
            if (!scene) return;
            if (static_cast<Mode>(i) == Mode::AnimatedCam)
                scene->SetCamera(CameraType::SequenceCamera);
            else
                scene->SetCamera(CameraType::TutorialStadiumCamera, false);
        });
}

// Begins with the camera that moves by itself.
void UIStadiumUpgradePreviewPanel::Show(StadiumUpgradeScreen& inScreen) {
    UIStadiumUpgradeLocationsPanel::Show(inScreen);
    // Set silently, so that the handlers from Created don't change the camera here.
    for (size_t i = 0; i < cameraModeToggles.size(); i++)
        cameraModeToggles[i]->SetValueSilently(i == Number(Mode::AnimatedCam));
}
