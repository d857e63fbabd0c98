/*
 * Turns what happens in the game, from purchases and rewards to squad changes, tutorial steps and
 * season ends, into analytics events. They take two routes: SendAnalyticsEvent and
 * SendAnalyticsData end in SendToEngine, while QueueTrevastEvent takes the publisher's typed
 * events, and many methods use both. Currency events of either direction are built in
 * SendCurrencyEvent. Methods that take a Payment report only successful ones, and must run before
 * FinancesManager takes over the new balances. The open tutorial step is kept between calls, from
 * its start to its finish or the exit.
 */
#include "analytics/TrevastManager.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/AnalyticsSettings.h"
#include "analytics/TrevastBusinessLayerDelegate.h"
#include "analytics/TrevastUtilities.h"
#include "analytics/publisher/TrevastEvents.h"
#include "backend/ClientVersionManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/RequestBase.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/FootballerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Footballer.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/RewardsDesignData.h"
#include "economy/FinancesManager.h"
#include "economy/SponsorDatabase.h"
#include "economy/StoreProduct.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/kits/EngineAnalytics.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/world/GraphicsQualityManager.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <iterator>

using namespace Fernwick::TrevastEvents;
using TrevastUtilities::Mirror;
using TrevastUtilities::QueueTrevastEvent;

namespace {

// The tutorial's step that is open; 0 for none.
int32_t tutorialStep = 0;
// Only tutorialStep tells whether a step is open. The name isn't cleared when a step finishes, as
// the reports sent after the reset still need it.
std::string tutorialStepName;

// Nothing is checked on the way, so the game, its player and the player's team must exist.
const Team& UserTeam() { return *Game::instance->player->GetTeam(); }

// An absent payment and a failed one are treated alike: neither is reported.
bool IsDone(const TrevastManager::Payment& inPayment) { return inPayment && inPayment->success; }

// Staging accounts and a disabled kit drop the event here. A failed send is only logged; the event
// isn't kept for another try.
void SendToEngine(TrevastManager::AnalyticsEvent inEvent, const Json::Object& inValues) {
    if (!TrevastUtilities::IsReporting() || !EngineAnalytics::isEnabled) return;
    auto result = EngineAnalytics::send(NameOf(inEvent), inValues);
    if (result != EngineAnalytics::Result::Ok) Log::Warning("Analytics Error:" + NameOf(result));
}

// Joins key and amount, so 50 of a currency whose key is "x" gives "x=50".
std::string Amount(Currency inCurrency, int32_t inAmount) {
    return fmt::format("{}={}", FinancesManager::GetCurrencyKey(inCurrency), inAmount);
}

}

// Sending

bool TrevastUtilities::IsReporting() { return !ClientVersionManager::isStaggingAccount; }

// The event is queued in any case. The copy for the client log needs the app, so before the app
// exists it is left out even with Mirror::Yes.
void TrevastUtilities::Send(const DescribedEvent& inEvent, Mirror inMirror) {
    Queue(inEvent);
    if (inMirror == Mirror::Yes && App::instance)
        App::instance->analytics->SendAzureAnalytics(inEvent.className, inEvent.ToClientLog());
}

void TrevastUtilities::LogFailure(const std::exception& inFailure) {
    DebugUtility::LogExceptionSilent("Error while creating Trevast event", inFailure);
}

// Adds the version but nothing about the user or session. Unlike SendAnalyticsData, it also works
// without an app.
void TrevastManager::SendAnalyticsEvent(AnalyticsEvent inEvent, Json::Object inValues) {
    inValues.push_back({"version", PlayfabUtilities::GetVersion()});
    SendToEngine(inEvent, inValues);
}

// Puts the account's ID, the hashed session and the time in front of the caller's values. Without
// an app there is no account to read, and the event is dropped.
void TrevastManager::SendAnalyticsData(AnalyticsEvent inEvent, Json::Object inValues) {
    if (!App::instance) return;
    const PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    // The hash tells sessions apart without revealing their tickets.
    Json::Object values{{"uid", account.clientPlayfabID},
                        {"sessionid", Text::Hash(account.clientPlayfabSessionId)},
                        {"timestamp", Clock::DeviceUtcNow().UnixMilliseconds()}};
    std::ranges::move(inValues, std::back_inserter(values));
    SendToEngine(inEvent, values);
}

