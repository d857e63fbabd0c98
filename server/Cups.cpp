/*
 * Takes the cups from entry to prize. Enter charges the fee and stores a record with the next
 * start; Refresh later begins each edition whose start has come, fills empty places with bots and
 * resolves the matches that are due. Play adds the user's own results, and ClaimRewards pays once
 * the club is finished. An Edition joins the club's own record to the matches, which lie either in
 * that record or in a group record shared between users. Shared matches are read as a copy, so
 * whoever changes them must call Save.
 */
#include "server/Cups.h"

#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "data/CompetitionsDesignData.h"
#include "economy/StoreUserData.h"
#include "platform/base/RecordJson.h"
#include "server/Career.h"
#include "server/Leaderboard.h"
#include "server/LeagueDraw.h"
#include "server/Rewards.h"

using namespace PlayFabInterfaces;
using enum CompetitionsDatabase::Competition;

namespace {

using Competition = Cups::Competition;

// The cups that WithRecord can handle. Cup isn't among them, as its record has another form and is
// treated separately. Public functions check this list first where they must refuse politely,
// because WithRecord throws for anything else.
constexpr Competition cups[] = {SuperCup, ChampionsCup, EliteLeague, VIPLeague, SuperLeagueCup};

// The clubs that have entered an edition, kept in its group for the day when it begins.
struct CupEntrants {
    std::vector<std::string> clubs;
    RECORD(CupEntrants, clubs)
};

// Calls the work with the club's record of a cup, a shared_ptr that may be empty.
template <class Work> auto WithRecord(Competition inCompetition, Career& ioCareer, Work inWork) {
    // The work gets a reference to the stored pointer, so it can also replace the record, as Join
    // does. It is compiled once for each record type, and all of these must return the same type,
    // or the return type can't be deduced.
    switch (inCompetition) {
    case SuperCup:
        return inWork(ioCareer.Change<LeagueUserData>()->superCupData);
    case ChampionsCup:
        return inWork(ioCareer.Change<LeagueUserData>()->championsCupData);
    case EliteLeague:
        return inWork(ioCareer.Change<LeagueUserData>()->eliteLeagueData);
    case VIPLeague:
        return inWork(ioCareer.Change<::VIPLeagueUserData>()->vipLeagueData);
    case SuperLeagueCup:
        return inWork(ioCareer.Change<SuperLeagueCupUserData>()->cupData);
    default:
        throw std::invalid_argument("Nobody enters this: " + NameOf(inCompetition));
    }
}

// Null for the elite league, which nobody enters: last month's best clubs are in it.
PreCompetitionState* FindState(Competition inCompetition, Career& ioCareer) {
    // This cup keeps its state beside its own record; the others share the one in LeagueUserData.
    // The pointer leads into the career, so writing through it changes the state.
    if (inCompetition == SuperLeagueCup)
        return &ioCareer.Change<SuperLeagueCupUserData>()->preCompetitionState;
    NextCompetitionStates& next = *ioCareer.Change<LeagueUserData>()->nextCompetitionStates;
    switch (inCompetition) {
    case SuperCup:
        return &next.superCupState;
    case ChampionsCup:
        return &next.championsCupState;
    case VIPLeague:
        return &next.vipLeagueState;
    default:
        return nullptr;
    }
}

// An edition that the club takes part in.
struct Edition {
    // For an edition from Find this is the record in the career itself, so changes to it need no
    // Save.
    std::shared_ptr<MixedCompetitionDataBase> part;
    std::shared_ptr<MixedCompetitionData> matches; // null until it has begun
    const RecordType* sharedType = nullptr;        // null if the record itself has the matches

