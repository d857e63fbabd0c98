#include "ui/match/UIMatchHistoryDialogBox.h"

#include "backend/TeamCacheManager.h"
#include "career/App.h"
#include "club/Team.h"
#include "match/session/HighlightFileManager.h"
#include "ui/match/UIMatchRecordView.h"

COMPONENT_TYPE(UIMatchHistoryDialogBox)

void UIMatchHistoryDialogBox::Show(const MatchHistoryEntry& inHistoryEntry) {
    UIDialogBox::Show();
    mEntry = std::make_shared<MatchHistoryEntry>(inHistoryEntry);
    // The replay knows what everybody was called and looked like.
    if (auto replay = App::instance->highlightFileManager->GetHighlight(inHistoryEntry.highlightID))
        return record->Show(inHistoryEntry, replay->saveData.MakeTeams());
    record->Show(inHistoryEntry, {});
    RequestTeams();
}

// Without the replay, footballers are looked up in the clubs as they are now, if they are still there.
void UIMatchHistoryDialogBox::RequestTeams() {
    auto teams = std::make_shared<UIMatchRecordView::Teams>();
    const std::string* clubs[] = {&mEntry->homeTeam->playfabID, &mEntry->awayTeam->playfabID};
    for (size_t i = 0; i < std::size(clubs); i++)
        App::instance->teamCacheManager->RequestTeam(
            *clubs[i], [self = Ref(*this), entry = mEntry, teams, i](Team& inTeam) {
                if (!self || self->mEntry != entry) return;
                teams->at(i) = App::instance->teamCacheManager->GetCachedTeam(inTeam.GetPlayfabID());
                self->record->Show(*entry, *teams);
            });
}
