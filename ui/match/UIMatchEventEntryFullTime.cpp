#include "ui/match/UIMatchEventEntryFullTime.h"

COMPONENT_TYPE(UIMatchEventEntryFullTime)
