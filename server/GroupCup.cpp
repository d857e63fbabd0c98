/*
 * Runs a cup through two stages on one time line: the group rounds take the first windows, the
 * knockout rounds those after. Draw lays out all matches at once, with the knockout's clubs still
 * blank. Rounds are then finished either because their time is up or because the caller has
 * played, and both ways go through the same two helpers, which also draw the pairings that follow.
 * Each stage names clubs by its own keys, so a key from one means nothing in the other.
 */
#include "server/GroupCup.h"

#include "server/Career.h"
#include "server/LeagueDraw.h"

namespace {

using Results::Whose;

constexpr size_t clubsInGroup = 4;
constexpr TimeSpan longestMatch = TimeSpan::Minutes(30);

// A user who is already knocked out still counts, since the group's list keeps the club.
bool HasOtherUsers(const MixedCompetitionData& inCup, const Career& inCareer) {
    auto areIn = [&](const auto& stage) {
        return stage && std::ranges::any_of(stage->playfabIDs, [&](const auto& club) {
                   return club.second != inCareer.account.id && !inCareer.bots.Has(club.second);
               });
    };
    return areIn(inCup.knockoutData) || std::ranges::any_of(inCup.groupStagesData, areIn);
}

std::string FindKey(const std::map<std::string, std::string>& inIDs, std::string_view inClub) {
    auto row = std::ranges::find(inIDs, inClub, &std::pair<const std::string, std::string>::second);
    return row != inIDs.end() ? row->first : "";
}

// The first group stands for all, as Draw gives each the same number of clubs.
int32_t CountGroupRounds(const MixedCompetitionData& inCup) {
    return inCup.groupStagesData.empty() ? 0 : inCup.groupStagesData[0]->GetMaxRoundNumber() + 1;
}

// The winner of each group plays the runner-up of the group at the opposite place in the list.
void DrawKnockout(MixedCompetitionData& ioCup) {
    KnockoutData& knockout = *ioCup.knockoutData;
    // This can be reached again after the groups have ended, and a second draw would add the clubs
    // twice.
    if (knockout.IsSetup()) return;
    auto qualify = [&](size_t group, size_t place) {
        const LeagueData& groupData = *ioCup.groupStagesData[group];
        // The key is the count before the club is added, so the clubs get "0", "1" and so on. The
        // standings name a club by its group key, which is turned into its ID and filed under the
        // new key.
        std::string key = std::to_string(knockout.playfabIDs.size());
        knockout.playfabIDs[key] =
            groupData.playfabIDs.at(groupData.BuildStandingsData({}, {}).at(place).playfabID);
        return key;
    };
    size_t groups = ioCup.groupStagesData.size();
    for (size_t i = 0; i < groups; i++) {
        // With four groups, the winner of group 0 meets the runner-up of group 3, and the winner
        // of group 3 the runner-up of group 0.
        knockout.matchData[i].x = qualify(i, 0);
        knockout.matchData[i].y = qualify(groups - 1 - i, 1);
    }
}

void FinishGroupRound(MixedCompetitionData& ioCup, int32_t inRound, const Results::Match& inKind,
                      Whose inWhose, Career& ioCareer) {
    bool isOver = true;
    for (const auto& group : ioCup.groupStagesData) {
        Results::FinishRound(group->matchData, group->playfabIDs, inRound, inKind, ioCareer, inWhose);
        group->NotePositionChanges({});
        isOver = isOver && group->IsFinished();
    }
    if (isOver && ioCup.knockoutData) DrawKnockout(ioCup);
}

// The round counts from the start of the knockout. The kind is taken as a copy, so that the flag
// set here doesn't reach the caller's own.
void FinishKnockoutRound(MixedCompetitionData& ioCup, int32_t inRound, Results::Match inKind, Whose inWhose,
                         Career& ioCareer) {
    KnockoutData& knockout = *ioCup.knockoutData;
    inKind.isKnockout = true;
    Results::FinishRound(knockout.matchData, knockout.playfabIDs, inRound, inKind, ioCareer, inWhose);
    LeagueDraw::DrawNextRound(knockout, inRound);
}

bool HasLeft(const std::vector<MatchData>& inMatches, int32_t inRound) {
    return std::ranges::any_of(
        inMatches, [&](const MatchData& match) { return match.r == inRound && !match.IsMatchComplete(); });
}

}

void GroupCup::Draw(MixedCompetitionData& outCup, const std::vector<std::string>& inClubs, DateTime inStart) {
    outCup.startTimeUTC = inStart.ticks;
    outCup.groupStagesData.clear();
    size_t groups = inClubs.size() / clubsInGroup;
    for (size_t group = 0; group < groups; group++) {
        // With 16 clubs there are 4 groups, and group 1 gets the clubs at 1, 5, 9 and 13.
        std::vector<std::string> clubs;
        for (size_t i = group; i < inClubs.size(); i += groups)
            clubs.push_back(inClubs[i]);
        outCup.groupStagesData.push_back(LeagueDraw::MakeLeague(clubs, false, inStart));
    }
    outCup.knockoutData = std::make_shared<KnockoutData>();
    outCup.knockoutData->startTimeUTC = inStart.ticks;
    // Four groups send 8 clubs on, which makes 4, 2 and 1 matches in rounds 0, 1 and 2.
    int32_t round = 0;
    for (size_t matches = groups; matches > 0; matches /= 2, round++)
        for (size_t i = 0; i < matches; i++)
            outCup.knockoutData->matchData.push_back({{}, "", "", nullptr, round});
}

