#include "stadium/world/GraphicsManager.h"

COMPONENT_TYPE(GraphicsManager)
