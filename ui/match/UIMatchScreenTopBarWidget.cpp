#include "ui/match/UIMatchScreenTopBarWidget.h"

COMPONENT_TYPE(UIMatchScreenTopBarWidget)
