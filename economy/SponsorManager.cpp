#include "economy/SponsorManager.h"

#include "Code/Criteria/StringVariableParser.h"
#include "analytics/TrevastManager.h"
#include "app/App.h"
#include "app/BackendAnswers.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/UserDataManager.h"
#include "backend/contract/RewardFunctions.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"

using namespace PlayFabInterfaces;

void SponsorManager::OnStart() {
    BaseGameManager::OnStart();
    SetReady(true);
}

void SponsorManager::ParseResult(const std::shared_ptr<SponsorUserData>& inSponsorUserData) {
    if (!inSponsorUserData) throw std::invalid_argument("Failed to parse SponsorUserData");
    SaveData& data = *GetTeam().data;
    data.sponsorUserData = inSponsorUserData;
    if (data.teamCustomisationUserData) // he is on the shirts from now on
        data.teamCustomisationUserData->selectedSponsorID =
            inSponsorUserData->currentSponsor ? inSponsorUserData->currentSponsor->id : -1;
    App::instance->userDataManager->SetData(inSponsorUserData);
}

const SponsorUserData& SponsorManager::GetData() const {
    static const SponsorUserData none;
    const auto& data = GetTeam().data->sponsorUserData;
    return data ? *data : none;
}

bool SponsorManager::IsMissingShirtSponsor() const { return !GetData().currentSponsor; }

const SponsorDatabaseEntry* SponsorManager::GetCurrentSponsor() const {
    const auto& contract = GetData().currentSponsor;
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
    return sponsor && GetData().currentSponsor->AnyRewardAvailable(*sponsor);
}

namespace {

template <class Body>
void Ask(SponsorManager& ioManager, std::set<AzureFunction>& ioRunning, AzureFunction inFunction,
         const Body& inBody, SponsorManager::Action inCallback) {
    CallOnce<SponsorshipResult>(ioManager, ioRunning, inFunction, inBody, Loading::Shown,
                                [&ioManager, inCallback](const SponsorshipResult& answer) {
                                    ioManager.ParseResult(answer.sponsorUserData);
                                    if (answer.financeResult)
                                        Game::instance->financesManager->ParseResult(*answer.financeResult);
                                    if (inCallback) inCallback();
                                });
}

}

void SponsorManager::SignSponsor(const SponsorDatabaseEntry& inSponsor, Action inCallback) {
    RequestSignSponsor request;
    request.sponsorID = inSponsor.ID;
    Ask(*this, mRunning, AzureFunction::SignSponsor, request, [&inSponsor, inCallback] {
        TrevastManager::OnSignSponsor(inSponsor);
        if (inCallback) inCallback();
    });
}

void SponsorManager::ClaimBonusTarget(int32_t inTarget, bool inAdWatched, Action inCallback) {
    RequestClaimSponsorBonusTarget request;
    request.target = inTarget;
    request.watchedAd = inAdWatched;
    Ask(*this, mRunning, AzureFunction::ClaimBonusTarget, request,
        [inTarget, sponsor = GetCurrentSponsor(), inCallback] {
            if (sponsor) TrevastManager::OnClaimSponsorTarget(*sponsor, inTarget);
            if (inCallback) inCallback();
        });
}

void SponsorManager::FinishSponsor(Action inCallback) {
    Ask(*this, mRunning, AzureFunction::FinishSponsorship, RequestBase(), std::move(inCallback));
}

void SponsorManager::RefreshSponsorOptions(Action inCallback) {
    Ask(*this, mRunning, AzureFunction::RefreshSponsorOptions, RequestBase(), std::move(inCallback));
}

std::string SponsorManager::GetDescription(SponsorBonusType inType, int32_t inTarget, int32_t inLength) {
    constexpr int32_t texts[] = {10001218, 10001221, 10001216, 10001220, 10001217, 10001222, 10001223,
                                 10001224, 10001225, 10001226, 10001227, 10001228, 10001229, 10001230,
                                 10001231, 10001233, 10001234, 10001235, 10001236, 10001237, 10001232};
    StringVariableParser::intValue1 = inTarget;
    StringVariableParser::intValue2 = inLength;
    bool isOneLoss = inType == SponsorBonusType::MaxLosses && inTarget == 1;
    return Localisation::Localise(isOneLoss ? 10001219 : texts[Number(inType)]);
}
