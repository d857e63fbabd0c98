/*
 * Builds the remembered form of a match from the live teams and the simulation's events, and
 * answers questions about it later. The constructors copy or share what they need, so an entry can
 * still be read when the teams and the simulation are gone. Event times are cut by SetTimeStamp,
 * and GetMinute counts on that cut. GetTeamWithResult and GetWinningGoal ask GetResult, which asks
 * GetPoints, which leaves the rules to MatchHistory. RandomizeStats works from the score, so that
 * has to be set first.
 */
#include "match/session/MatchHistoryEntry.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/DebugUtility.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"
#include "match/engine/SimulationData.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchStatistics.h"
#include "platform/base/EngineRandom.h"
#include "stadium/management/StadiumUserData.h"

#include <cmath>

// Each type to which the header gives a RECORD or DERIVED_RECORD list has its line here.
RECORD_TYPE(MatchHistoryEntry::TeamData)
RECORD_TYPE(MatchHistoryEntry::BaseHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::MatchHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::SubstituitonHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::MentalityHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::GoalData)
RECORD_TYPE(MatchHistoryEntry::PlayerMatchData)
RECORD_TYPE(MatchHistoryEntry)

MatchHistoryEntry::TeamData::TeamData(const Team& inTeam)
    : name(inTeam.GetName()), isPlayerTeam(inTeam.isPlayerTeam), isVirtualManager(inTeam.IsVirtualManager()),
      teamCustomisationUserData(inTeam.data->teamCustomisationUserData), playfabID(inTeam.GetPlayfabID()) {
    // The guests wore their home kit, so it is stored as the away kit. It also stays the home kit, as the
    // emblem has its colours.
    if (!inTeam.IsHomeTeam() && inTeam.WearsHomeKit() && teamCustomisationUserData) {
        // The looks are shared with the club's own save data. Changing them in place would change
        // the club's away kit for good, so the entry gets a copy of its own.
        auto looks = std::make_shared<TeamCustomisationUserData>(*teamCustomisationUserData);
        looks->selectedAwayKitStyleID = looks->selectedKitStyleID;
        teamCustomisationUserData = std::move(looks);
    }
    const SaveData& data = *inTeam.data;
    // A save may lack any of these parts. The field then keeps its default: no name, sponsor 0,
    // not VIP.
    if (data.stadiumUserData) stadiumName = data.stadiumUserData->stadiumName;
    if (data.sponsorUserData && data.sponsorUserData->currentSponsor)
        sponsorID = data.sponsorUserData->currentSponsor->id;
    if (data.storeUserData) isVip = data.storeUserData->isVIPpassActive;
    const SquadManager::Eleven& eleven = inTeam.squadManager.GetStartingEleven();
    for (const auto& footballer : eleven)
        if (footballer) teamQuality += footballer->GetStats().GetStat01(FootballerStats::Stat::Overall);
    // Divided by all places, not by the filled ones, so an empty place counts as a footballer of
    // quality 0 and lowers the average.
    teamQuality /= static_cast<float>(eleven.size());
}

void MatchHistoryEntry::BaseHistoryEvent::SetTimeStamp(float inTime) {
    // Cuts instead of rounding: 12.349 becomes 1234.9, then 1234, then 12.34.
    timeStamp = std::trunc(inTime * 100) / 100;
}

MatchHistoryEntry::MatchHistoryEvent::MatchHistoryEvent(const SimulationData& inEvent)
    : matchEvent(inEvent.matchEvent) {
    footballerID = inEvent.footballer.id;
    teamIndex = inEvent.team;
    SetTimeStamp(inEvent.timeStamp.ToFloat());
}

MatchHistoryEntry::SubstituitonHistoryEvent::SubstituitonHistoryEvent(const SimulationData& inSubstitution) {
    // The cast is not checked. The event has to carry an order, and that order has to be a
    // SubstitutionOrder.
    auto& order = static_cast<const SubstitutionOrder&>(*inSubstitution.teamOrder);
    subbedInFootballerID = order.newDatabaseID;
    footballerID = order.targetDatabaseID;
    teamIndex = order.teamID;
    SetTimeStamp(inSubstitution.timeStamp.ToFloat());
}

