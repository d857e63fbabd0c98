/*
 * Carries out a user's requests to rename the club or its manager, to buy a kit and to choose
 * emblem, kits, cosmetics and chat messages. Names and purchases are checked first and paid for
 * last, so that a refused request costs nothing, and the records are changed only after that.
 * Choices are free, but limited to what the club may use. Either way the current records go back,
 * so the game can show what holds.
 */
#include "server/functions/TeamFunctions.h"

#include "backend/TutorialUserData.h"
#include "club/CountryTag.h"
#include "club/Person.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamUserData.h"
#include "competitions/MediaDatabases.h"
#include "data/DesignData.h"
#include "data/TeamCustomisationDesignData.h"
#include "server/Founding.h"
#include "server/Inputs.h"
#include "stadium/management/StadiumUserData.h"

using namespace PlayFabInterfaces;

namespace {

// The tutorial's branch that asks for the club's name.
constexpr int32_t namingBranch = 12;

// An absent list counts as an empty one, so callers needn't test for it first.
bool Has(const TeamCustomisationUserData::Ids& inIDs, int32_t inID) {
    return inIDs && std::ranges::find(*inIDs, inID) != inIDs->end();
}

}

// Can be free only while the tutorial's naming branch is open. Later even a request that keeps the
// name and picks another nationality costs Influence. A kept name skips the check for plain names.
SetNewTeamNameResult
CloudFunctions::RequestSetNewTeamName(Career& ioCareer,
                                      const PlayFabInterfaces::RequestSetNewTeamName& inRequest) {
    const auto& done = ioCareer.Get<TutorialUserData>()->completedBranchIDs;
    bool isNew = inRequest.tutorialChange && std::ranges::find(done, namingBranch) == done.end();
    int32_t price = ioCareer.rules.Get<TeamCustomisationDesignData>().changeTeamNameCost;
    std::string name(Text::Trim(inRequest.newTeamName));
    bool isKept = ioCareer.Get<TeamUserData>()->name == name;
    bool isAllowed = isKept || Inputs::IsPlainName(name);
    // TakeFreeName comes last, and is asked just for a new, allowed name in the tutorial. If it
    // says no, the request isn't refused but goes on to the price.
    bool isFree = isAllowed && isNew && (isKept || Founding::TakeFreeName(ioCareer));
    if (!isAllowed || (!isFree && !ioCareer.wallet.Pay({{Currency::Influence, price}})))
        return {ioCareer.Get<TeamUserData>(), ioCareer.wallet.GetResult(false),
                ioCareer.Get<StadiumUserData>()};

    auto team = ioCareer.Change<TeamUserData>();
    team->name = name;
    // A user who is founding a club has already chosen a flag.
    auto chosen = inRequest.tutorialChange ? ReadCountryTag(ioCareer.account.countryTag) : std::nullopt;
    // Outside the tutorial, or if the account's tag can't be read, the request's nationality
    // counts.
    team->teamNationality = chosen.value_or(inRequest.newNationality);
    // Until now the ground was in the town of the club that the game had suggested.
    if (isFree && !isKept && !ioCareer.Get<TutorialUserData>()->stadiumDetailsCompleted)
        ClubRecords::NameStadium(*ioCareer.Change<StadiumUserData>(), name, team->GetNationality());
    // A free change comes without balances, which the game would show as spent.
    return {team, isFree ? nullptr : ioCareer.wallet.GetResult(true), ioCareer.Get<StadiumUserData>()};
}

SetNewManagerNameResult
CloudFunctions::RequestSetNewManagerName(Career& ioCareer,
                                         const PlayFabInterfaces::RequestSetNewManagerName& inRequest) {
    int32_t price = ioCareer.rules.Get<TeamCustomisationDesignData>().changeManagerNameCost;
    // Pay stands last because || stops at the first refusal, so a bad name ends the request before
    // anything is paid.
    if (!Inputs::IsPlainName(inRequest.newManagerFirstName) ||
        !Inputs::IsPlainName(inRequest.newManagerSecondName) ||
        !ioCareer.wallet.Pay({{Currency::Influence, price}}))
        return {ioCareer.Get<TeamUserData>(), ioCareer.wallet.GetResult(false)};

    SetManager(ioCareer, inRequest.newManagerFirstName, inRequest.newManagerSecondName, inRequest.newCountry);
    return {ioCareer.Get<TeamUserData>(), ioCareer.wallet.GetResult(true)};
}

// The text fields and the Person have to agree, so all are set from the joined parts: "Ann" and
// "Lee" give "Ann Lee".
void CloudFunctions::SetManager(Career& ioCareer, const std::string& inFirstName,
                                const std::string& inLastName, Nationality::Country inCountry) {
    auto team = ioCareer.Change<TeamUserData>();
    team->managerFirstName = Person::JoinWords(inFirstName);
    team->managerLastName = Person::JoinWords(inLastName);
    team->managerFullName = team->managerFirstName + " " + team->managerLastName;
    team->manager = std::make_shared<Person>();
    team->manager->SetFirstName(team->managerFirstName);
    team->manager->SetLastName(team->managerLastName);
    team->manager->SetCountry(inCountry);
}

