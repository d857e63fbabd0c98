#include "data/TitleData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(TitleData)
RECORD_TYPE(GlobalData)

std::shared_ptr<const TitleData> TitleData::GetInstance(const RecordType& inType) {
    if (holder) return holder->GetData(inType);
    return {static_cast<const TitleData*>(inType.create()),
            [&inType](const TitleData* record) { inType.destroy(const_cast<TitleData*>(record)); }};
}

}