MatchHistoryEntry::GoalData::GoalData(int32_t inFootballerID, float inTime, int32_t inTeamIndex) {
    footballerID = inFootballerID;
    teamIndex = inTeamIndex;
    SetTimeStamp(inTime);
}

MatchHistoryEntry::GoalData::GoalData(const SimulationData& inGoal)
    : GoalData(inGoal.footballer.id, inGoal.timeStamp.ToFloat(), inGoal.team) {
    // The other constructor has already set the scorer, the time and the side. Only a simulated
    // goal has a position, the footballer's own team and the penalty flag as well.
    goalPosition.x = inGoal.footballerPosition.x.ToFloat();
    goalPosition.y = inGoal.footballerPosition.y.ToFloat();
    footballerTeamID = inGoal.footballer.team;
    isPenaltyGoal = inGoal.isEventDuringPenalty;
}

bool MatchHistoryEntry::IsPlayerAtHome() const {
    if (!homeTeam) return false;
    // In an entry made by the opponent's game, the other side counts as the user's.
    return homeTeam->isPlayerTeam ||
           (!DebugUtility::matchTestingRunning &&
            homeTeam->playfabID == App::instance->playfabAccountManager->clientPlayfabID);
}

const std::shared_ptr<MatchHistoryEntry::TeamData>& MatchHistoryEntry::GetPlayerTeamData() const {
    // Without a home team the answer is the away side, which may be null too while the entry is
    // being filled.
    return IsPlayerAtHome() ? homeTeam : awayTeam;
}

int MatchHistoryEntry::GetPoints(const TeamData& inSide) const {
    // The side is recognised by its address, not by its contents. A copy of the home team's data
    // would be counted as the away side.
    bool isHome = &inSide == homeTeam.get();
    MatchHistory result;
    // In MatchHistory y is the home score and x the away score.
    result.y = homeScore;
    result.x = awayScore;
    result.d = penaltiesResult;
    return result.GetPoints(isHome);
}

MatchHistoryEntry::Result MatchHistoryEntry::GetResult(const TeamData& inSide) const {
    int points = GetPoints(inSide);
    // One point is a draw and three are a win. Whatever else GetPoints gives counts as a defeat.
    return points == 1 ? Result::Draw : points == 3 ? Result::Win : Result::Lose;
}

std::shared_ptr<MatchHistoryEntry::TeamData> MatchHistoryEntry::GetTeamWithResult(Result inResult) const {
    // The home side is asked first, which is why it is the one returned for a draw.
    for (const auto& side : {homeTeam, awayTeam})
        if (side && GetResult(*side) == inResult) return side;
    return nullptr;
}

const MatchHistoryEntry::GoalData* MatchHistoryEntry::GetWinningGoal() const {
    bool hasAwayWon = awayTeam && GetResult(*awayTeam) == Result::Win;
    const auto& goals = hasAwayWon ? awayFootballerScorers : homeFootballerScorers;
    // Points into the entry's own list, so it is valid only until that list changes or the entry
    // goes.
    return goals.empty() ? nullptr : &goals.back();
}

// The mark in front keeps the home side on the left, even among Arabic words.
std::string MatchHistoryEntry::GetScoreString() const {
    return fmt::format("\u200E{}–{}", homeScore, awayScore);
}

std::string MatchHistoryEntry::GetPenaltiesText() const {
    // Both teams have to be set if there were penalties, as their names are read without a test.
    return penaltiesResult ? penaltiesResult->GetResultText(homeTeam->name, awayTeam->name) : "";
}

