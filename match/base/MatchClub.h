#pragma once
// Everything that the frames of a match depend on, apart from orders. The session fills it at kick-off and a
// saved match keeps it. The same inputs and orders always give the same match.

#include "match/base/Formation.h"
#include "match/base/Tactics.h"
#include "match/base/TeamRole.h"

#include <array>

struct MatchFootballer {
    CLASS_ENUM(Form, Standard, Good, Top, Count)
    CLASS_ENUM(Fitness, MatchFit, Low, Critical, Injured, Count)

    int32_t id = -1;                // at most 32767, unique in the club
    int32_t formationPosition = -1; // the slot of a starter
    std::vector<FootballerPosition> preferedPosition;
    float designOverall = 0; // 0 to 1, without upgrades
    float overall = 0;       // with upgrades; may be above 1
    Form formTrend = Form::Standard;
    Fitness fitness = Fitness::MatchFit;
    RECORD(MatchFootballer, id, formationPosition, preferedPosition, designOverall, overall, formTrend,
           fitness)

    bool CanPlay(FootballerPosition inPosition) const;
};

struct MatchClub {
    // The whole squad, reserves too: form is relative to all of them.
    std::vector<MatchFootballer> footballers;
    std::vector<int32_t> startingEleven; // ids in the order of the squad's record
    int32_t formationID = 0;
    int32_t playstyleID = 0;
    int32_t mentalityID = 0;
    std::array<int32_t, Number(TeamRole::Count)> teamRoles{}; // ids; negative for nobody
    bool isPlayerTeam = false;                                // the user's own
    bool isMatchBuffed = false;
    float formBoost = 0; // added to each footballer's stat, in place of the buff
    RECORD(MatchClub, footballers, startingEleven, formationID, playstyleID, mentalityID, teamRoles,
           isPlayerTeam, isMatchBuffed, formBoost)

    // Throw if there is none.
    const MatchFootballer& GetFootballer(int inId) const;
    const MatchFootballer& GetFootballerInSlot(int inSlot) const;
};

struct MatchInputs {
    int32_t randomSeed = 0;
    std::array<MatchClub, 2> clubs; // the home side first, which kicks off

    // What the teams can choose from.
    std::vector<Formation> formations;
    std::vector<Playstyle> playstyles;
    std::vector<Strategy> strategies;
    std::vector<HalfTimeTacticEntry> halfTimeTactics;
    std::map<int32_t, float> halfTimeForms; // the form that the boost of a talk needs, by the talk's id
    int32_t mentalityCount = 5;

    int32_t subsPerMatch = 3;
    float statUIScale = 400;
    bool isMentalityIgnored = false; // every team plays the balanced one
    // Whatever changes the course of matches gets a new number and applies only from that number on, so that
    // stored and running matches come out as they began.
    static constexpr int32_t newestRules = 3;
    int32_t rules = 0;
    // For developers only.
    bool forcePenalties = false;
    bool normalizedFormAndNoOutOfPositionPenalties = false;
    RECORD(MatchInputs, randomSeed, clubs, formations, playstyles, strategies, halfTimeTactics, halfTimeForms,
           mentalityCount, subsPerMatch, statUIScale, isMentalityIgnored, rules, forcePenalties,
           normalizedFormAndNoOutOfPositionPenalties)

    // Throw if there is none.
    const Formation& GetFormation(int inId) const;
    const Playstyle& GetPlaystyle(int inId) const;
    // The first talk if there is none with this id.
    const HalfTimeTacticEntry& GetHalfTimeTactic(int inId) const;
    // The form that a footballer needs for the talk to boost him; 0 without a talk.
    Fix GetHalfTimeForm(const HalfTimeTacticEntry* inTactic) const;
};
