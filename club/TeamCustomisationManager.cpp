/*
 * Sends changes of the club's name and looks to backend functions and puts the answers into the
 * user's club. Apart from the first load in OnStart, the requests go through CallOnce with one
 * shared set, mRunning. The answer handlers keep an order: records first, then finances where
 * there are some, then the caller's callback or a refresh, so whoever runs last sees the new
 * state. Looks pass through ParseResult, which has to compare the old record with the new one
 * before it replaces it, because that is how new items are found.
 */
#include "club/TeamCustomisationManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/contract/TeamFunctions.h"
#include "career/Game.h"
#include "club/Person.h"
#include "club/Shown.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "data/RecordUtility.h"
#include "economy/FinancesManager.h"
#include "platform/base/Text.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISmallInfoDialogBox.h"

#include <algorithm>

using namespace PlayFabInterfaces;

namespace {

void Finish(const TeamCustomisationManager::Action& inCallback) {
    // A callback takes the place of the refresh, so a caller that passes one has to update the
    // screen itself.
    if (inCallback) return inCallback();
    UIManager::instance->RefreshCurrentScreen(true);
}

void TakeFinances(const std::shared_ptr<FinanceModifyResult>& inResult) {
    if (inResult) Game::instance->financesManager->ParseResult(*inResult);
}

// The backend has the last word on names.
void TellRefusal() { UISmallInfoDialogBox::Show(Localisation::Localise(10001416)); }

// What the new list has and the old one lacks; nothing if it has not grown.
std::vector<int32_t> GetUnlockedItemIDs(const TeamCustomisationUserData::Ids& inOldUnlocks,
                                        const TeamCustomisationUserData::Ids& inNewUnlocks) {
    std::vector<int32_t> items;
    // A missing list means that it is unknown what the club had, so nothing is reported, rather
    // than the whole collection.
    if (!inOldUnlocks || !inNewUnlocks) return items;
    for (int32_t id : *inNewUnlocks) {
        // Stops once as many ids are found as the list has grown by: from {1, 2} to {1, 2, 5} the
        // limit is 1, and the result is {5}. The sizes must be signed, as a shorter new list gives
        // a negative limit, which ends the loop at once; unsigned sizes would wrap around to a
        // huge one.
        if (std::ssize(items) >= std::ssize(*inNewUnlocks) - std::ssize(*inOldUnlocks)) break;
        if (std::ranges::find(*inOldUnlocks, id) == inOldUnlocks->end()) items.push_back(id);
    }
    return items;
}

// Relies on new ids being added at the end: {3, 7} followed by {3, 7, 9} gives 9. If several
// arrive together, just the last is reported. Lists of equal length count as unchanged.
std::optional<int32_t> GetLastIfNew(const TeamCustomisationUserData::Ids& inOld,
                                    const TeamCustomisationUserData::Ids& inNew) {
    bool isNew = inOld && inNew && !inNew->empty() && inOld->size() != inNew->size();
    return isNew ? std::optional(inNew->back()) : std::nullopt;
}

}

void TeamCustomisationManager::OnStart() {
    BaseGameManager::OnStart();
    isAwayKitInView = false; // the last game may have ended while it was
    const auto& looks = GetTeam().data->teamCustomisationUserData;
    // The record may be there without its optional lists. If one of these four is missing, the
    // whole record is fetched; the other lists aren't checked.
    if (looks && looks->unlockedChatPacks && looks->selectedChatMessages && looks->unlockedEmblemIDs &&
        looks->unlockedKitStyleIDs)
        return SetReady(true);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetTeamCustomisationUserData,
        [self = Ref(*this)](const ExecuteFunctionResult& inResult) {
            // The manager may be gone by the time the answer arrives.
            if (!self) return;
            // ParseResult passes over a null record, and the manager becomes ready either way.
            self->ParseResult(
                GameUtility::Deserialize<TeamCustomisationUserData>(inResult.functionResult, true));
            self->SetReady(true);
        });
}

void TeamCustomisationManager::SetNewEmblemSelection(int32_t inNewEmblemID, Action inCallback,
                                                     Action inOnFailure) {
    RequestSetNewEmblemSelection request;
    request.selectedEmblemID = inNewEmblemID;
    CallOnce<SetNewEmblemSelectionResult>(
        *this, mRunning, AzureFunction::RequestSetNewEmblemSelection, request, Loading::Shown,
        [this, inCallback](const SetNewEmblemSelectionResult& result) {
            // Comes before Show, so that whatever reacts to the new colours finds the new emblem
            // in the club's record.
            ParseResult(result.teamCustomisationUserData);
            Show(NewColours());
            Finish(inCallback);
        },
        inOnFailure);
}

