/*
 * Fills a dialog with one footballer's card, an optional priced action, a view of his stats at
 * full upgrades and a comparison with a starter. Setup stores the footballer and the options,
 * ShowMaxStats draws the card from them, and SetupComparison picks the rival before the dialog is
 * shown. Later presses come back through ShowMaxStats and ShowComparison, which work on the stored
 * mFootballer, mOptions and mIsComparing.
 */
#include "ui/club/UIPlayerInfoDialogBox.h"

#include "career/Game.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FormationFit.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "economy/FinancesManager.h"
#include "ui/club/UIHoldButton.h"
#include "ui/club/UISquadStatEntry.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlayerInfoDialogBox)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

void UIPlayerInfoDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(compareButtons, [this] { ShowComparison(!mIsComparing); });
    if (!showMaxStatsButton) return;
    showMaxStatsButton->onPress.ListenAlways([this] { ShowMaxStats(true); });
    showMaxStatsButton->onRelease.ListenAlways([this] { ShowMaxStats(false); });
}

void UIPlayerInfoDialogBox::Setup(UIPlayerData::FootballerPtr inFootballer,
                                  const UIFinancesButton::Price& inPrice, Action inAction,
                                  const UIPlayerData::Options& inOptions) {
    mFootballer = std::move(inFootballer);
    mOptions = inOptions;
    mStartingEleven.reset();
    // The card is drawn again at each press of the stats button, when the caller's eleven may be
    // gone, so the options are pointed at the dialog's own copy.
    if (inOptions.startingEleven)
        mOptions.startingEleven = &mStartingEleven.emplace(*inOptions.startingEleven);
    // A negative formationPosition means that the caller chose none; the position in the
    // footballer's record then takes its place, if he has a record.
    if (const auto& record = mFootballer->GetUserData(); record && mOptions.formationPosition < 0)
        mOptions.formationPosition = record->fPosID;
    GameUtility::SetName(titleLabel, mFootballer->GetFullName());

    const FinancesManager& finances = *Game::instance->financesManager;
    SetActive(fakeTopBar, inPrice.influence > 0 || inPrice.superstarTokens > 0);
    SetTextOptional(hcLabel,
                    GameUtility::ConvertToNumberWithCommas(finances.GetBalance(Currency::Influence)));
    SetTextOptional(stLabel,
                    GameUtility::ConvertToNumberWithCommas(finances.GetBalance(Currency::SuperstarToken)));

    bool isSuperstar = mFootballer->IsSuperstar();
    SetActive(showMaxStatsButton, !isSuperstar);
    SetTextOptional(levelLabel, std::to_string(Databases::Get().footballerUpgradeDatabase->GetMaxLevel(
                                    mFootballer->GetData().rarity)));
    // Draws the card for the first time. It also hides maxStatsContainers, so the next line has to
    // come after it to show them for a footballer at his maximum.
    ShowMaxStats(false);
    SetActive(maxStatsContainers, !isSuperstar && mFootballer->IsMaxUpgrade());

    SetupComparison();

    SetActive(actionButton, inAction != nullptr);
    if (actionButton && inAction)
        actionButton->Setup(Localisation::Localise(10002073), inPrice, [self = Ref(*this), inAction] {
            inAction();
            if (self) self->Hide();
        });
    Show();
}

void UIPlayerInfoDialogBox::ShowMaxStats(bool inValue) {
    // The listeners are there from OnStart on, so a press can come before Setup has stored a
    // footballer.
    if (!mFootballer) return;
    SetActive(maxStatsContainers, inValue);
    GameUtility::SetColor(statLabelsToColour, inValue ? maxColour : normalColour);
    mOptions.showMaxStats = inValue;
    playerData->Setup(mFootballer, mOptions);
    // The card has just been filled with other numbers, so the comparison is applied again in the
    // state it was in.
    ShowComparison(mIsComparing);
}

void UIPlayerInfoDialogBox::SetupComparison() {
    const Team& team = BaseGameManager::GetTeam();
    const Formation* formation = team.GetFormation();
    SquadManager::Footballers starters;
    if (formation)
        starters =
            GetStartersInPositions(*formation, team.squadManager, mFootballer->GetData().preferedPosition);
    // He would take the place of the weakest.
    auto starter = std::ranges::min_element(
        starters, {}, [](const auto& each) { return each->GetOverall01(OverallType::Database); });
    // Without a formation, starters is empty and min_element returns its end, so *starter may be
    // read only once this is true. With starters rated 0.71 and 0.64, the second is compared.
    bool isOffered = comparedData && starter != starters.end() &&
                     !team.squadManager.HasFootballer(mFootballer->databaseId);
    if (isOffered) comparedData->Setup(*starter);
    SetActive(compareButtons, isOffered);
    ShowComparison(false);
}

void UIPlayerInfoDialogBox::ShowComparison(bool inValue) {
    mIsComparing = inValue;
    SetActive(compareContainers, true, inValue ? 1 : 0);
    if (!comparedData) return;
    // Entries are paired by index, up to the shorter list: with 6 and 5 entries, the sixth is left
    // as it is.
    size_t count = std::min(playerData->statEntries.size(), comparedData->statEntries.size());
    for (size_t i = 0; i < count; i++) {
        UISquadStatEntry &his = *playerData->statEntries[i], &other = *comparedData->statEntries[i];
        if (inValue)
            UISquadStatEntry::CompareStats(his, other);
        else
            his.SetComparisonBackground(false);
    }
}
