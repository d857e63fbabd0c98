/*
 * Registers TutorialUserData as a record type and as a save data field.
 */
#include "app/TutorialUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(TutorialUserData)
SAVE_DATA_FIELD(tutorialUserData)
