/*
 * Answers questions about a knockout by searching one flat list of fixtures on each call, so there
 * is no stored round or standing to keep up to date. The current round and the classification both
 * come from the club's previous match. OnParse passes playfabIDs on to every fixture.
 */
#include "competitions/KnockoutData.h"

#include "competitions/MatchList.h"

RECORD_TYPE(KnockoutData)

using namespace ExtensionMethodsUtility;

void KnockoutData::OnParse() {
    for (MatchData& match : matchData)
        match.ParseIDs(playfabIDs);
}

bool KnockoutData::IsSetup() const { return std::ranges::any_of(matchData, &MatchData::IsSetup); }

bool KnockoutData::IsFinished() const { return !HasMatchesLeft(matchData); }

bool KnockoutData::IsFinished(std::string_view inClub) const {
    // Before the draw no fixture has the club, so the loop would skip them all and report it as
    // finished.
    if (!IsSetup()) return false;
    for (const MatchData& match : matchData) {
        if (!match.IsPlayerMatch(inClub)) continue;
        if (!match.IsMatchComplete()) return false;
        if (match.GetResult(inClub) == MatchHistory::Result::Lose) return true;
    }
    return true;
}

int32_t KnockoutData::GetCurrentPlayerRound(std::string_view inClub) const {
    const MatchData* match = GetPreviousPlayerMatch(inClub);
    return match ? match->r : noRound;
}

int32_t KnockoutData::GetCurrentRound(std::string_view inClub) const {
    // Turns noRound into 0, so a club without a match looks like one in round 0.
    // GetCurrentPlayerRound() tells them apart.
    return std::max(0, GetCurrentPlayerRound(inClub));
}

int32_t KnockoutData::GetMaxRoundNumber() const { return GetMaxRound(matchData); }

const MatchData* KnockoutData::GetNextPlayerMatchData(std::string_view inClub,
                                                      std::string_view inOpponent) const {
    return GetNextMatchData(matchData, inClub, inOpponent);
}

const MatchData* KnockoutData::GetPreviousPlayerMatch(std::string_view inClub) const {
    // The namespace is needed because the member of the same name hides the free function.
    return ExtensionMethodsUtility::GetPreviousPlayerMatch(matchData, inClub);
}

std::vector<MatchData> KnockoutData::GetAllMatchesForRound(const MatchData& inMatch) const {
    return GetMatchesOfRound(matchData, inMatch.r);
}

KnockoutData::Classification KnockoutData::GetClassification(std::string_view inClub) const {
    const MatchData* last = GetPreviousPlayerMatch(inClub);
    if (!last) return Classification::None;
    // With the final in round 3, a last match in round 1 leaves 2 rounds and gives the value 3,
    // while a lost final gives 1.
    int32_t roundsLeft = GetMaxRoundNumber() - last->r;
    if (roundsLeft == 0 && last->GetWinner() == inClub) return Classification::Champion;
    // There are names for the last six rounds.
    return static_cast<Classification>(std::min(roundsLeft + 1, Number(Classification::Round6)));
}
