#pragma once
// The settings' panels for graphics, the stadium's camera, notifications, the account and saved matches.

#include "stadium/world/GraphicsQualityManager.h"
#include "ui/shell/options/OptionsPanelWidget.h"

#include <optional>

class Button;
class Label;
class Toggle;

// The choice takes effect when the user presses the continue button, because applying it may take a while.
class UIGraphicsPanelWidget : public OptionsPanelWidget {
public:
    using Quality = GraphicsQualityManager::GraphicsQualitySetting;

    // Stored at once: 1 for goals without a shaking camera and a jumping crowd.
    static constexpr const char* PREF_GRAPHICS_2DMODE = "Graphics_2DMode";

    COMPONENT(UIGraphicsPanelWidget, OptionsPanelWidget, qualityToggles, selectedQualityWarningContainer,
              warningContainers, calmGoalsToggle)
    std::vector<Ref<Toggle>> qualityToggles; // VeryLow, Medium, VeryHigh: the others count as one of these
    Ref<Object> selectedQualityWarningContainer; // shown for a level above the measured one
    std::vector<Ref<Object>> warningContainers;  // shown on slow phones
    Ref<Toggle> calmGoalsToggle;

    void Setup() override;
    // False if there is nothing to apply; else GraphicsQualityManager reports when it is done.
    bool ApplyIfChanged();

protected:
    void Created() override;

private:
    static Routine WaitFramesAndApplyQuality(Quality inQuality);

    std::optional<Quality> mChosen; // not applied yet
};

class UICameraPanelWidget : public OptionsPanelWidget {
public:
    static constexpr const char* PREF_AUTO_ROTATION = "Settings_AutoRotation";

    COMPONENT(UICameraPanelWidget, OptionsPanelWidget, autoRotationToggle)
    Required<Toggle> autoRotationToggle;

    void Setup() override;

protected:
    void Created() override;
};

class UINotificationPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UINotificationPanelWidget, OptionsPanelWidget, notificationsToggle)
    Required<Toggle> notificationsToggle;

    void Setup() override;

protected:
    void Created() override;
};

// The account id, for the support desk, and the linked accounts, with which the user can restore the career
// on another phone.
class UIAccountPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIAccountPanelWidget, OptionsPanelWidget, playfabAccountIDLabel, copyIdButton, backupSaveButton,
              logOutButton, backupContainer, notLinkedContainer, linkedContainer, linkedFacebookContainer,
              linkedGoogleContainer, linkedAllAndroidContainer, linkedAppleContainer, linkedAlliOSContainer)
    Required<Label> playfabAccountIDLabel;
    Required<Button> copyIdButton, backupSaveButton, logOutButton;
    Ref<Object> backupContainer; // shown if there is an account to link with
    Ref<Object> notLinkedContainer, linkedContainer;
    // The linked accounts: one of these is shown
    Ref<Object> linkedFacebookContainer, linkedGoogleContainer, linkedAllAndroidContainer;
    Ref<Object> linkedAppleContainer, linkedAlliOSContainer;

    void Setup() override;
    static void CopyIdToClipboard();
    static void ShowBackupDialog();
    static void OnLogOutButton();

protected:
    void Created() override;

private:
    static void OnConfirmLogout();
};

// The storage used by saved matches.
class UISaveDataWidget : public OptionsPanelWidget {
public:
    COMPONENT(UISaveDataWidget, OptionsPanelWidget, clearFilesButton, descriptionLabel)
    Required<Button> clearFilesButton;
    Required<Label> descriptionLabel;

    void Setup() override;

protected:
    void Created() override;

private:
    void OnClearFilesButton();
};

// Shows its object only if the quality of the graphics allows for large moving backgrounds.
class UIQualityController : public Component {
public:
    COMPONENT(UIQualityController, Component)

protected:
    void Created() override;
    void Enabled() override { UpdateToggle(); }

private:
    void UpdateToggle();

    Subscription mOnQualityChanged;
};
