#pragma once

#include "club/SquadManager.h"
#include "platform/scene/Component.h"
#include "ui/framework/UIParticleWidget.h"

class Animator;
class Image;
class Label;
class UIFootballerUpgradeWidget;
class UIPlayerData;

// A card that still lies face down.
class UIPackCardBack : public Component {
public:
    COMPONENT(UIPackCardBack, Component, legendaryContainers)
    std::vector<Ref<Object>> legendaryContainers;
};

// A footballer out of a pack: first as he was, then as he is with the new cards.
class UIPackRevealScreenFootballerCard : public Component {
public:
    COMPONENT(UIPackRevealScreenFootballerCard, Component, footballerData, upgradeWidget, animator, beforeOVR,
              gainContainer, afterOVR, cardCount, cardCountContainer, newContainer, rarityLabel,
              rarityBacking, fullNameLabel, lights, cardParticlesConfig)

    Required<UIPlayerData> footballerData;
    Ref<UIFootballerUpgradeWidget> upgradeWidget; // the cards that he has towards his next upgrade
    Ref<Animator> animator;                       // turns the card
    Ref<Label> beforeOVR, afterOVR;
    Ref<Object> gainContainer; // between them, where they differ
    Ref<Label> cardCount;
    Ref<Object> cardCountContainer;
    Ref<Object> newContainer; // shown if the club hasn't had him before
    Ref<Label> rarityLabel, fullNameLabel;
    Ref<Image> rarityBacking;       // the light behind has the same colour as the tier
    std::vector<Ref<Image>> lights; // in the colour of his tier
    TriggerInformation cardParticlesConfig;

    using FootballerPtr = SquadManager::FootballerPtr;
    void Setup(FootballerPtr inBeforeFootballer, FootballerPtr inAfterFootballer, int32_t inCardCount,
               bool inShouldUpgradePro);
    void OpenPack();
    void OpenToken();             // the superstar tokens in place of him
    void SkipAnimateUpgradeBar(); // to the end
    bool IsInAnimation() const;

    const FootballerPtr& BeforeFootballer() const { return mBeforeFootballer; }
    const FootballerPtr& AfterFootballer() const { return mAfterFootballer; }

    // Called by the animation. `inText`: how many seconds the bar takes and then waits, as "1;0.5".
    void StartAnimateUpgradeBar(const std::string& inText);
    void TriggerCardParticles();

private:
    struct Sequence;
    const Sequence& GetSequence() const;
    void AnimateUpgradeBar(float inSeconds, float inEndDelay);

    FootballerPtr mBeforeFootballer, mAfterFootballer;
    int32_t mNewCardCount = 0;
    bool mShouldUpgradePro = false;
    bool mIsTokenReveal = false;
};
