/*
 * Answers one name of a path and tells which type its value is compared with. GetData first asks
 * the previous value, if that is an object with criteria, then handles the names computed here,
 * and finally looks for a root. GetDataType reads a table that is built from typeRows on the first
 * call. The type in a row has to be the one that the name's getter returns, since values of
 * different types are unequal.
 */
#include "Code/Criteria/CriteriaEnum.h"

#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "club/FootballerTypes.h"
#include "club/Nationality.h"
#include "competitions/LeaguesDatabase.h"
#include "match/base/FootballerPosition.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Numbers.h"

#include <array>
#include <stdexcept>

namespace CriteriaEnum {
namespace {

using enum Criteria;

// There is one static object per T, so rows and table can refer to it by address. If a getter
// returned the int32_t 3 for a name listed under float, "== 3" would compare it with 3.0f and
// fail, whereas ">= 3" would hold, because ordering goes through ToNumber.
template <class T>
constexpr DataType typeOf = {
    [](const std::string& text) -> CriteriaValue { return GameUtility::ConvertStringToObject<T>(text); },
    std::is_same_v<T, bool>,
};
// For objects, and for enumerations without a literal form. Two paths can still be compared, as in
// Captain == BestPlayer, because a side with a path isn't converted from text. Objects are equal
// if kind and address are the same.
constexpr DataType noLiteral = {
    [](const std::string& text) -> CriteriaValue {
        throw std::invalid_argument("\"" + text + "\" is compared with something that no literal stands for");
    },
};

struct TypeRow {
    const DataType& type;
    // The row has to stay an aggregate: that way the array behind the list lives as long as
    // typeRows. If the list came in through a constructor, it could point to an array that is
    // already gone.
    std::initializer_list<Criteria> names;
};

// clang-format off
const TypeRow typeRows[] = {
    {typeOf<int32_t>,
     {Age, GamesRemaining, TotalGoals, GoalDelta, TotalShots, Wages, Time, Minute, MatchesPlayed, ShotsDelta, ID,
      StoreIndex, GoalsScored, CleanSheets, HoursSincePromotion, DayOfWeek, HourOfDay, Level,
      PreviousSeasonLosses, PreviousSeasonPosition, PreviousID, PreviousSeasonUniqueCups, WinStreak, NoWinStreak,
      LossStreak, Round, MaxRound, NoLossStreak, MostGoalsFromPlayerFootballer, PlayerGoalsConceded,
      OpponentShots, OpponentShotsOnTarget, PlayerGoalkeeperSaves, PlayerGoals, PlayerShots, PlayerShotsOnTarget,
      OpponentGoals, PlayerCards, PlayerRedCards, RedCards, CareerCupWins, OpponentGoalkeeperSaves,
      LevelCompleted, BadgeID, KitID, NextRound, BestGoalDelta, WorstGoalDelta, UpgradeLevel, Attendance,
      PreviousSeasonPoints, GoalDeltaAbs, KitIDLevel, FootballerID, SeasonSegment, Capacity, SeasonPosition,
      LeagueWins, UserXP, OpponentYellowCards, OpponentPlayersUnderPerforming, OpponentPlayersOverPerforming,
      OpponentGoalDelta, PlayerTactic, PlayerPlaystyle, PlayerHalfTimeTactic, BotHalfTimeTactic, PlayerInjuries,
      PlayerOwnGoals, PenaltiesScoredInGame, HighestLeagueReached, InstallDay, LoginCountModulo, DSP,
      TotalRevenue, StoreCosmeticIndex, StoreCosmeticOverrideIndex, number, Percentage, Played, SCSpent, HCSpent,
      Ads, Goals, FriendsAdded, Win}},
    {typeOf<bool>,
     {IsPlayerTeam, WentToPhysio, HasTargetMan, HasDisciplinedExpertise, HasCreativeExpertise, HasOneTargetMan,
      StoppageTime, NewPlayerTimerActive, DeflectionSourceGK, OwnGoal, PreviousSeasonPromoted,
      PreviousSeasonRelegated, PlayerTopGoalScorerScored, PlayerTopAssisterAssisted, Penalties,
      PlayerScoredWhileOnAttack, PlayerConceivedWhileOnAttack, AttackMentalityUsed, PlayerConceivedWhileOnDefense,
      HitWoodwork, GK, D, M, ST, PlayerOutOfPosition, IsStartingPlayer, RarityMoreThanOneHigherThanTeamAverage,
      RarityOneHigherThanTeamAverage, PlayerAtHome, PlayerInGroupStage, FirstSeason, IsFinalMatch,
      IsSemiFinalMatch, IsQuarterFinalMatch, IsGroupStage, IsCupMatch, NewFootballerDebut, PlayerTeamMadeNoSubs,
      PlayerTeamScoredInExtraTime, OpponentTeamScoredInExtraTime, OpponentIsRival, PlayerWonPlayOffs,
      IsPermanentBundle}},
    {typeOf<std::string>,
     {Name, Town, TheName, LastName, Formation, Score, Ordinal, NameNoSpaces, FirstName, DOBLong, DOBShort,
      TheStadiumName, KitSupplier, TeamState, Location, TargetName, TwitterName, Mentality, Championship, String1,
      TeamOrderName, DilemmaImpact, RoundName, NextRoundName, PositionName, GeneralPositionName, String2, String,
      String3, String4}},
    {typeOf<float>,
     {Quality, WinRate, RandomRoll01, Sharpness, Stamina, Overall, ShotDistance, ShotSpeed,
      PlayerTeamAverageMatchRating, OVR, Top3OVR, AverageOVR, FormLast5Games, HigherRating, LowerRating,
      TeamsOVRDiff, TeamsOVRDiffAbs, HomeWinRate, FloatingPoint, MoneySpend}},
    {typeOf<int64_t>, {CurrentDateTimeUTC}},
    {typeOf<::Nationality::Country>, {Country, Nationality}},
    {typeOf<::Rarity>, {Rarity}},
    {typeOf<FootballerPosition>, {Position}},
    {typeOf<LeaguesDatabase::PointZone>,
     {SeasonResult, Promotion, PreviousSeasonResult, Champion, Relegation, SeasonResultNone}},
    // Results are compared with the names Win, Draw and Loss. Win isn't listed here, because it also counts
    // matches.
    {noLiteral, {Result, MatchResult, Draw, Loss, Weather}},
    // Persons
    {noLiteral,
     {TutorialGuy, Player, Manager, Subject, BestPlayer, Scorer, Fan, ManOfTheMatch, Staff, Scout, SponsorRep,
      KitSupplierRep, RandomStartingXIFootballer, BestFootballer, RandomPlayer, Subject2, TopStarPlayer,
      WorstFootballer, Captain, Builder, InPosessionPlayer, PlayerTopGoalScorer, PlayerTopAssister,
      FootballerRedCard, PlayerOutOfPositionSubject, HigherRatingSubject, LowerRatingSubject,
      MostGoalsFromPlayerFootballerSubject, NewFootballerDebutSubject, FootballerInjuredSubject, Goalkeeper,
      PlayerTeamExtraTimeScorer, OpponentTeamExtraTimeScorer}},
    // Clubs, matches, records
    {noLiteral,
     {Team, HomeTeam, PlayerTeam, AwayTeam, SubjectTeam, InPosession, InPosessionTeam, TransferWindow,
      OpponentTeam, HomeTeamData, AwayTeamData, WinningTeamData, LosingTeamData, WinningTeam, League,
      PreviousLeague, CurrentLeague, PreviousMatch, CurrentMatch, Match, MediaPerson, RandomMediaOutlet, HomeStats,
      TotalStats, Stadium, WinningGoal, Sponsor, Job, CareerRoad, Cup, NextMatch}},
};
// clang-format on

}

CriteriaValue GetData(Criteria inCriterion, const CriteriaValue& inPrevious) {
    // For a name that the object's class doesn't list, Ask throws, so a root of the same name
    // can't take its place unnoticed.
    if (auto answer = CriteriaKind::Ask(inPrevious, inCriterion)) return *answer;
    switch (inCriterion) {
    case Percentage: {
        // A share of 0.25 becomes 25. At the beginning of a path the share comes from the parser's
        // variable; after another name it has to be a float, as Get throws for other types.
        float share = inPrevious.IsNone() ? StringVariableParser::floatValue1 : inPrevious.Get<float>();
        return Numbers::Round(share * 100);
    }
    case Ordinal:
        return inPrevious.ToText() + "th";
    default:
        // Reached after none or a plain value, which is dropped: the name starts afresh.
        return CriteriaRoots::Get(inCriterion);
    }
}

const DataType& GetDataType(Criteria inCriterion) {
    static const auto types = [] {
        // Indexed by the number of the name. The braces fill it with null, which marks names
        // without a row; a name in two rows would get the later one.
        std::array<const DataType*, ::Number(Count)> table{};
        for (const TypeRow& row : typeRows)
            for (Criteria name : row.names)
                table[static_cast<size_t>(name)] = &row.type;
        return table;
    }();
    auto index = static_cast<size_t>(inCriterion);
    // Count itself is already outside the table. RandomEmergingMarket is a root without a row: it
    // can yield a value, but asking for its type throws.
    if (index >= types.size() || !types[index])
        throw std::logic_error("Criteria type definition is not implemented: " + NameOf(inCriterion));
    return *types[index];
}

}
