#pragma once
// The one view of a footballer, from a face beside a name to the whole of him. A scene holds as much of it as
// it wants to show: any field may be missing.
//
//     <use template="FootballerCard" field="playerData"/>                    the card, in any size
//     <row class="UIPlayerData" field="playerData">                          or any parts of it
//         <use template="Face"/>
//         <label style="name" field="lastNameLabel"/>
//     </row>
//
//     playerData->Setup(footballer);
//     playerData->Setup(footballer, {.formation = &formation, .formationPosition = 4});
//     playerData->Setup(offer);                                              // one from the database

#include "club/CohesionData.h"
#include "club/SquadManager.h"
#include "match/session/MatchHistoryEntry.h"
#include "platform/scene/Component.h"
#include "platform/ui/Gradient.h"

class Animator;
class GridList;
class HighlightFrameData;
class Image;
class Label;
class OpacityGroup;
class UICardColors;
class UIFootballerScreenUmbrelaStatWidget;
class UIFootballerUpgradeWidget;
class UIKitMakerWidget;
class UIPortraitWidget;
class UISquadStatEntry;

class UIPlayerData : public Component {
public:
    CLASS_ENUM(StatOption, option1, option2)
    CLASS_ENUM(FormStar, Star1, Star2, Star3, Star4, Star5)

    // Shown together. In a scene:
    //     <fitnessContainer gameObjects="#fit"/> <fitnessContainer gameObjects="#low"/>
    struct ContainerArray {
        std::vector<Ref<Object>> gameObjects;
        RECORD(ContainerArray, gameObjects)
    };
    // One of his positions; the first is the one that he plays now.
    struct PlayerPositionData {
        std::vector<Ref<Label>> playerPosition, playerPositionLongText;
        std::vector<Ref<Image>> playerPositionBacking;
        std::vector<Ref<Object>> playerPositionContainers;
        RECORD(PlayerPositionData, playerPosition, playerPositionLongText, playerPositionBacking,
               playerPositionContainers)
    };
    struct ActiveCohesionData {
        std::vector<Ref<Animator>> pulseAnimators;
        std::vector<Ref<Object>> activeCohesionContainers, whenActiveDisableTheseContainers;
        RECORD(ActiveCohesionData, pulseAnimators, activeCohesionContainers, whenActiveDisableTheseContainers)
    };

    using Labels = std::vector<Ref<Label>>;
    using Images = std::vector<Ref<Image>>;
    using Objects = std::vector<Ref<Object>>;
    using Containers = std::vector<ContainerArray>; // only one is shown, chosen by the number of a state

    // Name, portrait and kit
    Labels fullNameLabels, firstNameLabel, lastNameLabel;
    Ref<Label> shirtNumber;
    Ref<Image> flag;
    Objects isCaptainContainers;
    // In his club's colours; a goalkeeper's shirt has one of its own.
    Images teamColorImages, shirtColorImages, collarColorImages;
    Ref<Image> portrait;
    Ref<UIPortraitWidget> portraitWidget; // in place of the portrait, where faces are generated
    Ref<UIKitMakerWidget> kitMaker;
    Ref<Object> goalkeeperKit;
    bool usePlayerKit = false; // his kit in place of his face

    // Ratings and stats
    OverallType showOverallType = OverallType::FullBonus;
    Labels overallQualityLabels, overallQualityLabelColors;
    Images overallQualityBackings;
    Ref<UISquadStatEntry> overallQualityStat;
    Ref<UICardColors> cardColors;
    Ref<Label> rarityLabel;
    Containers rarityBackings;
    Objects monthlyStatBoostContainers;
    Labels monthlyStatAmountLabels, monthlyStatTimeRemainingLabels;
    std::vector<Ref<UIFootballerScreenUmbrelaStatWidget>> statsScreenWidgets;
    std::vector<Ref<UISquadStatEntry>> statEntries;
    Objects higherStatContainers; // by FootballerStats::Stat, without the overall
    Objects option1StatsContainers, option2StatsContainers;

    // Upgrades
    Containers upgradeLevelBackings;
    std::vector<Ref<UIFootballerUpgradeWidget>> upgradeWidgets;
    Containers proContainers; // by ProState
    Objects proContainersToTurnOff;
    Images proActiveImagesOn, proNotActiveImagesOn;
    Containers trainingStateContainers; // by TrainingState
    Ref<Image> trainingFillImage;

