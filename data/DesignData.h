#pragma once
// The general design values of the title data: a new club, match playback and rewards, squad limits,
// superstars, fitness, training, rush prices, events, interstitial adverts. Many are used only by the
// backend, which shares these rules.

#include "backend/DesignDataRows.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "data/TitleData.h"

struct FootballerDatabaseEntry;

namespace PlayFabInterfaces {

struct DesignData : SharedTitleData<DesignData> {
    CLASS_ENUM(AdLocation, PreMatch, Halftime, PostMatch)

    // The price of one contract in influence, by career league.
    struct SuperstarContractCostDatabaseEntry {
        Rarity rarity = Rarity::Common;
        std::vector<int32_t> hardCurrency;
        RECORD(SuperstarContractCostDatabaseEntry, rarity, hardCurrency)

        // A league beyond the list costs as much as its last one.
        std::vector<CostData> GetCost(int32_t inCareerLeagueID) const;
    };

    struct SuperstarDropRateDatabaseEntry {
        int32_t leagueID = 0;
        std::vector<FootballerPackDropRateDatabase::FootballerPackTierDropRateEntry> dropRates;
        RECORD(SuperstarDropRateDatabaseEntry, leagueID, dropRates)
    };

    // The share of the contract's price that is paid back when a superstar is released. The last row applies
    // whose bound is below his remaining matches.
    struct SuperstarSellingRateDatabaseEntry {
        int32_t remainingMatchBound = 0;
        float discount = 0;
        RECORD(SuperstarSellingRateDatabaseEntry, remainingMatchBound, discount)
    };

    // The range of a signing price in money, superstar tokens and influence.
    struct SuperstarSigningCostDatabaseEntry {
        Rarity rarity = Rarity::Common;
        int32_t minSC = 0;
        int32_t maxSC = 0;
        int32_t minSS = 0;
        int32_t maxSS = 0;
        int32_t minHC = 0;
        int32_t maxHC = 0;
        RECORD(SuperstarSigningCostDatabaseEntry, rarity, minSC, maxSC, minSS, maxSS, minHC, maxHC)
    };

    // The rarity that each slot of the transfer market offers.
    struct SuperstarTransferSlotsDatabaseEntry {
        int32_t leagueID = 0;
        std::vector<Rarity> rarities;
        RECORD(SuperstarTransferSlotsDatabaseEntry, leagueID, rarities)
    };

    DesignData();

    // Both costs are 0 for null.
    void GetTrainingCost(const FootballerDatabaseEntry* inFootballer, int32_t& outMoneyCost,
                         int32_t& outInfluenceCost) const;

    // A new club, and the wear of its pitch
    int32_t startingMatchTickets = 5;
    float startingMoney = 25000;
    float startingInfluence = 60;
    float startingSuperstarTokens = 5000;
    float hoursForPitchWearToDisappear = 2;
    float pitchWearDecreasePerMatch01 = 0.5f; // wear added by each home match; 1 is fully worn

    // Match playback. Speeds are multiples of real time; the clock speed changes gradually between low and
    // high match action.
    float replaySpeed = 1.2f;
    float highlightSpeed = 2.5f;
    float fastHighlightSpeed = 4;
    float matchSpeedMultiplierAtLowMatchAction = 15;
    float matchSpeedMultiplierAtHighMatchAction = 10;
    float matchSpeedMultiplierAtFinalExtraTime = 5; // also while an event slows the clock
    float slowMatchSpeedMultiplierAtLowMatchAction = 1.2f;
    float slowMatchSpeedMultiplierAtHighMatchAction = 0.7f;
    float slowMatchSpeedMultiplierAtFinalExtraTime = 0.7f;
    float pausableEventTimer = 5;     // seconds of slower play after an event that slows the clock
    float halfTimePauseDuration = 35; // seconds

    // Match results and time-outs
    float matchMoneyRewardWin = 200;
    float matchMoneyRewardDraw = 100;
    int32_t tacticalPauseEventDuration = 30; // seconds
    int32_t tacticalPauseEventCount = 1;

