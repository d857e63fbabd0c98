#include "ui/competitions/CompetitionScreen.h"

#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/OnlineCups.h"
#include "economy/FinancesManager.h"
#include "platform/ui/PageCarousel.h"
#include "ui/competitions/UILeagueWidgetBase.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(CompetitionScreen)

void CompetitionScreen::OnStart() {
    UIScreen::OnStart();
    RemoveClosedCups();
    for (size_t i = 0; i < pageToggles.size(); i++)
        pageToggles[i]->onChange.ListenAlways([this, page = static_cast<int32_t>(i)](bool isOn) {
            if (isOn && scrollRect->Page() != page) ChangePage(page);
        });
    scrollRect->onPage.ListenAlways([this](int32_t page) { OnPageChanged(page); });
    // The screen opens on its first card, except when the user comes back from another screen, such as a
    // draw: then the card that led there is still shown.
    mOnScreenChanged = UIManager::instance->OnScreenChanged.Listen([this](UIScreen* screen) {
        if (screen == this) return;
        // Away from this screen the user doesn't have to wait for the refresh.
        if (std::exchange(mTriggeredRefresh, false)) UILoadingDialogBox::HideDialog();
        if (UIManager::instance->IsOnBackStack(this)) return;
        scrollRect->SetPage(0);
        OnPageChanged(0);
    });
}

// Pages count without hidden ones, so the lists mustn't hold them either.
void CompetitionScreen::RemoveClosedCups() {
    for (size_t i = leagueWidgets.size(); i-- > 0;) {
        if (IsOpen(leagueWidgets[i]->competition)) continue;
        leagueWidgets[i]->GetObject().FindAbove<ScrollView>()->GetObject().SetActive(false);
        pageToggles.at(i)->GetObject().SetActive(false);
        auto place = static_cast<std::ptrdiff_t>(i);
        leagueWidgets.erase(leagueWidgets.begin() + place);
        pageToggles.erase(pageToggles.begin() + place);
        togglePlayNow.erase(togglePlayNow.begin() + place);
        toggleClaimNow.erase(toggleClaimNow.begin() + place);
    }
}

void CompetitionScreen::OnEnter() {
    UIScreen::OnEnter();
    Game::instance->matchMode = Game::MatchMode::Normal; // a tournament among friends sets another mode
    Setup();
    Refresh();
    if (!mTriggeredRefresh) ShowMissedResults();
    UIManager::instance->AddHomeScreenToBackStack();
}

void CompetitionScreen::Setup() {
    GameUtility::ForEach(leagueWidgets, [](UILeagueWidgetBase& card) { card.Setup(); });
    UpdateTogglesTopBar();
    GameUtility::SetTextOptional(currentOwnTickets, std::to_string(Game::instance->financesManager->tickets));
}

void CompetitionScreen::Refresh() {
    if (!Game::instance->leagueManager->RequiresRefresh() || mTriggeredRefresh) return;
    UILoadingDialogBox::ShowDialog();
    mTriggeredRefresh = true;
    Setup(); // shows the cards as loading
}

void CompetitionScreen::OnCountdownEnd() {
    // The user may have left during the last second. Nobody would then close the loading dialog.
    if (UIManager::instance->CurrentScreen() != this) return;
    Refresh();
    if (!mTriggeredRefresh) Setup(); // the cards now count down to the next edition
}

void CompetitionScreen::OnUpdate() {
    UIScreen::OnUpdate();
    if (!mTriggeredRefresh || !Game::instance->leagueManager->IsReady()) return;
    mTriggeredRefresh = false;
    Setup();
    UILoadingDialogBox::HideDialog();
    ShowMissedResults();
}

void CompetitionScreen::ShowMissedResults() {
    UIMissedResultsDialogBox::TryShow(UIMissedResultsDialogBox::Mode::Competitions);
}

void CompetitionScreen::UpdateTogglesTopBar() {
    using State = UILeagueWidgetBase::State;
    for (size_t i = 0; i < leagueWidgets.size(); i++) {
        const UILeagueWidgetBase& card = *leagueWidgets[i];
        GameUtility::SetActive(togglePlayNow.at(i),
                               card.GetState() == State::Fixture &&
                                   card.GetPlayStatus() == UILeagueWidgetBase::PlayStatus::Now);
        GameUtility::SetActive(toggleClaimNow.at(i), card.GetState() == State::ClaimRewards);
    }
}

void CompetitionScreen::ChangePage(int32_t inPage) { scrollRect->GoTo(inPage); }

void CompetitionScreen::OnPageChanged(int32_t inPage) {
    if (inPage < std::ssize(pageToggles)) pageToggles[static_cast<size_t>(inPage)]->SetValue(true);
}

int32_t CompetitionScreen::FindPage(Competition inCompetition) const {
    auto card = std::ranges::find_if(leagueWidgets,
                                     [&](const auto& each) { return each->competition == inCompetition; });
    return card != leagueWidgets.end() ? static_cast<int32_t>(card - leagueWidgets.begin()) : -1;
}

void CompetitionScreen::ScrollToCompetition(Competition inCompetition) {
    if (int32_t page = FindPage(inCompetition); page >= 0) ChangePage(page);
}

void CompetitionScreen::AutoEnterCompetition(Competition inCompetition) {
    int32_t page = FindPage(inCompetition);
    if (page < 0) return;
    ChangePage(page);
    leagueWidgets[static_cast<size_t>(page)]->AutoEnterCompetition();
}