void TeamCustomisationManager::SetNewKitSelection(int32_t inNewKitID, int32_t inNewAwayKitID,
                                                  Action inCallback, Action inOnFailure) {
    RequestSetNewKitSelection request;
    request.selectedKitID = inNewKitID;
    // Both kits travel in one request, so passing 4 and -1 changes the home kit and keeps the away
    // kit.
    request.selectedAwayKitID = inNewAwayKitID;
    CallOnce<SetNewKitSelectionResult>(
        *this, mRunning, AzureFunction::RequestSetNewKitSelection, request, Loading::Shown,
        [this, inCallback](const SetNewKitSelectionResult& result) {
            ParseResult(result.teamCustomisationUserData);
            Show(NewColours());
            Finish(inCallback);
        },
        inOnFailure);
}

void TeamCustomisationManager::PurchaseKit(int32_t inKitID, bool inIsHome, Action inCallback) {
    RequestPurchaseKit request;
    request.selectedKitID = inKitID;
    request.isHome = inIsHome;
    CallOnce<PurchaseKitResult>(*this, mRunning, AzureFunction::RequestPurchaseKit, request, Loading::Shown,
                                [this, inCallback](const PurchaseKitResult& result) {
                                    ParseResult(result.teamCustomisationUserData);
                                    // An answer without looks has changed no colours, so there is
                                    // nothing to show.
                                    if (result.teamCustomisationUserData) Show(NewColours());
                                    TrevastManager::OnVirtualCurrencyPurchaseEvent(
                                        TrevastManager::VCPEvent::KitPurchase, result.financesResult);
                                    TakeFinances(result.financesResult);
                                    Finish(inCallback);
                                });
}

void TeamCustomisationManager::SelectCosmetics(std::vector<int32_t> inIDs, Action inCallback) {
    RequestSelectCosmetics request;
    request.cosmeticsIDs = std::move(inIDs);
    CallOnce<TeamCustomisationUserData>(*this, mRunning, AzureFunction::RequestSelectCosmetics, request,
                                        Loading::Shown,
                                        [this, inCallback](const TeamCustomisationUserData& result) {
                                            // This answer is the record itself, handed over by
                                            // reference, so it is copied into a shared pointer
                                            // that the club can keep.
                                            ParseResult(std::make_shared<TeamCustomisationUserData>(result));
                                            // Unlike with Finish, the screen isn't refreshed if
                                            // there is no callback. SelectChatMessages does the
                                            // same.
                                            if (inCallback) inCallback();
                                        });
}

void TeamCustomisationManager::SelectChatMessages(std::vector<int32_t> inIDs, Action inCallback) {
    RequestSelectChatMessages request;
    request.chatMessageIDs = std::move(inIDs);
    CallOnce<TeamCustomisationUserData>(*this, mRunning, AzureFunction::RequestSelectChatMessages, request,
                                        Loading::Shown,
                                        [this, inCallback](const TeamCustomisationUserData& result) {
                                            ParseResult(std::make_shared<TeamCustomisationUserData>(result));
                                            if (inCallback) inCallback();
                                        });
}

void TeamCustomisationManager::SetName(const std::string& inTyped, Nationality::Country inNationality,
                                       bool inIsFirst, Action inCallback, Action inOnFailure) {
    // The trimmed name is both sent and compared with the answer. If the typed text were compared,
    // "Rovers " would look refused when the record says "Rovers".
    std::string name(Text::Trim(inTyped));
    RequestSetNewTeamName request;
    request.newTeamName = name;
    request.newNationality = inNationality;
    request.tutorialChange = inIsFirst;
    CallOnce<SetNewTeamNameResult>(
        *this, mRunning, AzureFunction::RequestSetNewTeamName, request, Loading::Shown,
        [name, inCallback, inOnFailure](const SetNewTeamNameResult& result) {
            BaseGameManager::GetTeam().ParseResult(result.teamUserData, nullptr);
            TakeRecord(result.stadiumUserData);
            TrevastManager::OnVirtualCurrencyPurchaseEvent(
                TrevastManager::VCPEvent::TeamCustomisationChangeTeamName, result.financeResult);
            TakeFinances(result.financeResult);
            // The call can succeed and the name still be refused, which shows in the record that
            // comes back: it is missing or has another name. Records and finances are taken over
            // before this test, since they hold in both cases. `inOnFailure` is thus called for a
            // refusal as well as for a failed call.
            if (!result.teamUserData || result.teamUserData->name != name) {
                TellRefusal();
                if (inOnFailure) inOnFailure();
                return;
            }
            // Not earlier, or others would see a name that is refused.
            PlayfabUtilities::UpdateDisplayName(name);
            Finish(inCallback);
        },
        inOnFailure);
}

