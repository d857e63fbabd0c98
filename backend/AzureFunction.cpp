/*
 * Defines the names of the AzureFunction values for the whole program.
 */
#include "backend/AzureFunction.h"

ENUM_NAMES(AzureFunction)
