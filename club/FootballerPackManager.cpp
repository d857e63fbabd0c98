/*
 * Keeps the club's record of packs up to date with the backend's answers, sends the calls that
 * open, buy and refresh packs, and works out which one to offer first. The record is in the team's
 * save data: ParseResult replaces it, and the queries read it through GetData. It therefore has to
 * be loaded, which OnStart sees to, before a query is made. Opening and buying both end in Take,
 * which stores what the answer brought before it calls back.
 */
#include "club/FootballerPackManager.h"

#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/FootballerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/SquadUserData.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "economy/StoreManager.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t notOpenedText = 10013000;
constexpr int32_t firstLeagueWithFortune = 3;

}

void FootballerPackManager::OnStart() {
    BaseGameManager::OnStart();
    // With a record already in the save data the manager is ready at once. Otherwise it becomes
    // ready in ParseResult, when the answer has arrived.
    if (GetTeam().data->footballerPackUserData) {
        SetReady(true);
        return CheckFortunePack(nullptr);
    }
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetFootballerPackUserData,
        OnAnswer<FootballerPackUserData>(*this, [this](const FootballerPackUserData& answer) {
            ParseResult(std::make_shared<FootballerPackUserData>(answer));
        }));
}

// Dereferences without a check, so it may only be called once the record is there.
const FootballerPackUserData& FootballerPackManager::GetData() const {
    return *GetTeam().data->footballerPackUserData;
}

// Puts the same object into the team's data and the user data manager, so both see one record. A
// null record changes nothing and leaves the manager's readiness as it was.
void FootballerPackManager::ParseResult(const std::shared_ptr<FootballerPackUserData>& inData) {
    if (!inData) return;
    GetTeam().data->footballerPackUserData = inData;
    App::instance->userDataManager->SetData(inData);
    SetReady(true);
}

// The callback comes last so that it finds squad, packs, competitions and finances already
// updated. It also runs when no footballers came, after the message, and it is called without a
// check, so it must not be empty.
void FootballerPackManager::Take(const OpenFootballerPackResult& inResult, const OnOpened& inCallback) {
    TakeRecords(inResult.squadUserData, inResult.footballerPackData, inResult.sponsorUserData);
    if (inResult.nextCompetitionStates)
        Game::instance->leagueManager->ParseNextCompetitionState(inResult.nextCompetitionStates);
    if (inResult.financeResult) Game::instance->financesManager->ParseResult(*inResult.financeResult);
    if (inResult.packResult.empty()) UISmallInfoDialogBox::Show(Localisation::Localise(notOpenedText));
    inCallback(inResult);
}

bool FootballerPackManager::OpenFootballerPacks(const std::string& inKey, OnOpened inCallback) {
    RequestOpenFootballerPack request;
    request.key = inKey;
    // The handlers capture copies, because they can run after this method has returned. The last
    // one passes on an empty result, so the caller needs no separate path for it.
    return CallOnce<OpenFootballerPackResult>(
        *this, mRunning, AzureFunction::RequestOpenFootballerPack, request, Loading::OnScreen,
        [=, this](const OpenFootballerPackResult& answer) { Take(answer, inCallback); },
        [=] { inCallback({}); });
}

bool FootballerPackManager::PurchaseFootballerPack(const std::string& inStoreItemID,
                                                   const std::string& inFootballerPackID,
                                                   OnOpened inCallback) {
    RequestPurchaseFootballerPack request;
    request.storeItemID = inStoreItemID;
    request.footballerPackID = inFootballerPackID;
    request.catalogVersion = PlayfabUtilities::GetCatalogVersion();
    request.storeOverrideID = App::instance->playfabAccountManager->storeOverride;
    return CallOnce<PurchaseFootballerPackResult>(
        *this, mRunning, AzureFunction::RequestPurchaseFootballerPack, request, Loading::OnScreen,
        [=, this](const PurchaseFootballerPackResult& answer) {
            // A purchase without an opening result is treated as an empty one, so the user gets
            // the same message as for a pack that wasn't opened.
            Take(answer.openPackResult ? *answer.openPackResult : OpenFootballerPackResult(), inCallback);
            TakeRecords(answer.storeUserData);
        },
        [=] { inCallback({}); });
}

