#pragma once
// Lets pictures fly over the screen to show a gain or a loss: coins from a reward to their counter, cards to
// a squad. All screens use the one in the navigation bars.

#include "club/FootballerTypes.h"
#include "economy/Currency.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIBase.h"
#include "ui/framework/UIParticle.h"

#include <deque>

class Label;
class UICurrencyWidget;

class UIParticleWidget : public UIBase {
public:
    using TriggerInformation = ::TriggerInformation;
    using Completion = std::function<void()>;
    CLASS_ENUM(Amount, Small, Medium, Large)

    COMPONENT(UIParticleWidget, UIBase, gridlist, moneyParticleInfo)
    Required<GridList> gridlist;          // its template is a particle
    TriggerInformation moneyParticleInfo; // how money flies

    void OnStart() override; // makes the first 100

    // If several swarms belong together, `inMultipleRequestCount` is the number that will still follow: only
    // the last one ends the sound of the counter. Without a starting place, swarms start at the widget.

    // Lets money fly to its counter in the top bar. `inStartValue` is only for career experience; -1: the
    // current balance.
    void TriggerMoney(int32_t inCurrencyAmount, Currency inCurrency,
                      Ref<Rectangle> inSpawnTransform = nullptr, int32_t inMultipleRequestCount = 0,
                      Completion inOnComplete = nullptr, int32_t inStartValue = -1,
                      int32_t inCurrentValueOffset = 0);
    void TriggerMoneySpent(int32_t inCurrencyAmount, Currency inCurrency,
                           Ref<Rectangle> inSpawnTransform = nullptr);
    void TriggerCards(int32_t inParticleCount, Rarity inRarity, Ref<Rectangle> inSpawnTransform,
                      Ref<Rectangle> inTargetTransform, TriggerInformation inTriggerInfo,
                      int32_t inMultipleRequestCount, Completion inOnComplete, bool inPlayAudio);
    // Ten particles that count up a label; the caller sets the final value in its completion.
    void TriggerNonCurrencyParticles(int32_t inAmountToAdd, int32_t inCurrentValue, const Sprite& inSprite,
                                     Ref<Rectangle> inSpawnTransform, Ref<Rectangle> inTargetTransform,
                                     Ref<Label> inTextLabel, int32_t inMultipleRequestCount,
                                     Completion inOnComplete);
    void TriggerParticlesGained(TriggerInformation inInfo);
    void TriggerParticlesGained(Ref<Rectangle> inTargetTransform, Ref<Rectangle> inSpawnTransform,
                                Completion inOnParticleDestroy, const Sprite& inSprite,
                                int32_t inParticleCount);
    // Everything that is still flying arrives in the next frame.
    void CompletePending() { mCompletedCount++; }

    UIParticle& GetNextParticle();
    void ReturnParticle(UIParticle& inParticle) { mParticlePool.emplace_back(inParticle); }

private:
    Routine Run(TriggerInformation inInfo);
    UIParticle& Spawn(const TriggerInformation& inInfo);
    UIParticle& MakeParticle();
    // Calls `inOnEach` with the number that have arrived, and at the last one ends the sound and completes.
    std::function<void()> CountTo(int32_t inCount, std::function<void(int32_t)> inOnEach, Completion inOnLast,
                                  bool inPlayAudio);
    bool IsLastRequest();

    int32_t mMultipleRequestCount = 0;
    int32_t mCompletedCount = 0; // calls of CompletePending
    std::deque<Ref<UIParticle>> mParticlePool;
};

// Moves its object along the elements in another one: <box name="Swirl"> <box .../> <box .../> </box>
// No scene uses it yet.
class ParticleFollowPath : public Component {
public:
    CLASS_ENUM(LoopType, None, Loop, PingPong)

    COMPONENT(ParticleFollowPath, Component, pathName, time, delayTime, loopType)
    std::string pathName = "None";
    float time = 1; // seconds from the first to the last
    float delayTime = 0;
    LoopType loopType = LoopType::None;

protected:
    void Started() override;

private:
    Routine Move();
};
