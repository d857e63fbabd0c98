#include "data/FeatureToggleDesignData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(FeatureToggleDesignData)

bool FeatureToggleDesignData::IsFeatureActive(Features inFeature) const {
    return IsFeatureActive(NameOf(inFeature));
}

bool FeatureToggleDesignData::IsFeatureActive(std::string_view inName) const {
    auto found = featureToggle.find(inName);
    return found != featureToggle.end() && found->second;
}

}
