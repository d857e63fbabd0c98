#include "ui/club/SquadScreen.h"

#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"

COMPONENT_TYPE(SquadScreen)
