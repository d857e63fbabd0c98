/*
 * Lets the user tick footballers and release them together. Setup gathers the candidates and opens
 * the dialog; SetupFootballers, which mLines gets as its callback, then builds the entries of the
 * current line. A tick travels from the toggle through the entry's stored callback to
 * SelectFootballer, which changes mSelectedFootballers and derives the state of the entries, the
 * reward and the button from it. Ticks are kept as database IDs and not in the entries, so they
 * outlast a rebuilt list.
 */
#include "ui/club/UISellPlayerDialogBox.h"

#include "career/BaseGameManager.h"
#include "club/FootballerSortUtility.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "platform/ui/Canvas.h"
#include "ui/club/ReleaseRefusal.h"
#include "ui/club/UIFootballerWidgets.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UIStagedScroll.h"

COMPONENT_TYPE(UISellPlayerEntry)
COMPONENT_TYPE(UISellPlayerDialogBox)

using namespace GameUtility;

namespace {

constexpr int32_t selectedText = 10001383;

SquadManager& GetSquad() { return BaseGameManager::GetTeam().squadManager; }

}

void UISellPlayerEntry::Created() {
    // Registered once for the life of the entry. It looks up the footballer and the callback when
    // the toggle changes, so an entry that is set up again reports the one it shows now.
    toggle->onChange.ListenAlways([this](bool isOn) {
        if (mOnToggle) mOnToggle(mCurrentFootballer->databaseId, isOn);
    });
}

void UISellPlayerEntry::Setup(const FootballerPtr& inFootballer, bool inIsOn,
                              GeneralPosition inGeneralPosition, OnToggle inOnToggle) {
    mCurrentFootballer = inFootballer;
    mOnToggle = std::move(inOnToggle);
    // Set silently, because a reported change would run SelectFootballer while SetupFootballers is
    // still filling the list.
    toggle->SetValueSilently(inIsOn);
    footballerEntry->Setup(inFootballer, {.positions = inFootballer->GetSortedPositions(inGeneralPosition)});
}

void UISellPlayerEntry::SetSelectable(bool inIsSelectable) {
    toggle->SetInteractable(inIsSelectable);
    if (card) card->SetOpacity(inIsSelectable ? 1 : 0.4f);
}

void UISellPlayerDialogBox::Created() {
    UIDialogBox::Created();
    mLines.Start(positionToggles, playerListScroll, [this] { SetupFootballers(); });
    sellButton->onClick.ListenAlways([this] { OnSellButton(); });
    sortToggles->OnSortModeChanged = [this](auto, auto) {
        sortToggles->Sort(mFootballers);
        mLines.FillAnew();
    };
}

void UISellPlayerDialogBox::Setup(SquadManager::Action inOnSold) {
    mOnSellCallback = std::move(inOnSold);
    // Only substitutes and reserves are offered, not the starting eleven. The list is the dialog's
    // own, so sorting it leaves the squad's order alone.
    mFootballers = GetSquad().GetSubFootballers();
    const auto& reserves = GetSquad().GetReserveFootballers();
    mFootballers.insert(mFootballers.end(), reserves.begin(), reserves.end());
    std::erase_if(mFootballers, [](const auto& footballer) { return footballer->IsLegend(); });
    // Has to happen before the list is built, or ticks from the last time the dialog was open
    // would show up again.
    mSelectedFootballers.clear();
    Show();
    sortToggles->EnableSortMode(FootballerSortUtility::SortMode::OVR);
}

void UISellPlayerDialogBox::SetupFootballers() {
    gridPlayers->HideAllEntries();
    // Holds only the current line, since RefreshEntries walks it to update what is on screen.
    entries.clear();
    for (const auto& footballer : mFootballers) {
        if (!mLines.Holds(*footballer)) continue;
        auto& entry = *gridPlayers->GetOrCreateNextItem<UISellPlayerEntry>();
        entry.GetObject().SetActive(true);
        // The tick comes from mSelectedFootballers, so somebody ticked in another line is still
        // ticked when the user returns to his line.
        entry.Setup(footballer, IsSelected(footballer->databaseId), mLines.Current(),
                    [this](int32_t id, bool isOn) { SelectFootballer(id, isOn); });
        entries.emplace_back(entry);
    }
    squadSize->SetText(fmt::format("{}/{}", GetSquad().GetSquadSize(),
                                   PlayFabInterfaces::DesignData::Instance().maximumSquadCount));
    // Comes after the loop because it works on the finished entries.
    RefreshEntries();
    RefreshSelectedPlayers();
}

