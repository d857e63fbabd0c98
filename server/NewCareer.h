#pragma once
// How a career begins.

#include "server/Career.h"

// Fills a record that has just been made.
void BeginRecord(const RecordType& inType, PlayfabData& outRecord, Career& ioCareer);

// Whether a stored record has what the cloud functions count on.
bool IsSound(const RecordType& inType, const PlayfabData& inRecord);

// By currency code.
std::map<std::string, int32_t> GetFirstBalances(const Rules& inRules);
