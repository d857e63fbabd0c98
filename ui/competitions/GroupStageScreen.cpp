/*
 * Shows one group of a competition at a time, as a table and a list of matches, and pages between
 * the groups. OnEnter forgets the group chosen before and calls ShowGroups, which loads
 * mGroupsData anew and passes an index on to SetGroup, where both lists are filled. OnUpdate lets
 * MatchFlow call ShowGroups again when fresh results among friends have come in, and the group on
 * view then stays the same. If the screen is part of the match flow, its continue button leads to
 * the next match.
 */
#include "ui/competitions/GroupStageScreen.h"

#include "career/Game.h"
#include "club/Team.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/Shown.h"
#include "ui/competitions/CupScreen.h"
#include "ui/competitions/MatchFlow.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(GroupStageScreen)
SHOWS(CompetitionToLookAt, inCompetition) {
    // Generic, because the same setup has to work for GroupStageScreen and for CupScreen.
    auto setup = [inCompetition](auto& screen) {
        screen.SetupCompetition(inCompetition.competition, inCompetition.leadsToMatch);
    };
    if (inCompetition.hasTable)
        UIManager::instance->ChangeScreen<GroupStageScreen>(inCompetition.canGoBack, setup);
    else
        UIManager::instance->ChangeScreen<CupScreen>(inCompetition.canGoBack, setup);
}

void GroupStageScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(knockoutButton, [this] { GoToCupScreen(); });
    // "Up" is towards the first group. SetGroup ignores an index outside the list, so neither
    // button has to check it here.
    groupUpButton->onClick.ListenAlways([this] { SetGroup(mGroupIndex - 1); });
    groupDownButton->onClick.ListenAlways([this] { SetGroup(mGroupIndex + 1); });
}

UIManager::NavigationResult GroupStageScreen::OnContinueButton() {
    if (!mIsMatchFlow) return UIScreen::OnContinueButton();
    MatchFlow::Continue(mCompetition);
    return UIManager::NavigationResult::HandledByScreen;
}

void GroupStageScreen::OnEnter() {
    UIScreen::OnEnter();
    mCompetition.MakeCurrent();
    // Makes ShowGroups look up the user's own group; otherwise the group of the last visit would
    // open again.
    mGroupIndex = -1;
    ShowGroups();
}

void GroupStageScreen::OnUpdate() {
    UIScreen::OnUpdate();
    MatchFlow::Follow(mCompetition, *this, [this] { ShowGroups(); });
}

void GroupStageScreen::ShowGroups() {
    if (mIsMatchFlow) MatchFlow::Offer(mCompetition);
    if (competitionsData) competitionsData->Setup(mCompetition);
    auto record = Game::instance->leagueManager->GetCompetition(mCompetition);
    auto matches = Game::instance->leagueManager->GetCompetitionSharedData(mCompetition);
    mGroupsData = matches ? matches->groupStagesData : std::vector<std::shared_ptr<LeagueData>>();
    // A league among friends keeps its table outside groupStagesData. It is wrapped as the only
    // group, so that SetGroup can treat it like the others.
    auto league = std::dynamic_pointer_cast<FriendsLeagueSharedData>(matches);
    mIsLeague = league && league->leagueData;
    if (mIsLeague) mGroupsData = {league->leagueData};
    GameUtility::SetActive(groupContainers, !mIsLeague);
    GameUtility::SetActive(fixtureDividers, !mIsLeague);
    GameUtility::SetActive(leagueSpace, mIsLeague);
    if (mGroupsData.empty()) return;
    if (mGroupIndex >= 0) return SetGroup(mGroupIndex);
    // The projection yields the raw pointers, so the groups are compared by address with the one
    // from the record. If none matches, the first group is shown.
    auto own = std::ranges::find(mGroupsData, record->GetPlayerGroupStage(),
                                 [](const auto& group) -> const LeagueData* { return group.get(); });
    SetGroup(own != mGroupsData.end() ? static_cast<int32_t>(own - mGroupsData.begin()) : 0);
}

void GroupStageScreen::SetGroup(int32_t inIndex) {
    constexpr int32_t groupText = 10001405;
    const int32_t placesThatGoOn = mIsLeague ? 1 : 2; // in a league only the champion's
    // Keeps the index valid for mGroupsData. The letter below comes from alphabet.at, which throws
    // from index 26 on, so 26 groups are the limit.
    if (inIndex < 0 || inIndex >= std::ssize(mGroupsData)) return;
    mGroupIndex = inIndex;
    groupLabel->SetText(Localisation::Localise(groupText) + " " + alphabet.at(static_cast<size_t>(inIndex)));
    groupUpButton->SetInteractable(inIndex > 0);
    groupDownButton->SetInteractable(inIndex + 1 < std::ssize(mGroupsData));

    const LeagueData& group = *mGroupsData[static_cast<size_t>(inIndex)];
    auto standings = group.BuildStandingsData({}, {});
    teamEntriesList->HideAllEntries();
    for (int32_t place = 0; place < std::ssize(standings); place++) {
        // SIZE_MAX moves an object to the end of its column. As each row is moved there in turn,
        // the order of these calls is the order on screen: with two places, rows 0 and 1, the
        // divider, then row 2.
        if (place == placesThatGoOn && divider) divider->SetSiblingIndex(SIZE_MAX);
        auto* row = teamEntriesList->GetOrCreateNextItem<UILeagueTeamEntry>();
        row->GetObject().SetSiblingIndex(SIZE_MAX);
        row->Setup(standings[static_cast<size_t>(place)], place, nullptr);
    }
    fixturesGridList->HideAllEntries();
    const std::string& user = BaseGameManager::GetTeam().GetPlayfabID();
    for (const MatchData& match : group.matchData) {
        if (mIsLeague && !match.IsPlayerMatch(user)) continue; // it has hundreds
        auto day = static_cast<size_t>(match.r);
        // True for the first match of each day: with days 0, 0, 1, 1 at indexes 0 and 2. It relies
        // on the matches being sorted by day. The first test keeps [-1] from reading before the
        // start of the vector.
        bool isFirst = &match == group.matchData.data() || match.r != (&match)[-1].r;
        if (!mIsLeague && isFirst && day < fixtureDividers.size() && fixtureDividers[day])
            fixtureDividers[day]->SetSiblingIndex(SIZE_MAX);
        auto* row = fixturesGridList->GetOrCreateNextItem<UIFixtureEntry>();
        row->GetObject().SetSiblingIndex(SIZE_MAX);
        row->Setup(&match, standings, mCompetition);
    }
}

void GroupStageScreen::GoToCupScreen() {
    // The values are copied into the function, so it does not depend on this screen when it runs.
    UIManager::instance->ChangeScreen<CupScreen>(
        false, [kind = mCompetition, isMatchFlow = mIsMatchFlow](CupScreen& screen) {
            screen.SetupCompetition(kind, isMatchFlow);
        });
}