void TrevastManager::OnPlayfabStart() {
    const AnalyticsSettings& settings = AnalyticsSettings::Get();
    // Without an address or the user's consent the publisher's layer is never set up. Consent is
    // checked only at this point, so consent given later takes effect only when this method runs
    // again.
    if (settings.eventsAddress.empty() || !AnalyticsManager::HasConsent()) return;
    bool isProduction = ClientVersionManager::GetClientBranch() == ClientVersionManager::Branch::Production;
    // Only the Production branch uses the production keys; every other branch reports with the
    // staging ones. If either key of the chosen pair is empty, nothing is set up.
    const auto& keys = isProduction ? settings.production : settings.staging;
    if (keys.apiKey.empty() || keys.hmacKey.empty()) return;
    Trevast::Instance().SetVersion(PlayfabUtilities::GetVersion());
    // The layer takes ownership of the delegate. The account's ID is read here, so it must be
    // known by the time this runs.
    TrevastBusinessLayer::Instance().Setup({settings.eventsAddress, keys.apiKey, keys.hmacKey},
                                           std::make_unique<TrevastBusinessLayerDelegate>(),
                                           App::instance->playfabAccountManager->clientPlayfabID);
}

void TrevastManager::OnExit() {
    // A step that is still open at exit is reported as the end of the tutorial session. The wallet
    // follows, but only if a game is active.
    if (tutorialStep != 0) SendAnalyticsEvent(AnalyticsEvent::TutorialSessionEnd, {{"id", tutorialStep}});
    WalletCheckpoint(WalletCheckpointReason::AppClose);
}

// Money and influence

void TrevastManager::WalletCheckpoint(WalletCheckpointReason inReason) {
    if (!Game::IsActive()) return;
    const FinancesManager& finances = *Game::instance->financesManager;
    Json::Object values{{"influence", finances.influence}, {"money", finances.money}};
    // The league is added only at the end of a season, and left out if there is no career league
    // data.
    if (inReason == WalletCheckpointReason::SeasonEnd)
        if (const auto* league = Game::instance->leagueManager->GetCareerLeagueData())
            values.push_back({"league", league->leagueID});
    // The reason's numeric value is the index into this list, so its order must follow
    // WalletCheckpointReason. A new reason needs an entry at the same position, or at() throws.
    constexpr std::array events = {AnalyticsEvent::WalletAppstart, AnalyticsEvent::WalletAppclose,
                                   AnalyticsEvent::WalletSeasonEnd, AnalyticsEvent::WalletIap,
                                   AnalyticsEvent::WalletAdview};
    SendAnalyticsEvent(events.at(static_cast<size_t>(inReason)), std::move(values));
}

void TrevastManager::SendCurrencyEvent(std::string_view inProductId, bool isEarning,
                                       std::string_view inFamily, Currency inCurrency, int32_t inAmount,
                                       const Payment& inPayment) {
    // Earning and purchase are different types with the same fields, so one generic lambda fills
    // both. The type is chosen below, and the caller's family and product go in unchanged.
    auto fill = [&](auto event) {
        event.ProductId = inProductId;
        event.ProductFamily = inFamily;
        event.CurrencyName = NameOf(inCurrency);
        event.CurrencyAmount = inAmount;
        // With a payment, the balances are those after it. Without one they are the current
        // balances, and if no game is active either, the fields keep their defaults.
        if (inPayment) { // FinancesManager doesn't have them yet
            event.ScBalance = inPayment->moneyAmount;
            event.HcBalance = inPayment->influenceAmount;
        } else if (Game::IsActive()) {
            event.ScBalance = Game::instance->financesManager->money;
            event.HcBalance = Game::instance->financesManager->influence;
        }
        return event;
    };
    if (isEarning)
        QueueTrevastEvent([&] { return fill(VirtualCurrencyEarning()); });
    else
        QueueTrevastEvent([&] { return fill(VirtualCurrencyPurchase()); });
}

