#pragma once
// What the tutorial consists of, from content/Data/Tutorial.json and its like: branches of steps. Branch 0
// leads a new player from screen to screen; each other one waits for him on some screen. What a step says and
// does is in the scene of the same name.

#include "data/TutorialVersion.h"
#include "platform/base/Record.h"

#include <optional>

struct TutorialStepGameData {
    int32_t id = 0; // never 0
    std::string name;
    bool isActive = true;
    bool isCheckpoint = false; // a restart goes on behind it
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

    static std::string_view NameOf(TutorialVersion inVersion); // of its file and of its scene
    static TutorialGameData Load(TutorialVersion inVersion);
};

// A step while the game runs.
struct TutorialStepData {
    TutorialStepGameData gameData;
    std::optional<int32_t> nextTutorialId; // none behind the last one
    int32_t sequenceID = 0;                // from 1; 0 for one that is not active
    bool isSeen = false;                   // its checkpoint has been stored
};
