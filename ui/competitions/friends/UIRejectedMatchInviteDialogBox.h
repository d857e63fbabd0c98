#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class UICompetitionsData;
class UITeamData;

// Nothing has come of an invitation.
class UIRejectedMatchInviteDialogBox : public UIDialogBox {
public:
    COMPONENT(UIRejectedMatchInviteDialogBox, UIDialogBox, competitionsData, teamData, titleLabel, descriptionLabel)

    Ref<UICompetitionsData> competitionsData;
    Ref<UITeamData> teamData;
    Required<Label> titleLabel;
    Required<Label> descriptionLabel;

    // Without a description it says that nobody has accepted.
    void Show(CompetitionsDatabase::Competition inCompetition, const std::string& inOpponentPlayfabID,
              const std::string& inDescription);

private:
    using UIDialogBox::Show;
};
