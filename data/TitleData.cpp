/*
 * Supplies the record of a class, either from the holder or newly built from its constructor's
 * values.
 */
#include "data/TitleData.h"

#include "data/DebugUtility.h"

namespace PlayFabInterfaces {

RECORD_TYPE(TitleData)
RECORD_TYPE(GlobalData)

std::shared_ptr<const TitleData> TitleData::GetInstance(const RecordType& inType) {
    // A null result or an exception from the holder goes straight to the caller here; only the
    // path for match tests below falls back to built-in values.
    if (holder && !DebugUtility::matchTestingRunning) return holder->GetData(inType);

    // Refers to inType instead of copying it, so the type must outlive every record made here.
    auto destroy = [&inType](const TitleData* record) { inType.destroy(const_cast<TitleData*>(record)); };
    std::shared_ptr<const TitleData> builtIn(static_cast<const TitleData*>(inType.create()), destroy);
    if (!holder) return builtIn;
    try {
        if (auto data = holder->GetData(inType)) return data;
        // Hands the record to the holder, so that other users of the holder get the same values.
        holder->SetData(inType, builtIn);
    } catch (const std::exception&) {
        // Match tests use the built-in values if the backend's text can't be read.
    }
    return builtIn;
}

}
