#pragma once
// Records out of answers, and copies of them.

#include "data/DebugUtility.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

#include <memory>
#include <string>

namespace GameUtility {

// The record, list or map in a cloud function's answer; none for "null". What can't be read gives none too,
// or with `logError` is logged and thrown on.
template <class T> std::shared_ptr<T> Deserialize(const std::string& inJsonText, bool logError) {
    try {
        return FromJsonText<T>(inJsonText, JsonForm::Plain);
    } catch (const std::exception& exception) {
        if (!logError) return nullptr;
        DebugUtility::LogExceptionSilent("Serialization Error: " + inJsonText, exception);
        throw;
    }
}

// Shares nothing with the original; none stays none.
template <class T> std::shared_ptr<T> DeepClone(const std::shared_ptr<T>& inRecord) {
    return inRecord ? std::make_shared<T>(DeepCopy(*inRecord)) : nullptr;
}

}