    // Does nothing for matches within the club's record: they are the same object that the career
    // holds. Shared ones are written by their own type rather than the base type, so that its
    // further fields are kept.
    void Save(Career& ioCareer) const {
        if (sharedType)
            ioCareer.SetGroupRecord(part->groupID, sharedType->name,
                                    ToJsonText({*sharedType, matches.get()}, JsonForm::Plain));
    }
    // A copy that names the clubs by their accounts instead of short keys.
    std::shared_ptr<MixedCompetitionData> GetParsed(const std::string& inPlayerID) const {
        // OnParse rewrites the data, so it works on a copy. The original keeps the short keys and
        // can still be saved.
        auto copy = std::make_shared<MixedCompetitionData>();
        DeepCopy(MixedCompetitionData::Type(), matches.get(), copy.get());
        copy->OnParse(inPlayerID);
        return copy;
    }
};

// Null means that the group has no matches yet, which the callers take as an edition that hasn't
// begun.
std::shared_ptr<MixedCompetitionData> ReadMatches(const std::string& inGroupID, const RecordType& inType,
                                                  Career& ioCareer) {
    auto text = ioCareer.GetGroupRecord(inGroupID, inType.name);
    return text ? std::static_pointer_cast<MixedCompetitionData>(FromJsonText(*text, inType, JsonForm::Plain))
                : nullptr;
}

// Decided while compiling: a record type with a nested SharedData has its matches in a group, and
// one without it gives null.
template <class Record> const RecordType* GetSharedType() {
    if constexpr (requires { typename Record::SharedData; }) return &Record::SharedData::Type();
    return nullptr;
}

// Empty if the club has no record of this cup. A record alone doesn't mean that the edition has
// begun; for that, its matches must be there too.
std::optional<Edition> Find(Competition inCompetition, Career& ioCareer) {
    return WithRecord(inCompetition, ioCareer, [&]<class T>(std::shared_ptr<T>& record) {
        if (!record) return std::optional<Edition>();
        Edition edition{.part = record, .matches = record->sharedData, .sharedType = GetSharedType<T>()};
        if (edition.sharedType) edition.matches = ReadMatches(record->groupID, *edition.sharedType, ioCareer);
        return std::optional(edition);
    });
}

// The elite league uses the odds of the WorldClubCup, and the VIP league those of the champions
// cup through the default.
Results::Match GetOdds(Competition inCompetition) {
    using Odds = GeneratedMatchResultDesignData::Competition;
    switch (inCompetition) {
    case SuperCup:
        return {.competition = Odds::SuperCup};
    case SuperLeagueCup:
        return {.competition = Odds::SuperLeagueCup};
    case EliteLeague:
        return {.competition = Odds::WorldClubCup};
    default:
        return {.competition = Odds::ChampionsCup};
    }
}

// The callers save the edition when this returns true.
bool ResolveDueMatches(const Edition& inEdition, Competition inCompetition, Career& ioCareer) {
    float days = ioCareer.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays;
    return GroupCup::ResolveDueMatches(*inEdition.matches, days, GetOdds(inCompetition), ioCareer);
}

const CompetitionsDatabase::CompetitionDatabaseEntry& GetEntry(Competition inCompetition,
                                                               const Career& inCareer) {
    const auto* entry = inCareer.rules.databases.competitionsDatabase->GetCompetitionEntry(inCompetition);
    if (!entry) throw std::logic_error("The database has no " + NameOf(inCompetition));
    return *entry;
}

std::vector<CostData> GetFee(const CompetitionsDatabase::CompetitionDatabaseEntry& inEntry) {
    std::vector<CostData> fee;
    // The database holds amounts as text, so "500" becomes 500; std::stoi throws if the text
    // doesn't start with a number. An entry without items gives an empty fee.
    for (const auto& item : inEntry.entryFee) {
        CostData cost;
        cost.currency = Rewards::GetCurrency(item.itemType);
        cost.amount = std::stoi(item.itemString);
        fee.push_back(cost);
    }
    return fee;
}

// Reads the title data as it stands at the career's time, under the name of its type. A missing
// text throws through value().
template <class T> T GetMovingTitleData(const Career& inCareer) {
    auto text = inCareer.rules.GetTitleData(T::Type().name, inCareer.now);
    return *FromJsonText<T>(text.value(), JsonForm::Stored);
}

// Depends only on the cup, the day and the number, so users who enter for the same day arrive at
// the same groups without further agreement.
std::string GetGroupID(Competition inCompetition, DateTime inStart, int32_t inNumber) {
    return fmt::format("{}-{}-{}-{}-{}", NameOf(inCompetition), inStart.Year(), inStart.Month(),
                       inStart.Day(), inNumber);
}

// Finds a place in an edition that is shared with other users. Its groups are filled one after the other.
std::string JoinGroup(Competition inCompetition, DateTime inStart, Career& ioCareer) {
    auto places = static_cast<size_t>(GetEntry(inCompetition, ioCareer).teamCount);
    // Ends at the latest at a group without a record, since that has no entrants. With 32 places,
    // a full first group and 5 clubs in the second, the club becomes the sixth of the second. This
    // relies on a team count above zero.
    for (int32_t number = 1;; number++) {
        std::string group = GetGroupID(inCompetition, inStart, number);
        CupEntrants entrants;
        if (auto text = ioCareer.GetGroupRecord(group, CupEntrants::Type().name))
            entrants = *FromJsonText<CupEntrants>(*text, JsonForm::Stored);
        // Entered already, with an earlier career: a club can't play itself.
        if (std::ranges::find(entrants.clubs, ioCareer.account.id) != entrants.clubs.end()) return group;
        // Checked only after the search for the club, so that one which is already in a full group
        // finds its way back to it.
        if (entrants.clubs.size() >= places) continue;
        entrants.clubs.push_back(ioCareer.account.id);
        ioCareer.SetGroupRecord(group, CupEntrants::Type().name, ToJsonText(entrants, JsonForm::Stored));
        return group;
    }
}

void Join(Competition inCompetition, Career& ioCareer) {
    DateTime start = Cups::GetNextStart(inCompetition, ioCareer);
    WithRecord(inCompetition, ioCareer, [&]<class T>(std::shared_ptr<T>& record) {
        // Replaces the record of the last edition, so its prize must have been claimed before;
        // Enter checks that.
        record = std::make_shared<T>();
        record->startTimeUTC = start.ticks;
        // One counter serves all cups, so each new entry of the career gets a number of its own.
        record->competitionID = ++ioCareer.Change<LeagueUserData>()->competitionIndex;
        if (GetSharedType<T>()) record->groupID = JoinGroup(inCompetition, start, ioCareer);
    });
}

// Nobody enters the elite league: the ranking of the month before decides who is in it, even if the user is
// away.
constexpr std::string_view eliteRanking = "XPMonthly";
// The version of the ranking that runs at the start, less one. For a start in version 9, version 8
// decides.
int32_t GetDecidingMonth(DateTime inStart) { return Leaderboard::GetVersion(eliteRanking, inStart) - 1; }

std::vector<std::string> GetBest(DateTime inStart, Career& ioCareer) {
    return ioCareer.GetBest(eliteRanking, GetDecidingMonth(inStart),
                            GetEntry(EliteLeague, ioCareer).teamCount);
}

// Needs an edition whose start has come. The clubs are the user alone if the matches aren't
// shared, the best of the ranking for the elite league, and otherwise those who have signed up in
// the group.
void Begin(Competition inCompetition, Edition& ioEdition, Career& ioCareer) {
    std::vector<std::string> clubs;
    if (!ioEdition.sharedType)
        clubs = {ioCareer.account.id};
    else if (inCompetition == EliteLeague)
        clubs = GetBest(DateTime(ioEdition.part->startTimeUTC), ioCareer);
    else if (auto text = ioCareer.GetGroupRecord(ioEdition.part->groupID, CupEntrants::Type().name))
        clubs = FromJsonText<CupEntrants>(*text, JsonForm::Stored)->clubs;
    // Bots take the places that are left: with 32 places and 5 clubs, 27 are drawn. They are drawn
    // by the overall of the user whose call begins the edition, even if others share it.
    if (auto count = static_cast<size_t>(GetEntry(inCompetition, ioCareer).teamCount); clubs.size() < count) {
        float overall = ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
        std::ranges::copy(ioCareer.bots.DrawCup(count - clubs.size(), overall), std::back_inserter(clubs));
    }

    const RecordType& type = ioEdition.sharedType ? *ioEdition.sharedType : MixedCompetitionData::Type();
    // Made through the record type, because a shared edition needs its own class, known only at
    // run time. The shared_ptr keeps the matching destroy function, which the cast to the base
    // type doesn't change.
    ioEdition.matches =
        std::static_pointer_cast<MixedCompetitionData>(std::shared_ptr<void>(type.create(), type.destroy));
    GroupCup::Draw(*ioEdition.matches, clubs, DateTime(ioEdition.part->startTimeUTC));
    // Puts unshared matches into the career. Shared ones reach their group only when the caller
    // saves them.
    if (!ioEdition.sharedType) ioEdition.part->sharedData = ioEdition.matches;
}

// Gives the entry pack if the user hasn't collected it before the first day.
void EndEntry(Competition inCompetition, Career& ioCareer) {
    // The pack has to be taken before the state is reset, since TakeEntryPack gives nothing once
    // the state is NotEntered.
    if (std::string pack = Cups::TakeEntryPack(inCompetition, ioCareer); !pack.empty())
        Rewards::GivePacks(ioCareer, pack, 1);
    if (auto* state = FindState(inCompetition, ioCareer)) *state = PreCompetitionState::NotEntered;
}

// An edition that hasn't begun isn't over. The parsed copy is needed because the club is looked up
// by its account, not by a short key.
bool IsOver(const Edition& inEdition, const std::string& inPlayerID) {
    return inEdition.matches && inEdition.GetParsed(inPlayerID)->IsFinished(inPlayerID);
}

constexpr int32_t daysOfEliteLeague = 28; // from one to the next

// The elite league takes place even without users, since everybody may watch it.
Edition FindEliteLeague(DateTime inStart, Career& ioCareer) {
    // The part is a new object outside the career until JoinEliteLeague stores it. The group
    // number is 1 for everybody, so all users see the same edition.
    Edition edition{.part = std::make_shared<EliteLeagueData>(),
                    .sharedType = &EliteLeagueSharedData::Type()};
    edition.part->startTimeUTC = inStart.ticks;
    edition.part->groupID = GetGroupID(EliteLeague, inStart, 1);
    edition.matches = ReadMatches(edition.part->groupID, *edition.sharedType, ioCareer);
    return edition;
}

std::vector<std::string> GetClubs(const MixedCompetitionData& inCup) {
    std::vector<std::string> clubs;
    for (const auto& group : inCup.groupStagesData)
        for (auto& [key, club] : group->playfabIDs)
            clubs.push_back(club);
    return clubs;
}

// Also joins one that was played while the user was away, so that they get what they have won. One from
// before this career doesn't count.
void JoinEliteLeague(Career& ioCareer) {
    if (!ioCareer.account.HasCareer()) return;
    auto last = Find(EliteLeague, ioCareer);
    // The record has room for one edition, so the last one stays until it is over and its prize
    // claimed.
    if (last && !(IsOver(*last, ioCareer.account.id) && last->part->hasClaimedRewards)) return;
    DateTime next = Cups::GetNextStart(EliteLeague, ioCareer);
    // From the oldest to the newest: 56 and 28 days before the next start, then the next start
    // itself. The first that counts is taken, and a later one has to wait until that is finished.
    for (int32_t before : {2, 1, 0}) {
        DateTime start = next - TimeSpan::Days(before * daysOfEliteLeague);
        // A ranking decides only when its month is over. If version 8 is still running, a start in
        // version 9 isn't decided yet; when version 9 runs, it is.
        bool isDecided = GetDecidingMonth(start) < Leaderboard::GetVersion(eliteRanking, ioCareer.now);
        if ((last && start.ticks <= last->part->startTimeUTC) || !isDecided ||
            start < ioCareer.account.careerStarted)
            continue;
        Edition edition = FindEliteLeague(start, ioCareer);
        // Once drawn, the edition itself tells who takes part; before that, the ranking does.
        auto clubs = edition.matches ? GetClubs(*edition.matches) : GetBest(start, ioCareer);
        if (std::ranges::find(clubs, ioCareer.account.id) == clubs.end()) continue;
        auto competitions = ioCareer.Change<LeagueUserData>();
        edition.part->competitionID = ++competitions->competitionIndex;
        competitions->eliteLeagueData = std::static_pointer_cast<EliteLeagueData>(edition.part);
        return;
    }
}

void CountWin(Competition inCompetition, Career& ioCareer) {
    auto league = ioCareer.Change<LeagueUserData>();
    switch (inCompetition) {
    case Cup:
        league->cupWins++;
        league->seasonCupWins++;
        break;
    case SuperCup:
        league->superCupWins++;
        league->seasonSuperCupWins++;
        break;
    case ChampionsCup:
        league->championsCupWins++;
        league->seasonChampionsCupWins++;
        break;
    case EliteLeague:
        league->eliteLeagueWins++;
        league->seasonEliteLeagueWins++;
        ioCareer.RaiseStatistic("EliteCupWins", 1);
        break;
    case VIPLeague:
        league->vipLeagueWins++;
        break;
    // Only the super league cup is left here, since Pay is called just for Cup and the cups in the
    // list.
    default:
        ioCareer.Change<SuperLeagueCupUserData>()->wins++;
    }
}

// Missed matches are paid before the prize, so their results don't wait for the user any more.
void Close(CompetitionDataBase& ioPart) {
    ioPart.hasClaimedRewards = true;
    // The highest possible round, so every round counts as revealed.
    ioPart.revealedKnockoutRound = ioPart.revealedGroupStageRound = INT32_MAX;
}

// The place is recorded whatever it is, but only the champion's raises the counters of wins.
void Pay(Competition inCompetition, CompetitionsDatabase::Classification inPlace, Career& ioCareer) {
    Rewards::Give(ioCareer, GetEntry(inCompetition, ioCareer).GetReward(inPlace));
    ioCareer.Change<PlayerUserData>()->cupPositions.push_back(Number(inPlace));
    if (inPlace == CompetitionsDatabase::Classification::Champion) CountWin(inCompetition, ioCareer);
}

}

