/*
 * Works out results: a shoot-out is played with random numbers, and goals are turned into points,
 * and points into win, draw or loss. MatchData asks its MatchHistory, which compares the goals. If
 * they are level, it passes the question on to PenaltiesData, provided that there was a shoot-out.
 */
#include "match/session/MatchData.h"

#include "data/Localisation.h"
#include "platform/base/SeededRandom.h"
#include "platform/text/RichText.h"

RECORD_TYPE(PenaltiesData)
RECORD_TYPE(MatchHistory)
RECORD_TYPE(MatchData)

namespace {

// Seen from one side: at 2:1 the side with 2 goals gets 3 points and the other 0. Level sides get
// inForDraw.
int GetPointsByGoals(int inGoals, int inOtherGoals, int inForDraw) {
    if (inGoals == inOtherGoals) return inForDraw;
    return inGoals > inOtherGoals ? 3 : 0;
}

MatchHistory::Result GetResultByPoints(int inPoints) {
    using enum MatchHistory::Result;
    return inPoints == 1 ? Draw : inPoints == 3 ? Win : Lose;
}

}

PenaltiesData PenaltiesData::Calculate(float inHomeChance, float inAwayChance, SeededRandom& ioRandom) {
    constexpr int kicksEach = 5;
    PenaltiesData result;
    float homeChance = inHomeChance, awayChance = inAwayChance;
    int homeGoals = 0, awayGoals = 0;
    for (int kick = 1;; kick++) {
        bool isHome = kick % 2 == 1;
        bool isGoal = ioRandom.NextDouble() < (isHome ? homeChance : awayChance);
        (isHome ? result.homeShotScored : result.awayShotScored).push_back(GetMissedResult(ioRandom, isGoal));
        (isHome ? homeGoals : awayGoals) += isGoal;

        if (kick <= 2 * kicksEach) {
            // Home takes the odd kicks. After kick 6 both sides have 2 left, so at 3:0 away can't
            // catch up and the shoot-out ends.
            int homeLeft = kicksEach - (kick + 1) / 2, awayLeft = kicksEach - kick / 2;
            if (homeGoals - awayGoals > awayLeft || awayGoals - homeGoals > homeLeft) return result;
        } else if (!isHome) {
            // Reached after each full pair from the sixth on. That pair still used the given
            // chances; now they become 1 and 0, so if it is level the next pair decides.
            bool isHomeBetter =
                inHomeChance == inAwayChance ? ioRandom.NextDouble() < 0.5 : inHomeChance > inAwayChance;
            homeChance = isHomeBetter;
            awayChance = !isHomeBetter;
            if (homeGoals != awayGoals) return result;
        }
    }
}

PenaltiesData::ShotResult PenaltiesData::GetMissedResult(SeededRandom& ioRandom, bool inIsGoal) {
    if (inIsGoal) return ShotResult::Goal;
    auto drawn = static_cast<float>(ioRandom.NextDouble());
    // Splits the kicks that are no goal: 73% are saved, 16% missed and 11% hit the woodwork.
    if (drawn < 0.73) return ShotResult::Save;
    return drawn < 0.89 ? ShotResult::Miss : ShotResult::Woodwork;
}

int PenaltiesData::GetGoals(bool inIsHome) const {
    return static_cast<int>(std::ranges::count(inIsHome ? homeShotScored : awayShotScored, ShotResult::Goal));
}

int PenaltiesData::GetPoints(bool inIsHome) const {
    return GetPointsByGoals(GetGoals(inIsHome), GetGoals(!inIsHome), 0);
}

std::string PenaltiesData::GetResultText(const std::string& inHomeName, const std::string& inAwayName) const {
    int home = GetGoals(true), away = GetGoals(false);
    return Localisation::Localise(10001242,
                                  {.intValue1 = std::max(home, away),
                                   .intValue2 = std::min(home, away),
                                   .stringValue1 = RichText::Escape(away < home ? inHomeName : inAwayName)});
}

int MatchHistory::GetPoints(bool inIsHome) const {
    // A draw is worth 1 point to each side, but after a shoot-out its winner gets 3 and the loser
    // 0.
    return GetPointsByGoals(GetGoals(inIsHome), GetGoals(!inIsHome), d ? d->GetPoints(inIsHome) : 1);
}
MatchHistory::Result MatchHistory::GetResult(bool inIsHome) const {
    return GetResultByPoints(GetPoints(inIsHome));
}

void MatchData::ParseIDs(const std::map<std::string, std::string>& inIDs) {
    // An id that isn't in the map stays as it is.
    for (std::string* id : {&x, &y})
        if (auto found = inIDs.find(*id); found != inIDs.end()) *id = found->second;
}

MatchHistory::Result MatchData::GetResult(std::string_view inID) const {
    if (!h) throw std::logic_error("The match has not been played yet");
    return h->GetResult(inID == x);
}

std::string MatchData::GetWinner() const {
    if (!h) return "";
    if (GetResult(y) == MatchHistory::Result::Win) return y;
    return GetResult(x) == MatchHistory::Result::Win ? x : "";
}
