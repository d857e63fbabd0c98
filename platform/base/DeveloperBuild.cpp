#include "platform/base/DeveloperBuild.h"

// The only file that differs, so that the other build is made in a moment.
const bool isDeveloperBuild = DEVELOPER_BUILD;
