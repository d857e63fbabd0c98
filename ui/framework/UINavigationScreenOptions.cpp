/*
 * Defines the type that the record macro in the struct declares.
 */
#include "ui/framework/UINavigationScreenOptions.h"

RECORD_TYPE(UINavigationScreenOptions)
