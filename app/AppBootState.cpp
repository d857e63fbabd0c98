/*
 * Starts the app by moving three small state machines forward on each update. Entering a step
 * through SetStep logs it and starts its work; the matching Update method leaves it once its
 * condition holds. The sequences wait on one another: the content needs the login, the title data
 * and the art scenes that the interface loads, and the backend's VersionChecks step lasts until
 * the other two are done. When all three have reached Done, OnBootFinish hands over to
 * AppReadyState.
 */
#include "app/AppBootState.h"

#include "app/AppReadyState.h"
#include "app/AppStateManager.h"
#include "app/SplashScreen.h"
#include "backend/AddressableManager.h"
#include "backend/AppNotifications.h"
#include "backend/ClientVersionManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PushNotificationManager.h"
#include "backend/TimeManager.h"
#include "backend/TitleDataManager.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "economy/AdvertisementManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/device/Device.h"
#include "stadium/world/ArtSceneManager.h"
#include "stadium/world/BenchmarkManager.h"
#include "stadium/world/GraphicsManager.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

#include <fmt/format.h>

namespace {

// Only the presence of this key counts here; its value isn't read.
constexpr const char* selectedLanguage = "SelectedLanguage";

template <class Step> size_t CountSteps() { return EnumTypeOf<Step>().Values().size(); }

// Runs on the device's clock, which can be read before VersionChecks calls Setup on the time
// manager.
double SecondsSince(DateTime inTime) { return (Clock::DeviceUtcNow() - inTime).TotalSeconds(); }

bool IsLoggedIn() { return App::instance->playfabAccountManager->IsLoggedIn(); }
bool HasTitleData() { return App::instance->titleDataManager->IsReady(); }

}

float AppBootState::Loading01() const {
    // `None` is only the state before a sequence begins, and WaitForAddressables is never entered.
    size_t count =
        CountSteps<UIBootState>() + CountSteps<AddressableBootState>() + CountSteps<PlayfabBootState>() - 3;
    // Of the 8 + 7 + 4 enumerators 16 remain in `count`, so the divisor is 14. A first boot enters
    // 7 + 5 + 3 = 15 steps and ends at 15 / 14, about 1.07. Right after OnEnter the value is 2 /
    // 14, about 0.14.
    return static_cast<float>(mSubStateChanges) / static_cast<float>(count - 2);
}

void AppBootState::OnEnter() {
    AppState::OnEnter();
    // The clocks start together, so the first log line of each sequence shows the time since the
    // boot began, even for the content, which starts later.
    mEnterTime = mUI.changedAt = mAddressables.changedAt = mPlayfab.changedAt = Clock::DeviceUtcNow();
    SetStep(UIBootState::UIBoot);
    // The content isn't started here: UpdateAddressables leaves None by itself after the login.
    // After a reload its step is still Done, so it is passed over.
    SetStep(PlayfabBootState::PlayfabLogin);
}

void AppBootState::OnUpdate() {
    // The backend comes last, so it sees in the same update that the other two have finished.
    UpdateUI();
    UpdateAddressables();
    UpdatePlayfab();
    if (mUI.step == UIBootState::Done && mAddressables.step == AddressableBootState::Done &&
        mPlayfab.step == PlayfabBootState::Done)
        OnBootFinish();
}

template <class Step> void AppBootState::Note(Sequence<Step>& ioSequence, Step inStep) {
    Log::Info(fmt::format("{}: {}", EnumTypeOf<Step>().Name(), NameOf(inStep)));
    // The end of the line gives the seconds spent in the step being left. That needs the old step
    // and its time, so the text is built before both are overwritten below.
    ioSequence.log +=
        fmt::format("[{}] {} > {} - Time: {}s \n", SecondsSince(mEnterTime), NameOf(ioSequence.step),
                    NameOf(inStep), SecondsSince(ioSequence.changedAt));
    ioSequence.changedAt = Clock::DeviceUtcNow();
    ioSequence.step = inStep;
    mSubStateChanges++;
}

// The interface

void AppBootState::SetStep(UIBootState inStep) {
    Note(mUI, inStep);
    switch (inStep) {
    case UIBootState::UIBoot:
        UIManager::instance->LoadBootUpScreens();
        break;
    case UIBootState::UILoad:
        UIManager::instance->LoadSharedScreens();
        break;
    case UIBootState::GraphicSceneLoad:
        GraphicsManager::instance->Setup();
        break;
    case UIBootState::ArtSceneLoad:
        ArtSceneManager::instance->LoadBootScenes();
        break;
    case UIBootState::WaitForSceneManager:
        AskForLanguage();
        break;
    case UIBootState::None:
    case UIBootState::LoadTutorialScene:
    case UIBootState::Done:
        break;
    }
}