    // Squad
    int32_t maximumSquadCount = 30; // above it footballers have to be released before one is added
    int32_t subCount = 7;
    int32_t startingElevenCount = 11;
    int32_t subsPerMatch = 3;
    // A squad of this size or smaller can release superstars only. The raw overall of a squad is the average
    // of this many of its best footballers.
    int32_t minimumSquadSize = 16;

    // Superstars
    int32_t maxSuperstars = 30;
    int32_t maxSuperstarsContract = 50;      // matches; a contract can't be extended to this length
    int32_t superstarPointsRequired = 20;    // points from opened packs, before a pack contains a superstar
    int32_t superstarContractsFromPacks = 3; // matches
    int32_t superstarContractsFromTransfer = 15;    // matches
    int32_t superstarContractExtensionLength = 10;  // matches
    int32_t superstarSigningCostFluctuateSC = 5000; // money
    int32_t superstarSigningCostFluctuateSS = 100;  // superstar tokens
    int32_t superstarSigningCostFluctuateHC = 5;    // influence
    float superstarTokenBandMinMultiplier = 0.9f;
    float superstarTokenBandMaxMultiplier = 1.1f;
    int32_t superstarTokenRoundValue = 100; // amounts are shown in steps of this
    float superstarTransferGKChance = 0.5f;
    int32_t superstarTransferRefreshHours = 8;
    CostData superstarTransferRefreshCost = {Currency::Influence, 20};
    int32_t superstarContractMatchesWarning = 1; // matches left when the user is warned that a contract ends
    int32_t superstarInfluenceToTokenConversion = 15; // tokens for one influence

    // Fitness and recovery
    int32_t sitOutMatchToResetCount = 5;
    int32_t matchfitFitnessCount = 15;
    int32_t lowFitnessCount = 1;
    int32_t maximumLowFitness = 2;
    int32_t maximumCriticalFitness = 1;
    int32_t recoverFitnessCost = 30; // influence
    int32_t recoverFitnessTimeSeconds = 10800;
    int32_t recoverInjuryCost = 10; // influence
    int32_t recoverInjuryTimeSeconds = 3600;
    bool useGeneratedPersonData = false;
    bool askForUserReviews = true;

    // Scouting
    int32_t scoutingOpponentCost = 1500; // money

    // Pack pity, season picks and training
    std::vector<FootballerPackPityEntry> packPityEntries;
    std::vector<MidSeasonTrainingEntry> midSeasonTrainingEntries; // by rarity
    std::vector<EndSeasonTransferEntry> endSeasonTransferEntries; // by league
    std::vector<int32_t> losingStreakPityCount = {2, 2, 3, 3, 4, 5, 8, 8,
                                                  8, 8, 8, 8, 8, 8, 8, 8}; // by league
    int32_t proOVRBonus = 15;                                              // points of the shown overall
    int32_t trainingDuplicatesReward = 2;                                  // cards
    float trainingTimeHours = 1;
    std::vector<CostData> trainingCost; // by pack tier
    std::vector<int32_t> trainingUnlockSlotCapacities = {0, 16000,
                                                         48000}; // stadium capacity that opens each slot

    // Rush timers, texts, caps and pre-registration
    int32_t trainingRushCostPerHour = 25;
    int32_t rushCostPerHour = 1;
    int32_t rushWatchAdTrainingTimeReductionSeconds = 600;
    int32_t rushWatchAdTimeReductionSeconds = 3600;
    int32_t rushStadiumUpgradeAdCap = 4;
    int32_t rushTrainingAdCap = 3;
    int32_t rushScoutingAdCap = 4;
    int32_t tweetsLeagueSegments = 5;    // parts of a season, each with its own texts
    int32_t joinCupTweetCountTarget = 4; // one in this many post-match tweets invites to a cup
    int32_t defaultFanReward = 500;      // for a step of the career road that has no reward of its own
    int32_t cashAmountCap = 5'000'000;
    std::vector<int32_t> preRegistrationKitIDs = {268, 269, 270};
    std::vector<int32_t> preRegistrationEmblemIDs = {110, 111, 112};

