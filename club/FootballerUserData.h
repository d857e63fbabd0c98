#pragma once

#include "backend/PlayfabData.h"
#include "club/FootballerTypes.h"

// What the backend keeps of one footballer of a club.
struct FootballerUserData : PlayfabData {
    CLASS_ENUM(FootballerMatchForm, Standard, Good, Top, Count)
    using History = std::array<int32_t, Number(HistoryStat::Count)>; // by HistoryStat

    int32_t id = 0;                // in the footballer database
    int32_t shirt = 0;             // the number on it
    float ovr01 = 0;               // the overall as the backend counts it
    std::vector<float> rHist;      // the latest match ratings, the last one at the end
    int32_t fPosID = -1;           // the slot of a starter; -1 for the others
    std::optional<History> sHist;  // this season
    std::optional<History> aTHist; // all time
    int32_t dupls = 0;             // cards held for upgrades
    int32_t uLvl = 0;              // upgrades made
    FootballerFitness fitness = FootballerFitness::MatchFit;
    int32_t mPlayed = 0;
    int32_t mNotPlayed = 0;
    std::vector<FootballerMatchForm> fTrend; // the current form first
    ProState pState = ProState::Locked;
    int32_t visualID = -1;  // his look, from 1 on
    int32_t seed = -1;      // from which a look is drawn where none is set
    int32_t rContract = -1; // matches that a superstar stays; -1 without a contract
    Rarity rarity = Rarity::Common;
    DERIVED_RECORD(FootballerUserData, PlayfabData, id, shirt, ovr01, rHist, fPosID, sHist, aTHist, dupls,
                   uLvl, fitness, mPlayed, mNotPlayed, fTrend, pState, visualID, seed, rContract, rarity)

    static constexpr SecondName secondNames[] = {
        {"shirtNumber", "shirt"},     {"overall01", "ovr01"},
        {"ratingHistory", "rHist"},   {"formationPositionID", "fPosID"},
        {"seasonHistory", "sHist"},   {"allTimeHistory", "aTHist"},
        {"duplicates", "dupls"},      {"upgradeLevel", "uLvl"},
        {"matchesPlayed", "mPlayed"}, {"matchesWithoutPlaying", "mNotPlayed"},
        {"matchformTrend", "fTrend"}};

    float GetAverageRating() const; // 0 before the first match
    bool IsPro() const { return pState == ProState::Active; }
};
