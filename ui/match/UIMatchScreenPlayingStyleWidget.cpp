#include "ui/match/UIMatchScreenPlayingStyleWidget.h"

#include "career/Game.h"
#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "ui/club/UIPlaystyleView.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenMentalityDropdown.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenTacticsPanel.h"

COMPONENT_TYPE(UIMatchScreenPlayingStyleWidget)

namespace {

constexpr int32_t confirmText = 10001333;

MatchScreen& Screen() { return *UIManager::instance->GetScreen<MatchScreen>(); }

}

void UIMatchScreenPlayingStyleWidget::Created() {
    tacticsPanel->OnStart();
    view->OnPlaystyle.ListenAlways([this](const Playstyle& inPlaystyle) { OnSelectPlaystyle(inPlaystyle); });
}

void UIMatchScreenPlayingStyleWidget::OnEnter(Team& inTeam) {
    mTeam = inTeam;
    mQueuedOrder = nullptr;
}

void UIMatchScreenPlayingStyleWidget::OnOpen() {
    mInitialPlaystyle = GetPlayStyle();
    view->Setup(mInitialPlaystyle);
    mentalities->OnEnter(*mTeam);
    Screen().navigationWidget->SetContinueButtonLabel(Localisation::Localise(confirmText));
    Refresh();
}

// The style that was ordered last, even before the match has adopted it.
int32_t UIMatchScreenPlayingStyleWidget::GetPlayStyle() const {
    MatchManager& match = CurrentMatch::Get();
    int team = match.GetTeamID(*mTeam);
    auto data = match.GetLatestTeamData(*mTeam);
    int32_t style = data ? data->GetPlayStyle().id : 0;
    if (const auto* orders = match.GetStrategyOrderController())
        for (const auto& order : orders->GetAllOrders<TacticsChangeOrder>())
            if (order->teamID == team && order->isPlayStyle) style = order->id;
    return style;
}

void UIMatchScreenPlayingStyleWidget::OnSelectPlaystyle(const Playstyle& inPlaystyle) {
    mQueuedOrder = nullptr;
    if (inPlaystyle.id != mInitialPlaystyle) {
        mQueuedOrder = std::make_shared<TacticsChangeOrder>();
        mQueuedOrder->id = inPlaystyle.id;
        mQueuedOrder->isPlayStyle = true;
        mQueuedOrder->teamID = CurrentMatch::Get().GetTeamID(*mTeam);
    }
    Refresh();
}

void UIMatchScreenPlayingStyleWidget::Refresh() {
    const Playstyle& shown = view->GetShown();
    bool isUnlocked = UIPlaystyleView::IsUnlocked(shown);
    // The first match of a career, a dream, may be played in a style that the club doesn't have.
    GameUtility::SetActive(lockedContainers, !isUnlocked && shown.id != mInitialPlaystyle);
    GameUtility::SetTextOptional(topLevelPlaystyleLabel, Localisation::Localise(shown.nameID));
    UIMatchScreenNavigationWidget& bar = *Screen().navigationWidget;
    bar.SetContinueButtonInteractive(mQueuedOrder && isUnlocked);
    bar.EnableRevertButton(mQueuedOrder != nullptr);
    // The details belong to the style in force; another style would overrule what is changed there.
    GameUtility::SetInteractable(tacticsPanel->toggle, !mQueuedOrder);
}

bool UIMatchScreenPlayingStyleWidget::OnCancelChanges() {
    if (tacticsPanel->IsOpen()) {
        tacticsPanel->Close();
        return false;
    }
    if (!mQueuedOrder) return true;
    mQueuedOrder = nullptr;
    view->Show(mInitialPlaystyle);
    Refresh();
    return false;
}

void UIMatchScreenPlayingStyleWidget::OnApplyChanges() {
    if (!Game::IsActive()) return;
    tacticsPanel->Close();
    MatchManager& match = CurrentMatch::Get();
    // The time may run out while a style is shown that the club doesn't have.
    auto order = std::exchange(mQueuedOrder, nullptr);
    if (order && UIPlaystyleView::IsUnlocked(view->GetShown())) match.AddOrder(order);
    Refresh();
    if (match.GetMatchState() != MatchManager::MatchState::HalfTime)
        return Screen().navigationWidget->OnBackButton();
    Screen().SetPanel(MatchScreen::Panel::HalfTime);
    Screen().halfTimeWidget->OnReadyButton();
}

void UIMatchScreenPlayingStyleWidget::OnUpdate() {
    // In an online match the order comes back from the game server a moment after it was handed over.
    if (!mQueuedOrder && GetPlayStyle() != mInitialPlaystyle) OnOpen();
    mentalities->OnUpdate();
    MatchManager& match = CurrentMatch::Get();
    if (match.IsShowingLiveStatus() && match.GetPlayerPauseTimer01(match.GetTeamID(*mTeam)) <= 0)
        OnApplyChanges();
}
