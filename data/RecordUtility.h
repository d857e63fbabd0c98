#pragma once
// Reads records from the backend's answers, and copies records.

#include "data/DebugUtility.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

#include <memory>
#include <string>

namespace GameUtility {

// The record, list or map in a cloud function's answer; null for "null". If it can't be read, the result is
// null too, or with `logError` the error is logged and thrown again.
template <class T> std::shared_ptr<T> Deserialize(const std::string& inJsonText, bool logError) {
    try {
        return FromJsonText<T>(inJsonText, JsonForm::Plain);
    } catch (const std::exception& exception) {
        if (!logError) return nullptr;
        DebugUtility::LogExceptionSilent("Serialization Error: " + inJsonText, exception);
        throw;
    }
}

// Shares nothing with the original; null stays null.
template <class T> std::shared_ptr<T> DeepClone(const std::shared_ptr<T>& inRecord) {
    return inRecord ? std::make_shared<T>(DeepCopy(*inRecord)) : nullptr;
}

}
