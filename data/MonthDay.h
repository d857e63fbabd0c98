#pragma once

#include "platform/base/DateTime.h"

#include <string>

namespace Localisation {

// A day without its year, as the current language writes it: 5 March, 5. März, 3月5日.
std::string GetMonthDay(DateTime inTime);

}
