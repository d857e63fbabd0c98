#include "ui/match/UIMatchMenuWidget.h"

COMPONENT_TYPE(UIMatchMenuWidget)
