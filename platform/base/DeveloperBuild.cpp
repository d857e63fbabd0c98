#include "platform/base/DeveloperBuild.h"

// The only file that differs between the two builds, so that making the other one takes just a moment.
const bool isDeveloperBuild = DEVELOPER_BUILD;
