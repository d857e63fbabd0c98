#pragma once
// Daily login rewards, weekly and daily objectives, to-do tasks.

#include "data/DatabaseScriptableObject.h"
#include "economy/RewardItemData.h"

struct DailyLoginRewardDatabase : DatabaseScriptableObject {
    // Cash is money, a token is influence.
    CLASS_ENUM(RewardType, FootballerPack, Footballer, SmallCash, LargeCash, SmallToken, LargeToken,
               MediumCash, MediumToken, BasicFootballerPack, Count)

    struct DailyRewardEntry {
        RewardType rewardType = RewardType::Count;
        int32_t rewardValue = -1;
        RECORD(DailyRewardEntry, rewardType, rewardValue)
    };

    struct DailyLoginRewardDatabaseEntry {
        int32_t ID = -1; // the day, from 0
        std::vector<DailyRewardEntry> freeRewards;
        std::vector<DailyRewardEntry> vipRewards;
        std::vector<DailyRewardEntry> adRewards;
        RECORD(DailyLoginRewardDatabaseEntry, ID, freeRewards, vipRewards, adRewards)
    };

    std::vector<DailyLoginRewardDatabaseEntry> data;
    DERIVED_RECORD(DailyLoginRewardDatabase, DatabaseScriptableObject, data)
};

struct ObjectiveCriteriaDatabaseEntry {
    int32_t id = 0;
    int32_t groupID = 0;
    std::string stringID;       // has "weekly" or "daily" in it
    std::string description;    // a text's id
    std::string criteriaString; // the condition that completes it
    RewardItemData reward;
    int32_t LPReward = 0; // legend points
    RECORD(ObjectiveCriteriaDatabaseEntry, id, groupID, stringID, description, criteriaString, reward,
           LPReward)

    bool IsDaily() const { return stringID.find("daily") != std::string::npos; }
    bool Evaluate() const; // whether the user has reached it
};

struct ObjectiveCriteriaDatabase : DatabaseScriptableObject {
    std::vector<ObjectiveCriteriaDatabaseEntry> databaseEntries;
    DERIVED_RECORD(ObjectiveCriteriaDatabase, DatabaseScriptableObject, databaseEntries)

    const ObjectiveCriteriaDatabaseEntry* GetDatabaseEntry(int32_t inID) const; // null for an unknown one
};

struct ToDoTasksDatabase : DatabaseScriptableObject {
    CLASS_ENUM(ToDoTaskType, SecureAccount, SponsorAvailable, StadiumUpgrade, PlayerUpgrade, PlayerPosition,
               JoinSuperCup, JoinChampionsCup, Count)

    struct ToDoTaskDatabaseEntry {
        ToDoTaskType taskType = ToDoTaskType::Count;
        std::string name;
        std::string description;
        RECORD(ToDoTaskDatabaseEntry, taskType, name, description)
    };

    std::vector<ToDoTaskDatabaseEntry> data;
    DERIVED_RECORD(ToDoTasksDatabase, DatabaseScriptableObject, data)
};