RECORD_TYPE(CupEntrants)

DateTime Cups::GetNextStart(Competition inCompetition, const Career& inCareer) {
    DateTime today = inCareer.now.Date();
    auto startingDay = inCareer.rules.Get<CompetitionsDesignData>().competitionStartingDay;
    auto getStartingDay = [&](int32_t count) {
        // Gives 1 to 7 days, never 0, so a cup that starts today is already closed for entry. With
        // starting day 1 and today 3, (1 - 3 + 6) % 7 + 1 makes 5; with both 1 it makes 7. Adding
        // 6 keeps the sum from going negative before the remainder is taken.
        int32_t days = (Number(startingDay) - Number(today.Weekday()) + 6) % 7 + 1;
        return today + TimeSpan::Days(days + 7 * (count - 1));
    };
    switch (inCompetition) {
    case SuperCup: {
        auto data = GetMovingTitleData<SuperCupGlobalData>(inCareer);
        return DateTime(data.lastSetupTimeUTC) + TimeSpan::Days(data.dayInterval);
    }
    case EliteLeague:
        // Counts down the weeks of a four-week cycle: a tick of 3 means the coming starting day, a
        // tick of 0 the one three weeks after it.
        return getStartingDay(4 - GetMovingTitleData<EliteLeagueGlobalData>(inCareer).weeklyTick);
    case SuperLeagueCup:
        // Starts every day at midnight, as today has no time of day.
        return today + TimeSpan::Days(1);
    default:
        return getStartingDay(1);
    }
}

