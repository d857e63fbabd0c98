#include "ui/competitions/LeagueEndGameScreen.h"

#include "app/CountdownLabels.h"
#include "app/Game.h"
#include "app/TimeFormat.h"
#include "app/UISetters.h"
#include "competitions/LeagueManager.h"
#include "data/Databases.h"
#include "ui/competitions/UIMidAndPostSeasonLeagueSummaryDialog.h"
#include "ui/competitions/UISeasonPrizesDialogBox.h"
#include "ui/framework/GridList.h"
#include "ui/framework/ScrollToBehaviourVAV.h"
#include "ui/framework/UIDialogBoxManager.h"

COMPONENT_TYPE(LeagueEndGameScreen)

void LeagueEndGameScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(seasonPrizesButton, [] {
        UIManager::instance->dialogBoxManager->GetDialog<UISeasonPrizesDialogBox>()->Show();
    });
}

void LeagueEndGameScreen::OnEnter() {
    UIScreen::OnEnter();
    scrollBehaviour->OnEnter();
    const LeagueManager& league = *Game::instance->leagueManager;
    const auto* current = league.GetCurrentLeagueDatabaseEntry();
    if (!current) return;
    currentLeagueLabel->SetText(current->GetName());
    leagues->HideAllEntries();
    const auto& all = Databases::Get().leaguesDatabase->data;
    for (auto entry = all.rbegin(); entry != all.rend(); ++entry) {
        auto* step = leagues->GetOrCreateNextItem<UILeagueStepEntry>();
        step->Setup(entry->ID);
        step->SetCurrent(current->ID);
        step->GetObject().SetActive(true);
        if (entry->ID == current->ID)
            scrollBehaviour->SetScrollTarget(*step->GetObject().Find<Rectangle>(), ScrollToBehaviourVAV::Mode::Vertical);
    }
    GameUtility::SetActive(seasonResetContainer, current->isSuperStarLeague);
    if (!current->isSuperStarLeague) return;
    // A basic league may run into the next month, which is nothing to leave for.
    GameUtility::AutoUpdateTimer(
        league.TimeToStarSeasonEnd(),
        [] {
            if (Game::instance->leagueManager->IsStarSeasonOver())
                UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
        },
        [](TimeSpan left) { return GameUtility::GetSimpleTimeSpanString(left); }, {seasonResetTimeLabel});
}

void LeagueEndGameScreen::OnUpdate() {
    UIScreen::OnUpdate();
    scrollBehaviour->OnUpdate();
}
