#pragma once
// Answers whether a rule of the design data holds now.
//
//     App::criteriaManager.Evaluate("Match_GoalDelta >= 2 && IsCupMatch == True")

#include <string>

struct Databases;

class CriteriaManager {
public:
    // Conditions and texts read from these databases. Only one manager may exist at a time.
    explicit CriteriaManager(Databases& inDatabases);
    ~CriteriaManager();
    CriteriaManager(const CriteriaManager&) = delete;

    // A rule that can't be evaluated doesn't hold. Never throws.
    static bool Evaluate(const std::string& inExpression);

    // Throws while there is no manager.
    static Databases& GetDatabases();

private:
    static inline Databases* sDatabases = nullptr;
};
