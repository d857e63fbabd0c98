/*
 * Keeps the team's record of the career road current and claims the rewards of its steps. The
 * record comes from the loaded team data or from a backend call, and both ways end in ParseResult,
 * which stores it, shows the gain and sets the manager ready. A claim goes to the backend, and
 * TakeAnswer then hands the parts of the answer to the team, the wallet and the other records. The
 * queries at the end read the stored record without a null check, so it must have arrived before
 * they are called.
 */
#include "economy/CareerXPManager.h"

#include "backend/AzureFunction.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/RewardFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesManager.h"
#include "economy/Shown.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/ui/Rectangle.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UITopBar.h"

namespace {

// A gain of zero or less starts nothing, so callers can pass a plain difference between two
// balances.
void Fly(int32_t inGain, Currency inCurrency, Ref<Rectangle> inAnchor, int32_t inFrom = -1) {
    const UIManager* ui = UIManager::instance.Find();
    if (inGain > 0 && ui && ui->navigation && ui->navigation->particleWidget)
        ui->navigation->particleWidget->TriggerMoney(inGain, inCurrency, inAnchor, 0, nullptr, inFrom);
}

// Reaching a step starts the count again: nothing flies then, but the top bar shows the new number.
void ShowXP(const CareerXPUserData& inBefore, const CareerXPUserData& inNow) {
    const CareerXPDatabase& road = *Databases::Get().careerXPDatabase;
    int32_t before = inBefore.GetProgress().xp, now = inNow.GetProgress().xp;
    bool isSameStep = inBefore.GetIndexOfCurrentLevel(road) == inNow.GetIndexOfCurrentLevel(road);
    // With 30 experience before and 80 now in the same step, 50 fly and the count starts from 30.
    // From 90 in one step to 10 in the next, the difference would be negative, so the counter is
    // just set to 10.
    if (isSameStep && now > before) return Fly(now - before, Currency::CareerXP, {}, before);
    const UIManager* ui = UIManager::instance.Find();
    if (ui && ui->navigation && ui->navigation->topBar)
        ui->navigation->topBar->careerXPWidget->OnValueChange(now);
}

}

void CareerXPManager::OnStart() {
    BaseGameManager::OnStart();
    // This passes the stored record to itself, so there is no gain and the top bar is only set to
    // the present number.
    if (auto data = GetTeam().data->careerXPUserData) return ParseResult(data);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetCareerXPUserData,
        OnAnswer<CareerXPUserData>(*this, [this](const CareerXPUserData& answer) {
            ParseResult(std::make_shared<CareerXPUserData>(answer));
        }));
}

void CareerXPManager::ParseResult(const std::shared_ptr<CareerXPUserData>& inData, bool inTriggerParticles) {
    if (!inData) return;
    auto& data = GetTeam().data->careerXPUserData;
    // Holds on to the old record, which ShowXP still needs after `data` is replaced. For the first
    // record, old and new are the same.
    auto before = data ? data : inData;
    // An answer may come without the history, in which case the known one is carried over.
    if (inData->rewardHistory.empty() && before != inData) inData->rewardHistory = before->rewardHistory;
    data = inData;
    if (inTriggerParticles) ShowXP(*before, *inData);
    App::instance->userDataManager->SetData(inData);
    SetReady(true);
}