    // Events and interstitial adverts
    float showActiveEventInAdvanceHours = 24;
    // For users without a win who have one token left.
    EventsMatchMakingData eventsPityMatchMakingData = {1, -300, -100};
    std::vector<EventsMatchMakingData> eventsMatchMakingData;
    AdLocation interstitialAdLocation = AdLocation::PostMatch; // the only place where they may be shown
    int32_t interstitialAdvertMaxWatchCount = 5;               // then none are shown for a day
    int32_t interstitialAdvertStartDaysFromInstall = 0;
    int64_t accountCreationDateToExposeToInterstitials = 0; // ticks; older accounts see none
    std::vector<CountryCode> interstitialsCountryList;

    // Superstar tables
    std::vector<SuperstarDropRateDatabaseEntry> superstarDropRates; // in packs
    std::vector<SuperstarContractCostDatabaseEntry> superstarContractCosts;
    std::vector<SuperstarSellingRateDatabaseEntry> superstarSellingRates;
    std::vector<SuperstarSigningCostDatabaseEntry> superstarSigningCosts;
    std::vector<SuperstarTransferSlotsDatabaseEntry> superstarTransferSlots;

    // Read by nothing
    float startingWageBudget = 25;
    float startingFans = 25000;
    float highlightMinGap = 1;
    float penaltySpeed = 1;
    float skipMatchSpeed = 20;
    std::vector<int32_t> initialShortlist = {4154, 4614, 6515, 6773, 9488, 8026, 5469}; // footballers
    float matchFanModifierWin = 1.216f;
    float matchFanModifierLoss = -0.317f;
    float matchFanModifierDraw = 0.383f;
    float playerInitialCoachStat = 0.25f;
    float matchMentalSharpnessRecoveryRate = 0.75f;
    float formationDecayPerMatch = 0.1f;
    float currentFormationImprovementPerMatch = 0.2f;
    int32_t initialKitSupplierID = 0;
    int32_t kitSupplierRushCost = 250;
    float matchWinMoraleGain = 0.05f;
    float matchDrawMoraleGain = 0;
    float matchLossMoraleGain = -0.1f;
    float minMatchFitnessChange = 0.2f;
    float maxMatchFitnessChange = -0.1f;
    float minMatchFitnessFootballerScale = 0.5f;
    float maxMatchFitnessFootballerScale = 1;
    float minMatchExperienceChange = 1;
    float maxMatchExperienceChange = 90;
    float minMatchExperienceFootballerScale = 0;
    float maxMatchExperienceFootballerScale = 0;
    int32_t SuperstarTokenBaseMultiplier = 25;
    float superstarTokenVIPMultiplier = 1;
    float minMentalSharpnessDropPerMatch = 0.03f;
    float maxMentalSharpnessDropPerMatch = 0.2f;
    float minMatchStaminaDropPerMatch = 0.02f;
    float maxMatchStaminaDropPerMatch = 0.15f;
    float staminaAtMatchEndMaxFitness = 0.9f;
    float staminaAtMatchEndMinFitness = 0.6f;
    float minFitnessBand = 0.6f;
    int32_t ratingCalculationMaxMatchCount = 5;
    int32_t matchRewardCount = 3;
    float awayMatchTicketIncome01 = 0.1f;
    int32_t tutorialThreshold1 = 3;
    int32_t tutorialThreshold2 = 6;
    int32_t tutorialThreshold3 = 9;
    float tutorialBoost1 = 1;
    float tutorialBoost2 = 0.8f;
    float tutorialBoost3 = 0.6f;
    float tutorialBoost4 = 0;
    int32_t tutorialBranchCount = 13;
    std::vector<CountryCode> interstitialSoftList;

