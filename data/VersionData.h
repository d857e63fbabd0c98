#pragma once
// How each released version of the app has to behave against the live services. Neither record has a shared
// instance: who checks the version asks the title data's holder.

#include "backend/DesignDataRows.h"
#include "data/TitleData.h"

namespace PlayFabInterfaces {

// By app version, such as "2024.1.2".
struct VersionData : TitleData {
    VersionData();

    OrderedMap<std::string, SpecificVersionData> data;
    DERIVED_RECORD(VersionData, TitleData, data)
};

// Where the game server's clients turn when its entry point doesn't answer.
struct ServerFallbackData : TitleData {
    OrderedMap<std::string, ServerFallbackVersionData> data;
    DERIVED_RECORD(ServerFallbackData, TitleData, data)
};

}
