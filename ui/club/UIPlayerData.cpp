/*
 * Fills whatever parts of a footballer's view a scene holds. The main Setup stores the footballer
 * and the options, then runs its steps in a fixed order: the starting eleven has to be there
 * before the squad containers are chosen, and the formation step settles the slot that the
 * cohesion step reads. A card can be set up again for somebody else, so steps also hide what no
 * longer applies, while mRarity and mVisualID save repeating work for the same colours or face.
 * Step runs apart from this and switches the stat layouts when the shared currentOption changes.
 */
#include "ui/club/UIPlayerData.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/NameGenerator.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FootballersDesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/StoreUserData.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/GameMaths.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Animator.h"
#include "ui/club/UICardColors.h"
#include "ui/club/UIFlags.h"
#include "ui/club/UIFootballerUpgradeWidget.h"
#include "ui/club/UIFootballerWidgets.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UIPortraitWidget.h"
#include "ui/club/UISquadStatEntry.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlayerData)
RECORD_TYPE(UIPlayerData::ContainerArray)
RECORD_TYPE(UIPlayerData::PlayerPositionData)
RECORD_TYPE(UIPlayerData::ActiveCohesionData)

using namespace PlayFabInterfaces;
using GameUtility::ForEach;
using GameUtility::SetActive;
using GameUtility::SetColor;
using GameUtility::SetTextOptional;

namespace {

constexpr Colour white{1, 1, 1};

// Null until there is a game with a player in it, so callers have to test the result.
Team* FindPlayerTeam() {
    return Game::instance && Game::instance->player ? Game::instance->player->GetTeam() : nullptr;
}

// A negative index turns into a huge size_t, so at() throws for it just as for one past the end.
template <class List> const auto& At(const List& inList, int32_t inIndex) {
    return inList.at(static_cast<size_t>(inIndex));
}

}

// Set-up

void UIPlayerData::Setup(const FootballerDatabaseEntry& inDataEntry) {
    // Takes the overload with default options. The card's own pointer keeps the new footballer
    // alive after this call.
    Setup(std::make_shared<Footballer>(inDataEntry, inDataEntry.id)); // always with the same face
}

void UIPlayerData::Setup(FootballerPtr inFootballer, const Options& inOptions) {
    SwapStatLayouts();
    // Thrown before mFootballer is replaced, so after a null the card still has the footballer it
    // had.
    if (!inFootballer) throw std::invalid_argument("UIPlayerData given a null footballer.");
    mFootballer = std::move(inFootballer);
    // Only the pointer is kept, so a formation from the options has to live as long as the card
    // uses it. The positions and the eleven are copied.
    mFormation = inOptions.formation;
    mFormationPosition = inOptions.formationPosition;
    // Noted now, because SetupFormation may fill mFormation with a default, and then the two cases
    // could no longer be told apart.
    mIsFormationGiven = mFormation != nullptr;
    // True only if the caller gave neither a formation nor a slot. With a slot of 4 and no
    // formation it is false, and the club's formation counts in SetupCohesion.
    mIgnoreFormation = !mFormation && mFormationPosition < 0;
    mPositions = inOptions.positions;
    const Team* team = mFootballer->GetTeam();
    if (inOptions.startingEleven)
        mStartingEleven = *inOptions.startingEleven;
    else
        mStartingEleven = team ? team->squadManager.GetStartingEleven() : SquadManager::Eleven();

    SetupContainers();
    SetupPersonalDetails();
    SetupMatchRatings();
    SetupFormation();
    // A superstar can't be upgraded.
    bool showMaxStats = inOptions.showMaxStats && !mFootballer->IsSuperstar();
    SetupStats(showMaxStats);
    SetupOverallRating(showMaxStats);
    SetupProState();
    SetupSuperstarState();
    SetupUpgrade(showMaxStats);
    if (const auto& record = mFootballer->GetUserData())
        SetContainersActive(fitnessContainers, Number(record->fitness));
    SetupCohesion();
    UpdateUIPlayerData();
    SetupHistory();
    SetupMatchDetails();
}

