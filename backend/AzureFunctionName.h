#pragma once
// For whoever only passes the name of a cloud function on. All names: backend/AzureFunction.h.

#include "platform/base/Enum.h"

enum class AzureFunction : int32_t;
const EnumType& DescribeEnum(AzureFunction);
