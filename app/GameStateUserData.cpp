/*
 * Makes GameStateUserData a record and the save data field gameStateUserData.
 */
#include "app/GameStateUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(GameStateUserData)
SAVE_DATA_FIELD(gameStateUserData)
