/*
 * Writes the result of a shoot-out into a label once both clubs' names are known, in whichever
 * order they arrive.
 */
#include "ui/competitions/PenaltiesText.h"

#include "backend/TeamCacheManager.h"
#include "career/App.h"
#include "club/Team.h"
#include "ui/framework/UISetters.h"

std::shared_ptr<void> ShowPenalties(const MatchData& inMatch, const Ref<Label>& outLabel) {
    GameUtility::SetActive(outLabel, false);
    if (!outLabel || !inMatch.h || !inMatch.h->d) return nullptr;
    auto names = std::make_shared<std::array<std::string, 2>>();
    auto show = [label = outLabel, penalties = inMatch.h->d](const std::array<std::string, 2>& names) {
        // The first name to arrive finds the other still empty and stops here; the second one
        // fills and shows the label.
        if (!label || names[0].empty() || names[1].empty()) return;
        label->SetText(penalties->GetResultText(names[0], names[1]));
        GameUtility::SetActive(label, true);
    };
    const std::string* clubs[] = {&inMatch.x, &inMatch.y};
    // Each callback holds the names weakly: when the caller releases the returned pointer, lock()
    // gives null and a late answer changes nothing.
    for (size_t i = 0; i < 2; i++)
        App::instance->teamCacheManager->RequestTeam(*clubs[i],
                                                     [=, kept = std::weak_ptr(names)](Team& inTeam) {
                                                         auto names = kept.lock();
                                                         if (!names) return;
                                                         names->at(i) = inTeam.GetName();
                                                         show(*names);
                                                     });
    return names;
}
