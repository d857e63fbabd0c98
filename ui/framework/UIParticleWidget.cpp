/*
 * Starts swarms of particles and turns their arrivals into counting numbers, sounds and
 * completions. Each trigger fills a TriggerInformation and passes it to Run, a routine that spawns
 * the pictures over time and watches for CompletePending. The callback made by CountTo runs as
 * each particle ends and recognises the last one. Particles come from a pool and return to it, so
 * a flight number tells whether one still belongs to its swarm. A separate component moves an
 * object along a path of elements.
 */
#include "ui/framework/UIParticleWidget.h"

#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/ui/Label.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UITopBar.h"

#include <cmath>

COMPONENT_TYPE(UIParticleWidget)
COMPONENT_TYPE(ParticleFollowPath)

namespace {

// Made in advance; GetNextParticle makes more when the pool is empty.
constexpr int32_t firstParticles = 100;

// The amounts from which more pictures fly.
struct CurrencyFlight {
    Currency currency;
    // The member of the top bar that shows this currency.
    Required<UICurrencyWidget> UITopBar::*counter;
    // For money, 24'999 is Small, 25'000 is Medium and 100'000 is Large.
    int32_t medium;
    int32_t large;
};
constexpr CurrencyFlight flights[] = {
    {Currency::Money, &UITopBar::financesWidget, 25'000, 100'000},
    {Currency::Influence, &UITopBar::influenceWidget, 250, 1'000},
    {Currency::CareerXP, &UITopBar::careerXPWidget, 2, 5},
};

// Null for a currency that has no counter of its own.
const CurrencyFlight* FindFlight(Currency inCurrency) {
    for (const CurrencyFlight& flight : flights)
        if (flight.currency == inCurrency) return &flight;
    return nullptr;
}

int32_t ParticleCount(UIParticleWidget::Amount inAmount) {
    // Indexed by Amount, so the order must stay Small, Medium, Large.
    constexpr int32_t counts[] = {10, 25, 50};
    return counts[Number(inAmount)];
}

}

void UIParticleWidget::OnStart() {
    gridlist->HideAllEntries();
    for (int32_t i = 0; i < firstParticles; i++)
        ReturnParticle(MakeParticle());
}

UIParticle& UIParticleWidget::MakeParticle() {
    auto* particle = gridlist->Create<UIParticle>();
    // Stops at once if the list yields no particle, since the callers use the result as a
    // reference.
    if (!particle) throw MissingTarget();
    particle->SetWidget(*this);
    return *particle;
}

UIParticle& UIParticleWidget::GetNextParticle() {
    // The particle that has waited longest comes first. References whose particle is gone are
    // dropped on the way.
    while (!mParticlePool.empty()) {
        Ref<UIParticle> particle = mParticlePool.front();
        mParticlePool.pop_front();
        if (particle) return *particle;
    }
    return MakeParticle();
}

UIParticle& UIParticleWidget::Spawn(const TriggerInformation& inInfo) {
    UIParticle& particle = GetNextParticle();
    particle.Setup(inInfo);
    return particle;
}

void UIParticleWidget::TriggerParticlesGained(TriggerInformation inInfo) {
    StartRoutine(Run(std::move(inInfo)));
}

Routine UIParticleWidget::Run(TriggerInformation inInfo) {
    // Filled in here because UIParticle::Setup keeps the particle's old place when it is given no
    // spawn place.
    if (!inInfo.spawnTransform) inInfo.spawnTransform = Rectangle::Of(GetObject());
    // CompletePending raises the counter, so a difference from this value tells the routine to
    // finish early. Swarms that begin later take the new value and fly normally.
    const int32_t completed = mCompletedCount;
    for (int32_t i = 0; i < inInfo.burstParticleCount; i++)
        Spawn(inInfo);

    std::vector<std::pair<Ref<UIParticle>, int32_t>> flying; // with the number of their flight
    float timer = 0;
    for (int32_t left = inInfo.timeParticleCount; left > 0;) {
        // Infinity minus the rate is still infinity, so after CompletePending the remaining
        // pictures all start in one go. They are not skipped, because CountTo waits for the full
        // number.
        timer = mCompletedCount == completed ? timer + Clock::FrameSeconds() : INFINITY;
        // A long frame can start several: at a rate of 1/7 s, a timer of 0.3 s starts two and
        // carries about 0.014 s over.
        for (; left > 0 && timer > inInfo.particleSpawnRate; left--) {
            UIParticle& particle = Spawn(inInfo);
            flying.emplace_back(particle, particle.Flight());
            timer -= inInfo.particleSpawnRate;
        }
        co_await NextFrame();
    }
    while (!flying.empty()) {
        // Forgets particles that have landed or that already fly for another swarm: one noted with
        // flight 3 reports 4 after it was reused.
        std::erase_if(flying, [](auto& each) {
            auto& [particle, flight] = each;
            return !particle || particle->Flight() != flight || !particle->GetObject().IsActive();
        });
        // OnComplete runs callbacks that may start other swarms, so the list is emptied first and
        // each flight is compared once more.
        if (mCompletedCount != completed)
            for (auto& [particle, flight] : std::exchange(flying, {}))
                if (particle && particle->Flight() == flight) particle->OnComplete();
        co_await NextFrame();
    }
}

// Uses up one following request for each finished swarm: at 2, the next two calls return false and
// the third returns true. The count is shared by the whole widget, and a trigger with a request
// count sets it anew.
bool UIParticleWidget::IsLastRequest() {
    if (mMultipleRequestCount < 1) return true;
    mMultipleRequestCount--;
    return false;
}

std::function<void()> UIParticleWidget::CountTo(int32_t inCount, std::function<void(int32_t)> inOnEach,
                                                Completion inOnLast, bool inPlayAudio) {
    // Each particle holds its own copy of this callback, so the number of arrivals sits behind a
    // shared pointer. inOnLast must not be empty, and it runs when exactly inCount is reached, so
    // a swarm has to start at least that many.
    return [=, arrived = std::make_shared<int32_t>(0)] {
        (*arrived)++;
        if (inOnEach) inOnEach(*arrived);
        // Not started again while it is still playing; the completion of the last request stops
        // it.
        if (inPlayAudio && !uiServices.isSoundPlaying("MoneyCashed")) uiServices.playSound("MoneyCashed");
        if (*arrived == inCount) inOnLast();
    };
}

void UIParticleWidget::TriggerMoney(int32_t inCurrencyAmount, Currency inCurrency,
                                    Ref<Rectangle> inSpawnTransform, int32_t inMultipleRequestCount,
                                    Completion inOnComplete, int32_t inStartValue,
                                    int32_t inCurrentValueOffset) {
    TriggerInformation info = moneyParticleInfo;
    info.particleSprite = UIColors::Instance().GetCurrencySprite(inCurrency);
    mMultipleRequestCount = inMultipleRequestCount;
    uiServices.playSound("MoneyGain");

    UITopBar& topBar = *UIManager::instance->navigation->topBar;
    // These values stay only for currencies without a counter: 25 pictures for SuperstarToken, 10
    // for the others.
    Amount amount = inCurrency == Currency::SuperstarToken ? Amount::Medium : Amount::Small;
    int32_t startValue = 0;
    Ref<UICurrencyWidget> counter;
    if (const CurrencyFlight* flight = FindFlight(inCurrency)) {
        counter = topBar.*flight->counter;
        amount = inCurrencyAmount >= flight->large    ? Amount::Large
                 : inCurrencyAmount >= flight->medium ? Amount::Medium
                                                      : Amount::Small;
        bool isGiven = inCurrency == Currency::CareerXP && inStartValue != -1;
        // Read before the swarm starts, so the steps of the count don't shift when the balance
        // changes during the flight.
        startValue = isGiven ? inStartValue : inCurrentValueOffset + uiServices.balance(inCurrency);
    }
    // Currencies without a counter fly to that of another one.
    Ref<UICurrencyWidget> target = inCurrency == Currency::StadiumBrick     ? topBar.careerXPWidget
                                   : inCurrency == Currency::SuperstarToken ? topBar.influenceWidget
                                                                            : counter;
    if (target) info.targetTransform = target->icon;
    if (counter) counter->Play("BulgeStart");

    int32_t count = ParticleCount(amount);
    // Burst and timed pictures together must give the count that CountTo waits for: with 25 and a
    // burst of 5, 20 are timed.
    info.timeParticleCount = count - info.burstParticleCount;
    info.spawnTransform = inSpawnTransform;
    // For example, 30'000 money flies as 25 pictures, and after the fifth the counter stands 6'000
    // above its start. The product is 64 bits wide because a large amount times the arrivals could
    // overflow before the division.
    info.OnParticleDestroy = CountTo(
        count,
        [=](int32_t arrived) {
            if (!counter) return;
            // If the bar was shown again meanwhile, it already has the sum, and doesn't go back to count up
            // to it.
            if (counter->Value() != startValue + inCurrencyAmount)
                counter->OnValueChange(startValue +
                                       static_cast<int32_t>(int64_t{inCurrencyAmount} * arrived / count));
            counter->PlayAgainAfter("OnParticleHit", 0.8f);
        },
        [=, this, completed = mCompletedCount] {
            // The balance may have changed meanwhile. If the flight was ended early, the next coins count on
            // from this sum.
            bool countsOn = mCompletedCount != completed && inCurrency != Currency::CareerXP;
            if (counter)
                counter->OnValueChange(countsOn ? startValue + inCurrencyAmount
                                                : uiServices.balance(inCurrency));
            // An earlier swarm leaves the sound and the bulge to those that follow it.
            if (IsLastRequest()) {
                if (counter) counter->Play("BulgeEnd");
                uiServices.stopSound("MoneyCashed");
            }
            if (inOnComplete) inOnComplete();
        },
        true);
    TriggerParticlesGained(std::move(info));
}

void UIParticleWidget::TriggerMoneySpent(int32_t, Currency inCurrency, Ref<Rectangle> inSpawnTransform) {
    TriggerInformation info;
    info.particleSprite = UIColors::Instance().GetCurrencySprite(inCurrency);
    uiServices.playSound("MoneySpend");
    info.scale = 0.5f;
    info.timeParticleCount = 7;
    info.particleSpawnRate = 1 / 7.0f;
    info.randomInitialDirection = info.randomInitialSpeed = true;
    info.minInitialSpeed = 150;
    info.initialSpeed = 300;
    info.speedOverTime = 0;
    // There is no target, and a pull would go towards the origin. Taking a frame's time from the
    // largest float leaves it unchanged, so this wait doesn't end.
    info.waitTimeForAddingSpeed = TriggerInformation::never;
    info.fadeInTime = 0.1f;
    info.waitTimeForFadingOut = 0.5f;
    info.fadeOutTime = 0.2f;
    info.spawnTransform = inSpawnTransform;
    TriggerParticlesGained(std::move(info));
}

void UIParticleWidget::TriggerCards(int32_t inParticleCount, Rarity inRarity, Ref<Rectangle> inSpawnTransform,
                                    Ref<Rectangle> inTargetTransform, TriggerInformation inTriggerInfo,
                                    int32_t inMultipleRequestCount, Completion inOnComplete,
                                    bool inPlayAudio) {
    inTriggerInfo.particleSprite = UIColors::Instance().GetCardSprite(inRarity);
    mMultipleRequestCount = inMultipleRequestCount;
    if (inPlayAudio) uiServices.playSound("MoneyGain");
    // inParticleCount includes the burst, so only the rest is timed.
    inTriggerInfo.timeParticleCount = inParticleCount - inTriggerInfo.burstParticleCount;
    inTriggerInfo.spawnTransform = inSpawnTransform;
    inTriggerInfo.targetTransform = inTargetTransform;
    // Cards have no number to raise, so there is no callback for the single arrivals.
    inTriggerInfo.OnParticleDestroy = CountTo(
        inParticleCount, nullptr,
        [=, this] {
            if (IsLastRequest() && inPlayAudio) uiServices.stopSound("MoneyCashed");
            if (inOnComplete) inOnComplete();
        },
        inPlayAudio);
    TriggerParticlesGained(std::move(inTriggerInfo));
}

void UIParticleWidget::TriggerNonCurrencyParticles(int32_t inAmountToAdd, int32_t inCurrentValue,
                                                   const Sprite& inSprite, Ref<Rectangle> inSpawnTransform,
                                                   Ref<Rectangle> inTargetTransform, Ref<Label> inTextLabel,
                                                   int32_t inMultipleRequestCount, Completion inOnComplete) {
    constexpr int32_t count = 10;
    mMultipleRequestCount = inMultipleRequestCount;
    uiServices.playSound("MoneyGain");
    TriggerInformation info = moneyParticleInfo;
    info.particleSprite = inSprite;
    info.timeParticleCount = count - info.burstParticleCount;
    info.spawnTransform = inSpawnTransform;
    info.targetTransform = inTargetTransform;
    // The added share is a whole number: from 50 with 30 to add, the label shows 59 after three
    // arrivals and 80 after ten.
    info.OnParticleDestroy = CountTo(
        count,
        [=](int32_t arrived) {
            if (inTextLabel)
                inTextLabel->SetText(std::to_string(inCurrentValue + inAmountToAdd * arrived / count));
        },
        [=, this] {
            if (IsLastRequest()) uiServices.stopSound("MoneyCashed");
            if (inOnComplete) inOnComplete();
        },
        true);
    TriggerParticlesGained(std::move(info));
}

void UIParticleWidget::TriggerParticlesGained(Ref<Rectangle> inTargetTransform,
                                              Ref<Rectangle> inSpawnTransform, Completion inOnParticleDestroy,
                                              const Sprite& inSprite, int32_t inParticleCount) {
    TriggerInformation info;
    info.particleSprite = inSprite;
    // All of them start together, and the callback runs for each picture, not once for the swarm.
    info.burstParticleCount = inParticleCount;
    info.scale = 0.5f;
    info.randomInitialDirection = info.randomInitialSpeed = true;
    info.fadeInTime = 0.5f;
    // With a target, a picture ends within 30 units of it. Without one it ends as soon as it has
    // faded in, because no fade-out is set.
    info.destroyRange = 30;
    info.spawnTransform = inSpawnTransform;
    info.targetTransform = inTargetTransform;
    info.OnParticleDestroy = std::move(inOnParticleDestroy);
    TriggerParticlesGained(std::move(info));
}

void ParticleFollowPath::Started() {
    if (pathName == "None")
        Log::Error("PathName for ParticleFollowPath has not been set in current screen");
    else
        StartRoutine(Move());
}

Routine ParticleFollowPath::Move() {
    Ref<Object> path = GetObject().Top().FindChild(pathName);
    // A path needs at least two elements to have a stretch between them.
    if (!path || path->ChildCount() < 2) co_return;
    co_await Seconds(delayTime);
    float seconds = 0;
    while (path) {
        // The number of finished passes; share is the part of the current one. With a time of 2 s,
        // 5 s give round 2 and share 0.5.
        float round = std::floor(seconds / time);
        float share = seconds / time - round;
        if (loopType == LoopType::None && round >= 1) share = 1;
        // Odd rounds run backwards, so a share of 0.25 becomes 0.75.
        if (loopType == LoopType::PingPong && std::fmod(round, 2) == 1) share = 1 - share;
        float place = EasingUtility::InOutSin(0, static_cast<float>(path->ChildCount() - 1), share);
        // Keeps from + 1 within the path: with four elements, place 3 gives stretch 2 at its far
        // end, which is the last element.
        auto from = std::min(static_cast<size_t>(place), path->ChildCount() - 2);
        glm::vec2 a = Rectangle::Of(path->Child(from)).Position(),
                  b = Rectangle::Of(path->Child(from + 1)).Position();
        Rectangle::Of(GetObject()).SetPosition(a + (b - a) * (place - static_cast<float>(from)));
        // Checked after the position is set, so the object ends exactly on the last element.
        if (loopType == LoopType::None && round >= 1) co_return;
        co_await NextFrame();
        seconds += Clock::FrameSeconds();
    }
}
