#pragma once

#include "match/session/GameTimerSpeed.h"
#include "ui/framework/UIBase.h"

class Animator;
class Button;
class Label;
class Toggle;

// What the user can set while a match runs: how fast it is played, skipping to its end, and switches.
class UIMatchMenuWidget : public UIBase {
public:
    using Speed = GameTimerSpeed;

    COMPONENT(UIMatchMenuWidget, UIBase, optionsPanel, matchSpeedLabel, playbackSpeedContainer, speedControls,
              speeedAnimationIcons, speedAnimator, skipToEndButton, forfeitButton, quitButton, closeButton,
              openButton, cameraRotation, muteOpponent, muteOpponentContainer, players2D, players2DContainer,
              matchPanelContainers, subsRemainingLabel, debugMenu)

    // Preferences
    static constexpr const char* matchSpeedKey = "MatchSpeed";
    static constexpr const char* players2DKey = "2DPlayers";
    static constexpr const char* cameraRotationKey = "Settings_AutoRotation";

    // Hides the opponent's chat messages, for one match.
    static inline bool opponentMuted = false;

    std::vector<Ref<Object>> optionsPanel; // shown while it is open
    Ref<Label> matchSpeedLabel;
    Ref<Object> playbackSpeedContainer;
    std::vector<Ref<Toggle>> speedControls;        // by Speed
    std::vector<Ref<Object>> speeedAnimationIcons; // by Speed
    Ref<Animator> speedAnimator;
    Required<Button> skipToEndButton, closeButton, openButton;
    Ref<Button> forfeitButton, quitButton; // both give the match up, the latter in friendlies
    Ref<Toggle> cameraRotation, muteOpponent, players2D;
    Ref<Object> players2DContainer, muteOpponentContainer;
    std::vector<Ref<Object>> matchPanelContainers; // hidden while another panel is open
    Ref<Label> subsRemainingLabel;                 // of the user's team
    Ref<Button> debugMenu;                         // only for developers

    void OnStart() override;
    void OnEnter() override;

    void Open();
    void Close();
    bool IsOpen() const;
    void OnSpeedChange(bool inValue, Speed inSpeed);
    void OnSkipToEndButton();

protected:
    void Step() override;

private:
    static void SetUpSwitch(const Ref<Toggle>& inToggle, const std::string& inKey);
    void UpdateLabel(Speed inSpeed);
    void UpdateSubsRemaining();
    void OnForfeitButton(int32_t inTitleText, int32_t inDeedText);
    void HoldMatch();
    static void GoOn();
    static void OnSkipConfirmed();

    int32_t mSubs = -1; // as they are shown
};
