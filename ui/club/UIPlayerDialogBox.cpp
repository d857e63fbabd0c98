#include "ui/club/UIPlayerDialogBox.h"

COMPONENT_TYPE(UIPlayerDialogBox)
