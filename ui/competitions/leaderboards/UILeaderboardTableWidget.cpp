#include "ui/competitions/leaderboards/UILeaderboardTableWidget.h"

#include "app/UISetters.h"
#include "backend/PlayfabUtilities.h"
#include "platform/kits/backend/BackendKit.h"
#include "ui/framework/SearchScrollController.h"

COMPONENT_TYPE(UILeaderboardTableWidget)

void UILeaderboardTableWidget::SetupLeaderboard() {
    constexpr int32_t mostRows = 100; // as many as the backend hands out at once
    GameUtility::SetActive(loadingContainer, mResults.empty());
    playerLeaderBoardEntry->GetObject().SetActive(false);
    auto ask = [this](const GetLeaderboardRequest& request, auto take) {
        BackendKit::Get().GetLeaderboard(
            request,
            [self = Ref(*this), take](const GetLeaderboardResult& result) {
                if (self) ((*self).*take)(result);
            },
            PlayfabUtilities::OnErrorCallback);
    };
    GetLeaderboardRequest request{
        .statisticName = NameOf(leaderboardType),
        .maxResultsCount = mostRows,
        .profileConstraints = {.avatarUrl = true, .displayName = true, .locations = true, .tags = true}};
    ask(request, &UILeaderboardTableWidget::OnLeaderboardRetrieved);
    request.maxResultsCount = 1;
    request.aroundPlayfabID = "";
    ask(request, &UILeaderboardTableWidget::OnPlayerLeaderBoardEntryRetrieved);
}

void UILeaderboardTableWidget::OnLeaderboardRetrieved(const GetLeaderboardResult& inResult) {
    GameUtility::SetActive(loadingContainer, false);
    mResults = inResult.leaderboard;
    scrollController->Setup(static_cast<int32_t>(mResults.size()), [this](int32_t index, Object& row) {
        row.Get<UILeaderBoardEntry>().Setup(LeaderboardTableEntry{mResults.at(static_cast<size_t>(index))},
                                            leaderboardType);
    });
}

void UILeaderboardTableWidget::OnPlayerLeaderBoardEntryRetrieved(const GetLeaderboardResult& inResult) {
    if (!inResult.leaderboard.empty())
        playerLeaderBoardEntry->Setup(LeaderboardTableEntry{inResult.leaderboard[0]}, leaderboardType);
}
