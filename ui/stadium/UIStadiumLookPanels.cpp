/*
 * Lets the player try out grass, colours and a showpiece on the stadium scene before storing them.
 * The colour panel edits mNewData, a copy of the stored stadium: Show fills it, the tiles and
 * Paint change it, Refresh prices and previews it, and SaveChanges sends it off. The showpiece
 * panel does the same with two ids, currentSelected for what is previewed and originalSelected for
 * what is stored. Both offer their choices as UIStadiumSectionPresetWidget tiles, and in both
 * Revert puts the stored look back into the scene. Show or OnOpen has to come first, as they
 * supply the screen that leads to the scene.
 */
#include "ui/stadium/UIStadiumLookPanels.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/EventsDatabase.h"
#include "competitions/EventsManager.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "economy/CareerXPManager.h"
#include "stadium/PitchGround.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIColourPalette.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/StandPicture.h"
#include "ui/stadium/UIStadiumData.h"

#include <algorithm>
#include <utility>

COMPONENT_TYPE(UIStadiumSectionPresetWidget)
COMPONENT_TYPE(UIStadiumColourCustomization)
COMPONENT_TYPE(UIStadiumUpgradeCosmeticsPanel)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

constexpr int32_t unlocksInText = 10001540, otherRewardsText = 10001541, uncollectedText = 10032803,
                  awaitedText = 10025800;
constexpr int32_t confirmText = 10001333, grassText = 10081000, clubColoursText = 10081003,
                  asBuiltText = 10081004;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }
const TeamCustomisationUserData& Looks() {
    return *BaseGameManager::GetTeam().data->teamCustomisationUserData;
}

bool Has(const TeamCustomisationUserData::Ids& inIds, int32_t inId) {
    // A list that isn't there counts as one without the id.
    return inIds && std::ranges::find(*inIds, inId) != inIds->end();
}
bool Has(const std::vector<int32_t>& inIds, int32_t inId) {
    return std::ranges::find(inIds, inId) != inIds.end();
}

// Whether any stand has a roof that can be seen today.
bool HasRoof(const StadiumUserData& inGround) {
    const StadiumDatabase& parts = *Databases::Get().stadiumDatabase;
    return std::ranges::any_of(inGround.sectionData, [&](const StadiumStandUserData& stand) {
        // A stand under construction doesn't count, whatever roof it is to get. A job that is
        // complete but still attached does count as built.
        bool isBuilding = stand.buildJob && !stand.buildJob->IsComplete();
        return !isBuilding && !parts.GetStadiumEntry(stand.roofId).model.empty();
    });
}

// Whether the showpiece is a prize of a running event.
bool IsPrizeNow(int32_t inShowpiece) {
    // Rewards hold their item id as text, so the number is converted once here and then compared
    // with each reward.
    auto isIt = [name = std::to_string(inShowpiece)](const RewardItemData& item) {
        return item.itemType == RewardItemType::Cosmetic && item.itemID == name;
    };
    auto brings = [&](const EventsRewardData& match) { return std::ranges::any_of(match.rewards, isIt); };
    const auto& runs = Game::instance->eventsManager->GetUserData().activeEvents;
    return std::ranges::any_of(runs, [&](const EventUserData& run) {
        if (!run.IsActive(TimeManager::UTCNow(), 0)) return false;
        const EventsDatabaseEntry& event = EventsManager::GetEntry(run);
        // The prize may be the final reward of this run or sit in either of the event's two reward
        // lists; one hit is enough.
        auto last = run.GetFinalReward(event);
        return (last && isIt(*last)) || std::ranges::any_of(event.rewards, brings) ||
               std::ranges::any_of(event.vipRewards, brings);
    });
}

}

void UIStadiumSectionPresetWidget::Created() {
    selectedToggle->onChange.ListenAlways([this](bool isOn) {
        // Switching off is ignored, because the tile that gets chosen instead reports itself.
        if (isOn && mOnChosen) mOnChosen();
    });
}

void UIStadiumSectionPresetWidget::Setup(const Option& inOption, std::function<void()> inOnChosen) {
    mOnChosen = std::move(inOnChosen);
    // Set silently, so that building a list of tiles doesn't call mOnChosen as if the user had
    // tapped.
    selectedToggle->SetValueSilently(inOption.isChosen);
    // A locked showpiece can still be tapped and looked at, while locked grass can't, since
    // ShowGrass passes canBeTried = false.
    selectedToggle->SetInteractable(!inOption.isLocked || inOption.canBeTried);
    SetTextOptional(titleLabel, inOption.title);
    if (stadiumLabel) stadiumLabel->SetPicture(inOption.picture);
    SetActive(locked, inOption.isLocked);
    SetActive(newNotification, inOption.isNew);
    SetActive(infoLabel, inOption.isLocked);
    if (!inOption.isLocked) return;
    // The order matters: isAwaited goes before any experience. After that, 2500 experience left
    // names the amount, -1 points to other rewards, and what remains, such as 0, means the reward
    // is reached but not collected.
    int32_t text = inOption.isAwaited              ? awaitedText
                   : inOption.experienceLeft > 0   ? unlocksInText
                   : inOption.experienceLeft == -1 ? otherRewardsText
                                                   : uncollectedText;
    std::string left = GameUtility::ConvertToNumberWithCommas(inOption.experienceLeft);
    SetTextOptional(infoLabel, Localisation::Localise(text, {.stringValue1 = left}));
}

