#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

class Label;
struct MatchData;
class UICompetitionsData;
class UIMissedResultsFixtureEntry;
class UITeamData;

// Nothing has come of an invitation, or of a match.
class UIRejectedMatchInviteDialogBox : public UIDialogBox {
public:
    COMPONENT(UIRejectedMatchInviteDialogBox, UIDialogBox, competitionsData, teamData, titleLabel,
              descriptionLabel, result)

    Ref<UICompetitionsData> competitionsData;
    Ref<UITeamData> teamData;
    Required<Label> titleLabel;
    Required<Label> descriptionLabel;
    Ref<UIMissedResultsFixtureEntry> result; // if it was played without the user

    static constexpr int32_t noMatchText = 10026002;
    // Without a description it says that nobody has accepted.
    void Show(CompetitionsDatabase::Competition inCompetition, const std::string& inOpponentPlayfabID,
              const std::string& inDescription, int32_t inTitleText = noMatchText,
              const MatchData* inResult = nullptr);

private:
    using UIDialogBox::Show;
};
