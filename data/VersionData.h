#pragma once
// How each released version of the app has to use the live services. Neither record has a shared instance:
// the version check asks TitleData::holder for them.

#include "backend/DesignDataRows.h"
#include "data/TitleData.h"

namespace PlayFabInterfaces {

// By app version, such as "2024.1.2".
struct VersionData : TitleData {
    VersionData();

    OrderedMap<std::string, SpecificVersionData> data;
    DERIVED_RECORD(VersionData, TitleData, data)
};

// The game servers to try when the entry point doesn't answer.
struct ServerFallbackData : TitleData {
    OrderedMap<std::string, ServerFallbackVersionData> data;
    DERIVED_RECORD(ServerFallbackData, TitleData, data)
};

}
