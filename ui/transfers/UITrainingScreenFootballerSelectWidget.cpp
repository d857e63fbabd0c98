/*
 * Lets the user pick a footballer for a training slot. Show collects and sorts the candidates, and
 * SetupFootballers spreads those of the current line over the two grids. A pick travels from the
 * entry's toggle through its callback to SelectFootballer, which updates the other toggles, the
 * name and the price, and then raises OnSelectFootballer. Starting the training is left to whoever
 * listens to OnStartTraining.
 */
#include "ui/transfers/UITrainingScreenFootballerSelectWidget.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UIFootballerWidgets.h"
#include "ui/club/UIPlayerData.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UIStagedScroll.h"

COMPONENT_TYPE(UITrainingScreenFootballerSelectEntry)
COMPONENT_TYPE(UITrainingScreenFootballerSelectWidget)

using namespace GameUtility;
using PlayFabInterfaces::DesignData;

namespace {

constexpr int32_t trainText = 10001424;

// Everybody, except footballers whom cards don't help and those who are training already.
SquadManager::Footballers GetCandidates() {
    const Team& team = BaseGameManager::GetTeam();
    const auto& jobs = team.data->trainingUserData->trainingJobs;
    SquadManager::Footballers footballers = team.squadManager.GetFootballers();
    // Removes from a local list, so the squad itself stays as it is. A footballer counts as
    // training if a job has his database ID, whether or not that job is complete.
    std::erase_if(footballers, [&](const auto& footballer) {
        return footballer->IsSuperstar() || footballer->IsMaxUpgrade() ||
               std::ranges::find(jobs, footballer->databaseId, &TrainingJob::footballerId) != jobs.end();
    });
    return footballers;
}

}

void UITrainingScreenFootballerSelectEntry::Created() {
    // Reacts to switching on only. The entry that loses the selection is switched off by the
    // widget, which needs no report of it.
    toggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn && mOnSelected) mOnSelected(mCurrentFootballer);
    });
}

void UITrainingScreenFootballerSelectEntry::Setup(const FootballerPtr& inFootballer, bool inIsOn,
                                                  OnSelected inCallback, GeneralPosition inGeneralPosition) {
    mCurrentFootballer = inFootballer;
    mOnSelected = std::move(inCallback);
    // Silent, because a normal change to on would report a pick that the user has not made.
    toggle->SetValueSilently(inIsOn);
    footballerEntry->Setup(inFootballer, {.positions = inFootballer->GetSortedPositions(inGeneralPosition)});
    // The rarity comes from his database overall and chooses the card icon that stands before the
    // number of cards, as in "icon×10" for a reward of 10.
    Rarity rarity = UIPlayerData::GetRarityForOvr(
        static_cast<float>(inFootballer->GetOverallForUI(OverallType::Database)));
    SetTextOptional(duplicateText, fmt::format("{}×{}", GetFootballerCardIcon(rarity),
                                               DesignData::Instance().trainingDuplicatesReward));
}

void UITrainingScreenFootballerSelectWidget::Created() {
    mLines.Start(positionToggles, playerListScroll, [this] { SetupFootballers(); });
    AddOnClickListener(closeButton, [this] { OnCloseButton(); });
    // A new sort order rearranges mFootballers first and then fills the lists, which follow its
    // order.
    sortToggles->StartWithBest([this] {
        sortToggles->Sort(mFootballers);
        mLines.FillAnew();
    });
}

void UITrainingScreenFootballerSelectWidget::Show(int32_t inSlotIndex, const std::string& inSlotName,
                                                  const FootballerPtr& inSelectedFootballer) {
    // The selection and the candidates must be in place before the fill at the end, as
    // SetupFootballers reads both.
    mSelectedFootballer = inSelectedFootballer;
    mSelectedSlotIndex = inSlotIndex;
    GetObject().SetActive(true);
    // Collected anew at each opening, since jobs, upgrades and the squad may have changed since
    // the last one.
    mFootballers = GetCandidates();
    sortToggles->Sort(mFootballers);
    SetTextOptional(slotText, inSlotName);
    SetTextOptional(trainingTimeRequired,
                    GetSimpleTimeSpanString(TimeSpan::Hours(DesignData::Instance().trainingTimeHours)));
    ShowSelected();
    mLines.Fill();
}

void UITrainingScreenFootballerSelectWidget::Hide() { GetObject().SetActive(false); }

void UITrainingScreenFootballerSelectWidget::OnCloseButton() {
    // Tells the listeners that nobody is chosen. Hide alone raises no event, so a caller can hide
    // the widget and keep the selection.
    OnSelectFootballer(nullptr);
    Hide();
}

void UITrainingScreenFootballerSelectWidget::SetupFootballers() {
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    startingGrid->HideAllEntries();
    subsGrid->HideAllEntries();
    // The list must match the grids: SelectFootballer goes through it to switch toggles.
    entries.clear();
    size_t starters = 0;
    for (const FootballerPtr& footballer : mFootballers) {
        // Skips footballers of other lines. They stay in mFootballers for when their tab is
        // opened.
        if (!mLines.Holds(*footballer)) continue;
        bool isStarter = squad.IsStartingElevenPlayer(footballer->databaseId);
        // Adds 1 for a starter and 0 for anybody else.
        starters += isStarter;
        GridList& grid = isStarter ? *startingGrid : *subsGrid;
        auto& entry = *grid.GetOrCreateNextItem<UITrainingScreenFootballerSelectEntry>();
        entry.GetObject().SetActive(true);
        entry.Setup(
            footballer, footballer == mSelectedFootballer,
            [this](const FootballerPtr& picked) { SelectFootballer(picked); }, mLines.Current());
        entries.emplace_back(entry);
    }
    SetActive(startingContainers, starters > 0);
    // Whoever is not a starter is a substitute: with 7 entries and 4 starters, 3 are left and the
    // containers show. With 4 and 4 they are hidden.
    SetActive(subsContainers, entries.size() > starters);
    SetActive(emptyContainers, entries.empty());
}

void UITrainingScreenFootballerSelectWidget::SelectFootballer(const FootballerPtr& inFootballer) {
    // Set before ShowSelected, which takes the name and the price from it.
    mSelectedFootballer = inFootballer;
    for (auto& entry : entries)
        entry->toggle->SetValueSilently(entry->GetFootballer() == inFootballer);
    ShowSelected();
    OnSelectFootballer(inFootballer);
}

void UITrainingScreenFootballerSelectWidget::ShowSelected() {
    // Index 0 is the look for nobody picked, index 1 the look for somebody.
    SetActive(canStartTrainingContainers, true, mSelectedFootballer ? 1 : 0);
    if (mSelectedFootballer) SetName(selectedName, mSelectedFootballer->GetLastName());
    UIFinancesButton::Price price;
    // Also asked with null when nobody is picked, so the buttons are set up in either case; their
    // last argument then is false.
    DesignData::Instance().GetTrainingCost(mSelectedFootballer ? &mSelectedFootballer->GetData() : nullptr,
                                           price.money, price.influence);
    // The slot index is read at the click and not stored in the callback.
    for (auto& button : trainButtons)
        button->Setup(
            Localisation::Localise(trainText), price, [this] { OnStartTraining(mSelectedSlotIndex); },
            nullptr, mSelectedFootballer != nullptr);
}