void TrevastManager::OnVirtualCurrencyEarningEvent(std::string_view inProductId, VCEEvent inVCEEvent,
                                                   Currency inCurrency, int32_t inCurrencyAmount) {
    SendCurrencyEvent(inProductId, true, NameOf(inVCEEvent), inCurrency, inCurrencyAmount);
}

void TrevastManager::OnVirtualCurrencyEarningEvent(VCEEvent inVCEEvent, Currency inCurrency,
                                                   int32_t inAmount) {
    // Without a product of its own, the earning uses the event's name as both product and family.
    OnVirtualCurrencyEarningEvent(NameOf(inVCEEvent), inVCEEvent, inCurrency, inAmount);
}

void TrevastManager::OnVirtualCurrencyPurchaseEvent(std::string_view inProductId, VCPEvent inVCPEvent,
                                                    Currency inCurrency, int32_t inCurrencyAmount) {
    SendCurrencyEvent(inProductId, false, NameOf(inVCPEvent), inCurrency, inCurrencyAmount);
}

void TrevastManager::OnVirtualCurrencyPurchaseEvent(VCPEvent inVCPEvent, const Payment& inPayment) {
    OnVirtualCurrencyPurchaseEvent(NameOf(inVCPEvent), inVCPEvent, inPayment);
}

void TrevastManager::OnVirtualCurrencyPurchaseEvent(std::string_view inProductId, VCPEvent inVCPEvent,
                                                    const Payment& inPayment) {
    if (!IsDone(inPayment)) return;
    // Each currency that was spent gets its own event. A payment of 500 soft and 3 hard currency
    // gives one for Money with 500 and one for Influence with 3; with 0 hard currency only the
    // first is sent. Both carry the same balances, those after the whole payment.
    auto send = [&](Currency currency, int32_t spent) {
        if (spent > 0) SendCurrencyEvent(inProductId, false, NameOf(inVCPEvent), currency, spent, inPayment);
    };
    send(Currency::Money, inPayment->scSpent);
    send(Currency::Influence, inPayment->hcSpent);
}

// One purchase can set off several reports, as the checks below aren't exclusive: a bundle that is
// also tagged as a pack gives a SpecialOffers event and a currency purchase.
void TrevastManager::OnStorePurchase(const StoreProduct& inStoreProduct) {
    using enum Currency;
    const std::string& id = inStoreProduct.GetID();
    bool isBundle = inStoreProduct.IsBundle();
    // A bundle's reward is left empty. Otherwise a currency reward takes precedence over the
    // item's text.
    std::string reward = isBundle                             ? ""
                         : inStoreProduct.HasCurrencyReward() ? inStoreProduct.GetCurrencyRewardText()
                                                              : inStoreProduct.GetItemRewardText();
    SendAnalyticsData(AnalyticsEvent::StorePurchase,
                      {{"id", id}, {"cost", inStoreProduct.GetCostText()}, {"reward", reward}});
    if (isBundle) QueueTrevastEvent([&] { return SpecialOffers{.Type = id}; });
    bool isPack = inStoreProduct.IsTagged(StoreTag::footballerPack);
    if (isPack || inStoreProduct.IsTagged(StoreTag::footballer)) {
        // If there are several currencies, the last one counts.
        std::pair cost(Count, 0);
        // The order of this list decides which cost is reported: a price of 100 Money and 5
        // Influence is sent as 5 Influence.
        for (Currency currency : {Money, WageBudget, Fans, Influence})
            if (int32_t amount = inStoreProduct.GetCurrencyCost(currency); amount > 0)
                cost = {currency, amount};
        OnVirtualCurrencyPurchaseEvent(id, isPack ? VCPEvent::FootballerPack : VCPEvent::FootballerPurchase,
                                       cost.first, cost.second);
    }
    // Buying money is an exchange, so it is reported from both sides under the same product: the
    // Influence spent, then the Money gained.
    if (inStoreProduct.IsTagged(StoreTag::money)) {
        OnVirtualCurrencyPurchaseEvent(id, VCPEvent::SoftCurrencyPurchase, Influence,
                                       inStoreProduct.GetCurrencyCost(Influence));
        OnVirtualCurrencyEarningEvent(id, VCEEvent::SoftCurrencyPurchase, Money,
                                      inStoreProduct.GetCurrencyReward(Money));
    }
}

