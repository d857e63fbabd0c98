#include "ui/match/UIMatchOverviewWidget.h"

COMPONENT_TYPE(UIMatchOverviewWidget)
