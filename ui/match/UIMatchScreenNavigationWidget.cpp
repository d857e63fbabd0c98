#include "ui/match/UIMatchScreenNavigationWidget.h"

COMPONENT_TYPE(UIMatchScreenNavigationWidget)
