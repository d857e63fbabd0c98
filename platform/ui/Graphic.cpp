#include "platform/ui/Graphic.h"

COMPONENT_TYPE(Graphic)