// Where cards show no kits, the two layouts swap their second containers.
void UIPlayerData::SwapStatLayouts() {
    // The swap may happen only once for a card, since a second one would undo the first.
    if (mHasSwappedStats ||
        FeatureToggleDesignData::Instance().IsFeatureActive(FeatureToggleDesignData::Features::UsePlayerKit))
        return;
    mHasSwappedStats = true;
    if (option1StatsContainers.size() == 2 && option2StatsContainers.size() == 2)
        std::swap(option1StatsContainers[1], option2StatsContainers[1]);
    // The containers have changed sides, so the next Step has to apply the option again even if it
    // is the same.
    mShownOption.reset();
}

// Goes by the positions he prefers, not by his slot: an outfield player who is put in goal still
// gets the outfield view.
bool UIPlayerData::IsGoalkeeper() const {
    return mFootballer->GetData().Prefers(FootballerPosition::GoalKeeper);
}

void UIPlayerData::SetupContainers() {
    using enum FootballerPosition;
    const FootballerDatabaseEntry& data = mFootballer->GetData();
    SetActive(goalkeeperContainer, IsGoalkeeper());
    SetActive(outfieldContainer, !IsGoalkeeper());
    // One match is enough, so somebody who prefers both defence and attack is marked as a defender
    // too.
    bool isDefender = std::ranges::any_of(
        std::initializer_list{Defender, DefenderCentre, DefenderLeft, DefenderRight, DefensiveMidfielder},
        [&](FootballerPosition position) { return data.Prefers(position); });
    SetActive(isDefenderContainer, isDefender);

    // Asks the squad of the player's team by database id, whichever team the footballer on the
    // card belongs to.
    const Team* playerTeam = FindPlayerTeam();
    SetActive(isNewFootballerContainers,
              playerTeam && playerTeam->squadManager.IsNewFootballer(mFootballer->databaseId) &&
                  !uiServices.isTutorialShowing());
    SetActive(isSuperstarContainers, mFootballer->IsSuperstar());
    SetActive(notSuperstarContainers, !mFootballer->IsSuperstar());
    SetActive(isLegendContainers, mFootballer->IsLegend());
    SetActive(notLegendContainers, !mFootballer->IsLegend());

    using SquadList = SquadManager::SquadList;
    // Count stands for no list. It equals none of the three below, so a footballer of another team
    // has all three kinds of container hidden.
    SquadList list = SquadList::Count;
    if (const Team* team = mFootballer->GetTeam(); team && team->isPlayerTeam) {
        // The card's eleven is asked before the squad's own list. With an eleven from the options,
        // a substitute who is in it shows as a starter.
        bool starts = ExtensionMethodsUtility::ContainsElement(mStartingEleven, mFootballer);
        list =
            starts ? SquadList::StartingEleven : team->squadManager.GetFootballerSquadList(mFootballer.get());
    }
    SetActive(isStartingElevenContainers, list == SquadList::StartingEleven);
    SetActive(isSubContainers, list == SquadList::Substitutes);
    SetActive(isReserveContainers, list == SquadList::Reserves);
}

