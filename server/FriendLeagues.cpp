/*
 * Runs tournaments among friends from the invitation to the last match. The tournament is one JSON
 * record in a shared group, and each member's FriendsUserData has a slot with its id; most calls
 * read the record, check the caller's slot and invite, change the copy and save it. The state goes
 * from InvitingPlayers through Start to Active, and SaveMatches makes it Finished; a host who
 * leaves before the start makes it Canceled.
 */
#include "server/FriendLeagues.h"

#include "club/SquadUserData.h"
#include "data/OnlinePlayDesignData.h"
#include "platform/base/RecordJson.h"
#include "server/Career.h"
#include "server/Inputs.h"
#include "server/LeagueDraw.h"
#include "server/PlayerMessages.h"

#include <random>

using FriendLeagues::Outcome;
using InviteState = LeagueInvite::State;

namespace {

constexpr Results::Match odds = {
    .competition = PlayFabInterfaces::GeneratedMatchResultDesignData::Competition::SuperCup};

const PlayFabInterfaces::FriendsDesignData& GetDesign(const Career& inCareer) {
    return inCareer.rules.Get<PlayFabInterfaces::FriendsDesignData>();
}

// Anybody who knows the id may join, so it mustn't be easy to guess.
std::string NewID() {
    // Gives 24 hexadecimal digits after the prefix that Read asks for.
    std::random_device random;
    return fmt::format("Friends-{:08X}{:08X}{:08X}", random(), random(), random());
}

// Every call parses a copy of its own, so changes are lost unless Save writes them. The prefix
// keeps out the ids of other groups, and an empty id too.
std::shared_ptr<FriendsLeagueSharedData> Read(const std::string& inTournament, Career& ioCareer) {
    if (!inTournament.starts_with("Friends-")) return nullptr;
    auto text = ioCareer.GetGroupRecord(inTournament, FriendsLeagueSharedData::Type().name);
    return text ? FromJsonText<FriendsLeagueSharedData>(*text, JsonForm::Plain) : nullptr;
}

void Save(const std::string& inTournament, const FriendsLeagueSharedData& inData, Career& ioCareer) {
    ioCareer.SetGroupRecord(inTournament, FriendsLeagueSharedData::Type().name,
                            ToJsonText(inData, JsonForm::Plain));
}

// An empty id finds the first free slot, so a caller must rule it out where only a real tournament
// will do, as Leave does. The result is -1 if no slot fits.
int32_t FindSlot(const std::string& inTournament, Career& ioCareer) {
    const auto& slots = ioCareer.Get<FriendsUserData>()->leagues;
    auto found = std::ranges::find_if(
        slots, [&](const auto& slot) { return slot ? slot->groupID == inTournament : inTournament.empty(); });
    return found == slots.end() ? -1 : static_cast<int32_t>(found - slots.begin());
}
int32_t FindFreeSlot(Career& ioCareer) { return FindSlot("", ioCareer); }

Outcome Take(int32_t inSlot, const std::string& inTournament, std::shared_ptr<FriendsLeagueSharedData> inData,
             Career& ioCareer) {
    auto& slot = ioCareer.Change<FriendsUserData>()->leagues.at(static_cast<size_t>(inSlot));
    slot = std::make_shared<FriendsLeagueData>();
    slot->groupID = inTournament;
    return {inSlot, std::move(inData)};
}

// The pointer leads into invites, so don't keep it while entries are added there.
LeagueInvite* Find(FriendsLeagueSharedData& ioData, std::string_view inUser) {
    auto found = std::ranges::find(ioData.invites, inUser, &LeagueInvite::playfabID);
    return found == ioData.invites.end() ? nullptr : &*found;
}

bool IsHost(FriendsLeagueSharedData& ioData, std::string_view inUser) {
    const LeagueInvite* own = Find(ioData, inUser);
    return own && own->isHost;
}

bool MayInvite(FriendsLeagueSharedData& ioData, std::string_view inUser) {
    const LeagueInvite* own = Find(ioData, inUser);
    return own && own->state == InviteState::Accepted &&
           (own->isHost || ioData.invitation == Invitation::AllUsers);
}

// Rejected and Removed entries stay in the list, so its length doesn't tell how many places are
// taken.
int32_t Count(const FriendsLeagueSharedData& inData, std::initializer_list<InviteState> inStates) {
    return static_cast<int32_t>(std::ranges::count_if(inData.invites, [&](const LeagueInvite& each) {
        return std::ranges::count(inStates, each.state) > 0;
    }));
}

// Users who were invited but haven't accepted are left out of the draw.
void Draw(FriendsLeagueSharedData& ioData, const Career& inCareer) {
    std::vector<std::string> clubs;
    for (const LeagueInvite& each : ioData.invites)
        if (each.state == InviteState::Accepted) clubs.push_back(each.playfabID);
    DateTime start = LeagueDraw::GetStart(inCareer.now);
    ioData.startTimeUTC = start.ticks;
    if (ioData.type == TournamentType::League)
        ioData.leagueData =
            LeagueDraw::MakeLeague(clubs, ioData.leagueFormat == LeagueFormat::TwoLegs, start);
    else if (ioData.cupFormat == CupFormat::GroupStage)
        GroupCup::Draw(ioData, clubs, start);
    else
        ioData.knockoutData = LeagueDraw::MakeKnockout(clubs, start);
}

// The matches, whatever the format: a league is a cup of one group without a knockout.
MixedCompetitionData GetMatches(const FriendsLeagueSharedData& inData) {
    // Only the pointers to the stages are copied: what GroupCup writes through them lands in
    // inData's own stages. That is why Play and ResolveDueMatches can work on this view and then
    // save the tournament's data.
    MixedCompetitionData matches;
    matches.startTimeUTC = inData.startTimeUTC;
    matches.knockoutData = inData.knockoutData;
    matches.groupStagesData = inData.groupStagesData;
    if (inData.leagueData) matches.groupStagesData = {inData.leagueData};
    return matches;
}

void SaveMatches(const std::string& inTournament, FriendsLeagueSharedData& ioData, Career& ioCareer) {
    // From then on ReadStarted returns null, so no more matches are played or resolved.
    if (ioData.IsFinished()) ioData.state = TournamentState::Finished;
    Save(inTournament, ioData, ioCareer);
}

// So that the others see the change at once, and not only when they look again.
void TellMembers(const std::string& inTournament, const FriendsLeagueSharedData& inData, Career& ioCareer) {
    // Removed users are told as well, so that their game learns of it.
    for (const LeagueInvite& each : inData.invites)
        if (!each.isBot && each.playfabID != ioCareer.account.id && each.state != InviteState::Rejected)
            PlayerMessages::SendRefresh(ioCareer, each.playfabID, inTournament);
}

// A bot takes the place of a user who leaves, and plays on, so that nobody has to wait.
void HandOver(FriendsLeagueSharedData& ioData, Career& ioCareer) {
    const std::string& user = ioCareer.account.id;
    auto isBot = [](const LeagueInvite& each) { return each.isBot; };
    // Of n + 1 different bots at least one isn't in the tournament yet: with three bots inside,
    // four are drawn. The search relies on DrawCup returning as many different clubs as it is
    // asked for.
    auto bots = static_cast<size_t>(std::ranges::count_if(ioData.invites, isBot));
    float overall = ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
    auto drawn = ioCareer.bots.DrawCup(bots + 1, overall);
    auto bot = std::ranges::find_if(drawn, [&](const std::string& id) { return !Find(ioData, id); });
    *Find(ioData, user) = {.playfabID = *bot, .state = InviteState::Accepted, .isBot = true};
    // Matches name their clubs by keys into playfabIDs, so a change in this table hands over all
    // of the user's matches, past ones included, without touching them.
    auto replace = [&](const auto& stage) {
        for (auto& [key, club] : stage->playfabIDs)
            if (club == user) club = *bot;
    };
    if (ioData.leagueData) replace(ioData.leagueData);
    if (ioData.knockoutData) replace(ioData.knockoutData);
    std::ranges::for_each(ioData.groupStagesData, replace);
}

// Null if the user isn't in the tournament, or it isn't under way.
std::shared_ptr<FriendsLeagueSharedData> ReadStarted(const std::string& inTournament, Career& ioCareer) {
    auto data = FindSlot(inTournament, ioCareer) >= 0 ? Read(inTournament, ioCareer) : nullptr;
    return data && data->state == TournamentState::Active ? data : nullptr;
}

}

