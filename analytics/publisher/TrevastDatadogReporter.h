#pragma once
// Small sampled counters of how the reports themselves are doing.

#include <cstdint>
#include <string_view>

namespace TrevastDatadogReporter {

struct Tag {
    std::string_view name;
    std::string_view value;
};

// `inSampleRate` is the share of calls that are really sent. The receiver is told of it.
void SendCounterMetric(std::string_view inEventName, Tag inTag, int64_t inValue, float inSampleRate);
inline void SendCounterMetric(std::string_view inEventName, int64_t inValue, float inSampleRate) {
    SendCounterMetric(inEventName, {}, inValue, inSampleRate);
}

}