void TeamCustomisationManager::SetNewTeamName(const std::string& inNewName,
                                              Nationality::Country inTeamNationality, Action inCallback) {
    // Runs twice. The capture `before` is filled while the callback is being built, ahead of the
    // request; the second call comes after the answer has replaced the record. Comparing the two
    // shows whether the change went through.
    auto getCountry = [] { return BaseGameManager::GetTeam().data->teamUserData->GetNationality(); };
    SetName(
        inNewName, inTeamNationality, false,
        [getCountry, before = getCountry(), inCallback] {
            // Updates the flag that others see, unless the change couldn't be paid for.
            if (auto country = getCountry(); country != before) Localisation::UpdateCountryTag(country);
            // SetName gets a callback here in any case, so it won't refresh the screen itself.
            // This call does so if `inCallback` is empty.
            Finish(inCallback);
        },
        nullptr);
}

void TeamCustomisationManager::FoundTeam(const std::string& inName, Action inCallback, Action inOnFailure) {
    const Person* manager = GetTeam().GetManager();
    // The club takes its manager's country. Without a manager, `Count` is sent, which is no real
    // country.
    SetName(inName, manager ? manager->GetCountry() : Nationality::Country::Count, true,
            std::move(inCallback), std::move(inOnFailure));
}

void TeamCustomisationManager::SetNewManagerName(const std::string& inNewFirstName,
                                                 const std::string& inNewSecondName,
                                                 Nationality::Country inNewCountry) {
    RequestSetNewManagerName request;
    request.newManagerFirstName = inNewFirstName;
    request.newManagerSecondName = inNewSecondName;
    request.newCountry = inNewCountry;
    CallOnce<SetNewManagerNameResult>(*this, mRunning, AzureFunction::RequestSetNewManagerName, request,
                                      Loading::Shown,
                                      [inNewSecondName](const SetNewManagerNameResult& result) {
                                          GetTeam().ParseResult(result.teamUserData, nullptr);
                                          TakeFinances(result.financeResult);
                                          // The record is compared with the joined form of the
                                          // typed name, not with the raw text. The first name
                                          // plays no part in this test.
                                          if (!result.teamUserData || result.teamUserData->managerLastName !=
                                                                          Person::JoinWords(inNewSecondName))
                                              TellRefusal();
                                          // Refreshes after a refusal too, so the screen goes back
                                          // to what the record says.
                                          Finish(nullptr);
                                      });
}

void TeamCustomisationManager::ParseResult(const std::shared_ptr<TeamCustomisationUserData>& inResult) {
    if (!inResult) return;
    auto& looks = GetTeam().data->teamCustomisationUserData;
    // With no earlier record there is nothing to compare with, so the first one marks nothing as
    // new.
    if (looks) {
        if (auto id = GetLastIfNew(looks->unlockedEmblemIDs, inResult->unlockedEmblemIDs))
            mNewBadge.Note(*id);
        if (auto id = GetLastIfNew(looks->unlockedKitStyleIDs, inResult->unlockedKitStyleIDs))
            mNewKit.Note(*id);
        if (auto id = GetLastIfNew(looks->unlockedCosmeticsIDs, inResult->unlockedCosmeticsIDs))
            mNewCosmeticsID = *id;
        // Assigned, not added to: a later record without new pitches empties the list again. The
        // badge and the kit differ, as they stay noted until they are reset.
        mNewPitchEntries = GetUnlockedItemIDs(looks->unlockedPitchIDs, inResult->unlockedPitchIDs);
        mNewLocationEntries = GetUnlockedItemIDs(looks->unlockedLocationIDs, inResult->unlockedLocationIDs);
    }
    // Has to be last, as the comparisons above need the old lists. `looks` is a reference to the
    // club's own pointer, so this replaces the record for everyone who reads it through the club.
    looks = inResult;
}

bool TeamCustomisationManager::IsPitchNew(int32_t inID) const {
    return std::ranges::find(mNewPitchEntries, inID) != mNewPitchEntries.end();
}

bool TeamCustomisationManager::IsLocationNew(int32_t inID) const {
    return std::ranges::find(mNewLocationEntries, inID) != mNewLocationEntries.end();
}

bool TeamCustomisationManager::IsUsingCustomEmblem() const {
    const auto& looks = GetTeam().data->teamCustomisationUserData;
    const auto* emblem =
        looks ? Databases::Get().teamEmblemDatabase->GetEntry(looks->selectedEmblemID) : nullptr;
    // False as well if there is no looks record or the database doesn't have the emblem.
    return emblem && !emblem->isSingleImageEmblem;
}