SetNewEmblemSelectionResult CloudFunctions::RequestSetNewEmblemSelection(
    Career& ioCareer, const PlayFabInterfaces::RequestSetNewEmblemSelection& inRequest) {
    auto looks = ioCareer.Change<TeamCustomisationUserData>();
    int32_t id = inRequest.selectedEmblemID;
    const auto& gifts = ioCareer.rules.Get<DesignData>().preRegistrationEmblemIDs;
    // Gifts come from the rules and needn't be in the club's record. A refusal has no flag here;
    // the old ID in the result shows it.
    if (Has(looks->unlockedEmblemIDs, id) || Has(gifts, id)) looks->selectedEmblemID = id;
    return {looks};
}

SetNewKitSelectionResult
CloudFunctions::RequestSetNewKitSelection(Career& ioCareer,
                                          const PlayFabInterfaces::RequestSetNewKitSelection& inRequest) {
    auto looks = ioCareer.Change<TeamCustomisationUserData>();
    const auto& gifts = ioCareer.rules.Get<DesignData>().preRegistrationKitIDs;
    // A kit that the club doesn't own changes nothing, and neither does -1.
    auto wear = [&](int32_t id, int32_t& outKit) {
        if (Has(looks->unlockedKitStyleIDs, id) || Has(gifts, id)) outKit = id;
    };
    // Each kit is judged alone: an owned home kit is put on even if the away kit is refused.
    wear(inRequest.selectedKitID, looks->selectedKitStyleID);
    wear(inRequest.selectedAwayKitID, looks->selectedAwayKitStyleID);
    return {looks};
}

PurchaseKitResult CloudFunctions::RequestPurchaseKit(Career& ioCareer,
                                                     const PlayFabInterfaces::RequestPurchaseKit& inRequest) {
    const auto* kit = ioCareer.rules.databases.teamKitDatabase->GetEntry(inRequest.selectedKitID);
    const auto& prices = ioCareer.rules.Get<TeamCustomisationDesignData>().kitsPurchaseCosts;
    // The -1 only keeps a missing kit from being dereferenced; the null test below refuses it
    // whatever this search finds.
    auto price = std::ranges::find(prices, kit ? kit->qualityLevel : -1, &KitPurchaseData::qualityLevel);
    const auto& owned = ioCareer.Get<TeamCustomisationUserData>()->unlockedKitStyleIDs;
    // An owned kit isn't paid for twice, and one whose quality level has no price can't be bought.
    // Kit and price must be known to exist before price->cost is read.
    if (!kit || kit->ID != inRequest.selectedKitID || Has(owned, kit->ID) || price == prices.end() ||
        !ioCareer.wallet.Pay({price->cost}))
        return {ioCareer.Get<TeamCustomisationUserData>(), ioCareer.wallet.GetResult(false)};

    auto looks = ioCareer.Change<TeamCustomisationUserData>();
    if (!looks->unlockedKitStyleIDs) looks->unlockedKitStyleIDs.emplace();
    looks->unlockedKitStyleIDs->push_back(kit->ID);
    (inRequest.isHome ? looks->selectedKitStyleID : looks->selectedAwayKitStyleID) = kit->ID;
    return {looks, ioCareer.wallet.GetResult(true)};
}

std::shared_ptr<TeamCustomisationUserData>
CloudFunctions::RequestSelectCosmetics(Career& ioCareer,
                                       const PlayFabInterfaces::RequestSelectCosmetics& inRequest) {
    auto looks = ioCareer.Change<TeamCustomisationUserData>();
    // All or nothing: with 3 and 5 unlocked, a choice of 3 and 9 changes nothing. An empty choice
    // passes and clears the selection.
    if (std::ranges::all_of(inRequest.cosmeticsIDs,
                            [&](int32_t id) { return Has(looks->unlockedCosmeticsIDs, id); }))
        looks->selectedCosmeticsIDs = inRequest.cosmeticsIDs;
    return looks;
}

// Messages are swapped, never added, so a set keeps its length.
std::shared_ptr<TeamCustomisationUserData>
CloudFunctions::RequestSelectChatMessages(Career& ioCareer,
                                          const PlayFabInterfaces::RequestSelectChatMessages& inRequest) {
    auto looks = ioCareer.Change<TeamCustomisationUserData>();
    const std::vector<int32_t>& ids = inRequest.chatMessageIDs;
    const auto& messages = ioCareer.rules.databases.chatMessagesDatabase->data;
    bool isAllowed = looks->selectedChatMessages && ids.size() == looks->selectedChatMessages->size();
    for (auto id = ids.begin(); isAllowed && id != ids.end(); ++id) {
        // Clubs unlock packs, not single messages, so the database has to tell a message's pack.
        // One unknown ID refuses the whole set.
        auto message = std::ranges::find(messages, *id, &ChatMessagesDatabase::ChatMessageDatabaseEntry::ID);
        // The last search covers only the IDs before this one. In 4, 7, 4 the third is found at
        // the first place, so the repeated message refuses the set.
        isAllowed = message != messages.end() && Has(looks->unlockedChatPacks, message->groupID) &&
                    std::find(ids.begin(), id, *id) == id;
    }
    if (isAllowed) looks->selectedChatMessages = ids;
    return looks;
}