void TrevastManager::OnFreeReward(int32_t inAmount, Currency inCurrency, bool inWatchAd,
                                  int32_t inVideoTier) {
    SendAnalyticsData(AnalyticsEvent::FreeReward,
                      {{"amount", Amount(inCurrency, inAmount)}, {"watchAd", inWatchAd ? "True" : "False"}});
    // A reward for a video carries its tier in the product, such as "VideoReward_2", and ends
    // here, so it doesn't count as a FreeDeal as well.
    if (inWatchAd)
        return OnVirtualCurrencyEarningEvent(fmt::format("VideoReward_{}", inVideoTier),
                                             VCEEvent::VideoReward, inCurrency, inAmount);
    QueueTrevastEvent([] { return FreeDeal(); });
    OnVirtualCurrencyEarningEvent(VCEEvent::FreeReward, inCurrency, inAmount);
}

void TrevastManager::OnWatchAd(std::string_view inPlacement, int32_t inVideoTier) {
    QueueTrevastEvent([&] { return VideoDeal{.VideoId = inPlacement, .VideoSequence = inVideoTier}; });
}

void TrevastManager::OnPrizeShot(bool isVip, std::string_view inRewardType, std::string_view inRewardValue) {
    QueueTrevastEvent([&] {
        return PrizeShot{.PrizeShotType = isVip ? "Golden" : "Lucky",
                         .RewardType = inRewardType,
                         .RewardValue = inRewardValue};
    });
}

// Footballers

void TrevastManager::OnOpenPack(const std::string& inPackType,
                                const std::vector<PlayFabInterfaces::FootballerPackResultEntry>& inResult,
                                bool inVideoWatchedAtStart, bool inVideoWatchedAfterOpening) {
    std::vector<std::string> cards;
    // An entry whose footballer isn't in the squad adds an empty text, which keeps the others at
    // their places. Three cards with the second one not found give something like
    // "10_A:1;;12_C:2".
    for (const auto& entry : inResult) {
        auto footballer = UserTeam().squadManager.GetFootballer(entry.footballerID);
        cards.push_back(footballer ? fmt::format("{}_{}:{}", footballer->databaseId,
                                                 footballer->GetShortFormName(), entry.cardCount)
                                   : "");
    }
    std::string result = Text::Join(cards, ";");
    SendAnalyticsData(AnalyticsEvent::PackReveal, {{"packType", inPackType}, {"result", result}});
    QueueTrevastEvent([&] {
        return CardPackOpening{.Result = result,
                               .Type = inPackType,
                               .VideoWatchedAfterOpening = inVideoWatchedAfterOpening,
                               .VideoWatchedAtStart = inVideoWatchedAtStart};
    });
}

void TrevastManager::SendFootballerAnalyticsEvent(AnalyticsEvent inEventType,
                                                  const std::vector<int32_t>& inFootballerIDs,
                                                  const Payment& inPayment) {
    if (!IsDone(inPayment) || !Game::IsActive()) return;
    // Releasing and selling bring currency in, so the spent amounts don't describe them. All other
    // events use what the payment says was spent.
    if (inEventType != AnalyticsEvent::FootballerRelease && inEventType != AnalyticsEvent::SellSuperstar)
        return SendFootballerAnalyticsEvent(inEventType, inFootballerIDs, inPayment->scSpent,
                                            inPayment->hcSpent, inPayment);
    const FinancesManager& finances = *Game::instance->financesManager;
    // The gain is the balance after the payment minus the one the game still holds: with 1000 now
    // and 1250 in the payment, 250 is reported. Once FinancesManager has taken over the payment,
    // the difference would be 0, so this has to run first.
    SendFootballerAnalyticsEvent(inEventType, inFootballerIDs, inPayment->moneyAmount - finances.money,
                                 inPayment->influenceAmount - finances.influence, inPayment);
}

