/*
 * Registers the record types of the login rewards, objectives and tasks. An objective's condition
 * is handed to CriteriaManager as text.
 */
#include "economy/RewardDatabases.h"

#include "Code/Criteria/CriteriaManager.h"

RECORD_TYPE(DailyLoginRewardDatabase)
RECORD_TYPE(DailyLoginRewardDatabase::DailyRewardEntry)
RECORD_TYPE(DailyLoginRewardDatabase::DailyLoginRewardDatabaseEntry)
RECORD_TYPE(ObjectiveCriteriaDatabaseEntry)
RECORD_TYPE(ObjectiveCriteriaDatabase)
RECORD_TYPE(ToDoTasksDatabase)
RECORD_TYPE(ToDoTasksDatabase::ToDoTaskDatabaseEntry)

bool ObjectiveCriteriaDatabaseEntry::Evaluate() const { return CriteriaManager::Evaluate(criteriaString); }

const ObjectiveCriteriaDatabaseEntry* ObjectiveCriteriaDatabase::GetDatabaseEntry(int32_t inID) const {
    // The first entry with the id wins. The pointer leads into the vector and is valid only until
    // that changes.
    auto entry = std::ranges::find(databaseEntries, inID, &ObjectiveCriteriaDatabaseEntry::id);
    return entry != databaseEntries.end() ? &*entry : nullptr;
}
