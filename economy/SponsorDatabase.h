#pragma once
// The shirt sponsors, with what they pay and what they ask for.

#include "data/DatabaseScriptableObject.h"

// Those with FTUE are for a user's first sponsors.
ENUM(SponsorBonusType, EarnPoints, Wins, Goals, MaxLosses, CleanSheets, ConsecutiveWins, Unbeaten,
     Score2OrMore, Concede1Max, GoalDiff, ConcedeLessThan, ScoreEveryGame, FTUE_TeamTalks, FTUE_PlayGames,
     FTUE_ChangeFormation, FTUE_Stadium_Upgrade_Level1, FTUE_Stadium_ChangePitch, FTUE_Stadium_ChangeBiome,
     FTUE_UseBooats, FTUE_OpenPack_Basic, FTUE_ChangePlaystyle)
ENUM(SponsorDifficulty, Easy, Medium, Hard, Count)

struct SponsorDatabaseEntry {
    int32_t ID = 0; // from 1
    std::string name;
    int32_t groupID = 0;
    std::string smallLogo;
    std::string texture; // of the shirt
    int32_t upfrontFee = 0;
    int32_t bonusFee = 0;
    SponsorBonusType bonusType = SponsorBonusType::EarnPoints;
    int32_t bonusTarget = 0;
    // Three more targets, each revealed after a number of matches.
    std::vector<SponsorBonusType> bonusSecondaryTypes;
    std::vector<int32_t> bonusSecondaryTargets;
    std::vector<int32_t> bonusSecondaryTargetsMatchesToReveal;
    std::vector<int32_t> leaguesAvailable;
    int32_t length = 0; // matches
    SponsorDifficulty difficulty = SponsorDifficulty::Easy;
    RECORD(SponsorDatabaseEntry, ID, name, groupID, smallLogo, texture, upfrontFee, bonusFee, bonusType,
           bonusTarget, bonusSecondaryTypes, bonusSecondaryTargets, bonusSecondaryTargetsMatchesToReveal,
           leaguesAvailable, length, difficulty)

    // `inTarget` is 0 for the main target, or 1 to 3
    SponsorBonusType GetBonusType(int32_t inTarget) const;
    int32_t GetTarget(int32_t inTarget) const;
    int32_t GetBonus(int32_t inTarget, float inMainShare) const;
};

struct SponsorDatabase : DatabaseScriptableObject {
    std::vector<SponsorDatabaseEntry> sponsors;
    DERIVED_RECORD(SponsorDatabase, DatabaseScriptableObject, sponsors)

    const SponsorDatabaseEntry* GetSponsorById(int32_t inID) const; // null if there is none
};
