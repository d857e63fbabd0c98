/*
 * Offers three values of the store as criteria. Each is tied to a function that fetches the shared
 * record when it is called, so a record that was read again is seen at once.
 */
#include "Code/Criteria/CriteriaTable.h"
#include "data/StoreDesignData.h"
#include "platform/base/ExtensionMethodsUtility.h"

namespace {

using namespace PlayFabInterfaces;

// The index is -1 as long as no cosmetic is chosen, so it is checked before it is used as a
// position in the list.
int32_t StoreCosmeticIndex() {
    const StoreGlobalData& data = StoreGlobalData::Instance();
    const auto& order = data.storeCosmeticOrderList;
    if (!ExtensionMethodsUtility::IsInListScope(order, data.currentStoreCosmeticIndex)) return -1;
    return order[static_cast<size_t>(data.currentStoreCosmeticIndex)];
}

const CriteriaRoots roots({
    {Criteria::StoreIndex, [] { return StoreGlobalData::Instance().currentStoreIndex; }},
    {Criteria::StoreCosmeticIndex, StoreCosmeticIndex},
    {Criteria::StoreCosmeticOverrideIndex,
     [] { return StoreDesignData::Instance().storeCosmeticOverrideIndex; }},
});

}