// Grass and colours

void UIStadiumColourCustomization::Created() {
    auto leave = [this] {
        if (mScreen) mScreen->SetState(StadiumUpgradeScreen::State::Main, true);
    };
    GameUtility::AddOnClickListener(closeButtons, leave);
    for (size_t i = 0; i < stateButtons.size(); i++)
        stateButtons[i]->onChange.ListenAlways([this, i](bool isOn) {
            // State starts with None, so button 0 stands for Seat and button 4 for Pitch. Without
            // a proposal there is nothing to show, and the change is ignored.
            if (isOn && mNewData) SetState(static_cast<State>(i + 1));
        });
    plainButton->onClick.ListenAlways([this] {
        // Paint only changes the proposal and the plain button; ShowSwatches then clears the mark
        // on the colour that was chosen in the palette.
        Paint(-1);
        ShowSwatches();
    });
}

void UIStadiumColourCustomization::Show(StadiumUpgradeScreen& inScreen) {
    mScreen = inScreen;
    mNewData = Manager().GetData();
    // Copying the stadium copies just the pointer to its pitch. Without a pitch of its own, each
    // edit would change the stored one as well, and Refresh would find no difference to save.
    mNewData->pitchData = std::make_shared<StadiumPitchUserData>(*mNewData->pitchData);
    for (size_t i = 0; i < stateButtons.size(); i++)
        stateButtons[i]->SetValueSilently(static_cast<State>(i + 1) == State::Pitch);
    ShowGrass();
    SetState(State::Pitch);
    Refresh();
}

bool UIStadiumColourCustomization::KeepChoice() {
    // mIsPreviewed says that the proposal differs from the stored stadium, so an untouched one
    // isn't kept. Call this before Revert, which clears both the flag and the proposal.
    mKept = mIsPreviewed ? mNewData : std::nullopt;
    return mKept.has_value();
}

void UIStadiumColourCustomization::ShowAgain() {
    if (!mKept) return;
    // Emptied by the exchange, so a kept choice is brought back once. It replaces the proposal
    // that Show has made, so Show has to run before this.
    mNewData = std::exchange(mKept, std::nullopt);
    ShowGrass();
    Refresh();
}

void UIStadiumColourCustomization::SetState(State inState) {
    mState = inState;
    SetActive(grassWidget, mState == State::Pitch);
    // Looks at the stadium as it stands, because the proposal changes colours and grass but not
    // the stands.
    bool isMissing = mState == State::Roof && !HasRoof(Manager().GetData());
    SetActive(swatches, mState != State::Pitch && !isMissing);
    SetActive(noRoofLabel, isMissing);
    // Left out for Pitch, which has no swatches: GetColour would treat it like Roof.
    if (mState != State::Pitch) ShowSwatches();
    using enum StadiumScene::CameraState;
    bool isOnGround = mState == State::Pitch || mState == State::PitchEdge;
    if (StadiumScene* scene = mScreen->GetStadiumScene())
        scene->SetStadiumDevelopmentCamera(isOnGround ? PitchFocus : CenterFocus);
}

void UIStadiumColourCustomization::ShowGrass() {
    const auto& initial = PlayFabInterfaces::StadiumDesignData::Instance().initialStartingPitches;
    const auto& customisation = *Game::instance->teamCustomisationManager;
    carouselOptions->HideAllEntries();
    for (const auto* entry : Manager().GetPitchEntries()) {
        // Grass is owned if every club starts with it or this club has unlocked it;
        // ignorePitchUnlocks opens all of it.
        bool isOwned = Has(initial, entry->ID) || Has(Looks().unlockedPitchIDs, entry->ID) ||
                       StadiumUpgradeScreen::ignorePitchUnlocks;
        auto* option = carouselOptions->GetOrCreateNextItem<UIStadiumSectionPresetWidget>();
        option->GetObject().SetActive(true);
        option->Setup({.title = Localisation::Localise(entry->name),
                       .picture = PitchGround::Draw(*entry),
                       .isChosen = entry->ID == mNewData->pitchData->id,
                       .isLocked = !isOwned,
                       .isNew = customisation.IsPitchNew(entry->ID),
                       .canBeTried = false,
                       .experienceLeft = Game::instance->careerXPManager->GetXPRequiredToNextRewardOfType(
                           CareerXPRewardType::GrassStyle, entry->ID)},
                      [this, id = entry->ID] {
                          // Captured by id and written into the proposal alone. Nothing is stored
                          // until SaveChanges.
                          mNewData->pitchData->id = id;
                          uiServices.playSound("PitchPatternChange");
                          Refresh();
                      });
    }
}