void UIPlayerData::SetupPersonalDetails() {
    const FootballerVisualsDatabaseEntry& visuals = mFootballer->GetVisualData();
    if (const auto& record = mFootballer->GetUserData())
        SetTextOptional(shirtNumber, std::to_string(record->shirt));
    SetTextOptional(fullNameLabels, mFootballer->GetFullName());
    SetTextOptional(firstNameLabel, mFootballer->GetFirstName());
    SetTextOptional(lastNameLabel, mFootballer->GetLastName());
    GameUtility::SetSpriteOptional(flag, UIFlags::Instance().GetFlag(visuals.country));

    const Team* team = mFootballer->GetTeam();
    SetActive(isCaptainContainers, team && team->GetCaptainID() == mFootballer->databaseId);
    Colour primary = team ? team->GetTeamColor(false) : white;
    Colour secondary = team ? team->GetTeamColor(true) : white;
    SetColor(teamColorImages, primary);
    SetColor(shirtColorImages, IsGoalkeeper() ? UIColors::Instance().goalkeeperShirtColor : primary);
    SetColor(collarColorImages, secondary);
    if (kitMaker && team) {
        const auto& store = team->data->storeUserData;
        kitMaker->Setup(team->data->teamCustomisationUserData.get(), team->IsHomeTeam(),
                        store && store->isVIPpassActive);
    }

    SetupPortrait(primary, secondary);
    // Has to come after SetupPortrait, which turns on either the portrait or the widget; the other
    // way round, the face would appear again beside the kit.
    if (!usePlayerKit) return;
    SetActive(goalkeeperKit, IsGoalkeeper());
    SetActive(kitMaker, !IsGoalkeeper());
    SetActive(portraitWidget, false);
    SetActive(portrait, false);
}

void UIPlayerData::SetupPortrait(Colour inPrimary, Colour inSecondary) {
    bool isGenerated = NameGenerator::IsUsed();
    SetActive(portrait, !isGenerated);
    SetActive(portraitWidget, isGenerated);
    if (isGenerated) {
        if (portraitWidget)
            portraitWidget->SetupPortrait(*mFootballer, UIPortraitWidget::PersonType::Footballer,
                                          mFootballer->GetTeam() != nullptr, inPrimary, inSecondary);
        return;
    }
    // The exchange stores the new id and returns the old one. If they are equal, this face was
    // already asked for and nothing is loaded again. Without a portrait the exchange isn't
    // reached, so mVisualID stays as it was.
    if (!portrait || std::exchange(mVisualID, mFootballer->visualDatabaseId) == mFootballer->visualDatabaseId)
        return;
    // Replaces the previous footballer's face until the new picture arrives.
    portrait->SetPicture(UIColors::Instance().unknowFootballerSprite);
    mFootballer->LoadPortrait([view = Ref(*this), id = mVisualID](const Sprite& inPicture) {
        // The card may have moved on by now. If picture 7 arrives after a set-up with picture 9,
        // mVisualID is 9 and the late picture is dropped.
        if (view && view->mVisualID == id) view->portrait->SetPicture(inPicture);
    });
}

// His average rating in recent matches
void UIPlayerData::SetupMatchRatings() {
    if (!matchRatingContainer) return;
    const auto& record = mFootballer->GetUserData();
    float average = record ? record->GetAverageRating() : 0;
    int32_t star = -1;
    // An average of zero means that there are no ratings, and star stays -1. Otherwise it counts
    // the thresholds reached: 4.2 gives 0, 7.3 passes 5 and 6 and gives 2, which is Star3. The
    // last threshold lies just under 10, so that a rounding error doesn't cost a perfect average
    // its fifth star.
    if (!GameUtility::ApproximatelyZero(average)) {
        star = 0;
        for (float from : {5.0f, 6.0f, 8.0f, 10.0f - 1e-5f})
            if (average >= from) star++;
    }
    ShowStar(star);
}

// An index of 0 also brings up the very poor objects. For -1 the container is hidden and
// matchRatings is left alone.
void UIPlayerData::ShowStar(int32_t inIndex) {
    SetActive(matchRatingContainer, inIndex >= 0);
    SetActive(matchRatingsVeryPoorArray, inIndex == 0);
    if (inIndex >= 0) SetActive(matchRatings, true, inIndex);
}

// Needs a footballer with a team, which SetupFormation checks before it calls this. Returns -1 if
// he fills none of the formation's slots.
int32_t UIPlayerData::FindSlot(const Formation& inFormation) const {
    int32_t slot = -1;
    const SquadManager& squad = mFootballer->GetTeam()->squadManager;
    for (int32_t i = 0; i < static_cast<int32_t>(inFormation.positionData.size()); i++)
        if (squad.GetFootballerWithFormationPositionID(i) == mFootballer) slot = i;
    return slot;
}

