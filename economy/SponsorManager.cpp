/*
 * Keeps the club's sponsor contract in step with the backend and answers questions about it.
 * Signing, claiming, cancelling, finishing and refreshing all go through Ask, whose answer
 * replaces the saved sponsor data in ParseResult before the caller's callback runs. CheckRecord
 * then tests the new data and may request other offers. Besides that, the manager remembers in
 * mRevealedTarget which targets the player has already seen; these marks aren't part of the
 * sponsor data.
 */
#include "economy/SponsorManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/RewardFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"

using namespace PlayFabInterfaces;

namespace {

template <class Body>
void Ask(SponsorManager& ioManager, std::set<AzureFunction>& ioRunning, AzureFunction inFunction,
         const Body& inBody, SponsorManager::Action inCallback, Loading inLoading = Loading::Shown) {
    CallOnce<SponsorshipResult>(ioManager, ioRunning, inFunction, inBody, inLoading,
                                [&ioManager, inCallback](const SponsorshipResult& answer) {
                                    // Comes first, so that the callback already sees the new
                                    // contract and balance. If the answer has no sponsor data,
                                    // this throws, and neither the finances nor the callback are
                                    // reached.
                                    ioManager.ParseResult(answer.sponsorUserData);
                                    if (answer.financeResult)
                                        Game::instance->financesManager->ParseResult(*answer.financeResult);
                                    if (inCallback) inCallback();
                                });
}

}

void SponsorManager::OnStart() {
    BaseGameManager::OnStart();
    // Targets that are revealed already count as seen, so that only those revealed later are
    // reported as new.
    if (const auto& contract = GetData().currentSponsor)
        for (size_t i = 0; i < mRevealedTarget.size(); i++)
            mRevealedTarget[i] = contract->IsRevealed(static_cast<int32_t>(i));
    SetReady(true);
}

void SponsorManager::OnUpdate() {
    BaseGameManager::OnUpdate();
    // The order matters: the flag is set only once the game is active. From then on this line
    // doesn't check again, even if there was no sponsor data at that moment.
    if (Game::IsActive() && !std::exchange(mHasCheckedRecord, true) && GetTeam().data->sponsorUserData)
        CheckRecord();
}

void SponsorManager::ParseResult(const std::shared_ptr<SponsorUserData>& inSponsorUserData) {
    // Refuses the answer before anything is changed.
    if (!inSponsorUserData) throw std::invalid_argument("Failed to parse SponsorUserData");
    SaveData& data = *GetTeam().data;
    // Has to happen before CheckRecord, which reads the data through GetData.
    data.sponsorUserData = inSponsorUserData;
    if (data.teamCustomisationUserData) // the sponsor is on the shirts from now on
        data.teamCustomisationUserData->selectedSponsorID =
            inSponsorUserData->currentSponsor ? inSponsorUserData->currentSponsor->id : -1;
    App::instance->userDataManager->SetData(inSponsorUserData);
    CheckRecord();
}

// If the sponsor isn't in the database any more, or there are too few offers, asks the backend for new ones.
void SponsorManager::CheckRecord() {
    const SponsorUserData& data = GetData();
    // The targets of the next sponsor have to count as new again.
    if (!data.currentSponsor) mRevealedTarget = {};
    // GetOptions leaves out unknown sponsors, so three offers of which two are unknown count as
    // one and aren't enough.
    bool isSound = data.currentSponsor ? GetCurrentSponsor() != nullptr : GetOptions().size() >= 2;
    // The answer passes through ParseResult and is therefore checked in turn. The player doesn't
    // see this request.
    if (!isSound && Game::IsActive())
        Ask(*this, mRunning, AzureFunction::CancelSponsorship, RequestBase(), nullptr, Loading::Hidden);
}

bool SponsorManager::CheckTargetSeen(int32_t inTarget) {
    const auto& contract = GetData().currentSponsor;
    if (!contract || !contract->IsRevealed(inTarget)) return false;
    // Sets the mark and returns whether it was still unset, so the result is true only once for
    // each target of a contract. HasNewObjectives asks without setting anything.
    return !std::exchange(mRevealedTarget.at(static_cast<size_t>(inTarget)), true);
}

bool SponsorManager::HasNewObjectives() const {
    const auto& contract = GetData().currentSponsor;
    // Starts at 1, because the main target isn't reported as a new one.
    for (size_t i = 1; contract && i < mRevealedTarget.size(); i++)
        if (!mRevealedTarget[i] && contract->IsRevealed(static_cast<int32_t>(i))) return true;
    return false;
}

const SponsorUserData& SponsorManager::GetData() const {
    // Stands in while there is no data, so callers needn't test for null. Don't keep the returned
    // reference across a request, since ParseResult replaces the data behind it.
    static const SponsorUserData none;
    const auto& data = GetTeam().data->sponsorUserData;
    return data ? *data : none;
}

