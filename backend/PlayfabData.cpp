#include "backend/PlayfabData.h"

RECORD_TYPE(PlayfabData)
