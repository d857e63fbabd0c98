#include "ui/match/UIMatchHistoryDialogBox.h"

#include "app/App.h"
#include "club/Team.h"
#include "match/session/HighlightFileManager.h"
#include "ui/match/UIMatchRecordView.h"

COMPONENT_TYPE(UIMatchHistoryDialogBox)

void UIMatchHistoryDialogBox::Show(const MatchHistoryEntry& inHistoryEntry) {
    UIDialogBox::Show();
    // The replay knows what everybody looked like.
    auto replay = App::instance->highlightFileManager->GetHighlight(inHistoryEntry.highlightID);
    record->Show(inHistoryEntry, replay ? replay->saveData.MakeTeams() : UIMatchRecordView::Teams());
}
