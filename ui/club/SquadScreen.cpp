#include "ui/club/SquadScreen.h"

COMPONENT_TYPE(SquadScreen)