void UIPlayerData::SetupFormation() {
    if (const Team* team = mFootballer->GetTeam()) {
        // The order matters: the slot is looked up in the formation, and the test for being out of
        // position needs both. Values from the options are kept. If FindSlot finds nothing, the
        // slot stays -1 and he isn't marked as out of position.
        if (!mFormation) mFormation = team->GetFormation();
        if (mFormation && mFormationPosition < 0) mFormationPosition = FindSlot(*mFormation);
        SetActive(outOfPositionContainers,
                  mFormation && mFormationPosition >= 0 &&
                      IsOutOfPosition(*mFormation, mFootballer.get(), mFormationPosition));
    } else {
        SetActive(outOfPositionContainers, false);
        // Somebody without a team has his positions sorted for the formation of the player's team,
        // if there is one.
        const Team* playerTeam = FindPlayerTeam();
        mFormation = playerTeam ? playerTeam->GetFormation() : nullptr;
    }

    // Positions from the options win. Whichever source is used has to name at least one position,
    // or at(0) below throws.
    if (mPositions.empty())
        mPositions = mFormation ? mFootballer->GetSortedPositions(*mFormation)
                                : mFootballer->GetData().preferedPosition;
    SetTextOptional(positionLabels, Footballer::GetFootballerPositionShortHand(mPositions.at(0)));
    for (size_t i = 0; i < playerPositionData.size(); i++) {
        const PlayerPositionData& entry = playerPositionData[i];
        // With three entries and two positions, the third entry is hidden and its texts are left
        // as they were.
        SetActive(entry.playerPositionContainers, i < mPositions.size());
        if (i >= mPositions.size()) continue;
        SetTextOptional(entry.playerPosition, Footballer::GetFootballerPositionShortHand(mPositions[i]));
        SetTextOptional(entry.playerPositionLongText, mPositions[i]);
        Colour colour = At(UIColors::Instance().footballerPositionColors, Number(mPositions[i]));
        SetColor(entry.playerPositionBacking, colour);
        // The text is matched to the backing's colour for contrast. A label without a backing
        // keeps the colour it has in the scene.
        if (!entry.playerPositionBacking.empty())
            SetColor(entry.playerPosition, UIColors::GetLightOrDarkColor(colour));
    }
}

void UIPlayerData::SetupStats(bool inShowMaxStats) {
    using Stats = FootballerStats;
    constexpr int32_t shown = 5; // the sixth is shown nowhere
    for (int32_t i = 0; i < shown; i++) {
        // The same number is read as an outfield stat and as a goalkeeper stat, so one row of
        // widgets serves both kinds of footballer.
        auto outfieldStat = static_cast<Stats::TopLevelStat>(i);
        auto goalkeeperStat = static_cast<Stats::GoalkeeperTopLevelStat>(i);
        auto place = static_cast<size_t>(i);
        if (place < statsScreenWidgets.size() && statsScreenWidgets[place]) {
            if (IsGoalkeeper())
                statsScreenWidgets[place]->SetupGoalkeeper(goalkeeperStat, *mFootballer, inShowMaxStats);
            else
                statsScreenWidgets[place]->SetupOutfieldPlayer(outfieldStat, *mFootballer, inShowMaxStats);
        }
        if (place < statEntries.size() && statEntries[place]) {
            if (IsGoalkeeper())
                statEntries[place]->Setup(outfieldStat, goalkeeperStat, *mFootballer, true, inShowMaxStats);
            else
                statEntries[place]->Setup(outfieldStat, *mFootballer, true, inShowMaxStats);
            SetActive(statEntries[place], true);
        }
    }
    // A goalkeeper gets -1, which is the index of no container.
    SetActive(higherStatContainers, true, IsGoalkeeper() ? -1 : Number(mFootballer->GetHigherStat()));
}

