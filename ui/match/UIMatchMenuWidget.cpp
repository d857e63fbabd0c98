/*
 * Runs the options of a match in progress: playback speed, skipping to the end, giving up and a
 * few switches. OnStart wires the controls once, and OnEnter then sets them for the match at hand,
 * silently, so that no listener takes this for a choice of the user. Leaving early goes through a
 * dialog: HoldMatch pauses the timer, and both answers lead through GoOn, which releases it. Step
 * closes the panel as soon as the screen shows something other than the match.
 */
#include "ui/match/UIMatchMenuWidget.h"

#include "club/Team.h"
#include "data/FeatureToggleDesignData.h"
#include "match/session/Forfeit.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "platform/base/DeveloperBuild.h"
#include "platform/base/Preferences.h"
#include "platform/ui/Animator.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/MatchCamera.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenCameraWidget.h"
#include "ui/match/UIMatchScreenStatsOverlayWidget.h"
#include "ui/match/UIMatchScreenTeamHeader.h"

COMPONENT_TYPE(UIMatchMenuWidget)

using InputSource = GameTimer::InputSource;

void UIMatchMenuWidget::OnStart() {
    UIBase::OnStart();
    for (size_t i = 0; i < speedControls.size(); i++)
        speedControls[i]->onChange.ListenAlways(
            [this, i](bool inValue) { OnSpeedChange(inValue, static_cast<Speed>(i)); });
    closeButton->onClick.ListenAlways([this] { Close(); });
    openButton->onClick.ListenAlways([this] { Open(); });
    skipToEndButton->onClick.ListenAlways([this] { OnSkipToEndButton(); });
    constexpr int32_t leaveText = 10076002, questionText = 10076003, giveUpText = 10076005,
                      leaveDeedText = 10023645;
    // Both buttons lead to the same dialog and differ only in its title and the text of the deed.
    // OnEnter shows at most one of them, depending on whether the match is a friendly.
    GameUtility::AddOnClickListener(forfeitButton, [this] { OnForfeitButton(questionText, giveUpText); });
    GameUtility::AddOnClickListener(quitButton, [this] { OnForfeitButton(leaveText, leaveDeedText); });
    GameUtility::SetActive(debugMenu, isDeveloperBuild);
    GameUtility::AddOnClickListener(
        debugMenu, [] { UIManager::instance->dialogBoxManager->GetDialog("UIMenuDialogBox")->Show(); });

    // Set before anybody listens, so that this stores nothing.
    SetUpSwitch(cameraRotation, cameraRotationKey);
    if (cameraRotation)
        cameraRotation->onChange.ListenAlways([](bool) {
            if (MatchCamera* camera = UIMatchScreenCameraWidget::FindCamera()) camera->RefreshMinYawSpeed();
        });
    SetUpSwitch(players2D, players2DKey);
    if (players2D)
        players2D->onChange.ListenAlways([this](bool inValue) {
            GraphicsQualityManager::use3DPlayers = !inValue;
            if (auto* screen = GetObject().FindAbove<MatchScreen>()) screen->ShowPitch();
        });
    // The flag is static and would carry over from an earlier match. The switch is set to the same
    // value before it gets its listener.
    opponentMuted = false;
    if (!muteOpponent) return;
    muteOpponent->SetValue(false);
    muteOpponent->onChange.ListenAlways([](bool inValue) { opponentMuted = inValue; });
}

void UIMatchMenuWidget::SetUpSwitch(const Ref<Toggle>& inToggle, const std::string& inKey) {
    if (!inToggle) return;
    inToggle->SetValue(Preferences::GetInt(inKey) == 1);
    // The key is captured by value because the listener outlives this call.
    inToggle->onChange.ListenAlways([inKey](bool inValue) { Preferences::SetInt(inKey, inValue); });
}

