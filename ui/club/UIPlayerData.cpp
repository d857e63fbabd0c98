#include "ui/club/UIPlayerData.h"

#include "app/UISetters.h"
#include "club/Team.h"
#include "ui/framework/UIColors.h"

COMPONENT_TYPE(UIPlayerData)

void UIPlayerData::Setup(const Footballer& inFootballer) {
    GameUtility::SetTextOptional(fullNameLabels, inFootballer.GetFullName());
    GameUtility::SetTextOptional(lastNameLabel, inFootballer.GetLastName());

    const UIColors& colours = UIColors::Instance();
    constexpr Colour white{1, 1, 1};
    const Team* team = inFootballer.GetTeam();
    Colour primary = team ? team->GetTeamColor(false) : white;
    bool isGoalkeeper = inFootballer.GetData().Prefers(FootballerPosition::GoalKeeper);
    GameUtility::SetColor(teamColorImages, primary);
    GameUtility::SetColor(shirtColorImages, isGoalkeeper ? colours.goalkeeperShirtColor : primary);
    GameUtility::SetColor(collarColorImages, team ? team->GetTeamColor(true) : white);

    if (!portrait || std::exchange(mVisualID, inFootballer.visualDatabaseId) == inFootballer.visualDatabaseId)
        return;
    portrait->SetPicture(colours.unknowFootballerSprite);
    inFootballer.LoadPortrait(
        [view = Ref(*this), id = inFootballer.visualDatabaseId](const Sprite& inPicture) {
            if (view && view->mVisualID == id) view->portrait->SetPicture(inPicture);
        });
}