void FootballerPackManager::AddFootballersFromPack(const std::vector<FootballerPackResultEntry>& inEntries,
                                                   Action inCallback) {
    RequestAddFootballersFromPack request;
    request.entries = inEntries;
    CallOnce<SquadUserData>(*this, mRunning, AzureFunction::RequestAddFootballersFromPack, request,
                            Loading::Shown, [=](const SquadUserData& answer) {
                                TakeRecords(std::make_shared<SquadUserData>(answer));
                                if (inCallback) inCallback();
                            });
}

// A highest league of 3 is enough by itself. Below that, or without league data, the club needs a
// Fortune pack that it hasn't opened yet.
bool FootballerPackManager::IsFortunePackOffered() const {
    const auto& league = GetTeam().data->leagueUserData;
    return (league && league->highestLeagueReached >= firstLeagueWithFortune) ||
           std::ranges::any_of(GetData().packs,
                               [](const auto& pack) { return pack.key == "Fortune" && pack.amount > 0; });
}

void FootballerPackManager::CheckFortunePack(Action inCallback) {
    const SaveData& data = *GetTeam().data;
    // The order matters: `squadUserData` is tested before it is dereferenced. If nothing is due,
    // the callback runs straight away, otherwise only after the new record has been stored. It may
    // be empty, as it is when OnStart calls.
    if (!IsFortunePackOffered() || !data.squadUserData ||
        !GetData().IsFortuneOfferOver(*data.squadUserData, Databases::Get(), TimeManager::UTCNow())) {
        if (inCallback) inCallback();
        return;
    }
    CallOnce<FootballerPackUserData>(*this, mRunning, AzureFunction::GenerateFortunePackPlayers,
                                     RequestBase(), Loading::Hidden,
                                     [=, this](const FootballerPackUserData& answer) {
                                         ParseResult(std::make_shared<FootballerPackUserData>(answer));
                                         if (inCallback) inCallback();
                                     });
}

std::vector<FootballerPackUserDataEntry> FootballerPackManager::GetAvailablePacks() const {
    std::vector<FootballerPackUserDataEntry> packs;
    // Packs that the database doesn't know are left out. GetUnopenedPack relies on this, as it
    // dereferences the result of the same lookup unchecked.
    for (const FootballerPackUserDataEntry& pack : GetData().packs)
        if (pack.amount > 0 && Databases::Get().footballerPackDatabase->GetFootballerPack(pack.key))
            packs.push_back(pack);
    return packs;
}

int32_t FootballerPackManager::GetAmountUnoponedPacks() const {
    int32_t amount = 0;
    // Adds up the packs, not the kinds: amounts of 2 and 1 give 3.
    for (const FootballerPackUserDataEntry& pack : GetAvailablePacks())
        amount += pack.amount;
    return amount;
}

std::string FootballerPackManager::GetUnopenedPack() const {
    auto packs = GetAvailablePacks();
    // A Fortune pack can't be opened while too few footballers can be upgraded. Other packs may bring some.
    auto upgradable = std::ranges::count_if(GetTeam().squadManager.GetFootballers(), [](const auto& each) {
        return !FootballerPackUserData::IsAtTop(*each->GetUserData(), Databases::Get());
    });
    // Goes by the number of entries, so a Fortune pack that is the only entry stays on offer
    // however few can be upgraded.
    if (packs.size() > 1 && static_cast<size_t>(upgradable) < FootballerPackUserData::fortuneCount)
        std::erase_if(packs, [](const auto& pack) { return pack.key == "Fortune"; });
    // Has to come before the search for the maximum, whose result is dereferenced.
    if (packs.empty()) return "";
    // These three win over everything else, in this order, whatever their pack type.
    for (const char* best : {"Legendary", "Champion", "Premium"})
        if (std::ranges::find(packs, best, &FootballerPackUserDataEntry::key) != packs.end()) return best;
    // Among the rest, the type declared latest in FootballerPackType wins: Daily beats Basic, and
    // Fortune beats both. Of equal types the first entry is taken.
    return std::ranges::max_element(
               packs, {},
               [](const auto& pack) {
                   return Databases::Get().footballerPackDatabase->GetFootballerPack(pack.key)->packType;
               })
        ->key;
}
