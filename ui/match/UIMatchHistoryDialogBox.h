#pragma once

#include "ui/framework/UIDialogBox.h"

class UIMatchRecordView;
struct MatchHistoryEntry;

// A match that was played on this device, in all its figures.
class UIMatchHistoryDialogBox : public UIDialogBox {
public:
    COMPONENT(UIMatchHistoryDialogBox, UIDialogBox, record)
    Required<UIMatchRecordView> record;

    using UIDialogBox::Show;
    void Show(const MatchHistoryEntry& inHistoryEntry);

private:
    void RequestTeams();

    std::shared_ptr<const MatchHistoryEntry> mEntry; // that is shown
};
