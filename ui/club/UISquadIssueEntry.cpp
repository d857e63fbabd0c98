/*
 * Shows a footballer's data and picks the text for his issue from a table by type.
 */
#include "ui/club/UISquadIssueEntry.h"

#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UISquadIssueEntry)

void UISquadIssueEntry::Setup(const SquadManager::FootballerPtr& inFootballer,
                              SquadManager::SquadIssueType inIssueType) {
    constexpr int32_t texts[] = {10001636, 10001637, 10001638, 10002061}; // by type
    playerData->Setup(inFootballer);
    auto type = static_cast<size_t>(inIssueType);
    // A type beyond the table leaves the label as it was, so new types need a text here.
    if (type < std::size(texts)) issue->SetText(Localisation::Localise(texts[type]));
}