bool Cups::Enter(Competition inCompetition, Career& ioCareer) {
    if (std::ranges::find(cups, inCompetition) == std::end(cups)) return false;
    PreCompetitionState* state = FindState(inCompetition, ioCareer);
    // A null state refuses the elite league, which can't be entered.
    if (!state || *state != PreCompetitionState::NotEntered) return false;
    if (inCompetition == VIPLeague && !ioCareer.Get<StoreUserData>()->HasVIPPass(ioCareer.now)) return false;
    // Join would overwrite the last edition, so it must be over and its prize claimed.
    if (auto last = Find(inCompetition, ioCareer);
        last && !(IsOver(*last, ioCareer.account.id) && last->part->hasClaimedRewards))
        return false;
    const auto& entry = GetEntry(inCompetition, ioCareer);
    // Paying is the last check, so a refusal for another reason never costs anything.
    if (!ioCareer.wallet.Pay(GetFee(entry))) return false;
    Join(inCompetition, ioCareer);
    *state =
        entry.GetEntryPack().empty() ? PreCompetitionState::Entered : PreCompetitionState::CollectEntryReward;
    return true;
}

std::string Cups::TakeEntryPack(Competition inCompetition, Career& ioCareer) {
    // The state moves on before the pack is returned, so a second call gives an empty string. The
    // caller must hand the pack out, or it is lost.
    PreCompetitionState* state = FindState(inCompetition, ioCareer);
    if (!state || *state != PreCompetitionState::CollectEntryReward) return "";
    *state = PreCompetitionState::Entered;
    return GetEntry(inCompetition, ioCareer).GetEntryPack();
}

