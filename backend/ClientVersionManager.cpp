#include "backend/ClientVersionManager.h"

#include "platform/kits/backend/BackendKit.h"

#include <stdexcept>

ClientVersionManager::Branch ClientVersionManager::GetClientBranch() {
    const std::string& titleID = BackendKit::Get().titleID;
    if (titleID == "3A7D1") return Branch::Development;
    if (titleID == "9C6E2") return Branch::Production;
    throw std::logic_error("Title ID is not valid. No branch found.");
}
