#include "ui/match/UIMatchScreenInjuryWidget.h"

#include "match/engine/StrategyOrderController.h"
#include "platform/ui/Button.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenSquadWidget.h"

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

// It lies on the panel that this leaves, and is still there for who comes back without having replaced him.
void UIMatchScreenInjuryWidget::OnSubsButton() {
    auto& screen = *UIManager::instance->GetScreen<MatchScreen>();
    screen.SetPanel(MatchScreen::Panel::Squad);
    if (mFootballer) screen.squadWidget->reservePlayerList->ShowLineOf(*mFootballer);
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
