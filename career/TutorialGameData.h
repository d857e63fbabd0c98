#pragma once
// What the tutorial consists of, from content/Data/Tutorial.json and its like: branches of steps. Branch 0
// leads new users from screen to screen; each of the others begins when the user opens a certain screen. What
// a step says and does is in the scene of the same name.

#include "data/TutorialVersion.h"
#include "platform/base/Record.h"

#include <optional>

struct TutorialStepGameData {
    int32_t id = 0; // never 0
    std::string name;
    bool isActive = true;
    bool isCheckpoint = false; // after a restart the tutorial continues with the step that follows
    bool sendAnalyticsEvent = true;
    RECORD(TutorialStepGameData, id, name, isActive, isCheckpoint, sendAnalyticsEvent)
};

struct TutorialBranchData {
    std::vector<TutorialStepGameData> data;
    RECORD(TutorialBranchData, data)
};

struct TutorialGameData {
    int64_t version = 0;
    std::vector<TutorialStepGameData> steps; // not used
    std::vector<TutorialBranchData> branches;
    RECORD(TutorialGameData, version, steps, branches)

    static std::string_view NameOf(TutorialVersion inVersion); // the name of its file and of its scene
    static TutorialGameData Load(TutorialVersion inVersion);
};

// A step while the game runs.
struct TutorialStepData {
    TutorialStepGameData gameData;
    std::optional<int32_t> nextTutorialId; // empty for the last step
    int32_t sequenceID = 0;                // from 1; 0 for one that is not active
    bool isSeen = false;                   // the checkpoint of this step has been stored
};
