/*
 * Lists the leagues from the highest down, scrolls to the user's own and shows how far the club
 * has climbed. OnEnter looks up the current league and hands it to ShowLeagues and ShowProgress;
 * without one it stops before filling anything. ShowLeagues only sets the scroll target, and
 * OnUpdate moves scrollBehaviour on in each frame.
 */
#include "ui/competitions/LeagueEndGameScreen.h"

#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "data/Databases.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/StarSeasonTimer.h"
#include "ui/competitions/UILeaguePromotionPrizes.h"
#include "ui/competitions/UILeagueStandingsWIdget.h"
#include "ui/competitions/UISeasonPrizesDialogBox.h"
#include "ui/framework/GridList.h"
#include "ui/framework/ScrollToBehaviourVAV.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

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
    const auto* current = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    if (!current) return;
    currentLeagueLabel->SetText(current->GetName());
    GameUtility::ForEach(teamData, [](UITeamData& club) { club.Setup(BaseGameManager::GetTeam()); });
    ShowLeagues(*current);
    ShowProgress(*current);
    GameUtility::SetActive(seasonResetContainer, current->isSuperStarLeague);
    CountDownStarSeason({seasonResetTimeLabel});
}

void LeagueEndGameScreen::ShowLeagues(const LeagueEntry& inCurrent) {
    leagues->HideAllEntries();
    const auto& all = Databases::Get().leaguesDatabase->data;
    bool wasStarLeague = false;
    // The database runs from the lowest league to the highest, so it is walked backwards.
    for (auto league = all.rbegin(); league != all.rend(); ++league) {
        // True where the walk steps from a star league to an ordinary one. For star, star, basic,
        // basic the marker goes in before the third table. It must be moved before that table is,
        // since each goes to the end of the column.
        if (wasStarLeague && !league->isSuperStarLeague && accessToSuperLeague)
            accessToSuperLeague->SetSiblingIndex(SIZE_MAX);
        wasStarLeague = league->isSuperStarLeague;
        auto* table = leagues->GetOrCreateNextItem<UILeagueStandingsWIdget>();
        table->GetObject().SetSiblingIndex(SIZE_MAX);
        table->GetObject().SetActive(true);
        table->Setup(*league, nullptr, league->ID == inCurrent.ID);
        if (auto* prizes = table->GetObject().FindBelow<UILeaguePromotionPrizes>()) prizes->Setup(league->ID);
        // The sound and the scroll target below are for the user's own league only.
        if (league->ID != inCurrent.ID) continue;
        uiServices.playSound("VerticalScroll");
        scrollBehaviour->SetScrollTarget(*table->GetObject().Find<Rectangle>(),
                                         ScrollToBehaviourVAV::Mode::Vertical);
    }
}

void LeagueEndGameScreen::ShowProgress(const LeagueEntry& inCurrent) {
    const LeaguesDatabase& all = *Databases::Get().leaguesDatabase;
    int32_t topBasic = all.GetTopBasicLeague().ID, top = all.GetTopStarLeague().ID;
    const auto& player = BaseGameManager::GetTeam().data->playerUserData;
    int32_t highest =
        player && player->monthlySeasonStats ? player->monthlySeasonStats->highestLeagueReached : 0;
    // Shows how much of the way between two league IDs is done: with `from` 10 and `to` 15, league
    // 12 gives 2 / 5 = 0.4. `to` must differ from `from`. A hidden slider is set as well, and its
    // share can then lie outside 0 to 1.
    auto show = [&](const Ref<Slider>& slider, bool isShown, int32_t league, int32_t from, int32_t to) {
        GameUtility::SetActive(slider, isShown);
        GameUtility::SetSliderShareOptional(slider, static_cast<float>(league - from) /
                                                        static_cast<float>(to - from));
    };
    bool isStar = inCurrent.isSuperStarLeague;
    show(currentBasicLeagueSlider, !isStar, inCurrent.ID, 0, topBasic);
    show(currentStarLeagueSlider, isStar, inCurrent.ID, topBasic, top);
    // Without monthly stats `highest` is 0. Raising it to topBasic makes the share 0 instead of
    // negative.
    show(topStarLeagueSlider, isStar, std::max(highest, topBasic), topBasic, top);
}

void LeagueEndGameScreen::OnUpdate() {
    UIScreen::OnUpdate();
    scrollBehaviour->OnUpdate();
}
