/*
 * Reads one of a user's stored records by finding the JSON text under the record's class name and
 * parsing it into the caller's pointer.
 */
#include "backend/PlayfabData.h"

#include "data/DebugUtility.h"
#include "platform/base/RecordJson.h"

RECORD_TYPE(PlayfabData)

void ReadUserData(const std::map<std::string, std::string>& inTexts, const ValueType& inPointerType,
                  void* outPointer) {
    inPointerType.clear(outPointer);
    auto text = inTexts.find(std::string(inPointerType.element->record().name));
    if (text == inTexts.end()) return;
    try {
        FromJsonText(text->second, inPointerType, outPointer, JsonForm::Stored);
    } catch (const std::exception& exception) {
        // Parsing may have stopped halfway, so a partly filled record is dropped before the error
        // is logged.
        inPointerType.clear(outPointer);
        DebugUtility::LogExceptionSilent("Failed to parse: " + text->first + ". data:" + text->second,
                                         exception);
    }
}
