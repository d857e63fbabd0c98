#include "ui/competitions/UIMidAndPostSeasonLeagueSummaryDialog.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/Game.h"
#include "app/UISetters.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "platform/base/Clock.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(UILeagueStepEntry)
COMPONENT_TYPE(UIMidAndPostSeasonLeagueSummaryDialog)

void UILeagueStepEntry::Setup(int32_t inLeagueID) {
    mLeagueID = inLeagueID;
    nameLabel->SetText(Localisation::Localise(Databases::Get().leaguesDatabase->GetLeague(inLeagueID)->nameID));
    tierLabel->SetText(std::to_string(inLeagueID + 1));
}

void UILeagueStepEntry::SetCurrent(int32_t inLeagueID) {
    GameUtility::SetActive(currentContainer, mLeagueID == inLeagueID);
}

void UIMidAndPostSeasonLeagueSummaryDialog::Setup() {
    constexpr int32_t shownCount = 5;
    const LeagueUserData& record = *Game::instance->leagueManager->GetLeagueData();
    mCurrentLeagueID = record.careerLeagueData->leagueID;
    int32_t top = Databases::Get().leaguesDatabase->data.back().ID;
    int32_t lowest = std::clamp(mCurrentLeagueID - shownCount / 2, 0, std::max(0, top - shownCount + 1));
    tierEntries->HideAllEntries();
    for (int32_t league = std::min(lowest + shownCount - 1, top); league >= lowest; league--) {
        auto* entry = tierEntries->GetOrCreateNextItem<UILeagueStepEntry>();
        entry->Setup(league);
        entry->GetObject().SetActive(true);
    }
    SetLit(record.previousLeagueID);
}

void UIMidAndPostSeasonLeagueSummaryDialog::SetLit(int32_t inLeagueID) {
    for (int32_t i = 0; i < tierEntries->ItemCount(); i++)
        tierEntries->Get<UILeagueStepEntry>(i)->SetCurrent(inLeagueID);
}

void UIMidAndPostSeasonLeagueSummaryDialog::Show() {
    GetObject().SetActive(true);
    mTimer = 0;
}

void UIMidAndPostSeasonLeagueSummaryDialog::Hide() { GetObject().SetActive(false); }

bool UIMidAndPostSeasonLeagueSummaryDialog::SkipMove() {
    if (mTimer >= 1) return false;
    mTimer = 1;
    SetLit(mCurrentLeagueID);
    return true;
}

void UIMidAndPostSeasonLeagueSummaryDialog::Step() {
    if (mTimer >= 1) return;
    mTimer += Clock::UnscaledFrameSeconds();
    if (mTimer >= 1) SetLit(mCurrentLeagueID);
}
