/*
 * Answers the requests of the developer menu. A function's name is looked up in one table for the
 * record type of its answer and in a second for the trick that changes the career. The trick
 * returns nothing: the answer is built afterwards from the career's records and the wallet, by
 * walking the fields of the answer's type. Tricks run only where `servesDevelopers` is set, but
 * the answer is built either way. A function that isn't in the first table is handed back to the
 * caller as an empty optional, and its trick, if it had one, would not run.
 */
#include "server/functions/DeveloperFunctions.h"

#include "backend/AzureFunction.h"
#include "backend/SaveData.h"
#include "backend/contract/AccountFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/EventFunctions.h"
#include "backend/contract/FootballerFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "backend/contract/SquadFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "backend/contract/TeamFunctions.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TrainingUserData.h"
#include "competitions/EventsUserData.h"
#include "competitions/LeaderboardRewardsUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreUserData.h"
#include "platform/base/RecordJson.h"
#include "server/Career.h"
#include "server/CareerCup.h"
#include "server/CareerLeague.h"
#include "server/CareerRoad.h"
#include "server/CloudFunctions.h"
#include "server/Cups.h"
#include "server/Events.h"
#include "server/LeagueDraw.h"
#include "server/NewCareer.h"
#include "server/Objectives.h"
#include "server/Packs.h"
#include "stadium/management/StadiumUserData.h"

using namespace PlayFabInterfaces;

