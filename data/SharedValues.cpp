/*
 * Registers the colour and vector records that the header declares.
 */
#include "data/SharedValues.h"

RECORD_TYPE(ColorClass)
RECORD_TYPE(Vector2Class)
RECORD_TYPE(Vector3Class)
