#pragma once

#include "economy/PrizeShot.h"
#include "ui/framework/UIScreen.h"

class Animator;
class Button;
class Footballer;
class GridList;
class Image;
class Label;
class UIBaseShopEntry;
class UIPlayerData;
class UITeamData;

// A prize of the wall, face up or face down.
class UIPrizeShotEntry : public Component {
public:
    COMPONENT(UIPrizeShotEntry, Component, selectButton, icon, amountLabel, chanceLabel, playerData, animator,
              frameContainer, veil)
    Required<Button> selectButton;
    Required<Image> icon;
    Required<Label> amountLabel, chanceLabel;
    Required<UIPlayerData> playerData; // in place of the icon
    Required<Animator> animator;       // turns it over
    Ref<Object> frameContainer;        // around what was hit
    Ref<Object> veil;                  // over what was missed

    // `inFootballer`: null if the prize isn't a footballer.
    void Setup(const PrizeShot::Prize& inPrize, float inChance,
               const std::shared_ptr<Footballer>& inFootballer);
};

class UIPrizeShotDayData : public Component {
public:
    COMPONENT(UIPrizeShotDayData, Component, dayLabel, completedContainers, activeContainers,
              lockedContainers, premiumContainers)
    std::vector<Ref<Label>> dayLabel;
    Ref<Object> completedContainers, activeContainers, lockedContainers, premiumContainers;

    void Setup(int32_t inDay, int32_t inDaysDone, bool inHasShot, bool inIsPremium);
};

// One free shot a day at a wall of prizes. More shots can be bought.
class PrizeShotScreen : public UIScreen {
public:
    COMPONENT(PrizeShotScreen, UIScreen, prizeShotEntries, prizeShotDayGrid, prizeShotDayContainer, shotLabel,
              selectTargetContainer, addToSquadContainer, addToStackContainer, ball, teamData, claimButton,
              retryButton, prizeShotShopEntry, viewOddsURLButton)

    std::vector<Ref<UIPrizeShotEntry>> prizeShotEntries; // six
    Required<GridList> prizeShotDayGrid;
    Ref<Object> prizeShotDayContainer;
    Ref<Label> shotLabel;                                 // how many bought ones are left
    Ref<Object> selectTargetContainer;                    // while a target can be picked
    Ref<Object> addToSquadContainer, addToStackContainer; // where a footballer or a pack has gone
    Required<Rectangle> ball;
    Required<UITeamData> teamData; // whose fans look on
    Required<Button> claimButton;  // collects the prize and goes on
    Required<Button> retryButton;
    Ref<UIBaseShopEntry> prizeShotShopEntry;
    Ref<Button> viewOddsURLButton;

    void OnStart() override;
    void OnEnter() override;

private:
    std::vector<const PrizeShot::Prize*> GetWall() const;
    void ShowPrizes();
    std::shared_ptr<Footballer> GetFootballer(const PrizeShot::Prize& inPrize) const;
    void SetupShot();
    void OnClaimButton();
    void GoOn();
    void ShowDays(int32_t inDaysDone, bool inHasShot);
    void ShowOffer();
    Routine ShowPotentialRewards();
    void Shoot(size_t inTarget);
    Routine ShootBall(size_t inTarget, const PrizeShot::Prize* inPrize);
    Routine ShowSelectedReward(size_t inTarget, const PrizeShot::Prize* inPrize);
    Routine ShowClaimedReward();

    PrizeShot::Kind mKind = PrizeShot::Kind::None;
    std::vector<const PrizeShot::Prize*> mWall;   // in the order in which they are drawn
    std::vector<const PrizeShot::Prize*> mPrizes; // in their places on the wall
    std::map<const PrizeShot::Prize*, std::shared_ptr<Footballer>> mFootballers; // those among the prizes
    const PrizeShot::Prize* mWonPrize = nullptr;
    bool mIsInSquad = false;        // whether the won footballer was in the squad before the shot
    int32_t mDay = 0;               // the next day of a run of daily shots, from 0
    int32_t mPremiumShotsTaken = 0; // since the screen was entered
    bool mCanShoot = false;
};

// A button to that screen, with a mark while there is a shot to take.
class UIPrizeShotWidget : public Component {
public:
    COMPONENT(UIPrizeShotWidget, Component, button, claimContainer, claimLabel)
    Required<Button> button;
    Required<Object> claimContainer;
    Required<Label> claimLabel;

    void Setup();

protected:
    void Created() override;
};