Outcome FriendLeagues::Found(const FriendsLeagueSharedData& inWish, Career& ioCareer) {
    int32_t slot = FindFreeSlot(ioCareer);
    // Only the name, the type, the formats and the invitation rule are taken from the wish. Its
    // state and invites are ignored, so nobody can be entered as accepted this way.
    auto data = std::make_shared<FriendsLeagueSharedData>();
    data->name = inWish.name;
    if (slot < 0 || !Inputs::IsPlainName(data->name)) return {};
    data->type = inWish.type;
    data->leagueFormat = inWish.leagueFormat;
    data->cupFormat = inWish.cupFormat;
    data->invitation = inWish.invitation;
    data->state = TournamentState::InvitingPlayers;
    data->invites.push_back(
        {.playfabID = ioCareer.account.id, .state = InviteState::Accepted, .isHost = true});
    std::string tournament = NewID();
    Save(tournament, *data, ioCareer);
    return Take(slot, tournament, data, ioCareer);
}

Outcome FriendLeagues::Invite(const std::string& inTournament, const std::string& inUser, Career& ioCareer) {
    auto data = Read(inTournament, ioCareer);
    int32_t slot = FindSlot(inTournament, ioCareer);
    if (!data || slot < 0 || data->state != TournamentState::InvitingPlayers ||
        !MayInvite(*data, ioCareer.account.id))
        return {};
    // The other user must have the caller as a friend. If not, a friend request goes out instead,
    // and the empty outcome tells that nobody was invited.
    auto other = ioCareer.GetOther(inUser);
    if (!other || !std::ranges::count(other->GetFriends(), ioCareer.account.id)) {
        PlayerMessages::AskToBeFriends(ioCareer, inUser);
        return {};
    }
    LeagueInvite* invite = Find(*data, inUser);
    if (invite && invite->state == InviteState::Accepted) return {slot, data};
    // Open invitations take up places. With a limit of 8, five accepted and three invited users
    // keep a ninth out, but one of the three may be invited once more. Users who rejected or were
    // removed need a free place again.
    bool isInvited = invite && invite->state == InviteState::Invited;
    if (!isInvited && Count(*data, {InviteState::Accepted, InviteState::Invited}) >=
                          GetDesign(ioCareer).maxPlayersInFriendsLeague)
        return {};
    // An old entry is used again, so that each user has just one.
    if (!invite) invite = &data->invites.emplace_back(LeagueInvite{.playfabID = inUser});
    invite->state = InviteState::Invited;
    Save(inTournament, *data, ioCareer);
    return {slot, data};
}

