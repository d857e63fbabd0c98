#pragma once

#include "ui/framework/UIDialogBox.h"

class UIMatchRecordView;
struct MatchHistoryEntry;

// All figures of a match that was played on this device.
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
