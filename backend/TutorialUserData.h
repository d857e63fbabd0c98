#pragma once

#include "backend/PlayfabData.h"
#include "data/TutorialVersion.h"

// How far the user has come in the tutorial.
struct TutorialUserData : PlayfabData {
    int64_t version = 0;
    int32_t checkpointID = -1; // the step behind which the main branch goes on after a restart
    bool isFinished = true;
    std::vector<int32_t> seenScrollingTutorials;
    std::vector<int32_t> seenOptionalTutorials;
    bool stadiumDetailsCompleted = false;
    int64_t tutorialCompletionTimeUTC = 0;   // server time in ticks; 0 until the main branch is completed
    std::vector<int32_t> completedBranchIDs; // 0 is the main branch
    TutorialVersion tutorialVersion = TutorialVersion::C;

    // Until then the club has a name that its player hasn't chosen.
    bool HasFoundedClub() const { return isFinished || checkpointID != -1 || !completedBranchIDs.empty(); }
    DERIVED_RECORD(TutorialUserData, PlayfabData, version, checkpointID, isFinished, seenScrollingTutorials,
                   seenOptionalTutorials, stadiumDetailsCompleted, tutorialCompletionTimeUTC,
                   completedBranchIDs, tutorialVersion)
};
