/*
 * Registers the saved types and answers two questions about match cash by searching the saved
 * lists. In an older record with an empty list and a counter of 3, matches 0 to 2 count as
 * claimed.
 */
#include "economy/FreeRewardUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(FreeRewardUserData::ReferralBonusUserData)
RECORD_TYPE(FreeRewardUserData)
SAVE_DATA_FIELD(freeRewardUserData)

// Older records only have a number, which stands for the first ones.
bool FreeRewardUserData::IsMatchCashClaimed(int32_t inMatch) const {
    return matchCashClaimed.empty() ? inMatch < matchCashClaimCounter
                                    : std::ranges::find(matchCashClaimed, inMatch) != matchCashClaimed.end();
}

bool FreeRewardUserData::IsMatchCashOpenForPass(int32_t inMatch) const {
    return std::ranges::find(matchCashWithoutPass, inMatch) != matchCashWithoutPass.end();
}