void Cups::Refresh(Career& ioCareer) {
    // Comes first, so that an edition joined here can begin and be resolved in the same call.
    JoinEliteLeague(ioCareer);
    for (Competition cup : cups) {
        auto edition = Find(cup, ioCareer);
        if (!edition || DateTime(edition->part->startTimeUTC) > ioCareer.now) continue;
        bool begins = !edition->matches;
        if (begins) Begin(cup, *edition, ioCareer);
        // Not part of Begin: another user's call may have begun the edition.
        if (auto* state = FindState(cup, ioCareer); state && *state != PreCompetitionState::NotEntered)
            EndEntry(cup, ioCareer);
        // Resolving stands before the || so that it also runs for an edition that has just begun:
        // if the user was away, some of its matches may be due already.
        if (ResolveDueMatches(*edition, cup, ioCareer) || begins) edition->Save(ioCareer);
    }
}

EliteLeagueDesignData Cups::GetEliteLeague(Career& ioCareer) {
    // The start before the next one, thus the edition that is running now. It is begun here if
    // nobody has done so, whether or not the user's club is in it.
    DateTime start = GetNextStart(EliteLeague, ioCareer) - TimeSpan::Days(daysOfEliteLeague);
    Edition current = FindEliteLeague(start, ioCareer);
    bool begins = !current.matches;
    if (begins) Begin(EliteLeague, current, ioCareer);
    if (ResolveDueMatches(current, EliteLeague, ioCareer) || begins) current.Save(ioCareer);

    EliteLeagueDesignData data;
    data.sharedGroupID = current.part->groupID;
    data.data = std::static_pointer_cast<EliteLeagueSharedData>(current.matches);
    // The current edition goes first, so its winner counts as soon as the last knockout match has
    // one. Until then the edition of 28 days earlier is asked, and without matches there the
    // winner stays empty.
    for (const Edition& edition :
         {current, FindEliteLeague(start - TimeSpan::Days(daysOfEliteLeague), ioCareer)})
        if (data.lastWinnerID.empty() && edition.matches)
            data.lastWinnerID = edition.GetParsed({})->knockoutData->matchData.back().GetWinner();
    return data;
}

