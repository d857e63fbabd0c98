/*
 * Shows a league with its table and, after a match, moves the user's row from its old place to the
 * new one. Setup fills the parts that depend on the league alone, clears the table, and goes on to
 * the rows only for the active league with a season. ShowTable records in mRows, by place, each
 * row and the place it starts from; AnimateResults turns these into shifts and then builds the
 * table anew. mLeagueID has to be set before SetupUnlocks reads it, and ClearTable has to come
 * before ShowTable, which adds to mRows.
 */
#include "ui/competitions/UILeagueStandingsWIdget.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "platform/base/Clock.h"
#include "platform/ui/Canvas.h"
#include "ui/competitions/StarSeasonTimer.h"
#include "ui/competitions/UICompetitionPrizesDialogBox.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/competitions/UIWelcomeToLeagueDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueStandingsWIdget)

using GameUtility::SetActive;

namespace {

constexpr int32_t superLeague = 5;
constexpr int32_t lastPlaceInSuperLeagueCup = 3; // counted from 0

const std::string& GetUser() { return App::instance->playfabAccountManager->clientPlayfabID; }

bool IsAfterMatch() {
    return Game::instance->gameStateManager->GetState() == GameState::State::MatchSimulationState;
}

}

// Both handlers read mLeagueID on the click, so they follow the league of the latest Setup.
void UILeagueStandingsWIdget::Created() {
    GameUtility::AddOnClickListener(prizesButton, [this] {
        UICompetitionPrizesDialogBox::Show(CompetitionsDatabase::Competition::CareerLeague, mLeagueID);
    });
    GameUtility::AddOnClickListener(menuButton,
                                    [this] { UIWelcomeToLeagueDialogBox::Show(false, mLeagueID); });
}

void UILeagueStandingsWIdget::Setup(Action inOnCompleteAnimation) {
    if (const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry())
        Setup(*league, std::move(inOnCompleteAnimation), true);
}

void UILeagueStandingsWIdget::Setup(const LeagueEntry& inLeague, Action inOnCompleteAnimation,
                                    bool isActiveLeague) {
    const LeagueManager& manager = *Game::instance->leagueManager;
    mLeagueID = inLeague.ID;
    bool isReached = manager.HasReachedLeague(inLeague);
    // Just one of these three groups is shown: for the active league, for one not reached yet, or
    // for one reached but not active.
    SetActive(activeLeagueContainers, isActiveLeague);
    SetActive(inactiveLeagueContainers, !isActiveLeague && !isReached);
    SetActive(reachedStarLeagueContainers, !isActiveLeague && isReached);
    SetActive(autoPromotionContainer, inLeague.promotionCount > 1);
    SetActive(playOffContainer, inLeague.playoffCount > 0);
    SetActive(relegationContainer, inLeague.relegationCount > 0);
    bool isTop = inLeague.ID == Databases::Get().leaguesDatabase->GetTopStarLeague().ID;
    SetActive(championPromotionTutorialContainer,
              inLeague.promotionCount == 1 || (inLeague.isSuperStarLeague && !isTop));
    SetActive(starLeagueTutorialContainer, inLeague.isSuperStarLeague);
    SetActive(leaguePromotionTutorialContainer, inLeague.promotionCount > 1);
    SetActive(leaguePlayoffTutorialContainer, inLeague.playoffCount > 0);
    SetActive(superLeagueTutorialContainer, inLeague.ID == superLeague);
    SetActive(superLeagueCupTutorialContainer, inLeague.ID == superLeague);
    if (competitionData) competitionData->Setup(inLeague);
    if (leagueData) leagueData->Setup(inLeague.ID);
    GameUtility::SetActive(seasonResetContainer, isActiveLeague && inLeague.isSuperStarLeague);
    if (isActiveLeague && seasonResetTimeLabel) CountDownStarSeason({seasonResetTimeLabel});
    SetupUnlocks(isActiveLeague);

    // Cleared before the return below, so that the rows of a league shown earlier don't stay under
    // one without a table. The callback, too, runs only past that return.
    ClearTable();
    const CareerLeagueData* season = manager.GetCareerLeagueData();
    if (!isActiveLeague || !season || !season->leagueData) return;
    ShowPlayed(*season->leagueData);
    ShowTable(*season->leagueData, inLeague, IsAfterMatch());
    // The routine takes the callback and runs it at the end. If the user's place hasn't changed
    // there is nothing to move, and it runs at once.
    if (IsAfterMatch() && mRows.at(static_cast<size_t>(mPlayerPlace)).startPlace != mPlayerPlace)
        StartRoutine(AnimateResults(std::move(inOnCompleteAnimation)));
    else if (inOnCompleteAnimation)
        inOnCompleteAnimation();
}

