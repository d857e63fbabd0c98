#include "backend/PlayfabUtilities.h"

#include "app/AppVersion.h"
#include "backend/ClientVersionManager.h"

std::string PlayfabUtilities::GetVersionForPlayfab() {
    if (ClientVersionManager::GetClientBranch() == ClientVersionManager::Branch::Development)
        return appVersion;
    size_t minor = appVersion.find('.');
    size_t patch = appVersion.find('.', minor + 1);
    return minor == std::string::npos || patch == std::string::npos ? "" : appVersion.substr(0, patch) + ".0";
}
