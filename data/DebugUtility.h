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
inline bool slowDownMatch = false;   // the match clock runs 10 times slower; both together cancel out
inline bool skipMatches = false;     // a match ends as soon as it has started
inline bool enableHighlights = true; // goals are replayed
inline bool enableCrowdBars = true;
inline bool normalizedFormAndNoOutOfPositionPenalties = false;
inline bool simulatingTutorial = false;  // the simulation treats the match as the tutorial's
inline bool matchTestingRunning = false; // an unattended test: built-in design data replace missing ones
inline bool forcePlayHome = false;       // in matches against the AI
inline bool allowReconnecting = true;    // to an interrupted match

// Screens and career
inline bool showAllBundles = false; // in the store
inline bool disableStadiumGeneration = false;
inline bool testingPreRegisterUser = false; // every user counts as registered before the launch
inline bool testNotch = false;              // the screen no longer follows the device's safe area
inline int32_t starsUnlocked = 0;           // above 0: the number of stars on club emblems

// Meant to override the user's cohort in the store: days since the last purchase, money spent, days since
// installation; -1: no override. Only the developer menu uses them.
inline int32_t dspOverride = -1;
inline int32_t totalValueOverride = -1;
inline int32_t installDayOverride = -1;

// Whether criteria are evaluated outside a running app, as in tools
inline bool runningCriteriaInEditor = false;

// True from the creation of the App until it quits.
inline std::atomic<bool> isPlaying = false;

// Log lines that contain this text open no error dialog.
inline constexpr std::string_view HANDLED_EXCEPTION = "[handled]";

// Logs a failure that was caught and dealt with.
void LogExceptionSilent(const std::string& inText);
void LogExceptionSilent(const std::string& inText, const std::exception& inCause);
void LogExceptionSilent(const std::exception& inCause);

}

namespace GameUtility {

// Footballers get generated names and portraits, whatever the design data say.
inline bool localUseGeneratedPersonDataOveride = false;

}