void UILeagueStandingsWIdget::SetupUnlocks(bool isActiveLeague) {
    constexpr int32_t somePacksText = 10002145, allPacksText = 10002146;
    constexpr int32_t leagueOfAllPacks = 3;
    constexpr size_t somePacks = 3;
    constexpr FootballerPackType packs[] = {FootballerPackType::Basic, FootballerPackType::Premium,
                                            FootballerPackType::Champion, FootballerPackType::Fortune,
                                            FootballerPackType::Platinum};
    if (!unlocksContainer || unlockedPackImages.empty()) return;
    const auto& tables = *Databases::Get().footballerPackDropRateDatabase;
    const auto* basic = Databases::Get().footballerPackDatabase->GetFootballerPack(NameOf(packs[0]));
    if (!basic) return;
    // The basic pack stands for them all: a change in its tier from the league below is what
    // counts as an unlock.
    auto getTier = [&](int32_t league) { return tables.GetFootballerPackTier(basic->dropTable, league); };
    int32_t tier = getTier(mLeagueID);
    bool hasChanged = mLeagueID > 0 && tier != getTier(mLeagueID - 1);
    SetActive(unlocksContainer, hasChanged && !isActiveLeague);
    if (!hasChanged) return;
    bool areAll = mLeagueID == leagueOfAllPacks;
    GameUtility::SetTextOptional(unlockedLabel,
                                 Localisation::Localise(areAll ? allPacksText : somePacksText,
                                                        {.stringValue1 = std::to_string(tier)}));
    for (size_t i = 0; i < unlockedPackImages.size(); i++) {
        // In league 3 the first five images show, in other leagues with a change the first three.
        // Images beyond the list of packs are hidden, which also keeps packs[i] within bounds.
        bool isShown = i < std::size(packs) && (areAll || i < somePacks);
        SetActive(unlockedPackImages[i], isShown);
        if (isShown)
            unlockedPackImages[i]->SetPicture(GameUtility::GetFootballerPackSprite(NameOf(packs[i])));
    }
}

void UILeagueStandingsWIdget::ShowPlayed(const LeagueData& inSeason) {
    constexpr int32_t playedText = 10001484;
    GameUtility::SetTextOptional(
        gamesPlayedLabel,
        Localisation::Localise(playedText, {.intValue1 = inSeason.GetMatchesPlayed(GetUser()),
                                            .intValue2 = inSeason.GetMatchCountPerTeam()}));
}

// Ranks the clubs as they stood a round before the latest results. If the user isn't in that
// table, the result is its size.
int32_t UILeagueStandingsWIdget::GetPlaceBefore(const LeagueData& inSeason) const {
    auto table = inSeason.BuildStandingsData(inSeason.GetLatestRoundWithResults() - 1, GetUser());
    auto own = std::ranges::find(table, GetUser(), &LeagueStandingsEntry::playfabID);
    return static_cast<int32_t>(own - table.begin());
}

void UILeagueStandingsWIdget::ClearTable() {
    // AnimateResults raises the user's row to order 1, and rows are reused, so a leftover order
    // would draw another club on top. This needs mRows, which is emptied last.
    for (const Row& row : mRows)
        if (auto* canvas = row.rectangle->GetObject().Find<Canvas>()) canvas->SetOrder(0);
    teamEntriesList->HideAllEntries();
    dividerList->HideAllEntries();
    mRows.clear();
}

