/*
 * Registers the component types that concrete screen parts derive from.
 */
#include "ui/framework/UIBase.h"

COMPONENT_TYPE(UIBase)
COMPONENT_TYPE(TutorialBlocker)
COMPONENT_TYPE(HelpEntry)
