#pragma once
// How a career begins.

#include "server/Career.h"

// Fills a record that has just been made.
void BeginRecord(const RecordType& inType, PlayfabData& outRecord, Career& ioCareer);

// By currency code.
std::map<std::string, int32_t> GetFirstBalances(const Rules& inRules);
