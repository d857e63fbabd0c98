#pragma once

#include "career/BaseGameManager.h"

struct ExecuteFunctionResult;

// Makes sure that the career has its records before any other manager starts: the backend creates them for a
// new career.
class NewGameManager : public BaseGameManager {
public:
    void OnStart() override;
    bool InterruptStart() override;

    static bool UserHasData();

private:
    void OnNewGameUserDataSetup(const ExecuteFunctionResult& inResult);
    void StartCareer();
};
