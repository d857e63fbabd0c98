/*
 * Shows match results as coloured letters, one per mark, and a club's recent form as a row of such
 * marks. Result::Count stands for no match and has neither letter nor colour, so Setup returns
 * before looking them up.
 */
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"

#include "data/Localisation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIHomeScreenMatchHistoryEntry)
COMPONENT_TYPE(UIRecentForm)

void UIHomeScreenMatchHistoryEntry::Setup(MatchHistory::Result inResult) {
    GetObject().SetActive(true);
    bool isPlayed = inResult != MatchHistory::Result::Count;
    GameUtility::SetActive(emptyContainer, !isPlayed);
    GameUtility::SetActive(fullContainer, isPlayed);
    if (!isPlayed) return;
    GameUtility::SetTextOptional(resultLabel, GetLetter(inResult));
    if (backingToColor) backingToColor->SetColour(resultColor.at(static_cast<size_t>(inResult)));
}

std::string UIHomeScreenMatchHistoryEntry::GetLetter(MatchHistory::Result inResult) {
    constexpr int32_t texts[] = {10004474, 10004473, 10004472};
    return Localisation::Localise(texts[static_cast<size_t>(inResult)]);
}

void UIRecentForm::Setup(const std::vector<MatchHistory::Result>& inResults) {
    // With five marks and eight results, results 3 to 7 are shown. With three results they fill
    // the first three marks, and the other two are empty.
    size_t shown = std::min(entries.size(), inResults.size());
    for (size_t i = 0; i < entries.size(); i++)
        entries[i]->Setup(i < shown ? inResults[inResults.size() - shown + i] : MatchHistory::Result::Count);
}