namespace {

// Pairs a function with the class of its answer. The class is held as a pointer to its static
// `Type` function, which is called only on lookup, so the table itself can be built at compile
// time.
struct Row {
    AzureFunction name;
    const RecordType& (*answer)();
};

// The answer class needs a static `Type()` that returns its RecordType.
#define ANSWERS(Function, Answer)                                                                            \
    { AzureFunction::Function, &Answer::Type }

// The functions of the developer menu. Users who could call them would give themselves money and results.
constexpr Row answers[] = {
    ANSWERS(ModifyFinances, FinanceModifyResult),
    ANSWERS(RequestAddCareerXPDebug, AddCareerXPDebugResult),
    ANSWERS(RequestCompleteCareerRoadDebug, CompleteCareerRoadDebugResult),
    ANSWERS(RequestAddFootballerPack, AddFootballerPackResult),
    ANSWERS(DebugOpenFootballerPack, DebugOpenPackResult),
    ANSWERS(DebugAddFootballerCards, SquadUserData),
    ANSWERS(DebugMaxUpgrade, SquadUserData),
    ANSWERS(RequestSetTutorialSquad, SetTutorialSquadResult),
    ANSWERS(RequestUnlockAllCustomisationItems, UnlockAllCustomisationItemsResult),
    ANSWERS(GoToLastMatchOfTheSeason, GoToLastMatchOfSeasonResult),
    ANSWERS(GenerateNextLeagueRoundResult, LeagueUserData),
    ANSWERS(GenerateNextCupMatchResult, LeagueUserData),
    ANSWERS(DebugInstantStadiumSectionUpgrade, StadiumUserData),
    ANSWERS(ResolveCupWinForPlayer, ResolveCupMatchesResult),
    ANSWERS(ResolveOnlineCupWinForPlayer, FinanceModifyResult),
    ANSWERS(ResolveEliteLeagueMatches, FinanceModifyResult),
    ANSWERS(CreateAllLeagues, FinanceModifyResult),
    ANSWERS(FixSharedGroupMembers, FinanceModifyResult),
    ANSWERS(DebugResetCompetitionStatus, LeagueUserData),
    ANSWERS(DebugSimulateGeneratedMatches, FinanceModifyResult),
    ANSWERS(Debug_GenerateSuperLeagueCupMatchResult, SuperLeagueCupUserData),
    ANSWERS(Debug_ProceedSuperLeagueCupFixture, SuperLeagueCupUserData),
    ANSWERS(DebugRequestOnMatchEnd, EventMatchInteractionResult),
    ANSWERS(DebugResetCurrentEvent, EventInteractionResult),
    ANSWERS(DebugRestartEvent, EventInteractionResult),
    ANSWERS(DebugCompleteTraining, TrainingResult),
    ANSWERS(DebugCompleteScouting, ScoutingResult),
    ANSWERS(DebugRestartScouting, ScoutingResult),
    ANSWERS(DebugRequestRefreshTransferList, SuperstarTransferResult),
    ANSWERS(DebugExpireSuperstarContract, SuperstarTransferResult),
    ANSWERS(DebugLegendPoints, LegendsUserData),
    ANSWERS(DebugResetLeagueMatchTimer, ResetLeagueMatchTimerResult),
    ANSWERS(DebugRequestReferPlayer, ReferPlayerResult),
    ANSWERS(DebugRequestResetReferralStatus, ResetReferStatusResult),
    ANSWERS(DebugResetFreeStadiumMoney, FreeRewardUserData),
    ANSWERS(DebugResetPrizeShot, FreeRewardUserData),
    ANSWERS(DebugSetPrizeShotToDay7, FreeRewardUserData),
    ANSWERS(DebugCycleDailyLoginCounter, FreeRewardUserData),
    ANSWERS(DebugCompleteWeeklyObjective, PlayerUserData),
    ANSWERS(DebugResetWeeklyObjective, FreeRewardUserData),
    ANSWERS(DebugResetStorePurchases, StoreUserData),
    ANSWERS(ResetVisualIds, SquadUserData),
};

#undef ANSWERS

// Whether a career has a record of this class, not only one of its parts.
bool IsStored(const RecordType& inType) {
    // Both conditions count. A PlayfabData class with another ending fails here, and Fill then
    // leaves a field of that class empty.
    return inType.IsA(PlayfabData::Type()) && inType.name.ends_with("UserData");
}

// Turns the raw request text into its record. A missing request throws instead of yielding
// defaults, and AnswerDeveloper doesn't catch it, so the error reaches the caller and no answer is
// built.
template <class Request> Request Read(std::string_view inRequest) {
    auto request = FromJsonText<Request>(inRequest, JsonForm::Stored);
    if (!request) throw JsonError("A request is missing");
    return *request;
}

// Ages a job instead of removing it, so it can still be collected in the usual way. An 8-hour job
// finished at 12:00:00 gets a start of 03:59:59. The extra second puts its end before now, not
// exactly on it.
void Finish(TimedJob& ioJob, const Career& inCareer) {
    ioJob.timeStarted =
        (inCareer.now - TimeSpan::Hours(ioJob.timeToCompleteInHours) - TimeSpan::Seconds(1)).ticks;
    ioJob.timeCompleted = inCareer.now.ticks;
}

using FinishRound = void (*)(LeagueUserData&, int32_t, Career&);

// Plays the user's next matches in the league or its play-offs, up to round `inLastRound`. `inIsWon` decides
// them all; without it, every other one is won.
template <class Stage>
void PlayOn(Stage& ioStage, int32_t inLastRound, std::optional<bool> inIsWon, FinishRound inFinish,
            LeagueUserData& ioCompetitions, Career& ioCareer) {
    // The next match is asked for anew on each pass, so the loop moves on only because
    // SetOwnResult gives the current one a result. It ends when no match is left or the next lies
    // beyond `inLastRound`, which may be at once.
    for (const MatchData* next;
         (next = ioStage.GetNextPlayerMatchData(LeagueDraw::userKey)) && next->r <= inLastRound;) {
        // Copied out of the match, since `next` may no longer hold once the round is finished.
        int32_t round = next->r;
        // Without a fixed outcome, round 4 is won and round 5 is lost.
        bool isWon = inIsWon.value_or(round % 2 == 0);
        // The two flags become goals, so a match ends 1:0 or 0:1 and never in a draw.
        LeagueDraw::SetOwnResult(ioStage, round, isWon, !isWon);
        inFinish(ioCompetitions, round, ioCareer);
    }
}

// Plays league matches up to and including the given round. The league must exist, so callers that
// can't be sure check careerLeagueData and leagueData first.
void PlayLeague(Career& ioCareer, int32_t inLastRound, std::optional<bool> inIsWon) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    PlayOn(*competitions->careerLeagueData->leagueData, inLastRound, inIsWon, &CareerLeague::FinishRound,
           *competitions, ioCareer);
    // Set even if no match was left to play up to that round.
    competitions->hasStartedLeague = true;
}