void UIPlayerData::SetupOverallRating(bool inShowMaxStats) {
    int32_t overall =
        inShowMaxStats ? mFootballer->GetMaxOverallForUI() : mFootballer->GetOverallForUI(showOverallType);
    if (overallQualityStat)
        overallQualityStat->Setup(FootballerStats::Stat::Overall, *mFootballer, true, inShowMaxStats);
    SetTextOptional(overallQualityLabels, std::to_string(overall));

    const FootballerDatabaseEntry& data = mFootballer->GetData();
    bool isSuperstar = mFootballer->IsSuperstar();
    // A superstar keeps the rarity and tier of his data. For others both follow from the overall
    // on the card, so with showMaxStats the colours are those of the upgraded footballer.
    Rarity rarity = isSuperstar ? data.rarity : GetRarityForOvr(static_cast<float>(overall));
    PackTier tier = isSuperstar ? data.packTier : GetPackTierForOVR(static_cast<float>(overall));
    SetTextOptional(rarityLabel, Footballer::GetFootballerTierRarityString(data.packTier));
    if (cardColors) cardColors->Setup(tier, data.packTier, false, mFootballer->IsProFootballer());
    // Stores the new rarity and compares the old one, so colours are set only on a change. mRarity
    // starts as Count, which makes the first set-up count as a change.
    if (std::exchange(mRarity, rarity) != rarity) {
        const UIColors& colours = UIColors::Instance();
        SetColor(overallQualityLabelColors, At(colours.cardLabelRarityColors, Number(rarity)));
        SetColor(overallQualityBackings, At(colours.cardBackingRarityColors, Number(rarity)));
        SetContainersActive(rarityBackings, Number(rarity));
    }

    const FootballerGlobalData& month = FootballerGlobalData::Instance();
    SetActive(monthlyStatBoostContainers,
              ExtensionMethodsUtility::ContainsElement(month.footballersBoosted, mFootballer->databaseId));
    SetTextOptional(monthlyStatAmountLabels,
                    GameUtility::GetIntStringWithSign(static_cast<float>(month.monthlyOverallBoost)));
    // Read once, so that the next month and the time left until it are reckoned from the same
    // moment, even if the month turns meanwhile.
    DateTime now = TimeManager::UTCNow();
    if (Game::instance && !monthlyStatTimeRemainingLabels.empty())
        GameUtility::AutoUpdateTimer(GameUtility::GetNextMonth(now) - now, nullptr,
                                     GameUtility::GetShortTimeSpanString, monthlyStatTimeRemainingLabels);
}

void UIPlayerData::SetupProState() {
    const auto& record = mFootballer->GetUserData();
    // Somebody without user data counts as locked, and so gets the images for the inactive state.
    ProState state = record ? record->pState : ProState::Locked;
    bool isActive = state == ProState::Active;
    SetContainersActive(proContainers, Number(state));
    SetActive(proContainersToTurnOff, !isActive);
    GameUtility::SetEnabled(proActiveImagesOn, isActive);
    GameUtility::SetEnabled(proNotActiveImagesOn, !isActive);
}

void UIPlayerData::SetupSuperstarState() {
    SetActive(superstarContractExpiringContainers, false); // the card may have been a superstar's
    if (!mFootballer->IsSuperstar()) return;
    const DesignData& design = DesignData::Instance();
    const auto& record = mFootballer->GetUserData();
    // Without user data the card shows the length of contract that a transfer would bring.
    int32_t matches = record ? record->rContract : design.superstarContractsFromTransfer;
    SetTextOptional(superstarRemainingContract, std::to_string(matches));
    // Only exactly 1 takes the first text; 0 takes the same one as 2 or more.
    SetTextOptional(
        superstarRemainingContractLong,
        fmt::format("{} {}", matches, Localisation::Localise(matches == 1 ? 10001168 : 10001290)));
    // The limit itself is included: with a warning at 3, three matches left show it and four
    // don't.
    SetActive(superstarContractExpiringContainers, design.superstarContractMatchesWarning >= matches);
}