// Null for a cup that the club has no record of and for an unknown one. The career still owns what
// is returned.
CompetitionDataBase* Cups::FindPart(Competition inCompetition, Career& ioCareer) {
    if (inCompetition == Cup) return ioCareer.Change<LeagueUserData>()->careerCupData.get();
    if (std::ranges::find(cups, inCompetition) == std::end(cups)) return nullptr;
    return WithRecord(inCompetition, ioCareer,
                      [](const auto& record) -> CompetitionDataBase* { return record.get(); });
}

std::string Cups::GetNextOpponent(Competition inCompetition, Career& ioCareer, std::string_view inOpponent) {
    // Expects a cup from the list, since Find throws for others. An empty answer means that the
    // edition hasn't begun or that no match is found for the user.
    auto edition = Find(inCompetition, ioCareer);
    if (!edition || !edition->matches) return "";
    const std::string& user = ioCareer.account.id;
    auto matches = edition->GetParsed(user);
    const MatchData* next = matches->GetNextPlayerMatchData(user, inOpponent);
    return next ? next->GetOpponentID(user) : "";
}

bool Cups::Play(Competition inCompetition, std::string_view inOpponentID, const StoreResult& inStore,
                Career& ioCareer) {
    if (std::ranges::find(cups, inCompetition) == std::end(cups)) return false;
    auto edition = Find(inCompetition, ioCareer);
    if (!edition || !edition->matches) return false;
    float days = ioCareer.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays;
    GroupCup::Fixture fixture =
        GroupCup::FindNext(*edition->matches, days, ioCareer.account.id, inOpponentID);
    // The fixture points into the matches read above, so the result must be stored in it before
    // the round is finished and the edition saved. If inStore refuses, neither happens.
    if (!fixture.match || !inStore(fixture)) return false;
    GroupCup::FinishRound(*edition->matches, fixture, GetOdds(inCompetition), ioCareer);
    edition->Save(ioCareer);
    return true;
}