Outcome FriendLeagues::Accept(const std::string& inTournament, const std::string& inSender,
                              Career& ioCareer) {
    auto data = Read(inTournament, ioCareer);
    if (!data) return {};
    LeagueInvite* invite = Find(*data, ioCareer.account.id);
    int32_t slot = FindSlot(inTournament, ioCareer);
    if (slot >= 0 && invite && invite->state == InviteState::Accepted) return {slot, data};
    // A user whom the host has removed keeps the slot for this tournament, and may be invited again.
    if (slot >= 0 && !(invite && invite->state == InviteState::Invited)) return {};
    // Without an open invitation, the sender's right to invite decides, both for a new user and
    // for one who rejected or left. A removed user fails either way, and has to be invited anew by
    // a member through Invite.
    bool isInvited = invite ? invite->state == InviteState::Invited ||
                                  (invite->state == InviteState::Rejected && MayInvite(*data, inSender))
                            : MayInvite(*data, inSender);
    if (slot < 0) slot = FindFreeSlot(ioCareer);
    if (!isInvited || slot < 0 || data->state != TournamentState::InvitingPlayers ||
        Count(*data, {InviteState::Accepted}) >= GetDesign(ioCareer).maxPlayersInFriendsLeague)
        return {};
    if (!invite) invite = &data->invites.emplace_back(LeagueInvite{.playfabID = ioCareer.account.id});
    invite->state = InviteState::Accepted;
    Save(inTournament, *data, ioCareer);
    TellMembers(inTournament, *data, ioCareer);
    return Take(slot, inTournament, data, ioCareer);
}

void FriendLeagues::Reject(const std::string& inTournament, Career& ioCareer) {
    auto data = Read(inTournament, ioCareer);
    LeagueInvite* invite = data ? Find(*data, ioCareer.account.id) : nullptr;
    if (!invite || invite->state != InviteState::Invited) return;
    invite->state = InviteState::Rejected;
    Save(inTournament, *data, ioCareer);
    TellMembers(inTournament, *data, ioCareer);
}

