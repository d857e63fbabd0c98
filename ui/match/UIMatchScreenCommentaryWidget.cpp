#include "ui/match/UIMatchScreenCommentaryWidget.h"

COMPONENT_TYPE(UIMatchScreenCommentaryWidget)