    DERIVED_RECORD(DesignData, TitleData, startingMatchTickets, startingMoney, startingWageBudget,
                   startingFans, startingInfluence, startingSuperstarTokens, hoursForPitchWearToDisappear,
                   pitchWearDecreasePerMatch01, highlightMinGap, replaySpeed, highlightSpeed,
                   fastHighlightSpeed, penaltySpeed, skipMatchSpeed, matchSpeedMultiplierAtLowMatchAction,
                   matchSpeedMultiplierAtHighMatchAction, matchSpeedMultiplierAtFinalExtraTime,
                   slowMatchSpeedMultiplierAtLowMatchAction, slowMatchSpeedMultiplierAtHighMatchAction,
                   slowMatchSpeedMultiplierAtFinalExtraTime, pausableEventTimer, halfTimePauseDuration,
                   initialShortlist, matchMoneyRewardWin, matchMoneyRewardDraw, matchFanModifierWin,
                   matchFanModifierLoss, matchFanModifierDraw, playerInitialCoachStat,
                   matchMentalSharpnessRecoveryRate, tacticalPauseEventDuration, tacticalPauseEventCount,
                   formationDecayPerMatch, currentFormationImprovementPerMatch, initialKitSupplierID,
                   kitSupplierRushCost, matchWinMoraleGain, matchDrawMoraleGain, matchLossMoraleGain,
                   minMatchFitnessChange, maxMatchFitnessChange, minMatchFitnessFootballerScale,
                   maxMatchFitnessFootballerScale, minMatchExperienceChange, maxMatchExperienceChange,
                   minMatchExperienceFootballerScale, maxMatchExperienceFootballerScale, maximumSquadCount,
                   subCount, startingElevenCount, subsPerMatch, minimumSquadSize, maxSuperstars,
                   maxSuperstarsContract, superstarContractsFromPacks, superstarContractsFromTransfer,
                   superstarPointsRequired, superstarContractExtensionLength, superstarSigningCostFluctuateSC,
                   superstarSigningCostFluctuateSS, superstarSigningCostFluctuateHC,
                   SuperstarTokenBaseMultiplier, superstarTokenBandMinMultiplier,
                   superstarTokenBandMaxMultiplier, superstarTokenRoundValue, superstarTokenVIPMultiplier,
                   superstarTransferGKChance, superstarTransferRefreshHours, superstarTransferRefreshCost,
                   superstarContractMatchesWarning, superstarInfluenceToTokenConversion,
                   sitOutMatchToResetCount, matchfitFitnessCount, lowFitnessCount, maximumLowFitness,
                   maximumCriticalFitness, recoverFitnessCost, recoverFitnessTimeSeconds, recoverInjuryCost,
                   recoverInjuryTimeSeconds, minMentalSharpnessDropPerMatch, maxMentalSharpnessDropPerMatch,
                   minMatchStaminaDropPerMatch, maxMatchStaminaDropPerMatch, staminaAtMatchEndMaxFitness,
                   staminaAtMatchEndMinFitness, minFitnessBand, ratingCalculationMaxMatchCount,
                   matchRewardCount, useGeneratedPersonData, askForUserReviews, awayMatchTicketIncome01,
                   tutorialThreshold1, tutorialThreshold2, tutorialThreshold3, tutorialBoost1, tutorialBoost2,
                   tutorialBoost3, tutorialBoost4, scoutingOpponentCost, packPityEntries,
                   midSeasonTrainingEntries, endSeasonTransferEntries, losingStreakPityCount, proOVRBonus,
                   trainingDuplicatesReward, trainingTimeHours, trainingCost, trainingUnlockSlotCapacities,
                   trainingRushCostPerHour, rushCostPerHour, rushWatchAdTrainingTimeReductionSeconds,
                   rushWatchAdTimeReductionSeconds, rushStadiumUpgradeAdCap, rushTrainingAdCap,
                   rushScoutingAdCap, tweetsLeagueSegments, joinCupTweetCountTarget, defaultFanReward,
                   tutorialBranchCount, cashAmountCap, preRegistrationKitIDs, preRegistrationEmblemIDs,
                   showActiveEventInAdvanceHours, eventsPityMatchMakingData, eventsMatchMakingData,
                   interstitialAdLocation, interstitialAdvertMaxWatchCount,
                   interstitialAdvertStartDaysFromInstall, accountCreationDateToExposeToInterstitials,
                   interstitialSoftList, interstitialsCountryList, superstarContractCosts, superstarDropRates,
                   superstarSellingRates, superstarSigningCosts, superstarTransferSlots)
};

}
