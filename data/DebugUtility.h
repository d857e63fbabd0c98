#pragma once
// Development switches, and the log of failures that were dealt with. Each launch starts from these values;
// the developer menu changes them.

#include <atomic>
#include <cstdint>
#include <exception>
#include <string>
#include <string_view>

namespace DebugUtility {

// The match
inline bool forcePenalties = false;  // a shoot-out whatever the score, and every foul inside the penalty area
inline bool speedUpMatch = false;    // the match clock runs 10 times as fast
inline bool slowDownMatch = false;   // and 10 times slower, after speedUpMatch
inline bool skipMatches = false;     // a match ends as soon as it has started
inline bool enableHighlights = true; // goals are shown again
inline bool enableCrowdBars = true;
inline bool normalizedFormAndNoOutOfPositionPenalties = false;
inline bool simulatingTutorial = false;  // the simulation treats the match as the tutorial's
inline bool matchTestingRunning = false; // an unattended test: missing design data are the built-in ones
inline bool forcePlayHome = false;       // against the AI
inline bool allowReconnecting = true;    // to an interrupted match

// Screens and career
inline bool showAllBundles = false; // in the store
inline bool disableStadiumGeneration = false;
inline bool testingPreRegisterUser = false; // every user counts as registered before the launch
inline bool testNotch = false;              // the screen no longer follows the device's safe area
inline int32_t starsUnlocked = 0;           // above 0: the stars on club emblems

// Whom the makers would take the player for, and since when; -1: as it is.
inline int32_t dspOverride = -1;
inline int32_t totalValueOverride = -1;
inline int32_t installDayOverride = -1;

// Criteria outside a running app, as in tools
inline bool runningCriteriaInEditor = false;

// From the root object's creation until the app quits.
inline std::atomic<bool> isPlaying = false;

// Lines of the log that hold it open no error dialog.
inline constexpr std::string_view HANDLED_EXCEPTION = "[handled]";

// Logs a failure that was caught and dealt with.
void LogExceptionSilent(const std::string& inText);
void LogExceptionSilent(const std::string& inText, const std::exception& inCause);
void LogExceptionSilent(const std::exception& inCause);

}

namespace GameUtility {

// Footballers get generated names and portraits, as if the design data said so.
inline bool localUseGeneratedPersonDataOveride = false;

}
