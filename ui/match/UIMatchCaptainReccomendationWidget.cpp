/*
 * Asks the team AI from time to time for a better formation and shows its advice for a few
 * seconds. OnUpdate runs two countdowns: mTimer hides the contents and mCooldown spaces the
 * questions. Activate fills and opens the contents, and the formation button takes the stored
 * formation to the squad panel.
 */
#include "ui/match/UIMatchCaptainReccomendationWidget.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/TeamAIController.h"
#include "platform/base/Clock.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenInjuryWidget.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenSquadWidget.h"

COMPONENT_TYPE(UIMatchCaptainReccomendationWidget)

void UIMatchCaptainReccomendationWidget::OnStart() {
    UIBase::OnStart();
    closeButton->onClick.ListenAlways([this] { contents->SetActive(false); });
    formationsButton->onClick.ListenAlways([this] {
        contents->SetActive(false);
        MatchScreen& screen = *UIManager::instance->GetScreen<MatchScreen>();
        screen.navigationWidget->OpenSquad();
        // The proposal is made only if the squad panel really opened.
        if (screen.ActivePanel() == MatchScreen::Panel::Squad)
            screen.squadWidget->ProposeFormation(mFormationID);
    });
}

void UIMatchCaptainReccomendationWidget::OnEnter() {
    constexpr float atFirst = 20;
    UIBase::OnEnter();
    contents->SetActive(false);
    mCooldown = atFirst;
}

void UIMatchCaptainReccomendationWidget::OnUpdate() {
    using Reason = TeamAIController::Reason;
    constexpr float again = 10, afterAdvice = 60;
    constexpr int32_t canCounterText = 10022000, beingCounteredText = 10022001;
    UIBase::OnUpdate();
    const MatchManager& match = CurrentMatch::Get();
    FramePtr frame = match.GetCurrentFrame();
    bool isWhistled = frame && (frame->playState->playType == MatchEvent::FirstHalfEnd ||
                                frame->playState->playType == MatchEvent::SecondHalfEnd);
    // The timer may run far below 0 while nothing is shown, since Activate sets it afresh.
    if (isWhistled || (mTimer -= Clock::FrameSeconds()) <= 0) contents->SetActive(false);
    // The cooldown also runs during a whistle and the pauses below. Once it is over, the question
    // is asked in the first update that nothing holds back.
    if ((mCooldown -= Clock::FrameSeconds()) > 0 || isWhistled) return;
    // Nobody listens while a highlight is on, the match stands still, or somebody is hurt.
    if (match.matchHighlightManager.IsActive() || match.gameTimer.IsPaused() || match.IsSkipToEnd() ||
        UIManager::instance->GetScreen<MatchScreen>()->injuryWidget->GetObject().IsActive())
        return;
    auto [reason, formation] = TeamAIController::GetFormationReccomendation(match);
    // Without advice the next look comes after 10 seconds. After advice it takes 60, counted from
    // its appearance, so the 8 seconds on screen are part of them.
    mCooldown = reason == Reason::None ? again : afterAdvice;
    if (reason != Reason::None)
        Activate(
            Localisation::Localise(reason == Reason::BeingCountered ? beingCounteredText : canCounterText),
            *formation);
}

void UIMatchCaptainReccomendationWidget::Activate(const std::string& inDescription,
                                                  const Formation& inFormation) {
    constexpr float secondsShown = 8;
    auto captain = CurrentMatch::Get().GetPlayerTeam().GetCaptain();
    GameUtility::SetActive(captainData, captain != nullptr);
    if (captain && captainData) captainData->Setup(captain);
    reccomendationLabel->SetText(inDescription);
    // Only the ID is kept, for the button to use later.
    mFormationID = inFormation.id;
    formationLabel->SetText(inFormation.name);
    contents->SetActive(true);
    mTimer = secondsShown;
}