template <class Answer> void CareerXPManager::TakeAnswer(const Answer& inAnswer, Ref<Rectangle> inAnchor) {
    TakeRecords(inAnswer.careerXPUserData, inAnswer.teamCustomisationUserData,
                inAnswer.footballerPackUserData, inAnswer.playerUserData);
    // New playstyles are found by comparing with the team's present list, so this has to run
    // before the team takes over the new record below.
    if (inAnswer.teamUserData)
        for (int32_t style : inAnswer.teamUserData->unlockedPlaystyles)
            if (!ExtensionMethodsUtility::ContainsElement(GetTeam().data->teamUserData->unlockedPlaystyles,
                                                          style))
                Game::instance->teamManager->SetNewPlaystyle(style);
    GetTeam().ParseResult(inAnswer.teamUserData, inAnswer.squadUserData);
    if (inAnswer.openPackResult) TakeRecord(inAnswer.openPackResult->sponsorUserData);
    if (inAnswer.financeResult) {
        FinancesManager& finances = *Game::instance->financesManager;
        // Taken before the wallet takes over the answer, as the difference would be lost
        // afterwards: 12 in the answer and 10 in the wallet let 2 bricks fly. The wallet itself
        // only shows money and influence in the top bar.
        int32_t bricks = inAnswer.financeResult->stadiumBrickAmount - finances.stadiumBricks;
        finances.SetParticleTranforms(inAnchor, {}, inAnchor);
        finances.ParseResultOfTrevastEvent(inAnswer.financeResult, TrevastManager::VCEEvent::CareerRoad);
        Fly(bricks, Currency::StadiumBrick, inAnchor);
    }
}

void CareerXPManager::ClaimReward(const CareerXPDatabase::CareerXPDatabaseEntry& inStep, int32_t inOption,
                                  bool inWatchedAd, Ref<Rectangle> inAnchor,
                                  std::function<void()> inOnClaimed) {
    // The answer comes after this method has returned, so the lambda captures by value, which also
    // copies the step behind the reference. Being generic, it serves both kinds of answer.
    auto take = [=, this](const auto& answer) {
        TakeAnswer(answer, inAnchor);
        if (inOnClaimed) inOnClaimed();
        auto isPack = [](const auto& reward) {
            return reward.rewardType == CareerXPRewardType::FootballerPack;
        };
        // The step tells which pack it is, the answer what was in it. Without either, nothing is
        // revealed.
        auto pack = std::ranges::find_if(inStep.careerXPRewardEntries, isPack);
        if (!answer.openPackResult || pack == inStep.careerXPRewardEntries.end()) return;
        Show(PackToReveal{NameOf(static_cast<FootballerPackType>(pack->rewardValue)), answer.openPackResult});
    };
    if (inStep.IsGenerated()) {
        PlayFabInterfaces::RequestClaimGeneratedXPRewards request;
        // Unlike the request below, this one names no step, only the option and the ad.
        request.generatedXPEntryOption = inOption;
        request.watchedAd = inWatchedAd;
        CallOnce<PlayFabInterfaces::ClaimGeneratedXPRewardsResult>(
            *this, mRunning, AzureFunction::RequestClaimGeneratedXPRewards, request, Loading::Shown, take);
    } else {
        PlayFabInterfaces::RequestClaimCareerXPRewards request;
        request.careerXPEntryID = inStep.ID;
        request.careerXPEntryOption = inOption;
        request.watchedAd = inWatchedAd;
        CallOnce<PlayFabInterfaces::ClaimCareerXPRewardsResult>(
            *this, mRunning, AzureFunction::RequestClaimCareerXPRewards, request, Loading::Shown, take);
    }
}

bool CareerXPManager::IsAnyRewardsAvailable() const {
    return GetTeam().data->careerXPUserData->IsAnyRewardsAvailable(*Databases::Get().careerXPDatabase);
}

int32_t CareerXPManager::GetXPRequiredToNextRewardOfType(CareerXPRewardType inType,
                                                         std::optional<int32_t> inValue) const {
    const CareerXPDatabase& road = *Databases::Get().careerXPDatabase;
    const CareerXPUserData& data = *GetTeam().data->careerXPUserData;
    const auto* step = road.GetNextRewardOfType(data.levelRewardClaimed, inType, inValue);
    // Both totals count from the start of the road: a step that ends at 500 is 80 away for a club
    // with 420.
    return step ? step->XPTotalToLevel - data.GetUserTotalXP(road) : -1;
}
