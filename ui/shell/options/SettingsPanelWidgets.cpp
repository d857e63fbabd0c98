/*
 * Connects the settings' controls with the preferences, the graphics manager, the notifications,
 * the account and the saved matches. Each panel attaches its listeners once in Created, and its
 * Setup copies the stored state back into the controls. Setup sets toggles silently, so that
 * showing a value isn't taken for a choice by the user. Most choices take effect at once; the
 * graphics quality waits in mChosen until ApplyIfChanged is called. UIQualityController stands
 * apart from the panels and follows the quality that is in force.
 */
#include "ui/shell/options/SettingsPanelWidgets.h"

#include "backend/AppNotifications.h"
#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "match/session/HighlightFileManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/device/Device.h"
#include "ui/dialogs/UIBackupSaveDialog.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UIGraphicsPanelWidget)
COMPONENT_TYPE(UICameraPanelWidget)
COMPONENT_TYPE(UINotificationPanelWidget)
COMPONENT_TYPE(UIAccountPanelWidget)
COMPONENT_TYPE(UISaveDataWidget)
COMPONENT_TYPE(UIQualityController)

namespace {

GraphicsQualityManager& Graphics() { return *App::instance->qualityManager; }

// The quality chosen by the benchmark at the first start.
UIGraphicsPanelWidget::Quality Measured() {
    // A missing preference and a text that names no level both end as VeryHigh, so a phone without
    // a result isn't treated as a slow one.
    return ValueOf<UIGraphicsPanelWidget::Quality>(
               Preferences::GetText("SelectedBenchmarkerPref", "VeryHigh"))
        .value_or(UIGraphicsPanelWidget::Quality::VeryHigh);
}

}

// Graphics

namespace {

// The position in this array is the position in qualityToggles. With fewer than three toggles
// there, the at() calls below throw.
constexpr UIGraphicsPanelWidget::Quality levels[] = {UIGraphicsPanelWidget::Quality::VeryLow,
                                                     UIGraphicsPanelWidget::Quality::Medium,
                                                     UIGraphicsPanelWidget::Quality::VeryHigh};

}

void UIGraphicsPanelWidget::Created() {
    for (size_t i = 0; i < std::size(levels); i++)
        qualityToggles.at(i)->onChange.ListenAlways([this, i](bool isOn) {
            // Switching from one level to another also reports the old toggle going off; only the
            // one going on is a choice.
            if (!isOn) return;
            mChosen = levels[i];
            // Switches the other toggles off and updates the warning for the new level, although
            // nothing is applied yet.
            Setup();
        });
    if (calmGoalsToggle)
        calmGoalsToggle->onChange.ListenAlways(
            [](bool isOn) { Preferences::SetInt(PREF_GRAPHICS_2DMODE, isOn); });
}

void UIGraphicsPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    // A choice that is still waiting wins over the quality in force, so a refresh of the panels,
    // as after a change of language, doesn't lose it.
    Quality shown = mChosen.value_or(Graphics().CurrentQuality());
    for (size_t i = 0; i < std::size(levels); i++)
        qualityToggles.at(i)->SetValueSilently(levels[i] == shown);
    // Relies on Quality ascending from low to high. Measured Medium and shown VeryHigh gives the
    // warning; measured Medium and shown Medium does not.
    GameUtility::SetActive(selectedQualityWarningContainer, Measured() < shown);
    // Depends on the phone alone: measured VeryLow shows these for whatever level is chosen.
    GameUtility::SetActive(warningContainers, Measured() < Quality::Medium);
    if (calmGoalsToggle) calmGoalsToggle->SetValueSilently(Preferences::GetInt(PREF_GRAPHICS_2DMODE, 0) == 1);
}

bool UIGraphicsPanelWidget::ApplyIfChanged() {
    // Takes the choice out, so that it can be applied only once. With Medium in force and VeryHigh
    // chosen, the first call starts the change and returns true, and a second returns false.
    // Choosing the current level again also returns false.
    auto chosen = std::exchange(mChosen, std::nullopt);
    if (!chosen || *chosen == Graphics().CurrentQuality()) return false;
    // The app runs the routine, and the routine is static and uses no member of the panel, so it
    // doesn't depend on the panel to finish.
    App::instance->StartRoutine(WaitFramesAndApplyQuality(*chosen));
    return true;
}

// Shows the loading dialog some frames before the game freezes. The dialog is hidden again wherever the user
// is by then, even if the stadium is hidden and can't report that it is ready.
Routine UIGraphicsPanelWidget::WaitFramesAndApplyQuality(Quality inQuality) {
    // At 60 frames per second this is half a second, enough for the dialog to be drawn before the
    // work starts.
    constexpr int frames = 30;
    constexpr double longestSeconds = 10;
    UILoadingDialogBox::ShowDialog();
    for (int i = 0; i < frames; i++)
        co_await NextFrame();
    bool isDone = false;
    // Subscribed before ApplyQuality, so that a report made during the call itself isn't missed.
    // The lambda writes to a local of this routine, which outlives the subscription because it is
    // declared first.
    Subscription finished = Graphics().OnUserQualityChangeFinished.Listen([&isDone] { isDone = true; });
    Graphics().ApplyQuality(inQuality, true);
    // The limit starts after ApplyQuality has returned, so a long freeze inside the call doesn't
    // use up the ten seconds.
    for (double end = Clock::RealSeconds() + longestSeconds; !isDone && Clock::RealSeconds() < end;)
        co_await NextFrame();
    UILoadingDialogBox::HideDialog();
}

// The camera