void AppBootState::UpdateUI() {
    // Each update takes at most one step, so the loads start one update apart. UILoad,
    // GraphicSceneLoad and ArtSceneLoad don't wait for their work to end; WaitForSceneManager does
    // that for all of them.
    switch (mUI.step) {
    case UIBootState::UIBoot:
        if (SplashScreen::IsLegalScreenShown() && SplashScreen::HasCompletedSplashSequence())
            SetStep(UIBootState::UILoad);
        break;
    case UIBootState::UILoad:
        SetStep(UIBootState::GraphicSceneLoad);
        break;
    case UIBootState::GraphicSceneLoad:
        SetStep(UIBootState::ArtSceneLoad);
        break;
    case UIBootState::ArtSceneLoad:
        SetStep(UIBootState::LoadTutorialScene);
        break;
    case UIBootState::LoadTutorialScene:
        // This step starts no work of its own; it holds the interface back until the title data is
        // there.
        if (HasTitleData()) SetStep(UIBootState::WaitForSceneManager);
        break;
    case UIBootState::WaitForSceneManager:
        // An open language dialog holds up the whole boot until it is gone. If none was shown, the
        // reference is empty and doesn't block.
        if (UIManager::instance->IsReady() && GraphicsManager::instance->IsReady() &&
            ArtSceneManager::instance->IsReady() && !(mLanguageDialog && mLanguageDialog->IsShown()))
            SetStep(UIBootState::Done);
        break;
    case UIBootState::None:
    case UIBootState::Done:
        break;
    }
}

void AppBootState::AskForLanguage() {
    if (Preferences::Exists(selectedLanguage)) return;
    // Written first, so that the user is asked only once, even if the app is closed meanwhile.
    Preferences::SetText(selectedLanguage, "true");
    // With a supported device language nothing is asked, now or at a later start, since the key is
    // already written.
    if (Localisation::IsValidLanguage(Device::Language())) return;
    mLanguageDialog = UIManager::instance->dialogBoxManager->GetDialog("LanguageSelectDialogBox");
    if (mLanguageDialog) mLanguageDialog->Show();
}

// The content

void AppBootState::SetStep(AddressableBootState inStep) {
    Note(mAddressables, inStep);
    switch (inStep) {
    case AddressableBootState::AddressablesLoad:
        App::instance->addressableManager->Initialize();
        // Goes on within the same call, so UpdateAddressables doesn't find the sequence in
        // AddressablesLoad.
        SetStep(AddressableBootState::AudioSetup);
        break;
    case AddressableBootState::AudioSetup:
        AudioManager::Get().Setup();
        AudioManager::Get().StartMusic();
        break;
    case AddressableBootState::QualitySettings:
        App::instance->qualityManager->Setup();
        break;
    case AddressableBootState::Benchmarking:
        App::instance->benchmarkManager->Start(false);
        break;
    case AddressableBootState::None:
    case AddressableBootState::WaitForAddressables:
    case AddressableBootState::Done:
        break;
    }
}

void AppBootState::UpdateAddressables() {
    switch (mAddressables.step) {
    case AddressableBootState::None:
        if (IsLoggedIn() && HasTitleData()) SetStep(AddressableBootState::AddressablesLoad);
        break;
    case AddressableBootState::AudioSetup:
        if (HasTitleData()) SetStep(AddressableBootState::QualitySettings);
        break;
    case AddressableBootState::QualitySettings:
        // The benchmark needs the art scenes, which the interface's sequence loads in
        // ArtSceneLoad.
        if (ArtSceneManager::instance->IsReady()) SetStep(AddressableBootState::Benchmarking);
        break;
    case AddressableBootState::Benchmarking:
        // The benchmark is driven from here, with one call per update until it is complete.
        if (App::instance->benchmarkManager->IsComplete())
            SetStep(AddressableBootState::Done);
        else
            App::instance->benchmarkManager->Update();
        break;
    case AddressableBootState::AddressablesLoad:
    case AddressableBootState::WaitForAddressables:
    case AddressableBootState::Done:
        break;
    }
}

// The backend

void AppBootState::SetStep(PlayfabBootState inStep) {
    Note(mPlayfab, inStep);
    switch (inStep) {
    case PlayfabBootState::PlayfabLogin:
        App::instance->playfabAccountManager->Login();
        break;
    case PlayfabBootState::VersionChecks:
        App::instance->time->Setup();
        App::instance->notifications->OnStart();
        App::instance->pushNotifications->OnStart();
        App::instance->clientVersionManager->ValidateClientVersion();
        break;
    case PlayfabBootState::None:
    case PlayfabBootState::Done:
        break;
    }
}

void AppBootState::UpdatePlayfab() {
    switch (mPlayfab.step) {
    case PlayfabBootState::PlayfabLogin:
        if (IsLoggedIn()) SetStep(PlayfabBootState::VersionChecks);
        break;
    case PlayfabBootState::VersionChecks:
        // Makes the backend finish last. The other sequences must therefore not wait for its Done,
        // or the boot would never end.
        if (App::instance->clientVersionManager->IsReady() &&
            mAddressables.step == AddressableBootState::Done && mUI.step == UIBootState::Done)
            SetStep(PlayfabBootState::Done);
        break;
    case PlayfabBootState::None:
    case PlayfabBootState::Done:
        break;
    }
}

void AppBootState::OnBootFinish() {
    AdvertisementManager& adverts = *App::instance->advertisementManager;
    // The adverts are only prepared here. AppReadyState::OnEnter goes on with SetupTask, so this
    // has to come before the change of state.
    adverts.state = AdvertisementManager::State::PreInit;
    adverts.PreSetup();
    Log::Info(fmt::format("[AppBootState] Start > Finish - Time: {}s\n\n{}\n{}\n{}", SecondsSince(mEnterTime),
                          mUI.log, mAddressables.log, mPlayfab.log));
    App::instance->playfabAccountManager->UpdateUserAvatarURL();
    // Comes last, because entering the ready state may begin the career within this very call.
    App::instance->appStateManager->ChangeState<AppReadyState>();
}