// Plays up to the start of the next season. There is no review of the season that was skipped.
void PlaySeason(Career& ioCareer, std::optional<bool> inIsWon) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    // The highest round number as the limit means that the whole league is played.
    PlayLeague(ioCareer, competitions->careerLeagueData->leagueData->GetMaxRoundNumber(), inIsWon);
    // Looked up after the league has been played, so play-offs that come with its last round are
    // seen as well.
    if (const auto& playOffs = competitions->careerLeagueData->playOffsData)
        PlayOn(*playOffs, playOffs->GetMaxRoundNumber(), inIsWon, &CareerLeague::FinishPlayOffRound,
               *competitions, ioCareer);
    // The old season has to be closed before the next one is set up in the same record.
    CareerLeague::End(*competitions, ioCareer);
    CareerLeague::Begin(*competitions, ioCareer);
    // Cleared last, so that a review asked for while the season ended doesn't stay pending.
    competitions->isSeasonEndReviewPending = false;
}

// Wins the user's next match in the cup, or all that are left.
void WinCup(Career& ioCareer, bool inAll) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    // A career without a cup, or with one that has no knockout rounds yet, is left as it is.
    if (!competitions->careerCupData || !competitions->careerCupData->knockoutData) return;
    // This reference is used across rounds, so finishing a round has to change the knockout data
    // in place and not replace the object.
    KnockoutData& cup = *competitions->careerCupData->knockoutData;
    // Asked again after each finished round, so the opponent of the next round is found once the
    // round before is settled. Null means that the user has no match left.
    while (const MatchData* next = cup.GetNextPlayerMatchData(LeagueDraw::userKey)) {
        int32_t round = next->r;
        LeagueDraw::SetOwnResult(cup, round, 1, 0);
        CareerCup::FinishRound(*competitions, round, ioCareer);
        if (!inAll) return;
    }
}

// Plays the user's next match in one of the other cups. False if there is none.
bool PlayCup(Cups::Competition inCup, bool inIsWon, Career& ioCareer) {
    // An empty name means that there is nobody to play.
    std::string opponent = Cups::GetNextOpponent(inCup, ioCareer);
    auto store = [=](const GroupCup::Fixture& fixture) {
        // True if the user is `x` and wins, or isn't `x` and loses. For a user who isn't `x` but
        // is to win, the comparison is false == true, so `y` of the history gets 0 and its `x`
        // gets 1.
        bool isHomeWin = (fixture.match->x == fixture.user) == inIsWon;
        fixture.match->h = std::make_shared<MatchHistory>();
        fixture.match->h->y = isHomeWin;
        fixture.match->h->x = !isHomeWin;
        return true;
    };
    // Without an opponent, Play isn't called and the result is false. Loops that call this until
    // it fails rely on that to end.
    return !opponent.empty() && Cups::Play(inCup, opponent, store, ioCareer);
}

// Moves the cup back by a day: an edition that was entered begins, and the next round is today's.
void PassDayOfSuperLeagueCup(Career& ioCareer) {
    // A reference to the cup inside the record, so the shifted times are stored with the career.
    const auto& cup = ioCareer.Change<SuperLeagueCupUserData>()->cupData;
    if (!cup) return;
    const int64_t day = TimeSpan::Days(1).ticks;
    // Moving the start back has the effect of moving the clock forward, but for this cup alone. A
    // cup due in 20 hours has then been running for 4.
    cup->startTimeUTC -= day;
    // The shared data exists apart from the cup and keeps start times of its own. The matches, the
    // knockout stage and the groups all move by the same day, or the stages would drift apart from
    // each other.
    if (MixedCompetitionData* matches = cup->sharedData.get()) {
        matches->startTimeUTC -= day;
        matches->knockoutData->startTimeUTC -= day;
        for (auto& group : matches->groupStagesData)
            group->startTimeUTC -= day;
    }
    // Comes after all the shifts, so it works with one consistent set of times.
    Cups::Refresh(ioCareer);
}

// Starts cups that are waiting for their date. A start in the future is pulled to now, while one
// in the past stays, so cups under way keep their schedule. Cups that the career has no part for
// are skipped.
void BeginCups(Career& ioCareer) {
    using enum CompetitionsDatabase::Competition;
    for (auto cup : {SuperCup, ChampionsCup, VIPLeague, SuperLeagueCup})
        if (CompetitionDataBase* part = Cups::FindPart(cup, ioCareer))
            part->startTimeUTC = std::min(part->startTimeUTC, ioCareer.now.ticks);
    Cups::Refresh(ioCareer);
}