void UIMatchMenuWidget::OnEnter() {
    UIBase::OnEnter();
    using PlayFabInterfaces::FeatureToggleDesignData;
    using Features = FeatureToggleDesignData::Features;
    const auto& features = FeatureToggleDesignData::Instance();
    MatchManager& match = CurrentMatch::Get();
    bool canChoose = features.IsFeatureActive(Features::PlaybackSpeed) && !match.IsShowingLiveStatus();

    auto speed = static_cast<Speed>(canChoose ? Preferences::GetInt(matchSpeedKey) : 0);
    // A match that everybody sees at the same speed must not change the speed chosen for other matches.
    for (size_t i = 0; i < speedControls.size(); i++)
        speedControls[i]->SetValueSilently(static_cast<Speed>(i) == speed);
    // Overrides the speed for this match only. The toggles are already set and the preference
    // isn't touched, so the user's choice is still there for the next match.
    if (match.settings.isNewGame) speed = Speed::Normal;
    match.gameTimer.speed = speed;
    UpdateLabel(speed);

    GameUtility::SetActive(skipToEndButton, !match.IsShowingLiveStatus() && !match.settings.isNewGame);
    bool isFriendly = match.settings.matchType == MatchType::FriendlyMatch;
    GameUtility::SetActive(forfeitButton, !isFriendly && !match.settings.isNewGame);
    GameUtility::SetActive(quitButton, isFriendly && !match.settings.isNewGame);
    GameUtility::SetActive(playbackSpeedContainer, canChoose && !match.settings.isNewGame);
    GameUtility::SetActive(players2DContainer, features.IsFeatureActive(Features::Players3D));
    GameUtility::SetActive(muteOpponentContainer, match.IsShowingLiveStatus()); // there is a chat
    // Follows the flag that is in force, not the preference, and is its opposite: the switch is on
    // when 3D players are off.
    if (players2D) players2D->SetValueSilently(!GraphicsQualityManager::use3DPlayers);
    if (cameraRotation)
        cameraRotation->SetValueSilently(Preferences::GetInt(cameraRotationKey) == 1); // also in the options
    GameUtility::SetActive(speeedAnimationIcons, false);
    Close();
}

void UIMatchMenuWidget::Step() {
    // Where there is no MatchScreen above, the match counts as being watched and the panel isn't
    // forced shut.
    const auto* screen = GetObject().FindAbove<MatchScreen>();
    bool isWatching = !screen || screen->ActivePanel() == MatchScreen::Panel::Match;
    GameUtility::SetActive(matchPanelContainers, isWatching);
    if (!isWatching) Close(); // half time or the end may come while it is open
    if (subsRemainingLabel && CurrentMatch::IsActive()) UpdateSubsRemaining();
}

void UIMatchMenuWidget::UpdateSubsRemaining() {
    int32_t subs = CurrentMatch::Get().GetPlayerTeam().squadManager.GetSubsRemaining();
    // The text is written only when the number changes. As mSubs starts at -1, the first call
    // writes it even for 0.
    if (std::exchange(mSubs, subs) != subs)
        subsRemainingLabel->SetText(UIMatchScreenTeamHeader::GetSubsText(subs));
}

void UIMatchMenuWidget::Open() { GameUtility::SetActive(optionsPanel, true); }
void UIMatchMenuWidget::Close() { GameUtility::SetActive(optionsPanel, false); }
// Open and Close treat all the objects alike, so the first one speaks for the rest; with none the
// panel counts as closed.
bool UIMatchMenuWidget::IsOpen() const { return !optionsPanel.empty() && optionsPanel[0]->IsActive(); }

// Speed

void UIMatchMenuWidget::OnSpeedChange(bool inValue, Speed inSpeed) {
    // The toggle that goes off reports as well; only the one that goes on names the new speed.
    if (!inValue) return;
    GameUtility::SetActive(speeedAnimationIcons, true, Number(inSpeed));
    if (speedAnimator) speedAnimator->PlayAgain();
    Preferences::SetInt(matchSpeedKey, Number(inSpeed));
    CurrentMatch::Get().gameTimer.speed = inSpeed;
    UpdateLabel(inSpeed);
}

