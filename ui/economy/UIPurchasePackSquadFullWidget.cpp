/*
 * Lets a club whose squad is over the limit choose footballers to release. Setup decides whether
 * the widget is shown, and Show then lists the candidates, the weakest first, and ticks enough to
 * get rid of the excess where that is possible. Each toggle goes through SelectFootballer, which
 * edits the shared list of chosen ids and has the button, labels and entries brought into line
 * with it. The button hands that list to the squad manager, and the callback runs afterwards.
 */
#include "ui/economy/UIPurchasePackSquadFullWidget.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "ui/club/ReleaseRefusal.h"
#include "ui/club/UISellPlayerDialogBox.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPurchasePackSquadFullWidget)

using GameUtility::CurrencyMode;
using GameUtility::GetAutoScaledCurrencyString;
using GameUtility::SetTextOptional;

namespace {

constexpr int32_t spareRows = 3, fewestRows = 10;

SquadManager& GetSquad() { return BaseGameManager::GetTeam().squadManager; }

// Zero at exactly the limit and negative below it, so a squad that is just full doesn't bring up
// the widget.
int32_t GetExcess() {
    return GetSquad().GetSquadSize() - PlayFabInterfaces::DesignData::Instance().maximumSquadCount;
}

}

void UIPurchasePackSquadFullWidget::Created() {
    releaseButton->onClick.ListenAlways([this] { OnReleaseButton(); });
}

bool UIPurchasePackSquadFullWidget::Setup(SquadManager::Action inCallback) {
    mPlayersReleasedCallback = std::move(inCallback);
    bool isFull = GetExcess() > 0;
    GetObject().SetActive(isFull);
    if (isFull) Show();
    return isFull;
}

void UIPurchasePackSquadFullWidget::Show() {
    SquadManager::Footballers candidates = GetSquad().GetSubFootballers();
    const auto& reserves = GetSquad().GetReserveFootballers();
    candidates.insert(candidates.end(), reserves.begin(), reserves.end());
    std::erase_if(candidates, [](const auto& each) { return each->IsSuperstar() || each->IsLegend(); });
    // The weakest come first. The sort is stable, so at equal strength substitutes stay ahead of
    // reserves.
    std::ranges::stable_sort(candidates, {},
                             [](const auto& each) { return each->GetOverall01(OverallType::Database); });

    auto excess = static_cast<size_t>(GetExcess());
    // An excess of 2 gives max(5, 10) = 10 rows and an excess of 9 gives 12, but there are no more
    // rows than candidates.
    auto rows = std::min(candidates.size(), std::max<size_t>(excess + spareRows, fewestRows));
    mSelectedFootballers.clear();
    mEntries.clear();
    gridPlayers->HideAllEntries();
    for (size_t i = 0; i < rows; i++) {
        auto& entry = *gridPlayers->GetOrCreateNextItem<UISellPlayerEntry>();
        // Ticks go to the first candidates who may leave. The refusal is judged against those
        // ticked so far, so an earlier tick can rule out a later one.
        entry.GetObject().SetActive(true);
        // Nobody loses a training unasked.
        bool isChosen = mSelectedFootballers.size() < excess && !candidates[i]->GetTrainingJob() &&
                        GetReleaseRefusal(*candidates[i], mSelectedFootballers).empty();
        if (isChosen) mSelectedFootballers.push_back(candidates[i]->databaseId);
        entry.Setup(candidates[i], isChosen, GeneralPosition::Count,
                    [this](int32_t id, bool isOn) { SelectFootballer(id, isOn); });
        mEntries.emplace_back(entry);
    }
    SetTextOptional(minimumPlayersToReleaseLabel,
                    Localisation::Localise(10001382, {.intValue1 = GetExcess()}));
    RefreshSelectedPlayers();
}

void UIPurchasePackSquadFullWidget::SelectFootballer(int32_t inFootballerID, bool inIsOn) {
    // Erased in both cases, so that an id is in the list once at most.
    std::erase(mSelectedFootballers, inFootballerID);
    if (inIsOn) mSelectedFootballers.push_back(inFootballerID);
    RefreshSelectedPlayers();
}

void UIPurchasePackSquadFullWidget::RefreshSelectedPlayers() {
    auto count = static_cast<int32_t>(mSelectedFootballers.size());
    releaseButton->SetInteractable(count >= GetExcess());
    SetTextOptional(selectedPlayersLabel, Localisation::Localise(10001383, {.intValue1 = count}));
    SetTextOptional(releaseButtonLabel,
                    count > 0 ? UISellPlayerDialogBox::GetReward(mSelectedFootballers)
                              : GetAutoScaledCurrencyString(0, CurrencyMode::Full, Currency::Money));
    GameUtility::SetActive(trainingLost, UISellPlayerDialogBox::IsAnyTraining(mSelectedFootballers));
    // Footballers that the club needs can't be ticked. Ticked ones can always be unticked.
    std::string reason;
    // Whether somebody may go depends on who else is ticked, so each change checks all the entries
    // again. If several are refused, the label gives the last reason.
    for (auto& entry : mEntries) {
        std::string refusal;
        if (!entry->toggle->Value())
            refusal = GetReleaseRefusal(*entry->GetFootballer(), mSelectedFootballers);
        entry->SetSelectable(refusal.empty());
        if (!refusal.empty()) reason = refusal;
    }
    SetTextOptional(squadThinLabel, reason);
    GameUtility::SetActive(squadThinLabel, !reason.empty());
}

void UIPurchasePackSquadFullWidget::OnReleaseButton() {
    UILoadingDialogBox::ShowDialog();
    // The widget may be gone when the answer comes. The loading dialog is hidden in either case.
    GetSquad().ReleasePlayers(mSelectedFootballers, [self = Ref(*this)] {
        UILoadingDialogBox::HideDialog();
        if (self && self->mPlayersReleasedCallback) self->mPlayersReleasedCallback();
    });
}
