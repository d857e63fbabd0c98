#include "analytics/AnalyticsSettings.h"

#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"

#include <SDL_filesystem.h>
#include <optional>

RECORD_TYPE(AnalyticsSettings::Environment)
RECORD_TYPE(AnalyticsSettings)

namespace {

std::optional<AnalyticsSettings> settings;

AnalyticsSettings Read() {
    char* program = SDL_GetBasePath();
    std::string path = std::string(program ? program : "") + "analytics.json";
    SDL_free(program);
    auto file = Files::Read(path);
    if (!file) return {};
    try {
        return *FromJsonText<AnalyticsSettings>(AsText(*file), JsonForm::Plain);
    } catch (const JsonError& error) {
        // Without the text: it holds keys.
        Log::Warning("analytics.json can't be read: nothing is reported");
        return {};
    }
}

}

const AnalyticsSettings& AnalyticsSettings::Get() {
    if (!settings) settings = Read();
    return *settings;
}

void AnalyticsSettings::Set(AnalyticsSettings inSettings) { settings = std::move(inSettings); }
