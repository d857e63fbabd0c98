/*
 * Shows up to six leagues with the highest on top, and slides the club's badge from the row of the
 * previous league to that of the current one. Setup has to come first, since it reads both leagues
 * from the user's record and builds the rows that the rest looks up. Show resets the timer, and
 * Step advances it until it reaches 1, unless SkipMove jumps there. The rows' highlight is set
 * once by Show, and again if the move is skipped.
 */
#include "ui/competitions/UIMidAndPostSeasonLeagueSummaryDialog.h"

#include "career/Game.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueStepEntry)
COMPONENT_TYPE(UIMidAndPostSeasonLeagueSummaryDialog)

void UILeagueStepEntry::Setup(int32_t inLeagueID) {
    mLeagueID = inLeagueID;
    leagueData->Setup(inLeagueID);
}

void UILeagueStepEntry::Light(int32_t inPreviousID, int32_t inCurrentID, float inTime) {
    bool isCurrent = mLeagueID == inCurrentID, isPrevious = mLeagueID == inPreviousID;
    GetObject().Get<Animator>().Play(isCurrent && isPrevious ? "Active_Idle"
                                     : isCurrent             ? "Activeleague"
                                     : isPrevious            ? "PreviouslyActive"
                                                             : "Rest",
                                     inTime);
}

void UIMidAndPostSeasonLeagueSummaryDialog::Setup() {
    constexpr int32_t shownCount = 6, shownBelow = 3;
    const LeagueUserData& record = *Game::instance->leagueManager->GetLeagueData();
    mCurrentLeagueID = record.careerLeagueData->leagueID;
    mPreviousLeagueID = record.previousLeagueID;
    int32_t top = Databases::Get().leaguesDatabase->data.back().ID;
    // The window starts three leagues below the user's, but slides down near the top to stay full,
    // and stops at 0. With a top ID of 9, league 8 gives min(5, 4) = 4, so rows 9 to 4; league 1
    // gives -2, raised to 0, so rows 5 to 0.
    int32_t lowest = std::max(0, std::min(mCurrentLeagueID - shownBelow, top - shownCount + 1));
    mTopShownID = std::min(lowest + shownCount - 1, top);
    tierEntries->HideAllEntries();
    for (int32_t league = mTopShownID; league >= lowest; league--) {
        auto* entry = tierEntries->GetOrCreateNextItem<UILeagueStepEntry>();
        entry->Setup(league);
        entry->GetObject().SetActive(true);
    }
    if (profileData) profileData->Setup(BaseGameManager::GetTeam());
}

void UIMidAndPostSeasonLeagueSummaryDialog::Light(float inTime) {
    for (int32_t i = 0; i < tierEntries->NextIndex(); i++)
        tierEntries->Get<UILeagueStepEntry>(i)->Light(mPreviousLeagueID, mCurrentLeagueID, inTime);
}

void UIMidAndPostSeasonLeagueSummaryDialog::Show() {
    GetObject().SetActive(true);
    // PlaceClub reads the rows' positions and heights, so the layout has to be done before it
    // runs.
    Rectangle::LayOutAll();
    mTimer = 0;
    Light(0);
    PlaceClub(0);
}

void UIMidAndPostSeasonLeagueSummaryDialog::Hide() { GetObject().SetActive(false); }

bool UIMidAndPostSeasonLeagueSummaryDialog::SkipMove() {
    if (mTimer >= 1) return false;
    mTimer = 1;
    Light(1);
    PlaceClub(1);
    return true;
}

// Rows start with the highest league. For a league that isn't shown, the row at that end is used.
void UIMidAndPostSeasonLeagueSummaryDialog::PlaceClub(float inShare) {
    if (!profileData) return;
    auto getRow = [&](int32_t league) -> const Rectangle& {
        int32_t row = std::clamp(mTopShownID - league, 0, tierEntries->NextIndex() - 1);
        return Rectangle::Of(tierEntries->Get<UILeagueStepEntry>(row)->GetObject());
    };
    const Rectangle& top = getRow(mTopShownID);
    float from = getRow(mPreviousLeagueID).LocalPosition().y, to = getRow(mCurrentLeagueID).LocalPosition().y;
    Rectangle& club = Rectangle::Of(profileData->GetObject());
    float middle = (top.Height() - club.Height()) / 2; // of a row, below its upper edge
    // The shift counts from the top row. If the target row lies 100 below it, rows are 100 high
    // and the badge 60, the result is -100 - 20 = -120.
    club.SetShift({0, Maths::Lerp(from, to, inShare) - top.LocalPosition().y - middle});
}

void UIMidAndPostSeasonLeagueSummaryDialog::Step() {
    if (mTimer >= 1) return;
    mTimer += Clock::UnscaledFrameSeconds();
    // The last frame can take the timer past 1, so the share is capped to end exactly on the row.
    PlaceClub(std::min(1.0f, mTimer));
}
