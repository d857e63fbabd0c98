#include "ui/match/UIMatchScreenInjuryWidget.h"

#include "match/engine/StrategyOrderController.h"
#include "platform/ui/Button.h"
#include "ui/club/UIPlayerData.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchScreen.h"

COMPONENT_TYPE(UIMatchScreenInjuryWidget)

void UIMatchScreenInjuryWidget::Created() {
    hideButton->onClick.ListenAlways([this] { GetObject().SetActive(false); });
    subsButton->onClick.ListenAlways([this] { OnSubsButton(); });
}

void UIMatchScreenInjuryWidget::Setup(const std::shared_ptr<Footballer>& inFootballer) {
    mFootballer = inFootballer;
    subsButton->SetInteractable(true);
    if (mFootballer && playerData) playerData->Setup(mFootballer);
    GetObject().SetActive(true);
}

void UIMatchScreenInjuryWidget::OnSubsButton() {
    GetObject().SetActive(false);
    UIManager::instance->GetScreen<MatchScreen>()->SetPanel(MatchScreen::Panel::Squad);
}

void UIMatchScreenInjuryWidget::Step() {
    if (!CurrentMatch::IsActive()) return;
    MatchManager& match = CurrentMatch::Get();
    int team = match.GetTeamID(match.GetPlayerTeam());
    if (const auto* orders = match.GetStrategyOrderController(); orders && mFootballer)
        for (const auto& order : orders->GetAllOrders<SubstitutionOrder>())
            if (order->teamID == team && order->targetDatabaseID == mFootballer->databaseId &&
                !order->HasFailed(match.GetCurrentTime()))
                return GetObject().SetActive(false);
    if (match.IsShowingLiveStatus()) subsButton->SetInteractable(match.GetPlayerPauseTimer01(team) > 0);
}
