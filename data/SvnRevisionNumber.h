#pragma once

#include <cstdint>

namespace SvnRevisionNumber {

// The source revision of this build; 0 outside a checkout.
extern const int32_t svnRevisionNumber;

}