// Does the work for the overload above and for OnTrainingEvent, with amounts the caller has worked
// out. The engine gets an event for every type; the switch then adds the publisher's events for
// some of them.
void TrevastManager::SendFootballerAnalyticsEvent(AnalyticsEvent inEventType,
                                                  const std::vector<int32_t>& inFootballerIDs,
                                                  int32_t inSoftCurrency, int32_t inHardCurrency,
                                                  const Payment& inPayment) {
    Json::Object values;
    if (!inFootballerIDs.empty())
        values.push_back({"footballerID", fmt::format("{}", fmt::join(inFootballerIDs, ","))});
    // The boost is the hard currency involved, and is left out when there is none.
    if (inHardCurrency >= 1) values.push_back({"boost", std::to_string(inHardCurrency)});
    SendAnalyticsData(inEventType, std::move(values));

    // Products and single-footballer events use only the first ID, or 0 if the list is empty.
    int32_t id = inFootballerIDs.empty() ? 0 : inFootballerIDs.front();
    // Reports one currency of the purchase, with a product such as the kind's name followed by
    // "_12" for footballer 12. The currency picks which of the two amounts is sent. Unlike
    // OnVirtualCurrencyPurchaseEvent, this sends an amount of 0 too.
    auto spend = [&](VCPEvent kind, Currency currency, const char* product = nullptr) {
        SendCurrencyEvent(fmt::format("{}_{}", product ? product : NameOf(kind), id), false, NameOf(kind),
                          currency, currency == Currency::Money ? inSoftCurrency : inHardCurrency, inPayment);
    };
    switch (inEventType) {
    case AnalyticsEvent::FootballerRelease:
        // Each released footballer gets an event, but the money is reported once for all of them,
        // because the payment holds only the total.
        for (int32_t released : inFootballerIDs)
            QueueTrevastEvent([&] { return PlayerRelease{.PlayerId = released}; });
        return SendCurrencyEvent(NameOf(VCEEvent::PlayerRelease), true, NameOf(VCEEvent::PlayerRelease),
                                 Currency::Money, inSoftCurrency, inPayment);
    case AnalyticsEvent::FootballerUpgrade:
        QueueTrevastEvent([&] { return PlayerUpgrade{.PlayerId = id}; });
        return spend(VCPEvent::FootballerUpgrade, Currency::Money);
    case AnalyticsEvent::FootballerProUpgrade:
        return spend(VCPEvent::FootballerProUpgrade, Currency::Money);
    case AnalyticsEvent::FootballerPurchase:
        QueueTrevastEvent([&] { return DailyFootballerDeal{.FootballerId = id}; });
        return spend(VCPEvent::FootballerPurchase, Currency::Influence);
    case AnalyticsEvent::FootballerFitness:
        return spend(VCPEvent::FootballerFitness, Currency::Influence);
    case AnalyticsEvent::SuperstarContractExtension:
        // The receiver knows it by this spelling.
        return spend(VCPEvent::SuperstarContractExtension, Currency::Influence, "SuperstarContactExtension");
    case AnalyticsEvent::SignSuperstar:
        // A signing can cost both currencies, so both are always reported, even if one of the
        // amounts is 0.
        spend(VCPEvent::SignSuperstar, Currency::Money);
        return spend(VCPEvent::SignSuperstar, Currency::Influence);
    case AnalyticsEvent::SellSuperstar:
        return SendCurrencyEvent(fmt::format("SellSuperstar_{}", id), true, NameOf(VCEEvent::SellSuperstar),
                                 Currency::Influence, inHardCurrency, inPayment);
    // Training and scouting end up here after their engine event. Their callers report the
    // spending themselves, so a case for them that did so too would count it twice.
    default:
        return;
    }
}

void TrevastManager::OnTrainingEvent(int32_t inFootballerID, const Payment& inPayment, bool inIsRush) {
    if (!IsDone(inPayment)) return;
    // The soft currency is passed as 0 because training has no case in the switch that would use
    // it. What was really spent, in either currency, is reported from the payment below.
    SendFootballerAnalyticsEvent(AnalyticsEvent::FootballerTraining, {inFootballerID}, 0, inPayment->hcSpent,
                                 inPayment);
    VCPEvent kind = inIsRush ? VCPEvent::TrainingRush : VCPEvent::Training;
    OnVirtualCurrencyPurchaseEvent(fmt::format("{}_{}", NameOf(kind), inFootballerID), kind, inPayment);
}

