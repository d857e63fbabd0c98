// Friends whom the user brings into the game.

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/DynamicLinkManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/contract/RewardFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/device/Device.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"

using namespace PlayFabInterfaces;

// Runs in three steps, each started by the one before: the link is created, the device shares it,
// and the backend notes that it was shared. The action is called after the last step, so a failure
// or a cancelled share on the way means that it isn't called.
void FreeRewardManager::RequestReferralCode(Action inCallback) {
    DynamicLinkInterfaces::ReferPlayerLink message;
    // The link carries the user's own account ID, so that it shows who sent the invitation.
    message.PF_id = App::instance->playfabAccountManager->clientPlayfabID;
    auto onShared = [self = Ref(*this), inCallback](Device::ShareResult result, const std::string& target) {
        // Sharing can take as long as the user likes, and the manager may be gone by then. Only a
        // completed share is passed on to the backend.
        if (!self || result != Device::ShareResult::Shared) return;
        Log::Info("Referral Link shared at: " + target);
        CallOnce<FreeRewardUserData>(*self, self->mRunning, AzureFunction::RequestAddReferralLink,
                                     RequestBase(), Loading::Shown, [=](const FreeRewardUserData& answer) {
                                         // Tested again, because the manager can also disappear
                                         // between the request and its answer.
                                         if (!self) return;
                                         self->ParseResult(std::make_shared<FreeRewardUserData>(answer));
                                         if (inCallback) inCallback();
                                     });
    };
    // The lambda keeps its own copy of onShared, since this method has returned by the time the
    // link arrives.
    App::instance->dynamyLinkManager->CreateLink(
        DynamicLinkManager::LinkMessageType::ReferPlayer, message, [onShared](const std::string& link) {
            constexpr int32_t subjectText = 10001208, invitationText = 10001209;
            Log::Info("About to share " + link);
            // The link is appended directly to the invitation, so the localised text has to end
            // with its own space or line break.
            Device::Share({.subject = Localisation::Localise(subjectText),
                           .text = Localisation::Localise(invitationText) + link},
                          onShared);
        });
}

void FreeRewardManager::RequestReferralReward(int32_t inSlotIndex, Action inCallback) {
    RequestClaimReferReward request;
    request.slotIndex = inSlotIndex;
    CallOnce<ClaimReferRewardResult>(*this, mRunning, AzureFunction::RequestClaimReferReward, request,
                                     Loading::Shown, [=](const ClaimReferRewardResult& answer) {
                                         // Records and balances are both updated before the
                                         // callback and the refresh below, so that neither shows
                                         // the reward as still unclaimed.
                                         TakeRecords(answer.freeRewardUserData,
                                                     answer.footballerPackUserData);
                                         Game::instance->financesManager->ParseResultOfTrevastEvent(
                                             answer.financeResult, TrevastManager::VCEEvent::FriendReferral);
                                         if (inCallback) inCallback();
                                         UIManager& ui = *UIManager::instance;
                                         const UIScreen* home = ui.GetScreen(UIManager::Screen::HomeScreen);
                                         // The user may have moved on before the answer came. The
                                         // home screen is rebuilt only if it is the current one,
                                         // and it may not exist at all.
                                         if (home && ui.CurrentScreen() == home)
                                             ui.RefreshCurrentScreen(true);
                                     });
}

void FreeRewardManager::RequestRefreshReferralBonus(Action inCallback) {
    CallOnce<ResetReferStatusResult>(*this, mRunning, AzureFunction::RequestRefreshReferralBonus,
                                     RequestBase(), Loading::Shown,
                                     [=](const ResetReferStatusResult& answer) {
                                         // The new record replaces the old one first, so the
                                         // callback already sees the refreshed bonus.
                                         TakeRecords(answer.freeRewardUserData);
                                         if (inCallback) inCallback();
                                     });
}

bool FreeRewardManager::HasUnclaimedReferralReward() const {
    const auto& rewards = GetTeam().data->freeRewardUserData;
    // Doesn't use Data(), which needs a record. This check can therefore be asked before the first
    // answer has arrived.
    if (!rewards) return false;
    using Step = FreeRewardUserData::ReferralBonusUserData;
    // Either source is enough: friends whose reward is waiting, or a step of the ladder in the
    // state Available. With no friends waiting and one such step the result is true.
    return rewards->unclaimedReferralCount > 0 ||
           std::ranges::count(rewards->referralBonusData, FreeRewardUserData::ReferralBonusState::Available,
                              &Step::state) > 0;
}

namespace {

bool IsReferralPopupDue(const SaveData& inClub) {
    const FreeRewardUserData& rewards = *inClub.freeRewardUserData;
    if (rewards.referralPopupLastInteractionUTC < 1) return true; // it was never shown
    DateTime now = TimeManager::UTCNow();
    // Whole days, so 6 days and 23 hours count as 6.
    int daysSince = (now - DateTime(rewards.referralPopupLastInteractionUTC)).Days();
    switch (rewards.referralPopupState) {
    case FreeRewardUserData::ReferralPopupState::ThreeDays:
        // Counted from the creation of the club, not from the last time the pop-up was seen, and
        // due from the third full day. If the date is unknown, value_or(now) gives 0 days and the
        // pop-up isn't due.
        return (now - inClub.teamUserData->GetCreationDate().value_or(now)).Days() > 2;
    case FreeRewardUserData::ReferralPopupState::Weekly:
        // Due again after 7 full days.
        return daysSince > 6;
    case FreeRewardUserData::ReferralPopupState::Monthly:
        // Due after 28 full days, which is four weeks and not a calendar month.
        return daysSince > 27;
    default:
        // In other states no time makes the pop-up due, but the count of sessions in
        // ShallShowReferralPopup still can.
        return false;
    }
}

}

bool FreeRewardManager::ShallShowReferralPopup() {
    constexpr auto loginCountKey = "LoginCount";
    constexpr int32_t sessions = 3; // one in three shows the pop-up in any case
    // Offline nobody can follow an invitation.
    if (!FeatureToggleDesignData::Instance().IsFeatureActive(
            FeatureToggleDesignData::Features::FriendsSystem))
        return false;
    // Starts at 1, so the third, sixth and ninth call return true even if nothing is due. Calls
    // that ended at the feature test above aren't counted.
    int32_t logins = Preferences::GetInt(loginCountKey, 1);
    // Stored before the result is worked out, so that a session counts even when the pop-up is due
    // anyway.
    Preferences::SetInt(loginCountKey, logins + 1);
    // The due check dereferences the free-reward record and, for a new club, the team's user data,
    // so both must be loaded.
    return IsReferralPopupDue(*GetTeam().data) || logins % sessions == 0;
}

void FreeRewardManager::UpdateReferralPopupState() {
    // Nothing changes locally until the answer brings the new state and time. Until then
    // ShallShowReferralPopup still judges by the old record.
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestUpdateReferralPopupState,
        OnAnswer<FreeRewardUserData>(*this, [this](const FreeRewardUserData& answer) {
            ParseResult(std::make_shared<FreeRewardUserData>(answer));
        }));
}
