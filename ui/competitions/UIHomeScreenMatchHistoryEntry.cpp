#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"

#include "app/UISetters.h"
#include "data/Localisation.h"

COMPONENT_TYPE(UIHomeScreenMatchHistoryEntry)
COMPONENT_TYPE(UIRecentForm)

void UIHomeScreenMatchHistoryEntry::Setup(MatchHistory::Result inResult) {
    constexpr int32_t letterTexts[] = {10004474, 10004473, 10004472};
    GetObject().SetActive(true);
    bool isPlayed = inResult != MatchHistory::Result::Count;
    GameUtility::SetActive(emptyContainer, !isPlayed);
    GameUtility::SetActive(fullContainer, isPlayed);
    if (!isPlayed) return;
    auto index = static_cast<size_t>(inResult);
    GameUtility::SetTextOptional(resultLabel, Localisation::Localise(letterTexts[index]));
    if (backingToColor) backingToColor->SetColour(resultColor.at(index));
}

void UIRecentForm::Setup(const std::vector<MatchHistory::Result>& inResults) {
    size_t shown = std::min(entries.size(), inResults.size());
    for (size_t i = 0; i < entries.size(); i++)
        entries[i]->Setup(i < shown ? inResults[inResults.size() - shown + i] : MatchHistory::Result::Count);
}