void UILeagueStandingsWIdget::ShowTable(const LeagueData& inSeason, const LeagueEntry& inLeague,
                                        bool inStartOnPrevious) {
    auto table = inSeason.BuildStandingsData({}, GetUser());
    auto own = std::ranges::find(table, GetUser(), &LeagueStandingsEntry::playfabID);
    // The user has to be in the table: otherwise this is one past the last row, and the later
    // mRows.at calls throw.
    mPlayerPlace = static_cast<int32_t>(own - table.begin());
    int32_t before = inStartOnPrevious ? GetPlaceBefore(inSeason) : mPlayerPlace;
    // Only the user's row has moved: those that it has passed make room by one place.
    auto getStart = [&](int32_t place) {
        // Rising from 5 to 2, the user starts at 5, and places 3, 4 and 5 start at 2, 3 and 4.
        // Falling from 2 to 5, places 2, 3 and 4 start at 3, 4 and 5.
        if (place == mPlayerPlace) return before;
        if (place < mPlayerPlace && place >= before) return place + 1;
        if (place > mPlayerPlace && place <= before) return place - 1;
        return place;
    };
    // The champion and the others who are promoted form one group, without a line between them. In the Super
    // League only the champion is set apart.
    auto hasLineAbove = [&](int32_t place) {
        auto above = inLeague.GetPointZone(place - 1), below = inLeague.GetPointZone(place);
        // Ruling out Promotion below drops the line between champion and promoted; ruling it out
        // above, in the Super League, drops the one under the promoted instead.
        return above != below &&
               (inLeague.ID == superLeague ? above : below) != LeaguesDatabase::PointZone::Promotion;
    };
    SetActive(superLeagueCupQualiDivider, inLeague.ID == superLeague);
    for (int32_t place = 0; place < std::ssize(table); place++) {
        if (place > 0 && hasLineAbove(place)) AddLine(*dividerList->GetOrCreateNextItem<Object>());
        auto* row = teamEntriesList->GetOrCreateNextItem<UILeagueTeamEntry>();
        // Moved to the end as it is added, like the lines, so that reused rows and lines follow
        // the order of this loop.
        row->GetObject().SetSiblingIndex(SIZE_MAX);
        row->Setup(table[static_cast<size_t>(place)], place, &inLeague, getStart(place));
        row->SetupPromotionData(table[static_cast<size_t>(place)].playfabID,
                                *Game::instance->leagueManager->GetCareerLeagueData(), table, inLeague);
        // The index in mRows is the place, which Setup, the animation and GetPlayerRow rely on.
        mRows.push_back({Rectangle::Of(row->GetObject()), getStart(place)});
        if (inLeague.ID == superLeague && place == lastPlaceInSuperLeagueCup && superLeagueCupQualiDivider)
            AddLine(*superLeagueCupQualiDivider);
    }
}

void UILeagueStandingsWIdget::AddLine(Object& ioLine) {
    ioLine.SetSiblingIndex(SIZE_MAX);
    ioLine.SetActive(true);
}

Routine UILeagueStandingsWIdget::AnimateResults(Action inOnCompleteAnimation) {
    // The shifts are worked out from the rows' positions, so the new rows have to be laid out
    // first.
    Rectangle::LayOutAll();
    std::vector<float> places;
    for (const Row& row : mRows)
        places.push_back(row.rectangle->LocalPosition().y);
    // At share 0 a row lies at its start place, at 1 on its own. With its own y at 200 and its
    // start at 500, it shifts by 300, by 150 at one half, then by 0.
    auto show = [&](float share) {
        for (size_t i = 0; i < mRows.size(); i++)
            mRows[i].rectangle->SetShift(
                {0, (places[static_cast<size_t>(mRows[i].startPlace)] - places[i]) * (1 - share)});
    };
    // Set before the first wait, or the new order would be seen during the delay.
    show(0);
    co_await RealSeconds(animationDelay);
    // Draws the user's row above those that it passes.
    Object& own = GetPlayerRow()->GetObject();
    auto* canvas = own.Find<Canvas>();
    (canvas ? *canvas : own.Add<Canvas>()).SetOrder(1);
    // Unscaled time keeps the pace the same whatever the game's time scale.
    for (float time = 0; time < animationDuration; time += Clock::UnscaledFrameSeconds()) {
        show(EasingUtility::EaseByType(EasingUtility::Easing::InOutCubic, 0, 1, time / animationDuration));
        co_await NextFrame();
    }
    // The loop ends before share 1 is shown, so this removes what is left of the shift.
    show(1);
    const LeagueManager& manager = *Game::instance->leagueManager;
    ClearTable(); // for the colours of the new zones
    ShowTable(*manager.GetCareerLeagueData()->leagueData, *manager.GetCurrentLeagueDatabaseEntry(), false);
    if (inOnCompleteAnimation) inOnCompleteAnimation();
}

// Null while no table is shown.
Rectangle* UILeagueStandingsWIdget::GetPlayerRow() const {
    return mRows.empty() ? nullptr : mRows.at(static_cast<size_t>(mPlayerPlace)).rectangle.Find();
}
