/*
 * Defines the component type of ProbeScreen once, outside the shared header.
 */
#include "tests/ui/ScreenFixture.h"

COMPONENT_TYPE(ProbeScreen)
