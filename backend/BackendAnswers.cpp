/*
 * Passes the records in a cloud function's answer on to the objects that keep them in the running
 * game. The record's type selects the overload, so that TakeRecords can expand over a mix of
 * types. The overloads use Game::instance unchecked and therefore belong inside a callback such as
 * OnAnswer's, which first makes sure that its manager still exists.
 */
#include "backend/BackendAnswers.h"

#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/NotificationsManager.h"
#include "club/FootballerPackManager.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsManager.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/PlayerVAV.h"
#include "club/SquadUserData.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Localisation.h"
#include "economy/CareerXPManager.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorManager.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreManager.h"
#include "stadium/management/StadiumManager.h"
#include "ui/framework/UISmallInfoDialogBox.h"

namespace {

constexpr int32_t refusedText = 10005401;

// For records whose manager does nothing more with them.
template <class T> void Store(std::shared_ptr<T> SaveData::*inField, const std::shared_ptr<T>& inRecord) {
    if (!inRecord) return;
    // The record is replaced in the team's save data and in the UserDataManager together; setting
    // just one would leave the other with the previous record.
    BaseGameManager::GetTeam().data.get()->*inField = inRecord;
    App::instance->userDataManager->SetData(inRecord);
}

}

void RefreshBadges() {
    // An answer can arrive after the game has ended, when there are no badges to count.
    if (Game::IsActive()) Game::instance->notificationsManager->RefreshSoon();
}

void TakeRecord(const std::shared_ptr<CareerXPUserData>& inRecord) {
    Game::instance->careerXPManager->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<FootballerPackUserData>& inRecord) {
    Game::instance->footballerPackManager->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<FreeRewardUserData>& inRecord) {
    if (inRecord) Game::instance->freeRewardManager->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<LegendsUserData>& inRecord) {
    Game::instance->legendsManager->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<PlayerUserData>& inRecord) {
    Game::instance->player->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<SponsorUserData>& inRecord) {
    if (inRecord) Game::instance->sponsorManager->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<SquadUserData>& inRecord) {
    if (inRecord) BaseGameManager::GetTeam().ParseResult(nullptr, inRecord);
}
void TakeRecord(const std::shared_ptr<StadiumUserData>& inRecord) {
    if (inRecord) Game::instance->stadiumManager->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<StoreUserData>& inRecord) {
    Game::instance->storeManager->ParseResult(inRecord);
}
void TakeRecord(const std::shared_ptr<TeamCustomisationUserData>& inRecord) {
    // Runs before Store, while the team's save data still holds the previous record.
    Game::instance->teamCustomisationManager->ParseResult(inRecord); // notes what is new
    Store(&SaveData::teamCustomisationUserData, inRecord);
}

void TakePayment(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>& inResult) {
    // A refused payment can still carry balances, so they are taken over before `success` is
    // looked at. With `success` false the user gets both the balances and the dialog; with no
    // result at all, just the dialog.
    if (inResult) Game::instance->financesManager->ParseResult(*inResult);
    if (!inResult || !inResult->success) UISmallInfoDialogBox::Show(Localisation::Localise(refusedText));
}