// How often each tier is drawn from each drop table, for a club like the user's.
std::vector<std::string> CountPackTiers(Career& ioCareer) {
    // With 10,000 draws one draw weighs 0.01 %, finer than the one decimal printed: 1,234 draws
    // show as 12.3 %.
    constexpr int32_t draws = 10'000;
    const auto& tables = *ioCareer.rules.databases.footballerPackDropRateDatabase;
    std::vector<std::string> lines;
    for (const auto& table : tables.footballerPackDropTables) {
        // Sorted by tier, so the lines of different tables list tiers in the same order. A tier
        // that was never drawn has no entry and isn't printed.
        std::map<PackTier, int32_t> counts;
        // The highest league reached picks the row. A table without a row for it makes no draws
        // and yields only its name and a colon.
        const auto* row = tables
                              .GetFootballerPackDropRateEntry(
                                  table.id, ioCareer.Get<LeagueUserData>()->highestLeagueReached)
                              .row;
        for (int32_t i = 0; row && i < draws; i++)
            counts[Packs::DrawTier(*row)]++;
        std::string line = table.id + ":";
        for (auto& [tier, count] : counts)
            line += fmt::format(" {} {:.1f} %", NameOf(tier), 100.0 * count / draws);
        lines.push_back(line);
    }
    return lines;
}

// Applies a change to the footballers of the first eleven, the substitutes and the reserves. Empty
// places are skipped, so `inChange` gets a reference to a real footballer and needs no check.
template <class Change> void ChangeFootballers(Career& ioCareer, Change inChange) {
    auto squad = ioCareer.Change<SquadUserData>();
    for (auto* list : {&squad->startingEleven, &squad->subFootballers, &squad->reserveFootballers})
        for (auto& footballer : *list)
            if (footballer) inChange(*footballer);
}

// Works for any list whose entries have an `ID`, and keeps their order.
template <class Entries> std::vector<int32_t> GetIDs(const Entries& inEntries) {
    std::vector<int32_t> ids;
    for (const auto& entry : inEntries)
        ids.push_back(entry.ID);
    return ids;
}

// Pairs a function with its action. `play` gets the request as raw text, and an action that needs
// parameters parses it with Read; the others ignore it.
struct Trick {
    AzureFunction name;
    void (*play)(Career& ioCareer, std::string_view inRequest);
};