void TrevastManager::OnScoutingEvent(int32_t inFootballerID, const Payment& inPayment, Scouting inStep) {
    if (!IsDone(inPayment)) return;
    std::vector<int32_t> footballers;
    // An ID of 0 or less means that no footballer is involved yet: there is no PlayerScouting
    // event, and the engine's event has no footballerID.
    if (inFootballerID > 0) {
        footballers.push_back(inFootballerID);
        QueueTrevastEvent([&] { return PlayerScouting{.PlayerId = inFootballerID}; });
    }
    SendFootballerAnalyticsEvent(AnalyticsEvent::FootballerScouting, footballers, inPayment);
    // Indexed by the step's numeric value without a check, so the order must follow Scouting, and
    // a new step needs an entry here.
    constexpr VCPEvent kinds[] = {VCPEvent::Scouting, VCPEvent::ScoutingRush,
                                  VCPEvent::ScoutingFootballerPurchase};
    VCPEvent kind = kinds[static_cast<size_t>(inStep)];
    std::string product = NameOf(kind);
    // Only a purchase names the footballer in its product; the other steps use the bare name of
    // their kind.
    if (inStep == Scouting::Purchase) product += fmt::format("_{}", inFootballerID);
    OnVirtualCurrencyPurchaseEvent(product, kind, inPayment);
}

void TrevastManager::OnSquadChange() {
    if (!Game::IsActive()) return;
    const Team& team = UserTeam();
    std::vector<std::string> footballers;
    // Footballers without user data or with a negative position are left out. With formation 4 and
    // footballer 12, named A, at position 3, the squad reads "4=12_A:3".
    for (const auto& footballer : team.squadManager.GetFootballers())
        if (const auto& data = footballer->GetUserData(); data && data->fPosID >= 0)
            footballers.push_back(fmt::format("{}_{}:{}", footballer->databaseId,
                                              footballer->GetShortFormName(), data->fPosID));
    SendAnalyticsData(
        AnalyticsEvent::SquadChange,
        {{"squad", fmt::format("{}={}", team.data->teamUserData->formationID, fmt::join(footballers, ";"))}});
}

// Stadium and sponsors

void TrevastManager::OnStadiumUpgrade(Direction inDirection, const StadiumStandUserData& inNewStandData,
                                      const Payment& inPayment) {
    if (!IsDone(inPayment)) return;
    std::string item = fmt::format("{}_stand_lv_{}", NameOf(inDirection), inNewStandData.level);
    SendAnalyticsData(AnalyticsEvent::StadiumUpgrade,
                      {{"itemID", item}, {"boost", std::to_string(inPayment->hcSpent)}});
    // With no soft currency spent, this counts as rushing the work, not as an upgrade, and no
    // Stadium event follows. A payment of 0 soft and 5 hard currency is thus a StadiumUpgradeRush
    // of 5 Influence.
    if (inPayment->scSpent < 1)
        return OnVirtualCurrencyPurchaseEvent(item, VCPEvent::StadiumUpgradeRush, inPayment);
    OnVirtualCurrencyPurchaseEvent(item, VCPEvent::StadiumUpgrade, inPayment);
    QueueTrevastEvent([&] {
        const StadiumGroupDatabase& groups = *Databases::Get().stadiumGroupDatabase;
        const auto* group = groups.GetGroupEntryFromIDs(inNewStandData.claddingId, inNewStandData.roofId,
                                                        inNewStandData.seatingId);
        // If no group has exactly these three parts, the search is repeated with -1 for the roof,
        // to find a group that is stored that way. The event still reports the stand's real roof.
        if (!group)
            group = groups.GetGroupEntryFromIDs(inNewStandData.claddingId, -1, inNewStandData.seatingId);
        // The event is sent even if no group was found. Name and piece type are then empty, the
        // style is -1, Hidden is false and StadiumType keeps its default.
        Stadium event{.CladdingId = inNewStandData.claddingId,
                      .Hidden = group && !group->visible,
                      .Level = inNewStandData.level,
                      .Name = group ? std::to_string(group->ID) : "",
                      .PieceType = group ? NameOf(group->pieceType) : "",
                      .RoofId = inNewStandData.roofId,
                      .SeatingId = inNewStandData.seatingId,
                      .Style = group ? group->style : -1};
        if (group) event.StadiumType = group->stadiumType;
        return event;
    });
}

