/*
 * Defines the constant here, so that the header doesn't need SOURCE_REVISION.
 */
#include "data/SvnRevisionNumber.h"

const int32_t SvnRevisionNumber::svnRevisionNumber = SOURCE_REVISION;
