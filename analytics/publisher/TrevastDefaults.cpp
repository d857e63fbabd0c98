/*
 * Supplies facts about the app and the device, such as platform, version, kind of device and time
 * zone. The advertising id and the tracking setting come through callbacks, as AdvertisingId::Ask
 * answers that way; the rest is returned at once.
 */
#include "analytics/publisher/TrevastDefaults.h"

#include "analytics/publisher/TrevastDatadogReporter.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/kits/AdvertisingId.h"

#include <cmath>
#include <fmt/format.h>

namespace {

constexpr float tabletInches = 7;

void CountDeviceId(const AdvertisingId::Answer& inAnswer) {
    // An id of only zeros, dashes and blanks counts as none. Without an error text it is counted
    // as limited, as is a real id with tracking off; with one, both count as errors.
    bool isValid = inAnswer.id.find_first_not_of(" 0-") != std::string::npos;
    if (isValid && inAnswer.isTrackingEnabled)
        TrevastDatadogReporter::SendCounterMetric("deviceid", {"result", "success"}, 1, 0.1f);
    else if (inAnswer.error.empty())
        TrevastDatadogReporter::SendCounterMetric("deviceid", {"result", "limited"}, 1, 0.25f);
    else
        TrevastDatadogReporter::SendCounterMetric("deviceid", {"result", "error"}, 1, 1);
}

}

std::string TrevastDefaults::Platform() {
    switch (Device::GetPlatform()) {
    case Device::Platform::Android:
        return "android";
    case Device::Platform::IPhone:
        return "ios";
    case Device::Platform::Desktop:
        return "linux";
    }
    return "?";
}

std::string TrevastDefaults::BundleId() { return "com.gorvane.football"; }
std::string TrevastDefaults::VendorId() { return BundleId(); }
std::string TrevastDefaults::ClientModuleVersion() { return "1.0.0.0-cpp"; }
std::string TrevastDefaults::DeviceLanguage() {
    return std::string(Device::LanguageCode(Device::Language()));
}

std::string TrevastDefaults::DeviceType() {
    if (!Device::IsPhone()) return fmt::format("Unknown (platform=\"{}\")", Platform());
    glm::ivec2 size = Device::ScreenSize();
    // The diagonal in inches: 1080 by 2400 pixels at 400 per inch give about 6.6, a phone, and
    // 1600 by 2560 at 320 give about 9.4, a tablet.
    float inches =
        std::hypot(static_cast<float>(size.x), static_cast<float>(size.y)) / Device::PixelsPerInch();
    return inches >= tabletInches ? "Tablet" : "Phone";
}

std::string TrevastDefaults::Timezone() {
    TimeSpan offset = Clock::DeviceOffsetFromUtc();
    // The sign comes from the whole offset, because the hours of minus 30 minutes are 0 and would
    // lose it; the result is GMT-00:30.
    return fmt::format("GMT{}{:02}:{:02}", offset.ticks < 0 ? '-' : '+', std::abs(offset.Hours()),
                       std::abs(offset.Minutes()));
}

void TrevastDefaults::DeviceId(std::function<void(std::string id)> inCallback) {
    AdvertisingId::Ask([callback = std::move(inCallback)](const AdvertisingId::Answer& answer) {
        CountDeviceId(answer);
        if (!answer.error.empty()) Log::Warning(answer.error);
        // On an error the callback is still called, with the error text in place of the id.
        callback(answer.error.empty() ? answer.id : answer.error);
    });
}

void TrevastDefaults::AdvertisingTrackingEnabled(std::function<void(bool isEnabled)> inCallback) {
    AdvertisingId::Ask([callback = std::move(inCallback)](const AdvertisingId::Answer& answer) {
        callback(answer.isTrackingEnabled);
    });
}
