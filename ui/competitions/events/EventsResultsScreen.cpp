/*
 * Shows what a finished event run has paid out: the final reward first, then the last match's
 * drawn rewards, then its VIP ones if the user has the pass. OnEnter finds the run by the ID given
 * to Setup, so Setup has to come first. The screen has two views, the result and a look at a won
 * cosmetic in the stadium scene. mShowingShowPiece says which one is on, and both ways out of the
 * second view use it to decide whether the stadium must be put back.
 */
#include "ui/competitions/events/EventsResultsScreen.h"

#include "career/Game.h"
#include "competitions/EventsManager.h"
#include "data/Databases.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Image.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "stadium/world/StadiumScene.h"
#include "ui/club/trophies/TrophyController.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(EventsResultsScreen)

void EventsResultsScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(showShowPieceButton, [this] { OnShowPieceButton(); });
}

void EventsResultsScreen::OnEnter() {
    UIScreen::OnEnter();
    // The early return below would otherwise leave the piece of an earlier visit in place.
    mShowPiece.reset();
    // Comes before the lookup, so the flag and the containers are right even if the run is gone.
    ShowResult();
    rewardsGrid->HideAllEntries();
    // Found by its ID, as the event may have ended while the prize was being claimed.
    const EventUserData* run = Game::instance->eventsManager->GetUserData().GetEvent(mUniqueID);
    if (!run) return GameUtility::SetActive(showShowPieceButton, false);
    const EventsDatabaseEntry& event = EventsManager::GetEntry(*run);
    GameUtility::SetTextOptional(eventNames, event.GetName());
    auto show = [&](const std::optional<RewardItemData>& reward) {
        // Empty for a prize that has not been drawn, which then gets no entry.
        if (!reward) return;
        auto* item = rewardsGrid->GetOrCreateNextItem<UIRewardItem>();
        item->Setup(*reward);
        item->GetObject().SetActive(true);
    };
    // Matches count from 1, so the match count is also the number of the last match: in an event
    // of 7, only the rewards of match 7 are listed.
    int32_t last = event.GetMatchCount();
    auto prize = run->GetFinalReward(event);
    // Item IDs are text, but the cosmetics database is asked by number. For other prize types
    // mShowPiece stays empty, which hides the button below.
    if (prize && prize->itemType == RewardItemType::Cosmetic) mShowPiece = Numbers::ParseInt(prize->itemID);
    GameUtility::SetActive(showShowPieceButton, mShowPiece.has_value());
    show(prize);
    for (const RewardItemData& reward : EventsDatabaseEntry::GetRewards(event.rewards, last))
        show(run->GetDrawnReward(reward, last));
    if (!EventsManager::HasVIPPass()) return;
    for (const RewardItemData& reward : EventsDatabaseEntry::GetRewards(event.vipRewards, last))
        show(run->GetDrawnReward(reward, last));
}

void EventsResultsScreen::ShowResult() {
    mShowingShowPiece = false;
    GameUtility::SetActive(resultContainers, true);
    GameUtility::SetActive(showPieceContainer, false);
    if (trophyController) trophyController->Setup(CompetitionsDatabase::Competition::TournamentEvent, true);
}

void EventsResultsScreen::OnShowPieceButton() {
    auto* stadium = ArtSceneManager::instance->ChangeScene<StadiumScene>();
    if (!stadium || !mShowPiece) return;
    // Set only once the stadium scene is there, because HideShowPiece relies on finding it.
    mShowingShowPiece = true;
    if (trophyController) trophyController->OnExit();
    GameUtility::SetActive(resultContainers, false);
    GameUtility::SetActive(showPieceContainer, true);
    const auto& entry = Databases::Get().cosmeticsDatabase->GetEntry(*mShowPiece);
    if (showPieceIcon) showPieceIcon->SetPicture(entry.icon);
    GameUtility::SetTextOptional(showPieceName, Localisation::Localise(entry.name));
    stadium->SetCosmetics(*mShowPiece);
    stadium->SetStadiumDevelopmentCamera(StadiumScene::CameraState::CenterCosmeticFocus);
}

// Call it only while mShowingShowPiece is set, as it uses the stadium scene without a check. It
// leaves the flag to the caller: ShowResult or OnExit clears it.
void EventsResultsScreen::HideShowPiece() {
    auto* stadium = StadiumScene::Find();
    stadium->SetupOwnStadium(nullptr);
    stadium->SetCamera(StadiumScene::CameraType::HomeScreenCamera);
    ArtSceneManager::instance->HideScene();
}

void EventsResultsScreen::OnExit() {
    // Reading and clearing the flag in one step keeps a second OnExit from putting the stadium
    // back twice.
    if (std::exchange(mShowingShowPiece, false)) HideShowPiece();
    if (trophyController) trophyController->OnExit();
    UIScreen::OnExit();
}

UIManager::NavigationResult EventsResultsScreen::OnBackButton() {
    if (mShowingShowPiece) {
        // The first press returns to the result. ShowResult clears the flag, so the next press
        // leaves for the events screen.
        HideShowPiece();
        ShowResult();
    } else {
        UIManager::instance->ChangeScreen(UIManager::Screen::EventsScreen, false);
    }
    return UIManager::NavigationResult::HandledByScreen;
}