void UIStadiumColourCustomization::ShowSwatches() {
    // With the handler still attached, Select below would end up in Paint, which plays a sound and
    // writes to the proposal although the user did nothing.
    palette->onPrimaryChange = nullptr; // it also reports what the code selects
    palette->GetObject().Get<ToggleGroup>().SwitchAllOff();
    int32_t chosen = GetColour();
    const auto& colours = UIColors::Instance().kitColors;
    // For -1, or an index beyond the palette, no swatch is marked.
    if (chosen >= 0 && chosen < std::ssize(colours))
        palette->Select(UIColourPalette::ColorModes::Primary, chosen);
    palette->onPrimaryChange = [this](const Colour& colour) {
        const auto& all = UIColors::Instance().kitColors;
        // The palette reports a colour but the proposal stores an index, so it is looked up in the
        // same list that Select counts in.
        Paint(static_cast<int32_t>(std::ranges::find(all, colour) - all.begin()));
    };
    int32_t text = mState == State::Seat        ? clubColoursText
                   : mState == State::PitchEdge ? grassText
                                                : asBuiltText;
    SetTextOptional(plainLabel, Localisation::Localise(text));
    plainButton->SetInteractable(chosen >= 0);
}

// The index in StadiumUserData::Colours.
static size_t PlaceOf(UIStadiumColourCustomization::State inState) {
    using enum UIStadiumColourCustomization::State;
    // Everything but Seat and Cladding lands on 2, the place of Roof. PitchEdge and Pitch have no
    // place here, so callers have to sort them out first.
    return inState == Seat ? 0 : inState == Cladding ? 1 : 2;
}

int32_t UIStadiumColourCustomization::GetColour() const {
    const StadiumPitchUserData& pitch = *mNewData->pitchData;
    // The edge keeps a colour even while it isn't paved; -1 hides that one and reports it as
    // plain.
    if (mState == State::PitchEdge) return pitch.pavedSurround ? pitch.color : -1;
    return mNewData->GetColours()[PlaceOf(mState)];
}

void UIStadiumColourCustomization::Paint(int32_t inColour) {
    if (!mNewData) return;
    if (mState == State::PitchEdge) {
        StadiumPitchUserData& pitch = *mNewData->pitchData;
        pitch.pavedSurround = inColour >= 0;
        // Plain takes the colour back from the stored pitch. If that is unpaved with colour 4,
        // painting 7 gives paved with 7, and plain returns to unpaved with 4, just as it was
        // stored.
        pitch.color = pitch.pavedSurround ? inColour : Manager().GetData().pitchData->color;
    } else {
        // Starts from the colours in effect, so changing one place leaves the others as they look
        // now. The flag is then derived from the result: choosing the club's colours everywhere
        // switches custom colours off again.
        mNewData->colorIndex = mNewData->GetColours();
        mNewData->colorIndex[PlaceOf(mState)] = inColour;
        mNewData->useCustomColors = mNewData->colorIndex != StadiumUserData::clubColours;
    }
    plainButton->SetInteractable(inColour >= 0);
    uiServices.playSound("PitchPatternChange");
    Refresh();
}

void UIStadiumColourCustomization::Refresh() {
    const StadiumPitchUserData& pitch = *mNewData->pitchData;
    if (pitchData) pitchData->Setup(pitch);
    // Worked out from the pitch alone, so colours on the stands add nothing to the price shown
    // here.
    int32_t cost = Manager().PotentialCost(pitch);
    bool isChanged =
        Manager().HasPitchChanges(pitch) || mNewData->GetColours() != Manager().GetData().GetColours();
    confirmButton->Setup(Localisation::Localise(confirmText), {.money = cost}, [this] { SaveChanges(); });
    confirmButton->SetInteractable(isChanged);
    SetActive(confirmButton->priceContainer, cost > 0);
    // Passed as a negative amount, as it is what the change would take away: a cost of 5000
    // becomes -5000.
    if (moneyWidget) moneyWidget->Setup(-cost);
    // Also runs when the user has just returned to the stored look. Nothing is changed then, but
    // the scene still shows the last preview and needs one more update to lose it.
    if (StadiumScene* scene = isChanged || mIsPreviewed ? mScreen->GetStadiumScene() : nullptr)
        scene->Preview(*mNewData);
    // Has to come after the preview, which needs to know the state before this call.
    mIsPreviewed = isChanged;
}

