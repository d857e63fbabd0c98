#include "ui/stadium/StadiumUpgradeScreen.h"

COMPONENT_TYPE(StadiumUpgradeScreen)
