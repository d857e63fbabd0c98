/*
 * Describes the events that the game reports as plain aggregates: each struct lists its fields,
 * wrapped in Needed or Extra, and ends with TREVAST_EVENT. The macro gets the struct's own name,
 * the event name for the receiver, and the fields once more. A caller fills such a record inside a
 * lambda, as in the example below. A new field therefore has to be written twice, at the same
 * place in the struct and in the macro's list. The fields of each struct stand in alphabetical
 * order, and C++ accepts designated initialisers in the order of declaration only.
 */
#pragma once
// What the makers are told of, one record for each kind of event:
//
//     TrevastUtilities::QueueTrevastEvent([&] { return VideoDeal{.VideoId = "Store", .VideoSequence = 2}; });
//
// The receiver defines the names of types and fields. The game's data are sent in the order of the fields.

#include "analytics/publisher/EventField.h"

#include <cstdint>

namespace Fernwick::TrevastEvents {

// The two video flags are independent: one record can carry neither, either or both of them.
struct CardPackOpening {
    Needed<std::string, 256> Result;
    Needed<std::string, 256> Type;
    Extra<bool> VideoWatchedAfterOpening;
    Extra<bool> VideoWatchedAtStart;
    TREVAST_EVENT(CardPackOpening, "card_pack_opening", Result, Type, VideoWatchedAfterOpening,
                  VideoWatchedAtStart)
};

// Holds Extra fields only, unlike Init, which has LoginType as Needed. DeviceId and
// AdvertisingTrackingEnabled have the names of functions in TrevastDefaults that answer through a
// callback in a later frame, so whoever fills them from there has to wait for both answers first.
struct ClientInit {
    Extra<bool> AdvertisingTrackingEnabled;
    Extra<std::string> BundleId;
    Extra<std::string> ClientGameVersion;
    Extra<std::string> ClientModuleVersion;
    Extra<std::string> DeviceArchitecture;
    // Height stands before width and both are doubles, so values given by position in the more
    // common order would be swapped without a complaint from the compiler.
    Extra<double> DeviceDisplayHeight;
    Extra<double> DeviceDisplayWidth;
    Extra<std::string> DeviceId;
    Extra<std::string> DeviceLanguage;
    Extra<std::string> DeviceName;
    Extra<int32_t> DeviceNrCores;
    Extra<int64_t> DeviceRam;
    Extra<std::string> DeviceType;
    Extra<std::string, 256> GameVersion;
    Extra<std::string> OsVersion;
    Extra<std::string> Timezone;
    Extra<std::string> VendorId;
    TREVAST_EVENT(ClientInit, "client_init", AdvertisingTrackingEnabled, BundleId, ClientGameVersion,
                  ClientModuleVersion, DeviceArchitecture, DeviceDisplayHeight, DeviceDisplayWidth, DeviceId,
                  DeviceLanguage, DeviceName, DeviceNrCores, DeviceRam, DeviceType, GameVersion, OsVersion,
                  Timezone, VendorId)
};

// Inside this struct NotificationsEnabled is the flag declared here, not the event type of the
// same name further down.
struct ClientInitExtended {
    Extra<std::string, 256> NotificationId;
    Extra<bool> NotificationsEnabled;
    TREVAST_EVENT(ClientInitExtended, "client_init_extended", NotificationId, NotificationsEnabled)
};

struct CompetitionEnd {
    Needed<std::string, 256> LevelId;
    Needed<std::string, 256> MaxProgression;
    TREVAST_EVENT(CompetitionEnd, "competition_end", LevelId, MaxProgression)
};

struct DailyFootballerDeal {
    Needed<int32_t> FootballerId;
    TREVAST_EVENT(DailyFootballerDeal, "daily_footballer_deal", FootballerId)
};

struct ExternalIdUpdate {
    Needed<std::string, 256> Id;
    Needed<std::string, 50> Type;
    TREVAST_EVENT(ExternalIdUpdate, "external_id_update", Id, Type)
};

// The event's name is the whole message, so TREVAST_EVENT has to accept a call without any fields.
struct FreeDeal {
    TREVAST_EVENT(FreeDeal, "free_deal")
};

// The spelling Referal is part of the receiver's names. Type, field and event string have to keep
// it.
struct FriendReferalAccepted {
    Needed<bool> ViaReferal;
    TREVAST_EVENT(FriendReferalAccepted, "friend_referal_accepted", ViaReferal)
};

// This event name has capitals, unlike the others, and must keep them. Metadata is one string, so
// the caller has to put structured details into text first.
struct FtueTracker {
    Needed<std::string, 10000> Metadata;
    TREVAST_EVENT(FtueTracker, "FTUE_tracker", Metadata)
};

struct Init {
    Extra<std::string, 256> AbTestName;
    Extra<std::string, 10> Country;
    Extra<std::string, 256> GameVersion;
    Needed<std::string, 50> LoginType;
    Extra<std::string> Platform;
    Extra<std::string, 256> Variant;
    TREVAST_EVENT(Init, "init", AbTestName, Country, GameVersion, LoginType, Platform, Variant)
};

struct LeagueEnd {
    Needed<std::string, 256> LevelId;
    Needed<int32_t> Rank;
    TREVAST_EVENT(LeagueEnd, "league_end", LevelId, Rank)
};

// The line-ups and both fitness lists are vectors of strings, so fitness values have to be turned
// into text. The list for the end stands before the one for the start, by the alphabet, and both
// have the same type: mixing them up compiles.
struct Match {
    Needed<int64_t> Duration;
    Extra<std::vector<std::string>> HalfTimeTeamTalk;
    Extra<std::string, 256> HomeAway;
    Needed<std::string, 256> Level;
    Needed<std::string, 256> LevelId;
    Needed<std::string, 256> MatchId;
    Needed<int32_t> MatchNumber;
    Extra<std::string, 10000> Metadata;
    Extra<std::vector<std::string>> OppositionPlayingEleven;
    Extra<std::vector<std::string>> PlayingEleven;
    Extra<std::vector<std::string>> PlayingElevenFitnessEnd;
    Extra<std::vector<std::string>> PlayingElevenFitnessStart;
    Extra<std::string, 256> Result;
    Needed<std::string, 256> Type;
    TREVAST_EVENT(Match, "match", Duration, HalfTimeTeamTalk, HomeAway, Level, LevelId, MatchId, MatchNumber,
                  Metadata, OppositionPlayingEleven, PlayingEleven, PlayingElevenFitnessEnd,
                  PlayingElevenFitnessStart, Result, Type)
};

// MatchId is Needed in this and the other records of a match, which allows them to be joined.
// IsStart is Extra here but Needed for mentality and play style.
struct MatchFormation {
    Extra<std::string, 256> Formation;
    Extra<bool> IsStart;
    Needed<std::string, 256> MatchId;
    TREVAST_EVENT(MatchFormation, "match_formation", Formation, IsStart, MatchId)
};

struct MatchGoals {
    Needed<std::string, 256> MatchId;
    Needed<bool> User;
    TREVAST_EVENT(MatchGoals, "match_goals", MatchId, User)
};

struct MatchMentality {
    Needed<bool> IsStart;
    Needed<std::string, 256> MatchId;
    Needed<std::string, 256> Mentality;
    Needed<std::string, 256> MentalityId;
    TREVAST_EVENT(MatchMentality, "match_mentality", IsStart, MatchId, Mentality, MentalityId)
};

struct MatchPlayStyle {
    Needed<bool> IsStart;
    Needed<std::string, 256> MatchId;
    Needed<std::string, 256> PlayStyle;
    TREVAST_EVENT(MatchPlayStyle, "match_play_style", IsStart, MatchId, PlayStyle)
};

struct NotificationInteracted {
    Needed<std::string, 256> NotificationId;
    TREVAST_EVENT(NotificationInteracted, "notification_interacted", NotificationId)
};

struct NotificationSent {
    Needed<std::string, 256> Category;
    Needed<std::string, 256> NotificationId;
    TREVAST_EVENT(NotificationSent, "notification_sent", Category, NotificationId)
};

// Enabled carries the outcome, so the event's name alone doesn't mean that notifications are on.
struct NotificationsEnabled {
    Needed<std::string, 256> EnableType;
    Needed<bool> Enabled;
    TREVAST_EVENT(NotificationsEnabled, "notifications_enabled", EnableType, Enabled)
};

// This and the next three records have the same single field. They stay separate types because the
// event name belongs to the type.
struct PlayerRelease {
    Needed<int32_t> PlayerId;
    TREVAST_EVENT(PlayerRelease, "player_release", PlayerId)
};

struct PlayerScouting {
    Needed<int32_t> PlayerId;
    TREVAST_EVENT(PlayerScouting, "player_scouting", PlayerId)
};

struct PlayerTraining {
    Needed<int32_t> PlayerId;
    TREVAST_EVENT(PlayerTraining, "player_training", PlayerId)
};

struct PlayerUpgrade {
    Needed<int32_t> PlayerId;
    TREVAST_EVENT(PlayerUpgrade, "player_upgrade", PlayerId)
};

// ClickResult is Extra, so a step can also be reported without a click.
struct PrivacyPolicyConsent {
    Extra<std::string, 50> ClickResult;
    Needed<std::string, 256> Context;
    Needed<std::string, 50> Step;
    TREVAST_EVENT(PrivacyPolicyConsent, "privacy_policy_consent", ClickResult, Context, Step)
};

struct PrizeShot {
    Needed<std::string, 256> PrizeShotType;
    Needed<std::string, 256> RewardType;
    Needed<std::string, 1000> RewardValue;
    TREVAST_EVENT(PrizeShot, "prize_shot", PrizeShotType, RewardType, RewardValue)
};

struct Session {
    Needed<int64_t> SessionLength;
    TREVAST_EVENT(Session, "session", SessionLength)
};

struct SpecialOffers {
    Needed<std::string, 256> Type;
    TREVAST_EVENT(SpecialOffers, "special_offers", Type)
};

// The ids, Level and Style are doubles. A double holds every 32-bit integer exactly, so whole ids
// of that size aren't rounded. Of the three ids only RoofId is Extra.
struct Stadium {
    Needed<double> CladdingId;
    Extra<bool> Hidden;
    Needed<double> Level;
    Needed<std::string, 256> Name;
    Needed<std::string, 256> PieceType;
    Extra<double> RoofId;
    Needed<double> SeatingId;
    Needed<std::string, 256> StadiumType;
    Needed<double> Style;
    TREVAST_EVENT(Stadium, "stadium", CladdingId, Hidden, Level, Name, PieceType, RoofId, SeatingId,
                  StadiumType, Style)
};

struct TutorialSteps {
    Needed<std::string, 256> StepName;
    Needed<int32_t> StepNumber;
    TREVAST_EVENT(TutorialSteps, "tutorial_steps", StepName, StepNumber)
};

struct VideoDeal {
    Needed<std::string, 10> VideoId;
    Extra<int32_t> VideoSequence;
    TREVAST_EVENT(VideoDeal, "video_deal", VideoId, VideoSequence)
};

// The amount is a double here but an int32_t in VirtualCurrencyPurchase, so only an earning can
// have a fraction such as 12.5. Both records need both balances, whichever currency has changed.
struct VirtualCurrencyEarning {
    Needed<double> CurrencyAmount;
    Needed<std::string, 256> CurrencyName;
    Needed<int64_t> HcBalance;
    Needed<std::string, 256> ProductFamily;
    Needed<std::string, 256> ProductId;
    Needed<int64_t> ScBalance;
    TREVAST_EVENT(VirtualCurrencyEarning, "virtual_currency_earning", CurrencyAmount, CurrencyName, HcBalance,
                  ProductFamily, ProductId, ScBalance)
};

struct VirtualCurrencyPurchase {
    Needed<int32_t> CurrencyAmount;
    Needed<std::string, 50> CurrencyName;
    Needed<int64_t> HcBalance;
    Needed<std::string, 256> ProductFamily;
    Needed<std::string, 256> ProductId;
    Needed<int64_t> ScBalance;
    TREVAST_EVENT(VirtualCurrencyPurchase, "virtual_currency_purchase", CurrencyAmount, CurrencyName,
                  HcBalance, ProductFamily, ProductId, ScBalance)
};

}