void UIPlayerData::SetupUpgrade(bool inShowMaxStats) {
    ForEach(upgradeWidgets,
            [&](UIFootballerUpgradeWidget& widget) { widget.Setup(mFootballer, inShowMaxStats); });
    const auto& record = mFootballer->GetUserData();
    // The widgets above are set up even without user data. An empty list has to stop here, because
    // the clamp below would get an upper bound of -1.
    if (!record || upgradeLevelBackings.empty()) return;
    int32_t highest = Databases::Get().footballerUpgradeDatabase->GetMaxLevel(mFootballer->GetData().rarity);
    // A rarity without upgrade levels counts as fully upgraded, which also avoids dividing by
    // zero.
    float level =
        inShowMaxStats || highest <= 0 ? 1 : static_cast<float>(record->uLvl) / static_cast<float>(highest);
    auto count = static_cast<int32_t>(upgradeLevelBackings.size());
    // With 5 backings, level 3 of 10 gives 0.3 * 5 = 1.5 and so index 1. Level 10 of 10 gives 5,
    // which the clamp brings back to 4, the last one.
    SetContainersActive(
        upgradeLevelBackings,
        std::clamp(static_cast<int32_t>(std::floor(level * static_cast<float>(count))), 0, count - 1));
}

void UIPlayerData::SetupCohesion() {
    // Left and Right are used as indices, so the list is read only if it holds both sides.
    if (cohesionContainers.size() == 2) {
        const Team* team = mFootballer->GetTeam();
        bool isCaptain = team && team->GetCaptainID() == mFootballer->databaseId;
        // A captain shows both sides whether he has that cohesion or not, and a goalkeeper shows
        // neither.
        for (Cohesion side : {Cohesion::Left, Cohesion::Right})
            SetActive(At(cohesionContainers, Number(side)).gameObjects,
                      !IsGoalkeeper() && (isCaptain || mFootballer->HasCohesion(side)));
        // Dimmed only if the caller placed him by a formation or a slot. A card set up with
        // neither stays at full strength, even if his club plays him out of position.
        bool isFaint = !mIgnoreFormation && mFormation && mFormationPosition >= 0 &&
                       IsOutOfPosition(*mFormation, mFootballer.get(), mFormationPosition);
        GameUtility::SetCanvasGroupAlpha(cohesionCanvas, isFaint ? 0.2f : 1);
    }

    // If a condition below fails, links stays as it was created. The loop runs regardless, so
    // links shown for an earlier footballer don't remain.
    CohesionData links;
    Team* team = mFootballer->GetTeam();
    if (showActiveCohesion && activeCohesionData.size() == 2 && team && mFormation &&
        mFormationPosition >= 0 && !IsGoalkeeper())
        links = team->squadManager.GetCohesionData(*mFootballer, *mFormation, mFormationPosition,
                                                   mStartingEleven, -1);
    for (size_t i = 0; i < activeCohesionData.size(); i++) {
        bool isLinked = i == 0 ? links.leftFootballer != nullptr : links.rightFootballer != nullptr;
        SetActive(activeCohesionData[i].activeCohesionContainers, isLinked);
        SetActive(activeCohesionData[i].whenActiveDisableTheseContainers, !isLinked);
    }
}

void UIPlayerData::UpdateUIPlayerData() {
    // This can be called from outside at any time, also before the first Setup.
    if (!mFootballer) return;
    SetContainersActive(trainingStateContainers, Number(mFootballer->GetTrainingState()));
    GameUtility::SetImageFillAmount(trainingFillImage, mFootballer->GetTrainingProgress());
}