// The lambdas capture nothing, so they convert to plain function pointers and keep no state
// between calls. Whatever a trick changes has to go into the career. A new trick also needs a row
// in `answers`, or it is never reached.
constexpr Trick tricks[] = {
    {AzureFunction::ModifyFinances,
     [](Career& ioCareer, std::string_view inRequest) {
         // Copied, because the request that holds the data is a temporary and is gone after this
         // line.
         const FinanceModifyData gift = *Read<RequestFinanceModify>(inRequest).data;
         ioCareer.wallet.Earn(Currency::Money, gift.moneyAmount);
         ioCareer.wallet.Earn(Currency::Influence, gift.influenceAmount);
         ioCareer.wallet.Earn(Currency::SuperstarToken, gift.superstarTokenAmount);
         ioCareer.wallet.Earn(Currency::StadiumBrick, gift.stadiumBrickAmount);
         ioCareer.wallet.Earn(Currency::SuperLeagueCupTicket, gift.ticketAmount);
         ioCareer.wallet.Earn(Currency::MatchTicket, gift.matchTicket);
     }},
    {AzureFunction::RequestAddCareerXPDebug,
     [](Career& ioCareer, std::string_view) {
         CareerRoad::AddExperience(*ioCareer.Change<CareerXPUserData>(), 500, ioCareer.rules);
     }},
    {AzureFunction::RequestAddFootballerPack,
     [](Career& ioCareer, std::string_view inRequest) {
         auto request = Read<RequestAddFootballerPack>(inRequest);
         // The pack is only added to the list here, not opened.
         ioCareer.Change<FootballerPackUserData>()->packs.push_back({request.key, request.amount});
     }},
    {AzureFunction::DebugCompleteTraining,
     [](Career& ioCareer, std::string_view) {
         // Taken by reference, since Finish has to change the jobs in the record and not copies of
         // them.
         for (TrainingJob& job : ioCareer.Change<TrainingUserData>()->trainingJobs)
             Finish(job, ioCareer);
     }},
    {AzureFunction::DebugCompleteScouting,
     [](Career& ioCareer, std::string_view) {
         auto scouting = ioCareer.Change<ScoutingUserData>();
         // The job is touched only while scouting is in progress. In other states there may be
         // none, as after DebugRestartScouting, which sets it to null.
         if (scouting->state == ScoutingState::InProgress) Finish(*scouting->scoutingJob, ioCareer);
     }},
    {AzureFunction::DebugLegendPoints,
     [](Career& ioCareer, std::string_view) { ioCareer.Change<LegendsUserData>()->legendPoints += 100; }},
    {AzureFunction::DebugRequestReferPlayer,
     [](Career& ioCareer, std::string_view) {
         ioCareer.Change<FreeRewardUserData>()->unclaimedReferralCount++;
     }},
    {AzureFunction::DebugRequestResetReferralStatus,
     [](Career& ioCareer, std::string_view) {
         auto rewards = ioCareer.Change<FreeRewardUserData>();
         // Puts the flags, the count, the times and the bonus steps of referrals back together, so
         // no half of an old referral is left beside a fresh one.
         rewards->referred = rewards->hasSharedLinkOnce = rewards->hasExistingLink = false;
         rewards->unclaimedReferralCount = 0;
         rewards->referralBonusInteractionUTC = rewards->referralPopupLastInteractionUTC = 0;
         rewards->referralPopupState = FreeRewardUserData::ReferralPopupState::ThreeDays;
         for (auto& step : rewards->referralBonusData)
             step = {};
     }},
    {AzureFunction::RequestCompleteCareerRoadDebug,
     [](Career& ioCareer, std::string_view inRequest) {
         auto xp = ioCareer.Change<CareerXPUserData>();
         int32_t target = Read<RequestCompleteCareerRoadDebug>(inRequest).targetLevelClaimed;
         // Experience is added in steps of 500 until the level is reached. The loop also ends once
         // `generatedContentActive` is set, so a target beyond that point doesn't keep it running.
         while (xp->currentXPLevel < target && !xp->generatedContentActive)
             CareerRoad::AddExperience(*xp, 500, ioCareer.rules);
         // Claims never run ahead of the level reached. If the loop stops at level 25 with a
         // target of 30, 25 is stored; with level 40 and a target of 30, 30 is stored and the
         // later rewards can be claimed.
         xp->levelRewardClaimed = std::min(target, xp->currentXPLevel);
     }},
    {AzureFunction::DebugAddFootballerCards,
     [](Career& ioCareer, std::string_view) {
         ChangeFootballers(ioCareer, [](FootballerUserData& each) { each.dupls += 10; });
     }},
    {AzureFunction::DebugMaxUpgrade,
     [](Career& ioCareer, std::string_view) {
         Databases& databases = ioCareer.rules.databases;
         ChangeFootballers(ioCareer, [&](FootballerUserData& each) {
             // Climbs to the top and then takes one level back, so the last upgrade is left for
             // the developer to try. With the top at level 5 a footballer ends on 4, even one who
             // was on 5 before. The lower limit of 0 covers a footballer whose top is level 0.
             while (!FootballerPackUserData::IsAtTop(each, databases))
                 each.uLvl++;
             each.uLvl = std::max(0, each.uLvl - 1);
         });
     }},
    {AzureFunction::ResetVisualIds,
     [](Career& ioCareer, std::string_view) {
         // The footballer database is the source, so a visual ID that was changed in the squad
         // goes back to the one listed for that footballer's ID.
         const FootballerDatabase& footballers = *ioCareer.rules.databases.footballerDatabase;
         ChangeFootballers(ioCareer, [&](FootballerUserData& each) {
             each.visualID = footballers.GetFootballerData(each.id).visualID;
         });
     }},
    {AzureFunction::DebugRequestOnMatchEnd,
     [](Career& ioCareer, std::string_view) {
         // Done before the list is read, so the match is played in an event that is current.
         Events::Refresh(ioCareer);
         auto events = ioCareer.Change<EventsUserData>();
         if (events->activeEvents.empty()) return;
         // The last event in the list is the one played, as it is the one reset by
         // DebugResetCurrentEvent.
         EventUserData& run = events->activeEvents.back();
         // An event has to be joined before a match in it can be finished. If joining is refused,
         // nothing is played.
         if (!run.HasJoined() && !Events::Join(run, ioCareer)) return;
         MatchHistory win;
         win.y = 1;
         // The win count passed on is one more than the present one: after 3 wins, this match is
         // reported as the fourth.
         Events::FinishMatch(run, run.currentWins + 1, win, true, LeagueDraw::userKey, ioCareer);
     }},
    {AzureFunction::DebugResetCurrentEvent,
     [](Career& ioCareer, std::string_view) {
         auto events = ioCareer.Change<EventsUserData>();
         if (!events->activeEvents.empty()) Events::Reset(events->activeEvents.back());
     }},
    {AzureFunction::DebugRestartEvent,
     [](Career& ioCareer, std::string_view) {
         // Drops all active events, where DebugResetCurrentEvent keeps the list and resets just
         // one; the refresh then sets up what should be running now.
         ioCareer.Change<EventsUserData>()->activeEvents.clear();
         Events::Refresh(ioCareer);
     }},
    {AzureFunction::RequestUnlockAllCustomisationItems,
     [](Career& ioCareer, std::string_view) {
         auto looks = ioCareer.Change<TeamCustomisationUserData>();
         // The lists are replaced and not extended, so an item that was already unlocked isn't
         // listed twice.
         looks->unlockedKitStyleIDs = GetIDs(ioCareer.rules.databases.teamKitDatabase->data);
         looks->unlockedEmblemIDs = GetIDs(ioCareer.rules.databases.teamEmblemDatabase->data);
     }},
    {AzureFunction::GoToLastMatchOfTheSeason,
     [](Career& ioCareer, std::string_view inRequest) {
         auto request = Read<RequestGoToLastMatchOfSeason>(inRequest);
         // A reference to the pointer in the record, not a copy of it. After seasons have been
         // played it has to lead to the new season, whose matches are played next.
         const auto& season = ioCareer.Get<LeagueUserData>()->careerLeagueData;
         if (!season || !season->leagueData) return;
         std::optional<bool> isWon;
         // Without either flag the outcome stays open and wins alternate with losses. With both
         // set, winning takes precedence.
         if (request.forcePlayerWins || request.forcePlayerLosses) isWon = request.forcePlayerWins;
         for (int32_t i = 0; i < request.simulateXSeasons; i++)
             PlaySeason(ioCareer, isWon);
         // With 38 matches per team this plays through round 37 for the play-offs and through
         // round 36 otherwise. Counting rounds from 0, the second leaves just the last match open.
         PlayLeague(ioCareer, season->leagueData->GetMatchCountPerTeam() - (request.goToPlayoffs ? 1 : 2),
                    isWon);
         // The rounds just skipped may have passed the middle of the season, so its review is
         // marked as done.
         ioCareer.Change<LeagueUserData>()->isMidSeasonReviewDone = true;
     }},
    {AzureFunction::GenerateNextLeagueRoundResult,
     [](Career& ioCareer, std::string_view) {
         const auto& season = ioCareer.Get<LeagueUserData>()->careerLeagueData;
         const MatchData* next = season && season->leagueData
                                     ? season->leagueData->GetNextPlayerMatchData(LeagueDraw::userKey)
                                     : nullptr;
         // The limit is the round of the next match itself, so exactly that one is played. Its
         // outcome follows from whether the round number is even.
         if (next) PlayLeague(ioCareer, next->r, std::nullopt);
     }},
    {AzureFunction::RequestSetTutorialSquad,
     [](Career& ioCareer, std::string_view) {
         auto squad = ioCareer.Change<SquadUserData>();
         *squad = SquadUserData();
         // Works on a squad that has just been emptied, so nothing of the old one remains.
         BeginRecord(SquadUserData::Type(), *squad, ioCareer);
     }},
    {AzureFunction::Debug_ProceedSuperLeagueCupFixture,
     [](Career& ioCareer, std::string_view) { PassDayOfSuperLeagueCup(ioCareer); }},
    {AzureFunction::Debug_GenerateSuperLeagueCupMatchResult,
     [](Career& ioCareer, std::string_view inRequest) {
         auto request = Read<DebugRequestGenerateSuperLeagueCupMatch>(inRequest);
         // `win` counts only together with `biased`; otherwise the outcome is drawn at random.
         PlayCup(Cups::Competition::SuperLeagueCup,
                 request.biased ? request.win : EngineRandom::Range(0, 2) == 0, ioCareer);
     }},
    {AzureFunction::ResolveOnlineCupWinForPlayer,
     [](Career& ioCareer, std::string_view) {
         using enum CompetitionsDatabase::Competition;
         // Each cup is won match by match until PlayCup finds no further opponent, then the next
         // cup has its turn.
         for (auto cup : {SuperCup, ChampionsCup, EliteLeague})
             while (PlayCup(cup, true, ioCareer)) {
             }
     }},
    {AzureFunction::ResolveEliteLeagueMatches,
     [](Career& ioCareer, std::string_view) { Cups::Refresh(ioCareer); }},
    {AzureFunction::DebugSimulateGeneratedMatches,
     [](Career& ioCareer, std::string_view) { Cups::Refresh(ioCareer); }},
    {AzureFunction::CreateAllLeagues, [](Career& ioCareer, std::string_view) { BeginCups(ioCareer); }},
    {AzureFunction::DebugResetCompetitionStatus,
     [](Career& ioCareer, std::string_view) {
         // Only the cups named here and the states of the next competitions are reset. The career
         // league and the career cup in the same record stay.
         auto competitions = ioCareer.Change<LeagueUserData>();
         competitions->superCupData = nullptr;
         competitions->championsCupData = nullptr;
         *competitions->nextCompetitionStates = NextCompetitionStates();
         *ioCareer.Change<SuperLeagueCupUserData>() = SuperLeagueCupUserData();
     }},
    {AzureFunction::GenerateNextCupMatchResult,
     [](Career& ioCareer, std::string_view) { WinCup(ioCareer, false); }},
    {AzureFunction::ResolveCupWinForPlayer,
     [](Career& ioCareer, std::string_view) { WinCup(ioCareer, true); }},
    {AzureFunction::DebugRestartScouting,
     [](Career& ioCareer, std::string_view) {
         auto scouting = ioCareer.Change<ScoutingUserData>();
         // State and job change together, so an available scout has no old job attached.
         scouting->state = ScoutingState::Available;
         scouting->scoutingJob = nullptr;
     }},
    {AzureFunction::DebugInstantStadiumSectionUpgrade,
     [](Career& ioCareer, std::string_view) {
         auto stadium = ioCareer.Change<StadiumUserData>();
         // Only stands that are being built have a job; the others are left alone, as is a pitch
         // without one.
         for (StadiumStandUserData& stand : stadium->sectionData)
             if (stand.buildJob) Finish(*stand.buildJob, ioCareer);
         if (stadium->pitchData && stadium->pitchData->buildJob)
             Finish(*stadium->pitchData->buildJob, ioCareer);
     }},
    {AzureFunction::DebugRequestRefreshTransferList,
     [](Career& ioCareer, std::string_view) {
         // A refresh time of 0 lies far in the past, so the list counts as overdue.
         ioCareer.Change<SuperstarTransferUserData>()->nextRefreshUTC = 0;
     }},
    {AzureFunction::DebugExpireSuperstarContract,
     [](Career& ioCareer, std::string_view) {
         // A contract with time left drops to 0, and one that is already below 0 keeps its value.
         ChangeFootballers(ioCareer,
                           [](FootballerUserData& each) { each.rContract = std::min(each.rContract, 0); });
     }},
    {AzureFunction::DebugResetStorePurchases,
     [](Career& ioCareer, std::string_view) {
         auto store = ioCareer.Change<StoreUserData>();
         store->ownedBundles.clear();
         store->bundlesSeen.clear();
         store->cohortBundlesTimeExpired.clear();
     }},
    {AzureFunction::DebugResetLeagueMatchTimer,
     [](Career& ioCareer, std::string_view) {
         auto rewards = ioCareer.Change<FreeRewardUserData>();
         rewards->leagueSessionStartTimeUTC = 0;
         rewards->currentLeagueRewardTier = 0;
     }},
    {AzureFunction::DebugSetPrizeShotToDay7,
     [](Career& ioCareer, std::string_view) {
         // The counter starts at 0, so 6 is the seventh day.
         ioCareer.Change<FreeRewardUserData>()->prizeShotDailyCounter = 6;
     }},
    {AzureFunction::DebugCycleDailyLoginCounter,
     [](Career& ioCareer, std::string_view) {
         ioCareer.Change<FreeRewardUserData>()->dailyLoginInteractionTimeUTC = 0;
     }},
    {AzureFunction::DebugCompleteWeeklyObjective,
     [](Career& ioCareer, std::string_view inRequest) {
         Objectives::Complete(Objectives::Period::Week,
                              Read<RequestWeeklyObjectiveFunction>(inRequest).objectiveID, ioCareer);
     }},
    {AzureFunction::DebugResetWeeklyObjective,
     [](Career& ioCareer, std::string_view) {
         auto rewards = ioCareer.Change<FreeRewardUserData>();
         // The daily objectives are cleared along with the weekly ones.
         rewards->weeklyObjectivesCollected.clear();
         rewards->dailyObjectivesCollected.clear();
     }},
    {AzureFunction::DebugResetFreeStadiumMoney,
     [](Career& ioCareer, std::string_view) {
         ioCareer.Change<FreeRewardUserData>()->freeStadiumMoneyInteractionTimeUTC = 0;
     }},
    {AzureFunction::DebugResetPrizeShot,
     [](Career& ioCareer, std::string_view) {
         auto rewards = ioCareer.Change<FreeRewardUserData>();
         rewards->basicPrizeShotInteractionTimeUTC = rewards->premiumPrizeShotInteractionTimeUTC = 0;
     }},
};

