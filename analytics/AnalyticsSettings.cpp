/*
 * Reads the report settings from analytics.json when they are first needed and keeps them until
 * Set replaces them.
 */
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

std::string ProgramFolder() {
    // SDL allocates this text, so it is copied and then freed. It can be null; the file is then
    // looked for in the working directory.
    char* folder = SDL_GetBasePath();
    std::string path = folder ? folder : "";
    SDL_free(folder);
    return path;
}

}

const AnalyticsSettings& AnalyticsSettings::Get() {
    if (!settings) settings = Read(ProgramFolder() + "analytics.json");
    return *settings;
}

AnalyticsSettings AnalyticsSettings::Read(const std::string& inPath) {
    auto file = Files::Read(inPath);
    if (!file) return {};
    try {
        // An empty result and a JsonError both lead to the warning, while a missing file returned
        // silently above.
        if (auto read = FromJsonText<AnalyticsSettings>(AsText(*file), JsonForm::Plain)) return *read;
    } catch (const JsonError&) {
    }
    // Doesn't log the text, because that contains keys.
    Log::Warning("analytics.json can't be read: nothing is reported");
    return {};
}

void AnalyticsSettings::Set(AnalyticsSettings inSettings) { settings = std::move(inSettings); }
