#pragma once
// For code that only passes on the name of a cloud function. All names are in backend/AzureFunction.h.

#include "platform/base/Enum.h"

enum class AzureFunction : int32_t;
const EnumType& DescribeEnum(AzureFunction);