// Fills in the career's records and balances, wherever the answer has fields for them.
void Fill(const RecordType& inType, void* outRecord, Career& ioCareer) {
    // Inherited fields come first. The base works on the same object, so the pointer is passed on
    // unchanged.
    if (inType.base) Fill(*inType.base, outRecord, ioCareer);
    for (const Field& field : inType.fields) {
        void* value = field.In(outRecord);
        // Only optional records are filled. Numbers, texts and lists keep the defaults that the
        // answer was created with.
        if (field.type->kind != ValueKind::Maybe || field.type->element->kind != ValueKind::Record) continue;
        // Types are compared by address, which relies on each class having a single RecordType.
        // Finance results and next competition states are checked first, because they come from
        // the wallet and the league record and not from the career directly. Other plain records
        // are created and filled in turn, so such a type must not contain itself, or the recursion
        // would not end.
        const RecordType& type = field.type->element->record();
        if (&type == &FinanceModifyResult::Type())
            DeepCopy(type, ioCareer.wallet.GetResult(false).get(), field.type->make(value));
        else if (&type == &NextCompetitionStates::Type())
            DeepCopy(type, ioCareer.Get<LeagueUserData>()->nextCompetitionStates.get(),
                     field.type->make(value));
        else if (IsStored(type))
            DeepCopy(type, ioCareer.Get(type).get(), field.type->make(value));
        // An opened pack is left out, since the game would show it though it is empty, unless the answer has
        // no other place for the squad.
        else if (!type.IsA(PlayfabData::Type()) &&
                 (&type != &OpenFootballerPackResult::Type() || !inType.FindField("squadUserData")))
            Fill(type, field.type->make(value), ioCareer);
    }
}

}

