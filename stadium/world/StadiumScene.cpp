#include "stadium/world/StadiumScene.h"

COMPONENT_TYPE(StadiumScene)