Outcome FriendLeagues::Remove(const std::string& inTournament, const std::string& inUser, Career& ioCareer) {
    auto data = Read(inTournament, ioCareer);
    int32_t slot = FindSlot(inTournament, ioCareer);
    if (!data || slot < 0 || data->state != TournamentState::InvitingPlayers ||
        !IsHost(*data, ioCareer.account.id) || inUser == ioCareer.account.id)
        return {};
    if (LeagueInvite* invite = Find(*data, inUser)) {
        // The entry stays, since Accept would take a user without one for a new user and let them
        // back in through any member who may invite.
        invite->state = InviteState::Removed;
        Save(inTournament, *data, ioCareer);
        TellMembers(inTournament, *data, ioCareer);
    }
    return {slot, data};
}

Outcome FriendLeagues::Start(const std::string& inTournament, int32_t inBots, Career& ioCareer) {
    auto data = Read(inTournament, ioCareer);
    int32_t slot = FindSlot(inTournament, ioCareer);
    if (!data || slot < 0 || !IsHost(*data, ioCareer.account.id)) return {};
    if (data->state == TournamentState::Active) return {slot, data}; // asked for twice
    int32_t users = Count(*data, {InviteState::Accepted});
    // The range of inBots is checked before the sum, and before the cast to size_t below, which
    // would turn -1 into a huge number.
    if (data->state != TournamentState::InvitingPlayers || inBots < 0 || inBots > 32 ||
        !data->CanStart(users + inBots, GetDesign(ioCareer)))
        return {};
    float overall = ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
    if (inBots > 0)
        for (const std::string& bot : ioCareer.bots.DrawCup(static_cast<size_t>(inBots), overall))
            data->invites.push_back({.playfabID = bot, .state = InviteState::Accepted, .isBot = true});
    // The bots have to be in the list by now, because Draw takes the clubs from it.
    Draw(*data, ioCareer);
    data->state = TournamentState::Active;
    Save(inTournament, *data, ioCareer);
    TellMembers(inTournament, *data, ioCareer);
    return {slot, data};
}

void FriendLeagues::Leave(const std::string& inTournament, Career& ioCareer) {
    int32_t slot = FindSlot(inTournament, ioCareer);
    if (inTournament.empty() || slot < 0) return;
    // Freed first, so that the user gets the slot back even if the record is gone or the
    // tournament is over.
    ioCareer.Change<FriendsUserData>()->leagues.at(static_cast<size_t>(slot)) = nullptr;
    auto data = Read(inTournament, ioCareer);
    LeagueInvite* own = data ? Find(*data, ioCareer.account.id) : nullptr;
    if (!own || own->state != InviteState::Accepted) return;
    if (data->state == TournamentState::Active) {
        // OnParse works on a second copy, so that *data is saved in the form in which it was
        // stored. If the tournament is finished for this user, no bot has to take over.
        auto parsed = Read(inTournament, ioCareer);
        parsed->OnParse(ioCareer.account.id);
        if (parsed->IsFinished(ioCareer.account.id)) return;
        HandOver(*data, ioCareer);
    } else if (data->state == TournamentState::InvitingPlayers) {
        own->state = InviteState::Rejected; // the user may join again
        // The others keep their slots until they leave themselves.
        if (own->isHost) data->state = TournamentState::Canceled;
    } else {
        return;
    }
    Save(inTournament, *data, ioCareer);
    TellMembers(inTournament, *data, ioCareer);
}

void FriendLeagues::Cancel(const std::string& inTournament, Career& ioCareer) {
    auto data = Read(inTournament, ioCareer);
    // Leave does the work: for a host before the start it frees the slot and sets the state to
    // Canceled.
    if (data && data->state == TournamentState::InvitingPlayers && IsHost(*data, ioCareer.account.id))
        Leave(inTournament, ioCareer);
}

bool FriendLeagues::IsPlaying(const std::string& inTournament, Career& ioCareer) {
    return ReadStarted(inTournament, ioCareer) != nullptr;
}

