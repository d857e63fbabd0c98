/*
 * Looks features up by name in the switch map; the enum overload converts to a name first.
 */
#include "data/FeatureToggleDesignData.h"

#include "data/DebugUtility.h"

namespace PlayFabInterfaces {

RECORD_TYPE(FeatureToggleDesignData)

bool FeatureToggleDesignData::IsFeatureActive(Features inFeature) const {
    // The debug flag can only switch this feature on, never off.
    if (inFeature == Features::ShowAllBundles && DebugUtility::showAllBundles) return true;
    return IsFeatureActive(NameOf(inFeature));
}

bool FeatureToggleDesignData::IsFeatureActive(std::string_view inName) const {
    auto found = featureToggle.find(inName);
    return found != featureToggle.end() && found->second;
}

}