std::optional<std::string> CloudFunctions::AnswerDeveloper(AzureFunction inFunction,
                                                           std::string_view inRequest, Career& ioCareer) {
    // An unknown function isn't an error here: the empty optional tells the caller that it has to
    // be answered elsewhere.
    auto row = std::ranges::find(answers, inFunction, &Row::name);
    if (row == std::end(answers)) return std::nullopt;
    auto trick = std::ranges::find(tricks, inFunction, &Trick::name);
    // False for a function without a trick, such as FixSharedGroupMembers, and wherever developers
    // aren't served. It is true even if the trick found nothing to do, since tricks don't report
    // back.
    bool isDone = servesDevelopers && trick != std::end(tricks);
    if (isDone) trick->play(ioCareer, inRequest);
    // Has to return before the general path, because the drawn tiers aren't in any record that
    // Fill could copy. Elsewhere the function gets the general answer.
    if (servesDevelopers && inFunction == AzureFunction::DebugOpenFootballerPack)
        return ToJsonText(DebugOpenPackResult{CountPackTiers(ioCareer)}, JsonForm::Plain);
    const RecordType& type = row->answer();
    // The answer is itself a record of the career, so it is written as it stands after the trick.
    if (IsStored(type)) return ToJsonText({type, ioCareer.Get(type).get()}, JsonForm::Plain);
    // The class is known only at run time, so the pointer is untyped and carries the matching
    // destroy function, which also frees the answer if building it throws.
    std::shared_ptr<void> answer(type.create(), type.destroy);
    // Fill looks only at the fields of an answer, so a finance result that is the whole answer is
    // copied here. It is also the place where `isDone` reaches the game.
    if (&type == &FinanceModifyResult::Type())
        DeepCopy(type, ioCareer.wallet.GetResult(isDone).get(), answer.get());
    Fill(type, answer.get(), ioCareer);
    return ToJsonText({type, answer.get()}, JsonForm::Plain);
}