bool UISellPlayerDialogBox::IsSelected(int32_t inFootballerID) const {
    return std::ranges::find(mSelectedFootballers, inFootballerID) != mSelectedFootballers.end();
}

// A ticked footballer can always be unticked.
bool UISellPlayerDialogBox::CanSelect(const Footballer& inFootballer, std::string& outRefusal) const {
    if (IsSelected(inFootballer.databaseId)) return true;
    // Refused without a reason: the card turns pale, but outRefusal stays as it was and
    // squadThinLabel doesn't mention him.
    if (inFootballer.IsSuperstar() && inFootballer.GetUserData()->rContract <= 0) return false;
    // Judged together with those already ticked, so the answer for one footballer can change with
    // each tick of another.
    std::string refusal = GetReleaseRefusal(inFootballer, mSelectedFootballers);
    if (refusal.empty()) return true;
    // Written only on a refusal. RefreshEntries passes the same string for each entry, and a later
    // footballer who can be ticked mustn't wipe out an earlier reason.
    outRefusal = refusal;
    return false;
}

void UISellPlayerDialogBox::RefreshEntries() {
    // If several entries are refused with a reason, the last one's is shown. If none is, the
    // string stays empty and the container is hidden.
    std::string refusal;
    for (auto& entry : entries)
        entry->SetSelectable(CanSelect(*entry->GetFootballer(), refusal));
    SetTextOptional(squadThinLabel, refusal);
    SetActive(squadThinContainer, !refusal.empty());
}

void UISellPlayerDialogBox::SelectFootballer(int32_t inFootballerID, bool inIsOn) {
    // Erasing first keeps each ID in the list at most once. From {7, 9}, ticking 7 again gives {9,
    // 7}, and unticking it gives {9}.
    std::erase(mSelectedFootballers, inFootballerID);
    if (inIsOn) mSelectedFootballers.push_back(inFootballerID);
    RefreshEntries();
    RefreshSelectedPlayers();
}

void UISellPlayerDialogBox::RefreshSelectedPlayers() {
    sellButton->SetInteractable(!mSelectedFootballers.empty());
    selectedPlayersLabel->SetText(Localisation::Localise(
        selectedText, {.intValue1 = static_cast<int32_t>(mSelectedFootballers.size())}));

    sellReward->SetText(GetReward(mSelectedFootballers));
    SetActive(trainingLost, IsAnyTraining(mSelectedFootballers));
}

bool UISellPlayerDialogBox::IsAnyTraining(const std::vector<int32_t>& inFootballerIDs) {
    return std::ranges::any_of(inFootballerIDs, [](int32_t id) {
        // The IDs have to belong to footballers in the user's squad, since the result is
        // dereferenced at once.
        return GetSquad().GetFootballer(id)->GetTrainingJob() != nullptr;
    });
}

std::string UISellPlayerDialogBox::GetReward(const std::vector<int32_t>& inFootballerIDs) {
    // Adds up by currency first, so rewards of 300 and 200 in Money appear as one amount of 500.
    std::map<Currency, int32_t> rewards;
    for (int32_t id : inFootballerIDs)
        for (const auto& reward : GetSquad().GetReleaseReward(*GetSquad().GetFootballer(id)))
            rewards[reward.currency] += reward.amount;
    std::string text;
    // The fixed order puts Influence before Money whoever was ticked first. A currency that nobody
    // brings counts as 0 and is skipped, so without ticks the text is empty.
    for (Currency currency : {Currency::Influence, Currency::Money})
        if (rewards[currency] != 0)
            text += GetAutoScaledCurrencyString(static_cast<float>(rewards[currency]), CurrencyMode::Full,
                                                currency, Sign::Always);
    return text;
}

void UISellPlayerDialogBox::OnSellButton() {
    UILoadingDialogBox::ShowDialog();
    // The dialog may be gone when the release is done, so the callback holds a Ref and checks it.
    // The loading dialog is hidden before that check, as it has to go in either case.
    GetSquad().ReleasePlayers(mSelectedFootballers, [dialog = Ref(*this)] {
        UILoadingDialogBox::HideDialog();
        if (!dialog) return;
        if (dialog->mOnSellCallback) dialog->mOnSellCallback();
        dialog->Hide();
    });
}