    // Positions and links
    Labels positionLabels; // the first of his positions
    std::vector<PlayerPositionData> playerPositionData;
    Objects outOfPositionContainers, isDefenderContainer, goalkeeperContainer, outfieldContainer;
    Objects isStartingElevenContainers, isSubContainers, isReserveContainers;
    Containers cohesionContainers; // left and right
    std::vector<Ref<OpacityGroup>> cohesionCanvas;
    bool showActiveCohesion = false;
    std::vector<ActiveCohesionData> activeCohesionData; // left and right

    // Fitness, contract and records
    Containers fitnessContainers;     // by FootballerFitness
    Containers matchInjuryContainers; // by PlayerData::Injury
    Ref<Image> injuryIcon;
    Ref<Object> matchInjuryTimerContainer;
    Ref<Image> matchInjuryImage;
    Objects isNewFootballerContainers, isSuperstarContainers, notSuperstarContainers, isLegendContainers,
        notLegendContainers;
    Labels superstarRemainingContract, superstarRemainingContractLong;
    Objects superstarContractExpiringContainers;
    Labels allTimeHistoryStats; // by HistoryStat, as the next
    Objects allTimeHistoryStatsContainers;

    // In a match
    Ref<GridList> goalGridlist, assistsGridlist, yellowCardsGridlist, redCardsGridlist, subInGridlist,
        subOutGridlist;
    Ref<Label> matchMinutesPlayed, matchGoals, matchAssists, matchShots, matchDribbles, matchPassingAccuracy,
        matchFormNumeric;
    Ref<Object> matchGoalsContainerIfHasData, matchAssistsContainerIfHasData;
    Labels slotPositions;
    Images slotPositionsBackings;
    Gradient formColorGradient;
    Images formColorBackings;
    Ref<Object> matchRatingContainer;
    Objects matchRatings; // by FormStar
    Objects matchRatingsVeryPoorArray;
    Objects redCardIcon;
    Ref<Object> greyOutContainer, beingSubbedContainer;

    COMPONENT(UIPlayerData, Component, fullNameLabels, firstNameLabel, lastNameLabel, shirtNumber, flag,
              isCaptainContainers, teamColorImages, shirtColorImages, collarColorImages, portrait,
              portraitWidget, kitMaker, goalkeeperKit, usePlayerKit, showOverallType, overallQualityLabels,
              overallQualityLabelColors, overallQualityBackings, overallQualityStat, cardColors, rarityLabel,
              rarityBackings, monthlyStatBoostContainers, monthlyStatAmountLabels,
              monthlyStatTimeRemainingLabels, statsScreenWidgets, statEntries, higherStatContainers,
              option1StatsContainers, option2StatsContainers, upgradeLevelBackings, upgradeWidgets,
              proContainers, proContainersToTurnOff, proActiveImagesOn, proNotActiveImagesOn,
              trainingStateContainers, trainingFillImage, positionLabels, playerPositionData,
              outOfPositionContainers, isDefenderContainer, goalkeeperContainer, outfieldContainer,
              isStartingElevenContainers, isSubContainers, isReserveContainers, cohesionContainers,
              cohesionCanvas, showActiveCohesion, activeCohesionData, fitnessContainers,
              matchInjuryContainers, injuryIcon, matchInjuryTimerContainer, matchInjuryImage,
              isNewFootballerContainers, isSuperstarContainers, notSuperstarContainers, isLegendContainers,
              notLegendContainers, superstarRemainingContract, superstarRemainingContractLong,
              superstarContractExpiringContainers, allTimeHistoryStats, allTimeHistoryStatsContainers,
              goalGridlist, assistsGridlist, yellowCardsGridlist, redCardsGridlist, subInGridlist,
              subOutGridlist, matchMinutesPlayed, matchGoals, matchAssists, matchShots, matchDribbles,
              matchPassingAccuracy, matchFormNumeric, matchGoalsContainerIfHasData,
              matchAssistsContainerIfHasData, slotPositions, slotPositionsBackings, formColorGradient,
              formColorBackings, matchRatingContainer, matchRatings, matchRatingsVeryPoorArray, redCardIcon,
              greyOutContainer, beingSubbedContainer)

