#pragma once

#include <cstdint>

namespace SvnRevisionNumber {

// Which revision of the source this build was made from; 0 outside a checkout.
extern const int32_t svnRevisionNumber;

}
