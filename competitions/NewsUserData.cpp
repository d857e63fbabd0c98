/*
 * Answers questions about a news article: whether it has a gift left, what its button's fields are
 * and which translation applies.
 */
#include "competitions/NewsUserData.h"

#include "backend/SaveData.h"
#include "platform/base/Text.h"

RECORD_TYPE(TitleNewsLocalisedData)
RECORD_TYPE(NewsDataEntry)
RECORD_TYPE(ReducedNewsDataEntry)
RECORD_TYPE(NewsUserData)
SAVE_DATA_FIELD(newsUserData)

bool NewsDataEntry::IsClaimable() const {
    using enum NewsActionType;
    return actionType == ClaimCurrencyCompensation || actionType == ClaimFootballerCompensation ||
           actionType == ClaimPackCompensation;
}

bool NewsDataEntry::HasGift(DateTime inNow) const {
    // The tick of expiry is already too late, since the comparison is strict.
    return IsClaimable() && !hasClaimed && (actionExpiryUTC <= 0 || inNow.ticks < actionExpiryUTC);
}

std::string NewsDataEntry::GetActionField(size_t inIndex) const {
    auto fields = Text::Split(actionParameter, "|");
    return inIndex < fields.size() ? fields[inIndex] : "";
}

const TitleNewsLocalisedData* NewsDataEntry::GetLocalisedData(std::string_view inLanguage) const {
    // English comes second, and a translation without title or content is passed over, so a
    // half-filled one falls back to English.
    for (std::string_view language : {inLanguage, std::string_view("English")})
        for (const TitleNewsLocalisedData& texts : localisedData)
            if (texts.language == language && !texts.title.empty() && !texts.content.empty()) return &texts;
    return nullptr;
}