void UIMatchMenuWidget::UpdateLabel(Speed inSpeed) {
    constexpr int32_t normalText = 10002106, doubleText = 10002107, skipText = 10002108;
    switch (inSpeed) {
    case Speed::Normal:
        return GameUtility::SetTextOptional(matchSpeedLabel, Localisation::Localise(normalText));
    case Speed::Double:
        return GameUtility::SetTextOptional(matchSpeedLabel, Localisation::Localise(doubleText));
    case Speed::Skip:
        return GameUtility::SetTextOptional(matchSpeedLabel, Localisation::Localise(skipText));
    default:
        break;
    }
}

// Leaving the match early

// Stops the clock while the user is asked. A goal that is still shown ends meanwhile.
void UIMatchMenuWidget::HoldMatch() {
    Close();
    if (auto* screen = GetObject().FindAbove<MatchScreen>()) screen->statsOverlay->Close();
    // The pause is tied to this input source, so GoOn has to name the same one to end it.
    CurrentMatch::Get().gameTimer.Pause(InputSource::SquadPanel);
}

void UIMatchMenuWidget::GoOn() {
    // The match may be over by the time the dialog is answered, and there is then no timer to
    // start.
    if (CurrentMatch::IsActive()) CurrentMatch::Get().gameTimer.Play(InputSource::SquadPanel);
}

void UIMatchMenuWidget::OnSkipToEndButton() {
    // Comes before the dialog is requested, as that loads asynchronously and the match would
    // otherwise play on until it appears.
    HoldMatch();
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIConfirmDialogBox>(
        [](UIConfirmDialogBox* inDialog) {
            constexpr int32_t titleText = 10002104, questionText = 10002105, skipText = 10004412;
            inDialog->Setup(UIConfirmDialogBox::Icon::SkipMatch, Localisation::Localise(titleText),
                            Localisation::Localise(questionText), OnSkipConfirmed, GoOn);
            inDialog->NameDeed(skipText);
            inDialog->Show();
        },
        false);
}

void UIMatchMenuWidget::OnSkipConfirmed() {
    // Ends the pause from HoldMatch before the skip, so that the timer isn't still held by this
    // menu while the match runs to its end.
    GoOn();
    CurrentMatch::Get().OnSkipToEnd();
    if (auto* screen = UIManager::instance->GetScreen<MatchScreen>())
        screen->SetPanel(MatchScreen::Panel::SkipMatch);
}

void UIMatchMenuWidget::OnForfeitButton(int32_t inTitleText, int32_t inDeedText) {
    constexpr int32_t defeatText = 10076004, lifeText = 10086440; // in an event it costs a life
    MatchManager& match = CurrentMatch::Get();
    bool isEvent = match.settings.matchType == MatchType::TournamentEventMatch;
    int team = match.GetTeamID(match.GetPlayerTeam());
    MatchHistoryEntry defeat;
    // Works out the defeat on a scratch entry, just to quote the score in the question. The match
    // itself is given up only in the confirm callback below.
    Forfeit(defeat, team, match.GetForfeitGoals(team));
    HoldMatch();
    // HoldMatch is still called for a live match, since it also closes the menu and the stats
    // overlay; only its pause is taken back at once.
    if (match.IsShowingLiveStatus()) GoOn(); // another user doesn't wait for the answer
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(
        UIConfirmDialogBox::Icon::SquadWarning, Localisation::Localise(inTitleText),
        Localisation::Localise(isEvent ? lifeText : defeatText, {.stringValue1 = defeat.GetScoreString()}),
        [] {
            GoOn();
            // A live match goes on behind the dialog and may have ended before the user confirms,
            // so this asks again whether there is one to give up.
            if (CurrentMatch::IsActive()) CurrentMatch::Get().Forfeit();
        },
        GoOn);
    dialog->NameDeed(inDeedText);
    if (dialog->confirmButton) dialog->confirmButton->SetStyle("destroy");
    dialog->Show();
}