std::optional<MatchHistory::Result> Cups::TakeMissedMatch(Competition inCompetition, const MatchData& inMatch,
                                                          Career& ioCareer) {
    const std::string& user = ioCareer.account.id;
    if (inCompetition == Cup) {
        const auto& cup = ioCareer.Change<LeagueUserData>()->careerCupData;
        if (!cup) return {};
        // This cup has knockout rounds only. They are wrapped in an otherwise empty competition so
        // that the same GroupCup function can serve it.
        MixedCompetitionData matches;
        matches.knockoutData = cup->knockoutData;
        return GroupCup::TakeMissedMatch(matches, *cup, inMatch, user);
    }
    auto edition = std::ranges::find(cups, inCompetition) == std::end(cups) ? std::nullopt
                                                                            : Find(inCompetition, ioCareer);
    if (!edition || !edition->matches) return {};
    return GroupCup::TakeMissedMatch(*edition->matches, *edition->part, inMatch, user);
}

bool Cups::ClaimRewards(Competition inCompetition, Career& ioCareer) {
    if (inCompetition == Cup) {
        const auto& cup = ioCareer.Change<LeagueUserData>()->careerCupData;
        // In this cup the user's club goes by a fixed key instead of its account.
        if (!cup || cup->hasClaimedRewards || !cup->knockoutData->IsFinished(LeagueDraw::userKey))
            return false;
        Close(*cup);
        Pay(Cup, cup->knockoutData->GetClassification(LeagueDraw::userKey), ioCareer);
        return true;
    }
    if (std::ranges::find(cups, inCompetition) == std::end(cups)) return false;
    auto edition = Find(inCompetition, ioCareer);
    const std::string& user = ioCareer.account.id;
    if (!edition || edition->part->hasClaimedRewards || !IsOver(*edition, user)) return false;
    // Marks the prize as claimed, which makes the check above refuse a second claim.
    Close(*edition->part);
    Pay(inCompetition, edition->GetParsed(user)->GetClassification(user), ioCareer);
    return true;
}
