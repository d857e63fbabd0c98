#include "club/FootballerStats.h"

RECORD_TYPE(FootballerStats)
