#include "ui/competitions/events/EventsScreen.h"

COMPONENT_TYPE(EventsScreen)
