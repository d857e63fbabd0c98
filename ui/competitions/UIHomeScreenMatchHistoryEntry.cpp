#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"

#include "app/UISetters.h"

COMPONENT_TYPE(UIHomeScreenMatchHistoryEntry)
COMPONENT_TYPE(UIRecentForm)

void UIHomeScreenMatchHistoryEntry::Setup(MatchHistory::Result inResult) {
    constexpr std::string_view letters[] = {"L", "D", "W"};
    GetObject().SetActive(true);
    bool isPlayed = inResult != MatchHistory::Result::Count;
    GameUtility::SetActive(emptyContainer, !isPlayed);
    GameUtility::SetActive(fullContainer, isPlayed);
    if (!isPlayed) return;
    auto index = static_cast<size_t>(inResult);
    GameUtility::SetTextOptional(resultLabel, letters[index]);
    if (backingToColor) backingToColor->SetColour(resultColor.at(index));
}

void UIRecentForm::Setup(const std::vector<MatchHistory::Result>& inResults) {
    size_t shown = std::min(entries.size(), inResults.size());
    for (size_t i = 0; i < entries.size(); i++)
        entries[i]->Setup(i < shown ? inResults[inResults.size() - shown + i] : MatchHistory::Result::Count);
}