void TrevastManager::OnStadiumReward(int32_t inAmount) {
    SendAnalyticsData(AnalyticsEvent::StadiumReward, {{"reward", Amount(Currency::Money, inAmount)}});
}

void TrevastManager::OnSignSponsor(const SponsorDatabaseEntry& inSponsor) {
    std::string id = std::to_string(inSponsor.ID);
    SendAnalyticsData(AnalyticsEvent::SignSponsor, {{"sponsorID", id}});
    // Only the upfront fee is earned on signing. Bonuses for targets are reported one by one when
    // they are claimed.
    OnVirtualCurrencyEarningEvent(id, VCEEvent::SponsorReward, Currency::Money, inSponsor.upfrontFee);
}

void TrevastManager::OnClaimSponsorTarget(const SponsorDatabaseEntry& inSponsor, int32_t inTarget) {
    // The target's index must be from 0 to 3, or at() throws. For sponsor 7, target 2 gives the
    // product "7_Secondary2".
    constexpr std::array targets = {"Principal", "Secondary1", "Secondary2", "Secondary3"};
    float share = PlayFabInterfaces::SponsorsDesignData::Instance().principalBonusPercentage;
    OnVirtualCurrencyEarningEvent(
        fmt::format("{}_{}", inSponsor.ID, targets.at(static_cast<size_t>(inTarget))),
        VCEEvent::SponsorReward, Currency::Money, inSponsor.GetBonus(inTarget, share));
}

void TrevastManager::OnSponsorComplete(int32_t inSponsorID, int32_t inReward, bool inSuccess) {
    SendAnalyticsData(AnalyticsEvent::SponsorComplete, {{"sponserID", std::to_string(inSponsorID)},
                                                        {"reward", std::to_string(inReward)},
                                                        {"success", inSuccess ? "True" : "False"}});
}

// The user and the device

void TrevastManager::OnLoginEvent(const std::string& inEvent,
                                  const std::map<std::string, std::string>& inData) {
    Json::Object values;
    for (const auto& [name, value] : inData)
        values.push_back({name, value});
    if (inEvent == "Download") values.push_back({"device", Device::Model()});
    if (inEvent == "Download" || inEvent == "VersionChange")
        values.push_back({"version", PlayfabUtilities::GetVersion()});
    // The name must match an AnalyticsEvent exactly; any other is dropped without a message.
    auto event = ValueOf<AnalyticsEvent>(inEvent);
    if (!event) return;
    // What counts is whether the caller passed data, not whether values were added above. Without
    // data the event goes out with account and session, otherwise without them.
    inData.empty() ? SendAnalyticsData(*event, std::move(values))
                   : SendAnalyticsEvent(*event, std::move(values));
}

void TrevastManager::OnNotificationsEnabled(std::string_view inSource, bool isEnabled) {
    QueueTrevastEvent([&] { return NotificationsEnabled{.EnableType = inSource, .Enabled = isEnabled}; });
}

void TrevastManager::OnNotificationSent(std::string_view inCategory, std::string_view inId) {
    QueueTrevastEvent([&] { return NotificationSent{.Category = inCategory, .NotificationId = inId}; },
                      Mirror::No);
}

void TrevastManager::OnNotificationInteracted(std::string_view inId) {
    QueueTrevastEvent([&] { return NotificationInteracted{.NotificationId = inId}; });
}

void TrevastManager::OnPrivacyPolicyConsent() {
    QueueTrevastEvent([] {
        return PrivacyPolicyConsent{
            .ClickResult = "Proceed", .Context = "privacy_policy_update", .Step = "click"};
    });
}

