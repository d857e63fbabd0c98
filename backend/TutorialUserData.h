#pragma once

#include "backend/PlayfabData.h"
#include "data/TutorialVersion.h"

// How far the user has come in the tutorial.
struct TutorialUserData : PlayfabData {
    int64_t version = 0;
    int32_t checkpointID = -1; // after a restart, the main branch continues with the step after this
    bool isFinished = true;
    std::vector<int32_t> seenScrollingTutorials;
    std::vector<int32_t> seenOptionalTutorials;
    bool stadiumDetailsCompleted = false;
    int64_t tutorialCompletionTimeUTC = 0;   // server time in ticks; 0 until the main branch is completed
    std::vector<int32_t> completedBranchIDs; // 0 is the main branch
    TutorialVersion tutorialVersion = TutorialVersion::C;

    // Until then the user hasn't chosen the club's name.
    bool HasFoundedClub() const { return isFinished || checkpointID != -1 || !completedBranchIDs.empty(); }
    DERIVED_RECORD(TutorialUserData, PlayfabData, version, checkpointID, isFinished, seenScrollingTutorials,
                   seenOptionalTutorials, stadiumDetailsCompleted, tutorialCompletionTimeUTC,
                   completedBranchIDs, tutorialVersion)
};