CompetitionDataBase* FriendLeagues::FindPart(const std::string& inTournament, Career& ioCareer) {
    auto data = ReadStarted(inTournament, ioCareer);
    if (!data) return nullptr;
    auto slot = static_cast<size_t>(FindSlot(inTournament, ioCareer));
    // The part belongs to the caller's FriendsUserData. It is fetched with Change because the
    // start time is written into it.
    const auto& part = ioCareer.Change<FriendsUserData>()->leagues.at(slot);
    part->startTimeUTC = data->startTimeUTC; // reports on opponents refer to it
    return part.get();
}

void FriendLeagues::FreeLostSlots(Career& ioCareer) {
    // Finished and canceled tournaments keep their slots here, since their records can still be
    // read.
    for (auto& slot : ioCareer.Change<FriendsUserData>()->leagues)
        if (slot && !Read(slot->groupID, ioCareer)) slot = nullptr;
}

void FriendLeagues::ResolveDueMatches(Career& ioCareer) {
    float days = GetDesign(ioCareer).matchPlayWindowInDays;
    for (const auto& slot : ioCareer.Get<FriendsUserData>()->leagues) {
        auto data = slot ? ReadStarted(slot->groupID, ioCareer) : nullptr;
        if (!data) continue;
        MixedCompetitionData matches = GetMatches(*data);
        if (GroupCup::ResolveDueMatches(matches, days, odds, ioCareer))
            SaveMatches(slot->groupID, *data, ioCareer);
    }
}

bool FriendLeagues::Play(const std::string& inTournament, std::string_view inOpponentID,
                         const Cups::StoreResult& inStore, Career& ioCareer) {
    auto data = ReadStarted(inTournament, ioCareer);
    if (!data) return false;
    MixedCompetitionData matches = GetMatches(*data);
    float days = GetDesign(ioCareer).matchPlayWindowInDays;
    GroupCup::Fixture fixture = GroupCup::FindNext(matches, days, ioCareer.account.id, inOpponentID);
    // The first round is open from the start on, though its day may be the next one.
    if (fixture.start == RoundWindows(data->startTimeUTC, days).GetStart(0)) fixture.start = {};
    // If inStore refuses, the tournament stays as it was: *data is only a copy, and it is dropped
    // without being saved.
    if (!fixture.match || !inStore(fixture)) return false;
    GroupCup::FinishRound(matches, fixture, odds, ioCareer);
    SaveMatches(inTournament, *data, ioCareer);
    return true;
}

void FriendLeagues::Decide(const std::string& inTournament, std::string_view inHomeID,
                           std::string_view inAwayID, const MatchHistory& inResult, Career& ioCareer) {
    auto data = ReadStarted(inTournament, ioCareer);
    if (!data || !data->knockoutData) return;
    KnockoutData& knockout = *data->knockoutData;
    for (MatchData& match : knockout.matchData) {
        // The ids are resolved in a copy, because the stored match has to keep its keys.
        MatchData named = match;
        named.ParseIDs(knockout.playfabIDs);
        // Home and away have to fit as given: a result of A against B doesn't decide the match of
        // B against A.
        if (match.IsMatchComplete() || named.x != inHomeID || named.y != inAwayID) continue;
        match.h = std::make_shared<MatchHistory>(inResult);
        // The loop ends with this match, as drawing the next round may add to the list that it
        // walks through.
        LeagueDraw::DrawNextRound(knockout, match.r);
        return SaveMatches(inTournament, *data, ioCareer);
    }
}

std::optional<MatchHistory::Result> FriendLeagues::TakeMissedMatch(const MatchData& inMatch,
                                                                   Career& ioCareer) {
    const std::string& user = ioCareer.account.id;
    // The opponent may have left since, and a bot has taken over their matches.
    MatchData withAnybody = inMatch;
    (inMatch.x == user ? withAnybody.y : withAnybody.x).clear();
    // If A missed a match at home to B, all slots are searched for A against B first, and only
    // then for A against an empty opponent. So a looser find in the first slot can't hide the
    // exact match in the second.
    for (const MatchData& match : {inMatch, withAnybody})
        for (const auto& slot : ioCareer.Change<FriendsUserData>()->leagues) {
            auto data = slot ? Read(slot->groupID, ioCareer) : nullptr;
            if (!data) continue;
            if (auto result = GroupCup::TakeMissedMatch(GetMatches(*data), *slot, match, user)) return result;
        }
    return {};
}
