/*
 * Supplies the values that store conditions are tested against. The table at the end pairs each
 * criterion with a function that reads the current value when it is asked. The store criteria need
 * a running Game with a store manager, and the one for permanent bundles also needs storeItemID to
 * name a known product.
 */
#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "career/Game.h"
#include "data/StoreDesignData.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "platform/base/ExtensionMethodsUtility.h"

namespace {

using namespace PlayFabInterfaces;

int32_t StoreCosmeticIndex() {
    const StoreGlobalData& data = StoreGlobalData::Instance();
    const auto& order = data.storeCosmeticOrderList;
    // An index outside the list gives -1 instead of reading past its end.
    if (!ExtensionMethodsUtility::IsInListScope(order, data.currentStoreCosmeticIndex)) return -1;
    return order[static_cast<size_t>(data.currentStoreCosmeticIndex)];
}

const StoreManager& GetStore() { return Need(Need(Game::instance).storeManager); }

bool IsPermanentBundle() {
    bool isListed = false; // among those of which one is always offered
    const StoreProduct& product = Need(GetStore().GetStoreProductById(StringVariableParser::storeItemID));
    return StoreDesignData::Instance().IsPermanentBundleVisible(
        product.GetID(), GetStore().GetUserData().ownedBundles, isListed);
}

// StoreIndex adds daysAhead so that conditions can be tried for later days: index 12 with
// daysAhead 2 reads as 14.
const CriteriaRoots roots({
    {Criteria::StoreIndex,
     [] { return StoreGlobalData::Instance().currentStoreIndex + StoreGlobalData::daysAhead; }},
    {Criteria::StoreCosmeticIndex, StoreCosmeticIndex},
    {Criteria::StoreCosmeticOverrideIndex,
     [] { return StoreDesignData::Instance().storeCosmeticOverrideIndex; }},
    {Criteria::IsPermanentBundle, IsPermanentBundle},
    {Criteria::InstallDay, [] { return GetStore().CalculateCohortBundle().installDay; }},
    {Criteria::DSP, [] { return GetStore().CalculateCohortBundle().daysSincePurchase; }},
    {Criteria::TotalRevenue, [] { return GetStore().CalculateCohortBundle().totalRevenue; }},
});

}
