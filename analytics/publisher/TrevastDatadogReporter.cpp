/*
 * Builds a JSON counter with a description of this library and posts it directly, past the event
 * queue, so that a counter doesn't set off further ones. Nothing is sent without an address in the
 * settings or before Trevast is set up; otherwise the sample rate decides by chance.
 */
#include "analytics/publisher/TrevastDatadogReporter.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/publisher/Trevast.h"
#include "analytics/publisher/TrevastDefaults.h"
#include "platform/base/Http.h"
#include "platform/base/Json.h"
#include "platform/base/Text.h"

#include <cmath>

namespace {

constexpr std::string_view appId = "qztrevast";
constexpr size_t longestTag = 99;

Json ToJson(TrevastDatadogReporter::Tag inTag) {
    return Json::Object{{"tagVal", Text::First(inTag.value, longestTag)},
                        {"tagName", Text::First(inTag.name, longestTag)}};
}

Json DescribeLibrary() {
    auto version = Text::Split(TrevastDefaults::ClientModuleVersion(), ".");
    version.resize(3);
    return Json::Object{
        {"appId", appId},
        {"appVersion", Text::Join(version, ".")},
        {"environment", "production"},
        {"platform", TrevastDefaults::Platform()},
        {"extraTags",
         Json::Array{ToJson({"bundleId", TrevastDefaults::BundleId()}), ToJson({"major", version[0]}),
                     ToJson({"minor", version[1]}), ToJson({"patch", version[2]})}}};
}

}

void TrevastDatadogReporter::SendCounterMetric(std::string_view inEventName, Tag inTag, int64_t inValue,
                                               float inSampleRate) {
    const std::string& address = AnalyticsSettings::Get().healthAddress;
    if (address.empty() || !Trevast::Instance().IsSetup()) return;
    // A rate of 0.25 becomes 25 percent. Rounding keeps a product that falls just below a whole
    // number from losing one percent.
    if (!Trevast::ShouldQueue(static_cast<uint32_t>(std::nearbyint(inSampleRate * 100)))) return;
    // The value isn't scaled up by the rate, which is sent along instead.
    Json::Object instance{{"value", inValue}, {"sample_rate", inSampleRate}};
    if (!inTag.name.empty()) instance.push_back({"tags", Json::Array{ToJson(inTag)}});
    Json counter = Json::Object{{"name", std::string(appId) + "." + std::string(inEventName)},
                                {"type", "counter"},
                                {"instances", Json::Array{std::move(instance)}}};
    Json payload = Json::Object{{"global", DescribeLibrary()}, {"events", Json::Array{std::move(counter)}}};
    std::string body = payload.ToText(Json::Letters::Ascii);
    Http::Send({.address = address,
                .body = Bytes(body.begin(), body.end()),
                .headers = {"Content-Type: text/plain; charset=utf-8"}},
               [](const Http::Answer&) {});
}
