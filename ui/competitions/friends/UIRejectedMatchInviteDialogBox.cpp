#include "ui/competitions/friends/UIRejectedMatchInviteDialogBox.h"

#include "app/UISetters.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"

COMPONENT_TYPE(UIRejectedMatchInviteDialogBox)

void UIRejectedMatchInviteDialogBox::Show(CompetitionsDatabase::Competition inCompetition,
                                          const std::string& inOpponentPlayfabID,
                                          const std::string& inDescription, int32_t inTitleText) {
    constexpr int32_t notAcceptedText = 10001384, declinedText = 10001186;
    titleLabel->SetText(Localisation::Localise(inDescription.empty() ? declinedText : inTitleText));
    descriptionLabel->SetText(inDescription.empty() ? Localisation::Localise(notAcceptedText) : inDescription);
    if (competitionsData) competitionsData->Setup(inCompetition);
    if (teamData) teamData->Setup(inOpponentPlayfabID, true);
    Show();
}
