/*
 * Registers the tutorial progress record and its field in the save data.
 */
#include "backend/TutorialUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(TutorialUserData)
SAVE_DATA_FIELD(tutorialUserData)
