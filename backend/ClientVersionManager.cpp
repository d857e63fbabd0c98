#include "backend/ClientVersionManager.h"

#include "backend/PlayfabUtilities.h"

#include <stdexcept>

ClientVersionManager::Branch ClientVersionManager::GetClientBranch() {
    const std::string& titleID = BackendKit::Get().titleID;
    if (titleID == PlayfabUtilities::PLAYFAB_TITLE_ID_DEV_BRANCH) return Branch::Development;
    if (titleID == PlayfabUtilities::PLAYFAB_TITLE_ID_PRODUCTION_BRANCH) return Branch::Production;
    throw std::logic_error("Title ID is not valid. No branch found.");
}