void UIStadiumColourCustomization::SaveChanges() {
    if (!mNewData) return;
    // Compared before the request, since afterwards the stored grass may already be the new one.
    bool isNewGrass = mNewData->pitchData->id != Manager().GetData().pitchData->id;
    Manager().RequestColours(*mNewData, [self = Ref(*this), isNewGrass](bool isDone) {
        // If the request fails, the proposal stays in place and the user can confirm it again.
        if (!self || !isDone) return;
        self->mNewData.reset();
        // People only write about new grass.
        if (isNewGrass) return StadiumUpgradeScreen::ShowPost(SourceEnum::Source::StadiumPitchChanged);
        self->mScreen->ShowMainPanel();
    });
}

void UIStadiumColourCustomization::Revert() {
    mNewData.reset();
    mIsPreviewed = false;
    // mScreen is still empty if the panel was not opened before, and then there is no preview to
    // take back.
    if (StadiumScene* scene = mScreen ? mScreen->GetStadiumScene() : nullptr) scene->SetupOwnStadium(nullptr);
}

// Showpieces

void UIStadiumUpgradeCosmeticsPanel::Created() {
    GameUtility::AddOnClickListener(closeButtons, [this] {
        if (mScreen) mScreen->SetState(StadiumUpgradeScreen::State::Main, true);
    });
    confirmButton->onClick.ListenAlways([this] { ConfirmCosmetics(); });
    deselectToggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn) Select(-1);
    });
}

void UIStadiumUpgradeCosmeticsPanel::OnOpen(StadiumUpgradeScreen& inScreen) {
    mScreen = inScreen;
    const auto& selected = Looks().selectedCosmeticsIDs;
    // -1 stands for no showpiece, whether the list is missing or empty. Of several ids the first
    // one counts.
    currentSelected = originalSelected = selected && !selected->empty() ? selected->front() : -1;
    cosmeticsGrid->HideAllEntries();
    bool hasSome = false;
    const TeamCustomisationManager& manager = *Game::instance->teamCustomisationManager;
    for (const auto& entry : Databases::Get().cosmeticsDatabase->databaseEntries) {
        bool isOwned = Has(Looks().unlockedCosmeticsIDs, entry.ID);
        // Shows what the club owns plus what can be won right now. The latter come as locked tiles
        // that can be tapped for a preview, and as experienceLeft keeps its -1, they point to
        // other rewards.
        if (!isOwned && !IsPrizeNow(entry.ID)) continue;
        hasSome = true;
        auto* option = cosmeticsGrid->GetOrCreateNextItem<UIStadiumSectionPresetWidget>();
        option->GetObject().SetActive(true);
        option->Setup({.title = Localisation::Localise(entry.name),
                       .picture = StandPicture::Draw(entry.GetPrefab()),
                       .isChosen = entry.ID == currentSelected,
                       .isLocked = !isOwned,
                       .isNew = manager.HasNewCosmetics() && manager.GetNewCosmeticsID() == entry.ID},
                      [this, id = entry.ID] { Select(id); });
    }
    deselectToggle->SetValueSilently(currentSelected == -1);
    SetActive(upsellContainer, !hasSome);
    SetActive(selectCosmeticsContainer, hasSome);
    // Nothing differs from the stored choice yet; Select enables the button.
    confirmButton->SetInteractable(false);
}

void UIStadiumUpgradeCosmeticsPanel::Select(int32_t inId) {
    currentSelected = inId;
    // A prize that isn't won yet can only be looked at.
    bool isOwned = inId == -1 || Has(Looks().unlockedCosmeticsIDs, inId);
    // With 12 stored, choosing 12 again keeps the button off, while an owned 15 or -1 for none
    // turns it on.
    confirmButton->SetInteractable(isOwned && inId != originalSelected);
    if (StadiumScene* scene = mScreen->GetStadiumScene()) scene->SetCosmetics(inId);
}

void UIStadiumUpgradeCosmeticsPanel::ConfirmCosmetics() {
    if (currentSelected == originalSelected) return;
    // Stays off while the request is running, so a second tap can't send it twice.
    confirmButton->SetInteractable(false);
    std::vector<int32_t> ids;
    // Choosing none is sent as an empty list, not as an id of -1.
    if (currentSelected != -1) ids.push_back(currentSelected);
    Game::instance->teamCustomisationManager->SelectCosmetics(ids, [self = Ref(*this)] {
        if (!self || !self->mScreen) return;
        // Updated before the panel is left, so that a Revert on the way out shows the new
        // showpiece and not the former one.
        self->originalSelected = self->currentSelected;
        self->mScreen->SetState(StadiumUpgradeScreen::State::Main, true);
    });
}

void UIStadiumUpgradeCosmeticsPanel::Revert() {
    if (StadiumScene* scene = mScreen ? mScreen->GetStadiumScene() : nullptr)
        scene->SetCosmetics(originalSelected);
}