std::vector<MatchHistoryEntry::MatchHistoryEvent>
MatchHistoryEntry::GetMatchHistoryEvents(MatchEvent inEvent, int inTeamIndex) const {
    std::vector<MatchHistoryEvent> found;
    for (const MatchHistoryEvent& event : matchEvents)
        if (event.matchEvent == inEvent && event.teamIndex == inTeamIndex) found.push_back(event);
    return found;
}

float MatchHistoryEntry::GetMinute(float inTime) const {
    constexpr float halfTime = 45;
    // The events' times are cut to hundredths. So is this, or a full minute would show as the one before.
    float time = std::round(inTime * 100), end = std::trunc(halfTimeTimeStamp * 100);
    // With a first half that ended at 47.32, the time 50.32 gives 5032 - 4732 = 300 hundredths, so
    // minute 48. Without a time for half-time the given time is returned as it is.
    return end > 0 && time > end ? halfTime + (time - end) / 100 : inTime;
}

void MatchHistoryEntry::TrimEventsForMatchEndRequest() {
    // Goals and substitutions are also kept in lists of their own, which stay untouched.
    std::erase_if(matchEvents, [](const MatchHistoryEvent& inEvent) {
        return inEvent.matchEvent != MatchEvent::YellowCard && inEvent.matchEvent != MatchEvent::RedCard;
    });
}

void MatchHistoryEntry::RandomizeStats() {
    auto get = [](Stats& outStats, MatchStat inStat) -> float& {
        return outStats[static_cast<size_t>(inStat)];
    };
    auto fill = [](Stats& outStats, float inPossession, int inScore) {
        auto score = static_cast<float>(inScore);
        // Whole numbers from the first to the last one.
        auto draw = [](int inFrom, int inTo) {
            return static_cast<float>(EngineRandom::Range(inFrom, inTo + 1));
        };
        for (size_t i = 0; i < outStats.size(); i++) {
            float& value = outStats[i];
            switch (static_cast<MatchStat>(i)) {
            case MatchStat::Possession:
                value = inPossession;
                break;
            case MatchStat::TotalShots:
                // Always at least one more than the shots on target: a side with 2 goals gets 4 to
                // 6 shots, of which 2 or 3 are on target. So the total is never 0 when the
                // accuracy is worked out below.
                value = score + draw(2, 4);
                break;
            case MatchStat::OnTarget:
                value = score + draw(0, 1);
                break;
            case MatchStat::Passes:
                // More of the ball means more passes: a possession of 0.55 and a draw of 100 give
                // 55.
                value = std::round(inPossession * draw(90, 110));
                break;
            case MatchStat::Tackles:
                value = draw(8, 15);
                break;
            case MatchStat::PassingSuccess:
            case MatchStat::TackleSuccess:
                value = EngineRandom::Range(0.2f, 0.9f);
                break;
            case MatchStat::YellowCards:
            case MatchStat::RedCards:
                // Cards are not made up. The entry keeps the figures it had.
                break;
            case MatchStat::Goals:
                value = score;
                break;
            default:
                // Also reached by the shots off target, the accuracy and the saves, whose values
                // are replaced at the end.
                value = draw(0, 2);
            }
        }
    };
    float possession = EngineRandom::Range(0.4f, 0.6f);
    fill(homeStats, possession, homeScore);
    fill(awayStats, 1 - possession, awayScore);
    // What follows from the other figures.
    for (auto [own, others] : {std::pair(&homeStats, &awayStats), std::pair(&awayStats, &homeStats)}) {
        // Runs after both sides are filled, as a side's saves come from the other side's shots: 3
        // on target and 2 goals mean 1 save.
        float total = get(*own, MatchStat::TotalShots), onTarget = get(*own, MatchStat::OnTarget);
        get(*own, MatchStat::OffTarget) = total - onTarget;
        get(*own, MatchStat::ShotAccuracy) = onTarget / total;
        get(*own, MatchStat::Saves) = get(*others, MatchStat::OnTarget) - get(*others, MatchStat::Goals);
    }
}