void UIPlayerData::SetupHistory() {
    if (!mFootballer->GetUserData()) return;
    bool isAnyShown = false;
    // Labels and containers may differ in number. With 6 labels and 4 containers the loop runs to
    // 6, and the last two rounds set only labels. HistoryStat::Count caps it, so surplus fields in
    // a scene are ignored.
    auto count = std::max(allTimeHistoryStats.size(), allTimeHistoryStatsContainers.size());
    for (size_t i = 0; i < std::min(count, static_cast<size_t>(Number(HistoryStat::Count))); i++) {
        auto stat = static_cast<HistoryStat>(i);
        float value = mFootballer->GetAllTimeHistoryStat(stat);
        if (i < allTimeHistoryStats.size())
            SetTextOptional(allTimeHistoryStats[i],
                            GameUtility::ToLanguage(Numbers::Format(value, "#,##0.##")));
        if (i >= allTimeHistoryStatsContainers.size()) continue;
        // Records of zero are hidden, and saves are shown only for a goalkeeper.
        bool isShown = value > 0 && (stat != HistoryStat::GoalKeeperSaves || IsGoalkeeper());
        SetActive(allTimeHistoryStatsContainers[i], isShown);
        isAnyShown |= isShown;
    }
    // If no container is shown, what surrounds them goes as well.
    GameUtility::SetActiveParent(allTimeHistoryStatsContainers, isAnyShown);
}

// Helpers for other classes

void UIPlayerData::PulseCohesion(Cohesion inCohesion) {
    // A scene may leave the links out, and the call then does nothing. If it has them, it needs
    // both sides, as At throws for a missing one.
    if (!mFootballer || !mFootballer->GetTeam() || activeCohesionData.empty()) return;
    ForEach(At(activeCohesionData, Number(inCohesion)).pulseAnimators,
            [](Animator& animator) { animator.SetTrigger("pulse"); });
}

// An index outside the list, such as -1, hides every container. As for shared objects: if
// containers 0 and 1 both hold the same label and 0 is chosen, turning 1 off afterwards would hide
// that label again.
void UIPlayerData::SetContainersActive(const Containers& inContainers, int32_t inActiveIndex) {
    // The shown container may share objects with others, so it comes last.
    for (int32_t i = 0; i < static_cast<int32_t>(inContainers.size()); i++)
        if (i != inActiveIndex) SetActive(At(inContainers, i).gameObjects, false);
    if (inActiveIndex >= 0 && inActiveIndex < static_cast<int32_t>(inContainers.size()))
        SetActive(At(inContainers, inActiveIndex).gameObjects, true);
}

// Cuts the fraction off instead of rounding, so 74.9 still has the rarity of 74.
Rarity UIPlayerData::GetRarityForOvr(float inOverall) {
    return FootballersDesignData::Instance().GetRarity(Numbers::Truncate(inOverall));
}

// Truncates in the same way as GetRarityForOvr, so rarity and tier are chosen from the same whole
// number.
PackTier UIPlayerData::GetPackTierForOVR(float inOverall) {
    return FootballersDesignData::Instance().GetPackTier(Numbers::Truncate(inOverall));
}

float UIPlayerData::GetPositionResultForPips(float inPositionResult) {
    // The leading :: picks the free function. Without it this method would call itself without
    // end.
    return ::GetPositionResultForPips(inPositionResult);
}

void UIPlayerData::Created() {
    // Done at creation and not in Setup, which can run many times and would add another listener
    // on each run. The listeners use this card through a bare pointer, so their subscriptions are
    // kept in the card itself.
    ForEach(upgradeWidgets, [this](UIFootballerUpgradeWidget& widget) {
        mOnUpgrade.push_back(widget.OnUpgrade.Listen([this] { OnUpgrade(); }));
    });
}

void UIPlayerData::Step() {
    // mShownOption starts empty, which equals no option, so the first Step applies the layout.
    // After that a frame costs one comparison until currentOption changes; being static, it
    // reaches the other cards in their own Step.
    if (mShownOption == currentOption) return;
    mShownOption = currentOption;
    SetActive(option1StatsContainers, currentOption == StatOption::option1);
    SetActive(option2StatsContainers, currentOption == StatOption::option2);
}