void UICameraPanelWidget::Created() {
    // Stored as 1 or 0, which is what Setup compares with.
    autoRotationToggle->onChange.ListenAlways(
        [](bool isOn) { Preferences::SetInt(PREF_AUTO_ROTATION, isOn); });
}

void UICameraPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    // Off until the user has switched it on, since a missing preference reads as 0.
    autoRotationToggle->SetValueSilently(Preferences::GetInt(PREF_AUTO_ROTATION, 0) == 1);
}

// Notifications

void UINotificationPanelWidget::Created() {
    notificationsToggle->onChange.ListenAlways([](bool isOn) {
        App::instance->notifications->SetNotificationEnabled(
            isOn, AppNotifications::NotificationEnableSource::OptionScreen);
    });
}

void UINotificationPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    // Reads the state from AppNotifications rather than from a preference. Setting it silently
    // avoids reporting a change made on the option screen each time the settings open.
    notificationsToggle->SetValueSilently(App::instance->notifications->IsEnabled());
}

// The account

void UIAccountPanelWidget::Created() {
    copyIdButton->onClick.ListenAlways(&CopyIdToClipboard);
    backupSaveButton->onClick.ListenAlways(&ShowBackupDialog);
    logOutButton->onClick.ListenAlways(&OnLogOutButton);
}

void UIAccountPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    using GameUtility::SetActive;
    const PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    playfabAccountIDLabel->SetText(account.clientPlayfabID);
    bool isLinked = account.IsAnyAccountTypeLinked();
    bool hasFacebook = account.IsAccountTypeLinked(PlayfabAccountManager::AccountType::Facebook);
    bool hasGoogle = account.IsAccountTypeLinked(PlayfabAccountManager::AccountType::Google);
    // Hidden only if no account is linked and none can be; a linked account stays visible even
    // when linking isn't possible.
    SetActive(backupContainer, isLinked || UIBackupSaveDialog::CanLink());
    SetActive(backupSaveButton, UIBackupSaveDialog::CanLink());
    SetActive(linkedContainer, isLinked);
    SetActive(notLinkedContainer, !isLinked);
    // These three exclude each other: with Facebook and Google both linked only the combined
    // container is shown, and with Google alone only the Google one.
    SetActive(linkedAllAndroidContainer, hasFacebook && hasGoogle);
    SetActive(linkedFacebookContainer, hasFacebook && !hasGoogle);
    SetActive(linkedGoogleContainer, hasGoogle && !hasFacebook);
    SetActive(linkedAppleContainer, false);
}

void UIAccountPanelWidget::ShowBackupDialog() { UIBackupSaveDialog::Offer(nullptr); }

// Asks first; the logout itself happens in OnConfirmLogout.
void UIAccountPanelWidget::OnLogOutButton() {
    constexpr int32_t titleText = 10001529, savedText = 10001530, logOutText = 10023220;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(UIConfirmDialogBox::Icon::DeviceWarning, Localisation::Localise(titleText),
                  Localisation::Localise(savedText), &OnConfirmLogout, nullptr);
    dialog->NameDeed(logOutText);
    dialog->Show();
}

void UIAccountPanelWidget::OnConfirmLogout() {
    App::instance->playfabAccountManager->OnLogout();
    App::instance->QuitToMainMenu();
}

void UIAccountPanelWidget::CopyIdToClipboard() {
    constexpr int32_t copiedText = 10019506;
    Device::SetClipboard(App::instance->playfabAccountManager->clientPlayfabID);
    UISmallInfoDialogBox::Show(Localisation::Localise(copiedText));
}

// Saved matches

void UISaveDataWidget::Created() {
    clearFilesButton->onClick.ListenAlways([this] { OnClearFilesButton(); });
}

void UISaveDataWidget::Setup() {
    OptionsPanelWidget::Setup();
    constexpr int32_t sizeText = 10001532;
    uint64_t bytes = HighlightFileManager::GetSavedBytes();
    // Whole millions of bytes, rounded down: 12,900,000 bytes show as 12. Dividing before the cast
    // keeps large sizes in range, as 3,000,000,000 bytes become 3000.
    descriptionLabel->SetText(
        Localisation::Localise(sizeText, {.intValue1 = static_cast<int32_t>(bytes / 1'000'000)}));
    // Tests the bytes and not the rounded number, so 900,000 bytes show as 0 but can still be
    // deleted.
    clearFilesButton->SetInteractable(bytes > 0);
}

void UISaveDataWidget::OnClearFilesButton() {
    constexpr int32_t titleText = 10001531, cannotBeUndoneText = 10001662, deleteText = 10019511;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    // The callback holds a Ref instead of this, because the widget may be gone when the user
    // confirms. The files are deleted either way; only the refresh of size and button needs the
    // widget.
    dialog->Setup(
        UIConfirmDialogBox::Icon::DeviceWarning, Localisation::Localise(titleText),
        Localisation::Localise(cannotBeUndoneText),
        [self = Ref(*this)] {
            HighlightFileManager::DeleteSaved();
            if (self) self->Setup();
        },
        nullptr);
    dialog->NameDeed(deleteText);
    dialog->Show();
}

void UIQualityController::Created() {
    // UpdateToggle may deactivate this very object, and Enabled can't bring it back from there.
    // The subscription made here lets a later change of quality show it again.
    mOnQualityChanged = Graphics().OnQualityChanged.Listen([this](auto) { UpdateToggle(); });
}

void UIQualityController::UpdateToggle() { GetObject().SetActive(Graphics().UseUIBackgroundEffects()); }
