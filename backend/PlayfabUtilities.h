#pragma once

#include <string>

namespace PlayfabUtilities {

// By which the backend knows the app: patches of a release share what it stores for them, but on the
// development branch each has its own. Empty for a version without a patch number.
std::string GetVersionForPlayfab();

}
