#include "platform/base/DateTime.h"

#include <chrono>
#include <stdexcept>

DateTime::DateTime(int inYear, int inMonth, int inDay, int inHour, int inMinute, int inSecond) {
    using namespace std::chrono;
    year_month_day date{year(inYear), month(static_cast<unsigned>(inMonth)), day(static_cast<unsigned>(inDay))};
    if (!date.ok() || inYear < 1 || inYear > 9999 || inHour < 0 || inHour > 23 || inMinute < 0 || inMinute > 59 ||
        inSecond < 0 || inSecond > 59)
        throw std::out_of_range("There is no such date or time");
    constexpr sys_days start = year_month_day{year(1), month(1), day(1)};
    int64_t days = (sys_days(date) - start).count();
    ticks = days * TimeSpan::ticksPerDay + inHour * TimeSpan::ticksPerHour + inMinute * TimeSpan::ticksPerMinute +
            inSecond * TimeSpan::ticksPerSecond;
}
