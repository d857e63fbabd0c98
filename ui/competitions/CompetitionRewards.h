#pragma once
// What a place in a competition brings, as pictures with amounts.

#include "competitions/CompetitionsDatabase.h"

class GridList;
class UIRewardItem;

// All of it, in a list of UIRewardItem
void ShowCompetitionReward(GridList& outList, const CompetitionsDatabase::CompetitionReward& inReward);
void ShowCompetitionReward(UIRewardItem& outItem, const CompetitionsDatabase::CompetitionReward& inReward,
                           size_t inIndex);
