/*
 * Shows a progress bar, the account's id and changing texts while the app boots. OnStart fills a
 * list with the boot states, and OnUpdate moves the bar and, at short random intervals, has
 * RollLoadingText draw one of them. The draw is random and doesn't follow the step that the boot
 * has reached. Once the app is ready, only the ready text is set.
 */
#include "ui/shell/screens/LegalScreen.h"

#include "app/AppReadyState.h"
#include "app/AppStateManager.h"
#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Maths.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(LegalScreen)

namespace {

using State = AppBootState::State;

constexpr int32_t playerText = 10001485;
constexpr int32_t readyText = 10000861;

// In the order of their numbers. Some have no text.
constexpr std::pair<State, int32_t> stateTexts[] = {
    {State::UILoad, 10000851},
    {State::GraphicSceneLoad, 10000852},
    {State::ArtSceneLoad, 10000853},
    {State::PlayfabLogin, 10000854},
    {State::ValidateAccountMigration, 0},
    {State::TitleDataLoad, 10000856},
    {State::UserDataLoad, 10000857},
    {State::VersionChecks, 10000858},
    {State::AddressablesLoad, 0},
    {State::QualitySettings, 10000859},
    {State::Benchmarking, 10000860},
};

}

void LegalScreen::OnStart() {
    UIScreen::OnStart();
    playfabID->SetText("");
    loadingGameContainer->SetActive(true);
    for (auto& [state, text] : stateTexts)
        mStates.push_back(state);
}

void LegalScreen::OnEnter() {
    UIScreen::OnEnter();
    loadingSlider->SetShare(0);
}

void LegalScreen::OnExit() {
    UIScreen::OnExit();
    UIManager::instance->UnloadScreenSet(UIManager::bootUpScreenSet);
}

void LegalScreen::OnUpdate() {
    UIScreen::OnUpdate();
    AppStateManager& app = *App::instance->appStateManager;
    if (app.CurrentState<AppReadyState>()) return loadingLabel->SetText(Localisation::Localise(readyText));
    auto* boot = app.CurrentState<AppBootState>();
    if (!boot) return;

    // The id is empty until the account is known, and the label stays blank until then.
    if (const std::string& id = App::instance->playfabAccountManager->clientPlayfabID; !id.empty()) {
        playfabID->SetText(Localisation::Localise(playerText, {.stringValue1 = id}));
    }
    float seconds = Clock::UnscaledFrameSeconds();
    // The bar moves by at most the frame's seconds, so filling it takes at least one second. A
    // frame of 0.02 s moves it by up to 0.02, however far the boot has jumped ahead.
    loadingSlider->SetShare(
        Maths::MoveTowards(loadingSlider->Share(), std::min(boot->Loading01(), 1.0f), seconds));
    mTimer += seconds;
    // Both times start at 0, so the first text comes with the first update during the boot. When
    // the list is used up, the last text stays.
    if (mTimer >= mLoadingLabelTime && !mStates.empty()) RollLoadingText();
}

void LegalScreen::RollLoadingText() {
    mTimer = 0;
    mLoadingLabelTime = EngineRandom::Range(0.2f, 0.4f);
    // Needs a list that isn't empty, which OnUpdate has checked.
    auto picked = mStates.begin() + EngineRandom::Range(0, static_cast<int32_t>(mStates.size()));
    // Copied before the erase, which makes the iterator invalid.
    mState = *picked;
    mStates.erase(picked);
    // A state whose text is 0 uses up its turn and leaves the previous text in place.
    for (auto& [state, text] : stateTexts)
        if (state == mState && text) loadingLabel->SetText(Localisation::Localise(text));
}
