#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class UICompetitionsData;
class UITeamData;

// Nothing has come of an invitation, or of a match.
class UIRejectedMatchInviteDialogBox : public UIDialogBox {
public:
    COMPONENT(UIRejectedMatchInviteDialogBox, UIDialogBox, competitionsData, teamData, titleLabel,
              descriptionLabel)

    Ref<UICompetitionsData> competitionsData;
    Ref<UITeamData> teamData;
    Required<Label> titleLabel;
    Required<Label> descriptionLabel;

    static constexpr int32_t noMatchText = 10026002;
    // Without a description it says that nobody has accepted.
    void Show(CompetitionsDatabase::Competition inCompetition, const std::string& inOpponentPlayfabID,
              const std::string& inDescription, int32_t inTitleText = noMatchText);
    // As soon as the player is back at his club.
    static void ShowAtHome(CompetitionsDatabase::Competition inCompetition,
                           const std::string& inOpponentPlayfabID, int32_t inText, int32_t inTitleText);

private:
    using UIDialogBox::Show;
};