bool GroupCup::ResolveDueMatches(MixedCompetitionData& ioCup, float inDaysEach, Results::Match inKind,
                                 Career& ioCareer) {
    RoundWindows windows(ioCup.startTimeUTC, inDaysEach);
    int32_t groupRounds = CountGroupRounds(ioCup);
    int32_t rounds = groupRounds + (ioCup.knockoutData ? ioCup.knockoutData->GetMaxRoundNumber() + 1 : 0);
    bool isAlone = !HasOtherUsers(ioCup, ioCareer), isAnyDue = false;
    // Goes in order of time, since finishing the last group round can draw the knockout whose
    // first round comes next.
    for (int32_t round = 0; round < rounds && windows.GetEnd(round) <= ioCareer.now; round++) {
        // A match that is under way may be reported late: by half an hour, or until the next round is over if
        // no other user is waiting for it.
        bool mayBeUnderWay =
            ioCareer.now < (isAlone ? windows.GetEnd(round + 1) : windows.GetEnd(round) + longestMatch);
        // With rounds of a day, one that ended an hour ago is settled for everybody if other users
        // take part, but still spares matches under way if the caller is alone among bots.
        Whose whose = mayBeUnderWay ? Whose::NotUnderWay : Whose::Everybodys;
        if (round < groupRounds) {
            if (std::ranges::none_of(ioCup.groupStagesData,
                                     [&](const auto& group) { return HasLeft(group->matchData, round); }))
                continue;
            FinishGroupRound(ioCup, round, inKind, whose, ioCareer);
        } else {
            if (!HasLeft(ioCup.knockoutData->matchData, round - groupRounds)) continue;
            FinishKnockoutRound(ioCup, round - groupRounds, inKind, whose, ioCareer);
        }
        isAnyDue = true;
    }
    return isAnyDue;
}

GroupCup::Fixture GroupCup::FindNext(MixedCompetitionData& ioCup, float inDaysEach,
                                     const std::string& inUserID, std::string_view inOpponentID) {
    RoundWindows windows(ioCup.startTimeUTC, inDaysEach);
    // Gives nothing if the user isn't in this stage or has no match left there, which lets the
    // search go on. An empty fixture means that the next match is against someone else, and ends
    // the search.
    auto find = [&](auto& stage, bool isKnockout) -> std::optional<Fixture> {
        std::string user = FindKey(stage.playfabIDs, inUserID);
        const MatchData* next = user.empty() ? nullptr : stage.GetNextPlayerMatchData(user);
        if (!next) return std::nullopt;
        // Compared by club, not by key: a bot that has taken the place of a deleted club may be in the cup
        // twice.
        auto opponent = stage.playfabIDs.find(next->GetOpponentID(user));
        if (opponent == stage.playfabIDs.end() || opponent->second != inOpponentID) return Fixture{};
        // After 3 group rounds, round 1 of the knockout starts with window 4.
        int32_t before = isKnockout ? CountGroupRounds(ioCup) : 0;
        // The fixture points into the cup's own list, so it holds only while that list isn't
        // resized.
        return Fixture{&stage.matchData.at(static_cast<size_t>(next - stage.matchData.data())), user,
                       isKnockout, windows.GetStart(before + next->r)};
    };
    for (const auto& group : ioCup.groupStagesData)
        if (auto fixture = find(*group, false)) return *fixture;
    return ioCup.knockoutData ? find(*ioCup.knockoutData, true).value_or(Fixture{}) : Fixture{};
}

// Needs a fixture that has a match. The time isn't looked at: the bots' matches are settled even
// if the round's window is still open.
void GroupCup::FinishRound(MixedCompetitionData& ioCup, const Fixture& inPlayed, Results::Match inKind,
                           Career& ioCareer) {
    int32_t round = inPlayed.match->r;
    if (inPlayed.isKnockout)
        FinishKnockoutRound(ioCup, round, inKind, Whose::Bots, ioCareer);
    else
        FinishGroupRound(ioCup, round, inKind, Whose::Bots, ioCareer);
}

std::optional<MatchHistory::Result> GroupCup::TakeMissedMatch(const MixedCompetitionData& inCup,
                                                              CompetitionDataBase& ioPart,
                                                              const MatchData& inMatch,
                                                              const std::string& inUserID) {
    auto is = [](const std::string& club, const std::string& wish) { return wish.empty() || club == wish; };
    // The records name the clubs by keys.
    auto take = [&](const auto& stage, int32_t& ioRewardedRound) -> std::optional<MatchHistory::Result> {
        // Works on a copy, so that turning keys into club IDs leaves the cup's records alone.
        for (MatchData match : stage->matchData) {
            match.ParseIDs(stage->playfabIDs);
            if (!is(match.x, inMatch.x) || !is(match.y, inMatch.y) || match.r != inMatch.r) continue;
            if (!match.h || !match.h->g || !match.IsPlayerMatch(inUserID) || match.r < ioRewardedRound)
                continue;
            // Holds the first round not yet paid: once round 1 is paid it is 2, and asking for
            // round 1 or 0 gives nothing.
            ioRewardedRound = match.r + 1;
            return match.GetResult(inUserID);
        }
        return {};
    };
    // Both stages number their rounds from 0, so each has its own counter. A request that fits
    // both is answered from the knockout first.
    if (inCup.knockoutData)
        if (auto result = take(inCup.knockoutData, ioPart.rewardedKnockoutRound)) return result;
    for (const auto& group : inCup.groupStagesData)
        if (auto result = take(group, ioPart.rewardedGroupStageRound)) return result;
    return {};
}
