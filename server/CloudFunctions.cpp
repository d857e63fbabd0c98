/*
 * Runs one server function by name for a career and returns its answer as JSON text. Execute turns
 * the name into an AzureFunction and looks it up in a constant table, whose rows pair it with a
 * plain function pointer made by the Runner template. Runner reads the request where the function
 * takes one and calls the function through Finish, which saves the career and then writes the
 * answer. Names without a row are offered to AnswerDeveloper, and whatever is left ends in an
 * exception.
 */
#include "server/CloudFunctions.h"

#include "backend/AzureFunction.h"
#include "backend/TutorialUserData.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/NewsUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "server/PersonalData.h"
#include "server/PlayerMessages.h"
#include "server/functions/AccountFunctions.h"
#include "server/functions/CareerFunctions.h"
#include "server/functions/CompetitionFunctions.h"
#include "server/functions/DeveloperFunctions.h"
#include "server/functions/EventFunctions.h"
#include "server/functions/FriendsFunctions.h"
#include "server/functions/LeagueFunctions.h"
#include "server/functions/LegendFunctions.h"
#include "server/functions/MatchFunctions.h"
#include "server/functions/PackFunctions.h"
#include "server/functions/PrizeShotFunctions.h"
#include "server/functions/RewardFunctions.h"
#include "server/functions/ScoutingFunctions.h"
#include "server/functions/SeasonReviewFunctions.h"
#include "server/functions/SponsorFunctions.h"
#include "server/functions/SquadFunctions.h"
#include "server/functions/StadiumFunctions.h"
#include "server/functions/StoreFunctions.h"
#include "server/functions/SuperstarFunctions.h"
#include "server/functions/TeamFunctions.h"
#include "server/functions/TrainingFunctions.h"