bool SponsorManager::IsMissingShirtSponsor() const { return !GetData().currentSponsor; }

const SponsorDatabaseEntry* SponsorManager::GetCurrentSponsor() const {
    const auto& contract = GetData().currentSponsor;
    // Null has two meanings: no contract, or a sponsor that the database doesn't know. CheckRecord
    // tells them apart by looking at the contract first.
    return contract ? Databases::Get().sponsorDatabase->GetSponsorById(contract->id) : nullptr;
}

std::vector<const SponsorDatabaseEntry*> SponsorManager::GetOptions() const {
    std::vector<const SponsorDatabaseEntry*> options;
    for (int32_t id : GetData().options)
        if (const auto* sponsor = Databases::Get().sponsorDatabase->GetSponsorById(id))
            options.push_back(sponsor);
    return options;
}

bool SponsorManager::IsCollectionAvailable() const {
    const SponsorDatabaseEntry* sponsor = GetCurrentSponsor();
    // A sponsor is only found through a contract, so currentSponsor is set here.
    return sponsor && GetData().currentSponsor->AnyRewardAvailable(*sponsor);
}

void SponsorManager::SignSponsor(const SponsorDatabaseEntry& inSponsor, Action inCallback) {
    RequestSignSponsor request;
    request.sponsorID = inSponsor.ID;
    // The callback holds a reference, so inSponsor has to live until the answer comes. An entry of
    // the database does; a local copy would not.
    Ask(*this, mRunning, AzureFunction::SignSponsor, request, [&inSponsor, inCallback] {
        TrevastManager::OnSignSponsor(inSponsor);
        if (inCallback) inCallback();
    });
}

void SponsorManager::ClaimBonusTarget(int32_t inTarget, bool inAdWatched, Action inCallback) {
    RequestClaimSponsorBonusTarget request;
    request.target = inTarget;
    request.watchedAd = inAdWatched;
    // The sponsor is looked up now, because the saved data has been replaced by the time the
    // callback runs.
    Ask(*this, mRunning, AzureFunction::ClaimBonusTarget, request,
        [inTarget, sponsor = GetCurrentSponsor(), inCallback] {
            if (sponsor) TrevastManager::OnClaimSponsorTarget(*sponsor, inTarget);
            if (inCallback) inCallback();
        });
}

void SponsorManager::CancelSponsor(Action inCallback) {
    // Keeps the old contract for the report, as the new data may no longer have one. A cancelled
    // contract is reported with a bonus of 0 and as not completed.
    Ask(*this, mRunning, AzureFunction::CancelSponsorship, RequestBase(),
        [contract = GetData().currentSponsor, inCallback] {
            if (contract) TrevastManager::OnSponsorComplete(contract->id, 0, false);
            if (inCallback) inCallback();
        });
}

void SponsorManager::FinishSponsor(Action inCallback) {
    // Taken before the request: whether all targets were claimed is judged by the contract as it
    // was, not by the data in the answer.
    const auto contract = GetData().currentSponsor;
    Ask(*this, mRunning, AzureFunction::FinishSponsorship, RequestBase(),
        [contract, sponsor = GetCurrentSponsor(), inCallback] {
            bool isCompleted = contract && contract->IsAllTargetsClaimed();
            // The full bonus is reported only if all targets were claimed, otherwise 0.
            if (sponsor)
                TrevastManager::OnSponsorComplete(sponsor->ID, isCompleted ? sponsor->bonusFee : 0,
                                                  isCompleted);
            if (inCallback) inCallback();
        });
}

void SponsorManager::RefreshSponsorOptions(Action inCallback) {
    Ask(*this, mRunning, AzureFunction::RefreshSponsorOptions, RequestBase(), std::move(inCallback));
}

std::string SponsorManager::GetDescription(SponsorBonusType inType, int32_t inTarget, int32_t inLength) {
    // Indexed by SponsorBonusType, so the order has to match the enum: MaxLosses, at index 3, gets
    // 10001220. A new type needs its text at the same position.
    constexpr int32_t texts[] = {10001218, 10001221, 10001216, 10001220, 10001217, 10001222, 10001223,
                                 10001224, 10001225, 10001226, 10001227, 10001228, 10001229, 10001230,
                                 10001231, 10001233, 10001234, 10001235, 10001236, 10001237, 10001232};
    // In this method inTarget is the amount to reach, not the index of a target. These two types
    // have a text of their own for an amount of 1, which takes no values.
    if (inTarget == 1 && inType == SponsorBonusType::MaxLosses) return Localisation::Localise(10001219);
    if (inTarget == 1 && inType == SponsorBonusType::CleanSheets) return Localisation::Localise(10028503);
    return Localisation::Localise(texts[Number(inType)], {.intValue1 = inTarget, .intValue2 = inLength});
}