    using FootballerPtr = SquadManager::FootballerPtr;
    struct Options {
        const Formation* formation = nullptr; // by default his club's
        int32_t formationPosition = -1;       // by default the slot that he fills
        std::vector<FootballerPosition> positions = {};
        const SquadManager::Eleven* startingEleven = nullptr; // by default his club's
        bool showMaxStats = false;                            // as he would be with all upgrades
    };
    void Setup(FootballerPtr inFootballer, const Options& inOptions); // throws for null
    void Setup(FootballerPtr inFootballer) { Setup(std::move(inFootballer), Options()); }
    void Setup(const FootballerDatabaseEntry& inDataEntry);
    // Call it after one of the others: adds what he did in a past match.
    void Setup(const MatchHistoryEntry& inEntry, const MatchHistoryEntry::PlayerMatchData& inData,
               int32_t inTeamIndex);

    const FootballerPtr& GetFootballer() const { return mFootballer; }
    void UpdateUIPlayerData(); // only the progress of his training: cheap enough for every frame
    void PulseCohesion(Cohesion inCohesion);
    Event<> OnUpgrade; // an upgrade button on it was pressed

    // Which of two stat layouts all cards show.
    static inline StatOption currentOption = StatOption::option1;

    // For an overall as it is shown, such as 74
    static Rarity GetRarityForOvr(float inOverall);
    static PackTier GetPackTierForOVR(float inOverall);
    // How far the pips of a position are filled, 0.2 to 1.
    static float GetPositionResultForPips(float inPositionResult);
    // His form in the running match, 1 to 10, or -1 without one. It begins neutral and only approaches the
    // real value in the course of the match.
    static float GetFormForUI(const Footballer* inFootballer, const PlayerData* inPlayerData);
    static FormStar GetFormStar(const Footballer* inFootballer, const PlayerData* inPlayerData);

    static void SetContainersActive(const Containers& inContainers, int32_t inActiveIndex);

protected:
    void Created() override;
    void Step() override;

private:
    void SwapStatLayouts();
    // The steps of a set-up, in their order
    void SetupContainers();
    void SetupPersonalDetails();
    void SetupPortrait(Colour inPrimary, Colour inSecondary);
    void SetupMatchRatings();
    void SetupFormation();
    void SetupStats(bool inShowMaxStats);
    void SetupOverallRating(bool inShowMaxStats);
    void SetupProState();
    void SetupSuperstarState();
    void SetupUpgrade(bool inShowMaxStats);
    void SetupCohesion();
    void SetupHistory();
    void SetupMatchDetails(); // UIPlayerDataMatch.cpp, as the next

    void ShowSubstituted(const HighlightFrameData* inFrame);
    void ShowPlace(const HighlightFrameData& inFrame, const PlayerData& inPlayer);
    void ShowDeeds(const PlayerData& inPlayer);
    void ShowCondition(const PlayerData& inPlayer);
    void ShowForm(const PlayerData& inPlayer);
    void ShowNoPlayerData();
    void ShowStar(int32_t inIndex); // -1 for none
    void ShowInjuryIcon(MatchEvent inKind);
    void ShowSubstitutions();
    void ShowMatchLists(int32_t inGoals, int32_t inAssists, int32_t inYellowCards, int32_t inRedCards);
    static void AddMinute(const Ref<GridList>& inList, float inMinute);
    int32_t FindSlot(const Formation& inFormation) const;
    bool IsGoalkeeper() const;

    FootballerPtr mFootballer;
    const Formation* mFormation = nullptr;
    int32_t mFormationPosition = -1;
    bool mIsFormationGiven = false; // else, in a match, his place in the played formation counts
    bool mIgnoreFormation = false;
    std::vector<FootballerPosition> mPositions;
    SquadManager::Eleven mStartingEleven;
    Rarity mRarity = Rarity::Count; // of the colours that are shown
    int32_t mVisualID = -1;         // whose portrait is shown
    std::optional<StatOption> mShownOption;
    bool mHasSwappedStats = false;
    std::vector<Subscription> mOnUpgrade;
};
