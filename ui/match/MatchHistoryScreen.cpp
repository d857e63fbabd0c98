/*
 * Lists the past matches in which the current account or its club took part. On entering, the
 * history is filtered and each match left over gets a row, which shows the score, the teams and
 * the age of the match, and hides the buttons that have nothing to open. A row keeps its match
 * entry, as its click handlers are registered once at creation and read that entry only when
 * pressed, so a row must be set up before its buttons are used.
 */
#include "ui/match/MatchHistoryScreen.h"

#include "backend/LastLogin.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "match/session/HighlightFileManager.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/match/FrontendHighlightScreen.h"
#include "ui/match/UIMatchHistoryDialogBox.h"

COMPONENT_TYPE(UIMatchHistoryScreenMatchEntry)
COMPONENT_TYPE(MatchHistoryScreen)
COMPONENT_TYPE(UIMatchHistoryButton)

void UIMatchHistoryScreenMatchEntry::Created() {
    GameUtility::AddOnClickListener(watchMatchbutton, [this] { OnWatchMatchButton(); });
    GameUtility::AddOnClickListener(viewMatchStatsButton, [this] { OnViewMatchStatsButton(); });
}

void UIMatchHistoryScreenMatchEntry::Setup(std::shared_ptr<const MatchHistoryEntry> inEntry) {
    mCurrentMatchEntry = std::move(inEntry);
    const MatchHistoryEntry& entry = *mCurrentMatchEntry;
    GetObject().SetActive(true);
    teamScoreLabel->SetText(entry.GetScoreString());
    GameUtility::SetActive(penaltiesResultLabel, entry.penaltiesResult != nullptr);
    GameUtility::SetTextOptional(penaltiesResultLabel, entry.GetPenaltiesText());
    const MatchHistoryEntry::TeamData* teams[] = {entry.homeTeam.get(), entry.awayTeam.get()};
    bool hasStats = true;
    // One side is enough to withhold the figures. With a named home team and a nameless away team,
    // home is drawn from its stored data, away from its ID alone, and the row shows the forfeit
    // container instead of the stats button. Both team pointers must be set, as they are read
    // without a check.
    for (size_t i = 0; i < 2 && i < teamData.size(); i++) {
        if (entry.isForfeit || teams[i]->name.empty()) {
            hasStats = false;
            teamData[i]->Setup(teams[i]->playfabID, i == 0);
        } else {
            teamData[i]->Setup(*teams[i], i == 0);
        }
    }
    GameUtility::SetActive(viewMatchStatsButton, hasStats);
    GameUtility::SetActive(forfeitContainer, !hasStats);
    // A file time that can't be converted falls back to now, which gives an age of about zero.
    DateTime time = DateTime::FromFileTime(entry.matchTimeUTC).value_or(TimeManager::UTCNow());
    GameUtility::SetTextOptional(dateLabel, GetTimeAgoText(TimeManager::UTCNow() - time));
    // The replay of a match that was given up would go on to its end.
    bool canWatch = !entry.isForfeit && App::instance->highlightFileManager->HasHighlight(entry.highlightID);
    GameUtility::SetActive(watchMatchbutton, canWatch);
}

void UIMatchHistoryScreenMatchEntry::OnViewMatchStatsButton() {
    UIManager::instance->dialogBoxManager->GetDialog<UIMatchHistoryDialogBox>()->Show(*mCurrentMatchEntry);
}

void UIMatchHistoryScreenMatchEntry::OnWatchMatchButton() {
    constexpr int32_t tooOldText = 10017534;
    auto replay = App::instance->highlightFileManager->GetHighlight(mCurrentMatchEntry->highlightID);
    // The button was shown because a highlight was listed, but fetching it can still fail. The row
    // then stays, without this button.
    if (!replay) {
        GameUtility::SetActive(watchMatchbutton, false);
        return UISmallInfoDialogBox::Show(Localisation::Localise(tooOldText));
    }
    // The callback holds its own shared pointers, so replay and entry stay alive even if this row
    // is set up for another match.
    UIManager::instance->ChangeScreen<FrontendHighlightScreen>(
        true, [replay, entry = mCurrentMatchEntry](FrontendHighlightScreen& screen) {
            screen.Setup(replay, entry);
        });
}

void MatchHistoryScreen::OnEnter() {
    UIScreen::OnEnter();
    matches->HideAllEntries();
    // Other accounts may have played matches on this device, too. A club that was brought along from one of
    // them is recognised by its name.
    const std::string& own = App::instance->playfabAccountManager->clientPlayfabID;
    const std::string club = BaseGameManager::GetTeam().GetName();
    auto isOwn = [&](const MatchHistoryEntry::TeamData& team) {
        return team.playfabID == own || (team.isPlayerTeam && team.name == club);
    };
    bool isEmpty = true;
    for (const auto& match : App::instance->highlightFileManager->GetHistory()) {
        if (!isOwn(*match->homeTeam) && !isOwn(*match->awayTeam)) continue;
        matches->GetOrCreateNextItem<UIMatchHistoryScreenMatchEntry>()->Setup(match);
        // Cleared only for a row that passed the filter, so a history of other accounts' matches
        // alone still counts as empty.
        isEmpty = false;
    }
    GameUtility::SetActive(emptyContainer, isEmpty);
}

void UIMatchHistoryButton::Created() {
    GetObject().Get<Button>().onClick.ListenAlways(
        [] { UIManager::instance->ChangeScreen<MatchHistoryScreen>(true); });
}
