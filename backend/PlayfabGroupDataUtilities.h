#pragma once
// Reads data that several users share. Only cloud functions write it.

#include "data/RecordUtility.h"

#include <functional>

namespace PlayfabGroupDataUtilities {

// The value of one key; null if the group has none. It is asked for up to 6 times; after that the user is
// told, and `inOnComplete` is not called.
void GetSharedGroupData(const std::string& inGroupID, const std::string& inKey,
                        std::function<void(const std::string* value)> inOnComplete);

// The record stored under the name of its class; null if there is none.
template <IsRecord T>
void GetSharedGroupData(const std::string& inGroupID, std::function<void(std::shared_ptr<T>)> inOnComplete) {
    GetSharedGroupData(inGroupID, std::string(T::Type().name),
                       [onComplete = std::move(inOnComplete)](const std::string* value) {
                           auto record = value ? GameUtility::Deserialize<T>(*value, true) : nullptr;
                           if (onComplete) onComplete(record);
                       });
}

}
