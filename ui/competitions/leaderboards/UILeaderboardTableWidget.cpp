/*
 * Fetches a leaderboard from the backend for the chosen toggle and shows it in a scrolling list,
 * with the user's own row apart while it can't be seen in there. Each fetch sends two requests,
 * one for the top rows and one for the user's entry, whose answers may come in either order. mType
 * ties it together: it names the statistic, formats the values and tells which answers are still
 * wanted.
 */
#include "ui/competitions/leaderboards/UILeaderboardTableWidget.h"

#include "backend/PlayfabUtilities.h"
#include "platform/kits/backend/BackendKit.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/SearchScrollController.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeaderboardTableWidget)

void UILeaderboardTableWidget::Created() {
    using enum LeaderboardManager::LeaderboardType;
    constexpr LeaderboardManager::LeaderboardType types[] = {PlayersCash, FootballerGoals, AchievementPoints};
    // Toggles match the types by index, so their order in the scene matters; a surplus on either
    // side is ignored.
    for (size_t i = 0; i < std::min(std::size(types), toggles.size()); i++)
        toggles[i]->onChange.ListenAlways([this, type = types[i]](bool isOn) {
            // The toggle that goes off reports a change too, and choosing the current table again
            // needs no new fetch.
            if (!isOn || type == mType) return;
            mType = type;
            mResults.clear();
            // The list's row callback indexes into mResults, so the list is emptied together with
            // it.
            scrollController->Setup(0, nullptr);
            SetupLeaderboard();
        });
}

void UILeaderboardTableWidget::SetupLeaderboard() {
    constexpr int32_t mostRows = 100; // as many as the backend hands out at once
    // If the same table is shown again, its old rows stay up without the loading sign until the
    // new ones arrive.
    GameUtility::SetActive(loadingContainer, mResults.empty());
    mHasOwn = false;
    auto ask = [this](const GetLeaderboardRequest& request, auto take) {
        BackendKit::Get().GetLeaderboard(
            request,
            [self = Ref(*this), take, type = mType](const GetLeaderboardResult& result) {
                // Drops an answer if the widget is gone or the user has switched tables since, or
                // else goals could end up listed as money.
                if (self && self->mType == type) ((*self).*take)(result);
            },
            PlayfabUtilities::OnErrorCallback);
    };
    GetLeaderboardRequest request{
        .statisticName = NameOf(mType),
        .maxResultsCount = mostRows,
        .profileConstraints = {.avatarUrl = true, .displayName = true, .locations = true, .tags = true}};
    ask(request, &UILeaderboardTableWidget::OnLeaderboardRetrieved);
    // The rest of the request is kept, so the user's row has the same statistic and profile fields
    // as the list.
    request.maxResultsCount = 1;
    request.aroundPlayfabID = "";
    ask(request, &UILeaderboardTableWidget::OnPlayerLeaderBoardEntryRetrieved);
}

void UILeaderboardTableWidget::OnLeaderboardRetrieved(const GetLeaderboardResult& inResult) {
    GameUtility::SetActive(loadingContainer, false);
    // Kept in a member because the list's callback reads the entries by index after this method
    // has returned.
    mResults = inResult.leaderboard;
    scrollController->Setup(static_cast<int32_t>(mResults.size()), [this](int32_t index, Object& row) {
        row.Get<UILeaderBoardEntry>().Setup(LeaderboardTableEntry{mResults.at(static_cast<size_t>(index))},
                                            mType);
    });
}

void UILeaderboardTableWidget::OnPlayerLeaderBoardEntryRetrieved(const GetLeaderboardResult& inResult) {
    // An empty answer means the user has no entry, and the separate row stays hidden.
    mHasOwn = !inResult.leaderboard.empty();
    if (mHasOwn) playerLeaderBoardEntry->Setup(LeaderboardTableEntry{inResult.leaderboard[0]}, mType);
}

void UILeaderboardTableWidget::LateStep() {
    // Searches the visible rows by club ID each time instead of remembering a row, as a row may
    // have been given to another club. The ID is read from the separate row, and mHasOwn keeps
    // that row hidden until it has been filled for this table.
    bool isInSight =
        std::ranges::any_of(scrollController->totalVisibleEntries, [this](const Ref<Object>& row) {
            const auto& entry = row->Get<UILeaderBoardEntry>();
            return entry.GetPlayfabID() == playerLeaderBoardEntry->GetPlayfabID() &&
                   entry.IsInSight(*scrollController->scroll);
        });
    playerLeaderBoardEntry->GetObject().SetActive(mHasOwn && !isInSight);
}
