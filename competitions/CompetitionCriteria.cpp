// What texts and conditions ask of a competition: how far the user's club has come in it.

#include "Code/Criteria/CriteriaTable.h"
#include "career/App.h"
#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "net/online/NetworkManager.h"

namespace {

using Entry = CompetitionsDatabase::CompetitionDatabaseEntry;
using enum CompetitionsDatabase::Competition;

const LeagueUserData& GetRecords() { return Need(Need(Game::instance).leagueManager->GetLeagueData()); }

const CompetitionDataBase& GetRecord(const Entry& inEntry) {
    switch (inEntry.competition) {
    case SuperCup:
        return Need(GetRecords().superCupData);
    case ChampionsCup:
        return Need(GetRecords().championsCupData);
    case EliteLeague:
        return Need(GetRecords().eliteLeagueData);
    case SuperLeagueCup:
        return Need(Need(Game::instance->leagueManager->GetSuperLeagueCupUserData()).cupData);
    case VIPLeague:
        return Need(Game::instance->leagueManager->GetVIPLeagueData());
    case FriendsCompetition:
    case FriendsKnockout:
    case FriendsGroupStage:
        throw MissingTarget(); // otherwise the career's cup would answer
    default:
        return Need(GetRecords().careerCupData);
    }
}

// Null for a competition without one, and before its draw.
const KnockoutData* FindKnockout(const Entry& inEntry) {
    const CompetitionDataBase& record = GetRecord(inEntry);
    if (auto* mixed = dynamic_cast<const MixedCompetitionDataBase*>(&record))
        return mixed->sharedData ? mixed->sharedData->knockoutData.get() : nullptr;
    // GetRecord also returns the career's cup for kinds without a case of their own, so the kind
    // is checked before the cast and other kinds get null.
    return inEntry.competition == Cup ? static_cast<const CareerCupData&>(record).knockoutData.get()
                                      : nullptr;
}

// Whether the user's last match was this many rounds before the final.
bool IsRoundsBeforeFinal(const Entry& inEntry, int32_t inRounds) {
    const KnockoutData* knockout = FindKnockout(inEntry);
    // With a highest round of 3, inRounds 0 holds for a club whose current round is 3, and
    // inRounds 1 for one at 2.
    return knockout && knockout->GetCurrentPlayerRound(GetRecord(inEntry).playerID) + inRounds ==
                           knockout->GetMaxRoundNumber();
}

// Takes the round before the next one, but not less than 0: a next round of 3 gives 2, and a next
// round of 0, before the first match, gives 0 too.
int32_t GetRound(const Entry& inEntry) { return std::max(0, GetRecord(inEntry).GetNextRoundNumber() - 1); }

std::string GetRoundName(const Entry& inEntry) {
    constexpr int32_t groupStageText = 10001340;
    const CompetitionDataBase& record = GetRecord(inEntry);
    int32_t last = record.GetMaxRoundNumber();
    // Without groups the round number is enough. With them the name has to follow from how far the
    // club has got, since both stages number their rounds separately.
    if (!dynamic_cast<const MixedCompetitionDataBase*>(&record)) return GetRoundText(GetRound(inEntry), last);
    auto reached = record.GetClassification();
    if (reached == CompetitionDataBase::Classification::GroupStage)
        return Localisation::Localise(groupStageText);
    // The classification counts back from the end, so with a last round of 3, a value of 1 gives
    // round 3 and a value of 2 gives round 2.
    return GetRoundText(last - Number(reached) + 1, last);
}

std::string GetNextRoundName(const Entry& inEntry) {
    const CompetitionDataBase& record = GetRecord(inEntry);
    const MatchData* next = record.GetNextPlayerMatchData();
    // Without a next match the text is that of round 0.
    return GetRoundText(next ? next->r : 0, record.GetMaxRoundNumber());
}

const auto criteria =
    CriteriaOf<Entry>("Competition")
        .Add({
            {Criteria::Name, [](const Entry& entry) { return Localisation::Localise(entry.nameID); }},
            {Criteria::NextRound, [](const Entry& entry) { return GetRecord(entry).GetNextRoundNumber(); }},
            {Criteria::Round, GetRound},
            {Criteria::RoundName, GetRoundName},
            {Criteria::NextRoundName, GetNextRoundName},
            {Criteria::PlayerInGroupStage,
             [](const Entry& entry) { return GetRecord(entry).IsPlayerInGroupStage(); }},
            {Criteria::IsFinalMatch,
             [](const Entry& entry) {
                 // The last entry of matchData is taken as the final. It has to be complete, but
                 // it counts whichever clubs have played it.
                 const KnockoutData* knockout = FindKnockout(entry);
                 return knockout && !knockout->matchData.empty() &&
                        knockout->matchData.back().IsMatchComplete();
             }},
            {Criteria::IsSemiFinalMatch, [](const Entry& entry) { return IsRoundsBeforeFinal(entry, 0); }},
            {Criteria::IsQuarterFinalMatch, [](const Entry& entry) { return IsRoundsBeforeFinal(entry, 1); }},
            {Criteria::IsGroupStage,
             [](const Entry& entry) {
                 const KnockoutData* knockout = FindKnockout(entry);
                 // The career's cup has a knockout but no groups, so it is excluded by its kind.
                 return entry.competition != Cup && knockout &&
                        knockout->GetCurrentRound(GetRecord(entry).playerID) == 0;
             }},
        });

// Answers for the record itself rather than for a database entry. Round is the knockout's current
// round here, not the next round less one as above.
const auto cupCriteria = CriteriaOf<CareerCupData>("CareerCup")
                             .Add({
                                 {Criteria::Round, &CareerCupData::GetCurrentRound},
                                 {Criteria::MaxRound, &CareerCupData::GetMaxRoundNumber},
                             });

// A competition outside these five is answered with the career's Cup entry. The result is null if
// the database has no such entry; otherwise it points into the database's own list and is valid
// only as long as that list is unchanged.
const Entry* GetPlayedCup() {
    auto played = Need(App::instance).networkManager->GetCompetition();
    bool isMixed = played == SuperCup || played == ChampionsCup || played == EliteLeague ||
                   played == SuperLeagueCup || played == VIPLeague;
    const auto& entries = Databases::Get().competitionsDatabase->data;
    auto entry = std::ranges::find(entries, isMixed ? played : Cup, &Entry::competition);
    return entry != entries.end() ? &*entry : nullptr;
}

const CriteriaRoots roots({
    {Criteria::Cup, GetPlayedCup},
    {Criteria::CareerCup, [] { return GetRecords().careerCupData; }},
});

}
