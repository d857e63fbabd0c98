/*
 * Ties the record of the user's place in the game flow to save data.
 */
#include "backend/GameStateUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(GameStateUserData)
SAVE_DATA_FIELD(gameStateUserData)