void TrevastManager::OnFriendReferral() {
    QueueTrevastEvent([] { return FriendReferalAccepted{.ViaReferal = true}; });
    SendAnalyticsEvent(AnalyticsEvent::UserReferred,
                       {{"playfabID", App::instance->playfabAccountManager->clientPlayfabID}});
}

void TrevastManager::OnAccountLinked(const std::string& inAccountType, const std::string& inPlayfabID) {
    QueueTrevastEvent([&] { return ExternalIdUpdate{.Id = inPlayfabID, .Type = inAccountType}; });
}

void TrevastManager::OnTutorialStepStarted(int32_t inSequenceID, const std::string& inName) {
    // A new step replaces one that is still open, and nothing is sent for the old one.
    tutorialStep = inSequenceID;
    tutorialStepName = inName;
}

void TrevastManager::OnTutorialStepFinished(int32_t inSequenceID, std::string_view inTutorialVersion,
                                            bool inIsReported) {
    // The open step is closed before the checks, whatever their outcome. If step 4 is open and 5
    // finishes, nothing is sent, and a later finish of 4 is ignored as well. This also keeps a
    // step from being reported twice.
    if (std::exchange(tutorialStep, 0) != inSequenceID || !inIsReported) return;
    SendAnalyticsData(
        AnalyticsEvent::TutorialStep,
        {{"tutorialstep", fmt::format("{}_{}_{}", inTutorialVersion, inSequenceID, tutorialStepName)}});
    QueueTrevastEvent(
        [&] { return TutorialSteps{.StepName = tutorialStepName, .StepNumber = inSequenceID}; });
}

void TrevastManager::OnFtueTracker(const std::string& inScreen) {
    Json::Object data{{"screen", inScreen},
                      {"fps", App::instance->Fps()},
                      {"memorySize", Device::MemoryMegabytes()},
                      {"graphicsMemorySize", Device::GraphicsMemoryMegabytes()},
                      {"quality", NameOf(App::instance->qualityManager->CurrentQuality())}};
    // Score and time are added only during an active match. The game is checked first, because its
    // match manager can't be read without it.
    if (const auto* match = Game::IsActive() ? Game::instance->matchManager.get() : nullptr;
        match && match->IsActive()) {
        // The teams have the IDs 0 and 1, so 1 - user is the opponent: for user 1 it is team 0.
        int user = match->GetTeamID(match->GetPlayerTeam());
        auto goals = [&](int team) { return match->GetStatistics().GetStat(team, MatchStat::Goals); };
        data.push_back({"playerScore", static_cast<int32_t>(goals(user))});
        data.push_back({"opponentScore", static_cast<int32_t>(goals(1 - user))});
        data.push_back({"matchTime", match->GetCurrentTime()});
    }
    // This must come before the event below, which moves the data away. Since the client log gets
    // the data here, the event is queued with Mirror::No.
    App::instance->analytics->SendAzureAnalytics("FTUE_Tracker", data);
    QueueTrevastEvent([&] { return FtueTracker{.Metadata = Json(std::move(data)).ToText()}; }, Mirror::No);
}

// Seasons

void TrevastManager::OnSeasonEnd(const PlayFabInterfaces::OnSeasonEndResult& inResult, int32_t inID) {
    // A result without league data gives nothing to report.
    if (!inResult.leagueUserData) return;
    const LeagueUserData& league = *inResult.leagueUserData;
    // A league that isn't in the database is reported with an empty name, but the rank is still
    // sent.
    const auto* entry = Databases::Get().leaguesDatabase->GetLeague(league.previousLeagueID);
    std::string name(entry ? Text::Trim(entry->GetName()) : "");
    // Positions count from 0 and ranks from 1, so position 0 is reported as rank 1.
    int32_t rank = league.previousSeasonPlayerPosition + 1;
    SendAnalyticsData(AnalyticsEvent::LeagueSeasonEnd, {{"league", name}, {"rank", std::to_string(rank)}});
    QueueTrevastEvent([&] { return LeagueEnd{.LevelId = fmt::format("{}_{}", inID, name), .Rank = rank}; });
}