namespace CloudFunctions {
namespace {

// The ToText overloads must stand before Finish: for an answer of a std type, its call finds only
// those declared above it.
std::string ToText(RecordView inAnswer) { return ToJsonText(inAnswer, JsonForm::Plain); }
// The pointer is followed without a check, so a function with such an answer has to return a
// record.
template <class T> std::string ToText(const std::shared_ptr<T>& inRecord) { return ToText(*inRecord); }
// The text becomes a JSON string with quotes and escapes. A missing text becomes null, which
// differs from an empty one, written as two quotes.
std::string ToText(const std::optional<std::string>& inText) {
    return inText ? Json(*inText).ToText() : "null";
}

// Answers share records with the career, so they are turned into text after it has been saved.
template <class Work> std::string Finish(Career& ioCareer, Work inWork) {
    // A void result can't be kept in a variable, so it needs a branch of its own, chosen at
    // compile time. The caller still gets valid JSON, the word null.
    if constexpr (std::is_void_v<decltype(inWork())>) {
        inWork();
        ioCareer.Save();
        return "null";
    } else {
        auto answer = inWork();
        // Not reached if the work throws, so a failed function doesn't save what it had changed up
        // to then.
        ioCareer.Save();
        return ToText(answer);
    }
}

// Only the two shapes below have a body, so a table row for a function with other parameters
// doesn't compile.
template <auto Function> struct Runner;
// For functions that need nothing but the career. The request text isn't parsed, so malformed text
// can't make the call fail.
template <class Answer, Answer (*Function)(Career&)> struct Runner<Function> {
    static std::string Run(Career& ioCareer, std::string_view) {
        return Finish(ioCareer, [&] { return Function(ioCareer); });
    }
};
// The request type is deduced from the function's second parameter, so a new function needs no
// parsing code of its own. The parameter has to be a const reference, or this shape doesn't match.
template <class Answer, class Request, Answer (*Function)(Career&, const Request&)> struct Runner<Function> {
    static std::string Run(Career& ioCareer, std::string_view inRequest) {
        auto request = FromJsonText<Request>(inRequest, JsonForm::Stored);
        // Parsing comes before Finish, so a request that can't be read neither changes nor saves
        // the career.
        if (!request) throw JsonError("A request is missing");
        // Finish runs the lambda before it returns, while `request` still exists, so capturing by
        // reference is enough.
        return Finish(ioCareer, [&] { return Function(ioCareer, *request); });
    }
};

// `run` has the same signature whatever the request and answer types of the function are. That
// lets functions of different kinds share one table.
struct Entry {
    AzureFunction name;
    std::string (*run)(Career& ioCareer, std::string_view inRequest);
};

// The name serves twice, as a value of AzureFunction and as a function in CloudFunctions, so both
// must exist and the function can't be overloaded. Rows where the two differ, such as
// GDPR_ExportAccount with PersonalData::Send, are written out.
#define FUNCTION(Name)                                                                                       \
    { AzureFunction::Name, &Runner<&CloudFunctions::Name>::Run }
// Answers one record of the career.
#define RECORD_FUNCTION(Name, Record)                                                                        \
    { AzureFunction::Name, &Runner<&GetRecord<Record>>::Run }

// The order of the rows doesn't matter as long as a name occurs once; of two rows with the same
// name, the first wins. An AzureFunction without a row still compiles and goes to AnswerDeveloper
// in Execute. Rows that answer a record go through Finish too, so the career is saved after them
// as well. A row with DoNothing lets the call succeed, where leaving the row out could end in the
// exception for names that have no function.
constexpr Entry functions[] = {
    // The account
    FUNCTION(SetClientVersion),
    FUNCTION(UpdateLanguageTag),
    FUNCTION(UpdateCountryTag),
    FUNCTION(UpdatePrivacyVersion),
    FUNCTION(RequestFullAvatarURL),
    FUNCTION(RequestUserNameUpdate),
    FUNCTION(CanMigrateAccountAcrossTitles),
    FUNCTION(ProcessMigrationChoice),
    FUNCTION(GetSignInFacebookBonus),
    {AzureFunction::GDPR_ExportAccount, &Runner<&PersonalData::Send>::Run},
    {AzureFunction::GDPR_DeleteAccount, &Runner<&PersonalData::RequestDeletion>::Run},
    {AzureFunction::GDPR_RemoveDeletionRequest, &Runner<&PersonalData::WithdrawDeletion>::Run},
    // There are no phones to send notifications to.
    {AzureFunction::SetFirebaseToken, &Runner<&DoNothing>::Run},
    {AzureFunction::SendPushNotification, &Runner<&PlayerMessages::Send>::Run},
    {AzureFunction::RequestSoftUpdateVersion, &Runner<&DoNothing>::Run},
    FUNCTION(ResetReconnectionData),
    // The career
    FUNCTION(ClearPlayerUserData),
    FUNCTION(RequestNewGameUserDataSetup),
    FUNCTION(GetInitialSquad),
    FUNCTION(UpdateGameStateUserData),
    FUNCTION(UpdateTutorialUserData),
    FUNCTION(RequestInitialStoreData),
    FUNCTION(GetFriendsUserData),
    RECORD_FUNCTION(GetGameStateUserData, GameStateUserData),
    RECORD_FUNCTION(GetTutorialUserData, TutorialUserData),
    RECORD_FUNCTION(GetCareerXPUserData, CareerXPUserData),
    RECORD_FUNCTION(GetFinancesUserData, FinancesUserData),
    RECORD_FUNCTION(GetFootballerPackUserData, FootballerPackUserData),
    RECORD_FUNCTION(GetTeamCustomisationUserData, TeamCustomisationUserData),
    RECORD_FUNCTION(GetFreeRewardUserData, FreeRewardUserData),
    RECORD_FUNCTION(GetStadiumUserData, StadiumUserData),
    RECORD_FUNCTION(GetSponsorUserData, SponsorUserData),
    RECORD_FUNCTION(GetTrainingUserData, TrainingUserData),
    RECORD_FUNCTION(GetScoutingUserData, ScoutingUserData),
    RECORD_FUNCTION(GetSuperstarTransferUserData, SuperstarTransferUserData),
    RECORD_FUNCTION(GetLegendsUserData, LegendsUserData),
    // The club
    FUNCTION(RequestSetNewTeamName),
    FUNCTION(RequestSetNewManagerName),
    FUNCTION(RequestSetNewEmblemSelection),
    FUNCTION(RequestSetNewKitSelection),
    FUNCTION(RequestPurchaseKit),
    FUNCTION(RequestSelectCosmetics),
    FUNCTION(RequestSelectChatMessages),
    // The squad
    FUNCTION(RequestSwapPlayer),
    FUNCTION(RequestSetTeamTactic),
    FUNCTION(RequestSetTeamRoles),
    FUNCTION(RequestUpdateIDs),
    FUNCTION(RequestRecoverSquadTimers),
    FUNCTION(RequestRecoverFitness),
    FUNCTION(RequestUpgradePlayer),
    FUNCTION(RequestReleasePlayers),
    // Training, scouting, superstars
    FUNCTION(RequestStartTraining),
    FUNCTION(RequestRushTraining),
    FUNCTION(RequestCompleteTraining),
    FUNCTION(RequestStartScouting),
    FUNCTION(RequestRushScouting),
    FUNCTION(RequestCompleteScouting),
    FUNCTION(RequestPurchaseScoutedFootballer),
    FUNCTION(RequestRerollScoutingFootballers),
    FUNCTION(RequestRestartScouting),
    FUNCTION(RefreshSuperstarTransferList),
    FUNCTION(RequestSignSuperstar),
    FUNCTION(RequestContractExtension),
    FUNCTION(RequestExpireSuperstarContract),
    // Competitions
    FUNCTION(SetInitialLeagueData),
    FUNCTION(RequestSetupCareerLeague),
    FUNCTION(RequestSetupCareerCup),
    FUNCTION(OnSeasonStart),
    FUNCTION(OnSeasonEnd),
    FUNCTION(EndStarSeason),
    FUNCTION(RequestSetupMidSeasonFootballers),
    FUNCTION(RequestApplyMidSeasonTrainingPick),
    FUNCTION(RequestApplyMidSeasonTransferPick),
    FUNCTION(GetLeagueUserData),
    FUNCTION(ResolveCupMatches),
    FUNCTION(RevealMatchResults),
    FUNCTION(ResolveCompetitionMatches),
    FUNCTION(RequestEnterCompetition),
    FUNCTION(ClaimCompetitionEntryRewards),
    FUNCTION(ClaimCompetitionRewards),
    FUNCTION(ScoutOpponentTeam),
    FUNCTION(CollectReputationLeaderboardReward),
    FUNCTION(OnMatchEnd),
    FUNCTION(OnMultiplayerMatchEnd),
    FUNCTION(RequestMatchRewards),
    // Friends
    FUNCTION(SetupFriendsLeague),
    FUNCTION(InviteFriendToLeague),
    FUNCTION(AcceptFriendsLeagueInvite),
    FUNCTION(RejectFriendsLeagueInvite),
    FUNCTION(KickPlayerFromLeague),
    FUNCTION(StartFriendLeague),
    FUNCTION(LeaveFriendLeague),
    FUNCTION(CancelFriendLeague),
    FUNCTION(ResolveFriendMatches),
    FUNCTION(RequestFBNames),
    FUNCTION(RequestReferPlayer),
    FUNCTION(RequestAddReferralLink),
    FUNCTION(RequestClaimReferReward),
    FUNCTION(RequestRefreshReferralBonus),
    FUNCTION(RequestUpdateReferralPopupState),
    // Events, news and posts
    FUNCTION(GetEventsUserData),
    FUNCTION(RequestJoinEvent),
    FUNCTION(RequestEventBuyback),
    FUNCTION(RequestClaimEventMatchReward),
    FUNCTION(RequestCollectUnclaimRewards),
    FUNCTION(RequestUnlockEventPremium),
    FUNCTION(RequestEventOnMatchEnd),
    FUNCTION(GetNewsData),
    FUNCTION(RequestReadNews),
    FUNCTION(RequestClaimNewsCompensation),
    FUNCTION(RecordTweetSeen),
    // The stadium
    FUNCTION(RequestSetStadiumDetails),
    FUNCTION(RequestSetBiomeSelections),
    FUNCTION(RequestSetLocationPreset),
    FUNCTION(RequestSetStadiumBiomeSelection),
    FUNCTION(RecalculateStadiumSeed),
    FUNCTION(RequestActivatePrestigeMode),
    FUNCTION(RequestUpdatePitchWear),
    FUNCTION(RequestSetNewLikeAmount),
    FUNCTION(RequestUpdatePrestigeMode),
    FUNCTION(RequestSelectPresetStadiumIndex),
    FUNCTION(RequestStadiumSectionUpgrade),
    FUNCTION(RushStadiumSectionJob),
    FUNCTION(CheckStadiumSectionJobs),
    // Rewards
    FUNCTION(RequestResetLeagueMatchTimer),
    FUNCTION(RequestNewMatchTicket),
    FUNCTION(RequestNewMatchTicketFromAd),
    FUNCTION(RequestRefillTickets),
    FUNCTION(RequestFreeStadiumMoney),
    FUNCTION(RequestVideoReward),
    FUNCTION(RequestDailyLoginReward),
    FUNCTION(RequestMatchPrizePack),
    FUNCTION(RequestClaimMatchReward),
    FUNCTION(RequestDailyPack),
    FUNCTION(RequestTutorialPack),
    FUNCTION(OnAdViewedComplete),
    FUNCTION(RequestClaimCareerXPRewards),
    FUNCTION(RequestClaimGeneratedXPRewards),
    FUNCTION(RefreshWeeklyObjective),
    FUNCTION(RefreshDailyObjective),
    FUNCTION(ClaimWeeklyObjectiveReward),
    FUNCTION(ClaimDailyObjectiveReward),
    FUNCTION(RequestPrizeShotReward),
    FUNCTION(RequestLuckyShotRetry),
    FUNCTION(ClaimLegendsReward),
    FUNCTION(ClaimLegendBundleRewards),
    // Sponsors
    FUNCTION(SignSponsor),
    FUNCTION(SponsorshipClaimUpfront),
    FUNCTION(ClaimBonusTarget),
    FUNCTION(FinishSponsorship),
    FUNCTION(CancelSponsorship),
    FUNCTION(RefreshSponsorOptions),
    // Packs
    FUNCTION(GenerateFortunePackPlayers),
    FUNCTION(RequestOpenFootballerPack),
    FUNCTION(RequestPurchaseFootballerPack),
    FUNCTION(RequestAddFootballersFromPack),
    // The store
    FUNCTION(RequestMoneyConversion),
    FUNCTION(RequestParsePurchases),
    FUNCTION(RequestVIPReward),
    FUNCTION(RequestStoreSoloPlayer),
    FUNCTION(RequestUpdateStoreBundlesData),
};

#undef FUNCTION
#undef RECORD_FUNCTION

// "OnMatchEnd_2024.1.0" is OnMatchEnd. Names have underscores of their own.
std::optional<AzureFunction> FindFunction(std::string_view inName) {
    // The whole name is tried first, as cutting at once would turn GDPR_ExportAccount into GDPR.
    if (auto function = ValueOf<AzureFunction>(inName)) return function;
    // Drops only what follows the last underscore, so GDPR_ExportAccount_2024.1.0 still finds
    // GDPR_ExportAccount. The dropped part isn't checked. Without an underscore rfind returns
    // npos, substr keeps the whole name, and this lookup fails like the first.
    return ValueOf<AzureFunction>(inName.substr(0, inName.rfind('_')));
}

}

std::string Execute(std::string_view inName, std::string_view inRequest, Career& ioCareer) {
    auto function = FindFunction(inName);
    // The projection wraps the name of a row in an optional, so that it compares with `function`.
    // If `function` is empty, it equals no row and the search runs to the end.
    auto entry =
        std::ranges::find(functions, function, [](const Entry& row) { return std::optional(row.name); });
    // A row takes precedence over AnswerDeveloper. Runner has already saved the career when this
    // returns.
    if (entry != std::end(functions)) return entry->run(ioCareer, inRequest);
    // AnswerDeveloper needs a known function, so a name that wasn't found skips it. If it has no
    // answer, nothing is saved here and control falls through to the exception.
    if (function)
        if (auto answer = AnswerDeveloper(*function, inRequest, ioCareer)) {
            ioCareer.Save(); // the answer may have created a record
            // This answer is text already, so saving first, as Finish must do for records, makes
            // no difference to it.
            return *answer;
        }
    // Reached for an unknown name, and also for a known one with neither a row nor a developer
    // answer. The message gives the name as it was sent, including any version at its end.
    throw std::invalid_argument("There is no function " + std::string(inName));
}

}
