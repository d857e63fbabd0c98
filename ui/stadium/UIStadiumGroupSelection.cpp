/*
 * Proposes a new look for one stand, previews it in the scene and has it built once the user
 * accepts the price. SelectEntry is the centre: tiles, shape toggles and Show all lead to it, and
 * it turns a database entry into mNewStandData, rebuilds both grids and refreshes price, figures
 * and preview. The manager's own data is not touched by a proposal; only RequestSectionUpgrade
 * hands it over. mNewStandData is filled while something is proposed and emptied by Revert or a
 * successful purchase, whereas mSelectedEntry outlasts both, so that ShowAgain can bring the
 * choice back.
 */
#include "ui/stadium/UIStadiumGroupSelection.h"

#include "career/Game.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "data/TimeFormat.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/economy/FundsDialogs.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumTexts.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/StandPicture.h"
#include "ui/stadium/UIStadiumData.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumGroupStandEntry)
COMPONENT_TYPE(UIStadiumGroupSelection)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

constexpr int32_t upgradeText = 10001422, buildText = 10001554, startBuildingText = 10001555,
                  noRoofText = 10022800;
// Values of stadiumType in the database: the first tells straight stands from curved ones, the
// second marks the empty roof that stands without a roof refer to.
constexpr std::string_view straightType = "Straight", openRoofType = "Any";

StadiumManager& Manager() { return *Game::instance->stadiumManager; }
const StadiumGroupDatabase& Groups() { return *Databases::Get().stadiumGroupDatabase; }
const StadiumDatabase& Parts() { return *Databases::Get().stadiumDatabase; }
UIBottomBar& Bar() { return *UIManager::instance->navigation->bottomBar; }

bool IsUnlocked(const StadiumDatabaseGroupEntry& inGroup) {
    // Only the style of the roof can lock a look, so one without a roof is open to everybody.
    if (inGroup.roofID == -1) return true;
    return StadiumDatabase::IsStyleUnlocked(Parts().GetStadiumEntry(inGroup.roofID).style,
                                            Manager().GetData().unlockedStadiumStyles);
}

// -1 for none. The lowest stands may have a roof without a model.
int32_t GetRoofStyle(int32_t inRoofID) {
    if (inRoofID == -1) return -1;
    const StadiumDatabaseEntry& roof = Parts().GetStadiumEntry(inRoofID);
    // An empty roof and no roof at all both give -1, which lets callers compare stands and looks
    // without telling the two apart.
    return roof.model.empty() ? -1 : roof.style;
}

// Another look may hold fewer people.
void ShowChange(const Ref<Label>& outLabel, int32_t inChange, const std::string& inText) {
    // No change gives an empty text rather than a zero.
    SetTextOptional(outLabel, inChange != 0 ? inText : "");
    if (outLabel) outLabel->SetColour(Tint(inChange < 0 ? Ink::Loss : Ink::Gain));
}

// The look with a roof of this style, or else the first.
const StadiumDatabaseGroupEntry& ChooseRoof(const StadiumGroupDatabase::Entries& inLooks, int32_t inStyle) {
    auto look =
        std::ranges::find_if(inLooks, [&](auto* each) { return GetRoofStyle(each->roofID) == inStyle; });
    // The list must not be empty, as the fallback takes its first entry. Callers check that
    // beforehand.
    return look == inLooks.end() ? *inLooks.front() : **look;
}

}

// A tile

void UIStadiumGroupStandEntry::Created() {
    toggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn && mOnChosen) mOnChosen();
    });
}

void UIStadiumGroupStandEntry::Setup(const StadiumDatabaseGroupEntry& inData, const std::string& inName,
                                     Direction inDirection, bool inIsChosen,
                                     std::function<void()> inOnChosen) {
    // Tiles are used again for other looks, so the former callback is dropped before the toggle is
    // touched.
    mOnChosen = nullptr;
    toggle->SetValueSilently(inIsChosen);
    mOnChosen = std::move(inOnChosen);
    bool isUnlocked = IsUnlocked(inData);
    toggle->SetInteractable(isUnlocked);
    SetActive(disabledContainer, !isUnlocked);
    SetTextOptional(indexLabel, inName);
    icon->Show(inData);

    const auto& stands = Manager().GetData().sectionData;
    for (size_t i = 0; i < indicatorContainers.size() && i < stands.size(); i++) {
        // The stand being edited is marked by the proposal, the others by what they have now. If
        // North is edited, its mark is lit on the chosen tile alone, even if another tile shows
        // what is built there.
        bool isThis = static_cast<Direction>(i) == inDirection;
        SetActive(indicatorContainers[i], isThis ? inIsChosen : HasLook(stands[i], inData));
        const UIColors& colours = UIColors::Instance();
        indicatorContainers[i]->SetColour(isThis ? colours.stadiumHighlightColour
                                                 : colours.stadiumNormalColour);
    }
}

bool UIStadiumGroupStandEntry::HasLook(const StadiumStandUserData& inStand,
                                       const StadiumDatabaseGroupEntry& inLook) const {
    // Below level 1 nothing is built, so whatever ids the stand holds do not count.
    if (inStand.level < 1) return false;
    if (!isRoofEntry) return Groups().IsEntryValidForCladdingID(inLook, inStand.claddingId);
    // Compared by style and not by id, so different roof entries of one style match, and so do two
    // stands without a visible roof.
    return GetRoofStyle(inStand.roofId) == GetRoofStyle(inLook.roofID);
}

// The panel

void UIStadiumGroupSelection::Created() {
    GameUtility::AddOnClickListener(closeButton, [this] {
        if (mScreen) mScreen->SetState(StadiumUpgradeScreen::State::Main, true);
    });
    GameUtility::AddOnClickListener(unpaintButton, [this] { RemovePaint(); });
    // Runs for both values, since the camera and the paint button depend on which of the two tabs
    // is open.
    roofToggle->onChange.ListenAlways([this](bool) {
        LookAtStand();
        ShowPaint();
    });
    GameUtility::AddOnValueChangedListener(straightToggle, [this](bool isOn) {
        if (isOn) SelectShape(true);
    });
    GameUtility::AddOnValueChangedListener(curvedToggle, [this](bool isOn) {
        if (isOn) SelectShape(false);
    });
}

void UIStadiumGroupSelection::LookAtStand() {
    using enum StadiumScene::CameraState;
    // Without a proposal the camera stays where it is.
    if (StadiumScene* scene = mNewStandData && mScreen ? mScreen->GetStadiumScene() : nullptr)
        scene->SetStadiumDevelopmentCamera(roofToggle->Value() ? PieceFromPitchFocus : PieceWithOffsetFocus,
                                           mDirection);
}

void UIStadiumGroupSelection::Show(StadiumUpgradeScreen& inScreen, Direction inDirection, int32_t inLevel,
                                   bool inLevelUp) {
    mScreen = inScreen;
    mDirection = inDirection;
    mLevel = inLevel;
    mIsLevelUp = inLevelUp;
    StadiumPiece piece = Stadium::DirectionToPiece(inDirection);
    // The choice of shape is offered only if this piece has curved looks at this level.
    SetActive(straightOrCurvedContainer, !Groups().FilterEntries(piece, inLevel, false, false).empty());
    claddingToggle->SetValue(true);
    // A stand offered level 3 shows level 2 as the old one.
    SetTextOptional(oldLevelLabel, StadiumTexts::GetLevel(inLevel - 1));
    SetActive(levelUpContainer, inLevelUp);
    SetTextOptional(newLevelLabel, StadiumTexts::GetLevel(inLevel));
    // Has to come before LookAtStand, which does nothing until there is a proposal.
    SelectEntry(FindGroup(inDirection, inLevel));
    LookAtStand();
}

void UIStadiumGroupSelection::ShowAgain() {
    // Entry and tab are read first, because Show selects the stand's default look and opens the
    // walls. The panel must have been shown once before, or there is no entry to return to.
    const Group& chosen = *mSelectedEntry;
    bool isRoofOpen = roofToggle->Value();
    Show(*mScreen, mDirection, mLevel, mIsLevelUp);
    SelectEntry(chosen);
    roofToggle->SetValue(isRoofOpen);
}

// The look in the style and shape that the stand has, with its roof if it has one.
const StadiumDatabaseGroupEntry& UIStadiumGroupSelection::FindGroup(Direction inDirection, int32_t inLevel) {
    // Tries the closest match first: the very look the stand has, if the level is the same; then
    // its style and shape with a roof; then the same without one; and last the first straight look
    // without a roof, which has to exist for the level. A curved, roofed stand going from level 2
    // to 3 thus stays curved and roofed if the database has such a look. An unbuilt stand counts
    // as straight and open.
    const StadiumStandUserData& stand = Manager().stadium->GetStandData(inDirection);
    StadiumPiece piece = Stadium::DirectionToPiece(inDirection);
    const auto& cladding = Parts().GetStadiumEntry(stand.claddingId);
    int32_t roofStyle = stand.level > 0 ? GetRoofStyle(stand.roofId) : -1;
    bool hasRoof = roofStyle != -1;
    bool isStraight = stand.level < 1 || cladding.stadiumType == straightType;
    if (stand.level == inLevel)
        if (auto* own =
                Groups().GetGroupEntryFromIDs(stand.claddingId, hasRoof ? stand.roofId : -1, stand.seatingId))
            return *own;
    for (bool withRoof : {hasRoof, false})
        if (auto groups = Groups().FilterEntries(piece, inLevel, isStraight, withRoof, cladding.style, false);
            !groups.empty())
            return ChooseRoof(groups, roofStyle);
    return *Groups().FilterEntries(piece, inLevel, true, false).at(0);
}

// A look without a roof gets the empty roof of its kind.
StadiumStandUserData UIStadiumGroupSelection::CreateStandData(const Group& inGroup) {
    StadiumStandUserData stand;
    stand.level = inGroup.level;
    stand.seatingId = inGroup.seatingID;
    stand.claddingId = inGroup.claddingID;
    stand.roofId = inGroup.roofID;
    // The type is checked again for each result, so that only an empty roof is taken. If none is
    // found the id stays -1.
    if (stand.roofId == -1)
        for (auto* roof : Parts().SearchStadiumEntries(openRoofType, StadiumCategory::Roof, inGroup.pieceType,
                                                       inGroup.level))
            if (roof->stadiumType == openRoofType) stand.roofId = roof->ID;
    return stand;
}

StadiumStandUserData UIStadiumGroupSelection::Propose(Direction inDirection, int32_t inLevel) {
    // Works from the stored stand alone, so it needs no open panel and changes no proposal.
    return CreateStandData(FindGroup(inDirection, inLevel));
}

void UIStadiumGroupSelection::SelectEntry(const Group& inEntry) {
    // The address is kept, so the entry must be one that lives in the database and not a temporary
    // copy.
    mSelectedEntry = &inEntry;
    mNewStandData = CreateStandData(inEntry);
    const StadiumStandUserData& stand = Manager().stadium->GetStandData(mDirection);
    // If the stand already has this level and no visible roof, its own roof id is kept. Otherwise
    // the proposal could differ from the stand merely by the id of an empty roof.
    if (inEntry.roofID == -1 && stand.level == mLevel && GetRoofStyle(stand.roofId) == -1)
        mNewStandData->roofId = stand.roofId;
    RefreshEntries();
    Refresh();
}

void UIStadiumGroupSelection::SelectShape(bool inStraight) {
    // Looks first for the other shape in the same style, with a roof if there is one now, then for
    // any look of that shape without a roof. If there is none either, the choice stays as it was.
    auto groups = Groups().FilterEntries(mSelectedEntry->pieceType, mLevel, inStraight,
                                         mSelectedEntry->roofID != -1, mSelectedEntry->style, true);
    if (groups.empty()) groups = Groups().FilterEntries(mSelectedEntry->pieceType, mLevel, inStraight, false);
    if (!groups.empty()) SelectEntry(ChooseRoof(groups, GetRoofStyle(mSelectedEntry->roofID)));
}

// The seats and walls that go with the chosen roof, and the roofs that go with the chosen seats and walls.
void UIStadiumGroupSelection::RefreshEntries() {
    const Group& chosen = *mSelectedEntry;
    bool isStraight = chosen.stadiumType == straightType;
    // Set silently, because the listeners call SelectShape, which would lead back here.
    if (straightToggle) straightToggle->SetValueSilently(isStraight);
    if (curvedToggle) curvedToggle->SetValueSilently(!isStraight);
    auto add = [&](GridList& grid, const Group& group, const std::string& name, bool isChosen) {
        // Items hidden by HideAllEntries are taken up again and so have to be activated. The
        // callback holds a reference to the entry itself, which is why entries of the database are
        // passed and not local copies.
        auto* tile = grid.GetOrCreateNextItem<UIStadiumGroupStandEntry>();
        tile->GetObject().SetActive(true);
        tile->Setup(group, name, mDirection, isChosen, [this, &group] { SelectEntry(group); });
    };
    claddingGrid->HideAllEntries();
    int32_t number = 0;
    // There is one tile for each visible combination of seats and walls, found through its look
    // without a roof. Hidden ones use up no number: if the second of three is hidden, the tiles
    // read 1 and 2.
    for (const Group* base : Groups().FilterEntries(chosen.pieceType, mLevel, isStraight, false)) {
        if (!base->visible) continue;
        bool isChosen = base->seatingID == chosen.seatingID && base->claddingID == chosen.claddingID;
        auto looks = Groups().FilterEntries(chosen.pieceType, mLevel, isStraight, chosen.roofID != -1,
                                            base->seatingID, base->claddingID);
        auto look = std::ranges::find(looks, chosen.roofID, &Group::roofID);
        // The tile stands for the combination with the chosen roof where that exists. Otherwise it
        // falls back to the open look, and choosing it gives up the roof.
        add(*claddingGrid, look != looks.end() ? **look : *base, std::to_string(++number), isChosen);
    }
    roofGrid->HideAllEntries();
    number = 0; // 0 is the open stand, which is a choice too
    for (bool hasRoof : {false, true})
        for (const Group* each : Groups().FilterEntries(chosen.pieceType, mLevel, isStraight, hasRoof,
                                                        chosen.seatingID, chosen.claddingID)) {
            std::string name = hasRoof ? std::to_string(number) : Localisation::Localise(noRoofText);
            add(*roofGrid, *each, name, each->roofID == chosen.roofID);
            // Serves as name and as count. One open look and three roofs give the tiles "no roof",
            // 1, 2 and 3, and the label (4). With a single look there is nothing to choose and the
            // tab is disabled.
            number++;
        }
    SetTextOptional(roofAmountLabels, fmt::format("({})", number));
    roofToggle->SetInteractable(number > 1);
}

void UIStadiumGroupSelection::Refresh() {
    StadiumManager& manager = Manager();
    // Needs a proposal, which is read without a check from here on. All differences below are
    // between it and the stand as stored.
    const StadiumStandUserData& stand = manager.stadium->GetStandData(mDirection);
    bool isChanged = manager.HasSectionChanges(mDirection, *mNewStandData);
    int32_t cost = manager.PotentialCost(mDirection, *mNewStandData);
    Bar().SetupBuyButton(
        Localisation::Localise(mIsLevelUp && stand.level > 0 ? upgradeText : buildText), cost, 0, "",
        [this] { OnStandUpgrade(); }, nullptr, true, false);
    Bar().SetBuyButtonInteractable(isChanged);
    TimeSpan time = manager.PotentialTimeToBuild(mDirection, *mNewStandData);
    // Hidden for an unchanged look, and for a change that takes no time.
    SetActive(buildTimeContainer, isChanged && time > TimeSpan());
    SetActive(currentContainer, !isChanged);
    if (moneyWidget) moneyWidget->Setup(-cost);
    SetTextOptional(buildTime, GameUtility::GetShortTimeSpanString(time));

    int32_t seats = Parts().GetStadiumEntry(stand.seatingId).fanCapacity;
    // Going from 4000 to 5500 seats gives 1500, shown with a plus; the way back gives -1500, which
    // gets no plus and the colour of a loss.
    int32_t more = Parts().GetStadiumEntry(mNewStandData->seatingId).fanCapacity - seats;
    SetTextOptional(capacityLabel, GameUtility::ConvertToNumberWithCommas(seats));
    ShowChange(capacityGainLabel, more, (more > 0 ? "+" : "") + GameUtility::ConvertToNumberWithCommas(more));
    int32_t income = manager.GetStadiumCurrentIncome();
    int32_t gain = manager.GetStadiumNextIncome(mDirection, *mNewStandData) - income;
    auto money = [](int32_t amount, GameUtility::Sign sign) {
        return GameUtility::GetAutoScaledCurrencyString(
            static_cast<float>(amount), GameUtility::CurrencyMode::Full, Currency::Money, sign);
    };
    SetTextOptional(incomeLabel, money(income, GameUtility::Sign::OnlyMinus));
    ShowChange(incomeGainLabel, gain, money(gain, GameUtility::Sign::Always));
    if (standData) standData->Setup(*mNewStandData, mDirection);
    ShowPaint();
    // A copy in which one stand is replaced, so the preview shows the others as they are and the
    // stored data stays unchanged.
    StadiumUserData changed = manager.GetData();
    changed.sectionData.at(static_cast<size_t>(Number(mDirection))) = *mNewStandData;
    if (StadiumScene* scene = mScreen->GetStadiumScene()) scene->Preview(changed, mDirection);
}

size_t UIStadiumGroupSelection::GetOpenColour() const { return roofToggle->Value() ? 2 : 1; }

void UIStadiumGroupSelection::ShowPaint() {
    // On the roof tab there must be a visible roof before its paint can be taken off. A colour
    // index below 0 means unpainted.
    bool isThere = !roofToggle->Value() || (mNewStandData && GetRoofStyle(mNewStandData->roofId) != -1);
    SetActive(unpaintButton, isThere && Manager().GetData().GetColours()[GetOpenColour()] >= 0);
}

// From the whole stadium, as it was put on. Neither costs anything.
void UIStadiumGroupSelection::RemovePaint() {
    StadiumUserData plain = Manager().GetData();
    // The present colours are written out first, so that clearing one leaves the others as they
    // are.
    plain.colorIndex = plain.GetColours();
    plain.colorIndex[GetOpenColour()] = -1;
    Manager().RequestColours(plain, [self = Ref(*this)](bool isDone) {
        // The preview is drawn again with the new colours, but only if a look is still proposed.
        if (self && isDone && self->mNewStandData) self->Refresh();
    });
}

void UIStadiumGroupSelection::OnStandUpgrade() {
    if (!mNewStandData || !Manager().HasSectionChanges(mDirection, *mNewStandData)) return;
    FinanceModifyData price;
    price.category = FinanceCategory::Stadium;
    // Costs are positive in the manager and negative in the transaction, where money is spent.
    price.moneyAmount = -Manager().PotentialCost(mDirection, *mNewStandData);
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIFinanceTransactionDialogBox>();
    auto build = [self = Ref(*this)] {
        // Checked again, as the proposal may have been withdrawn while the dialog was open.
        // Direction and look are read now, not when the dialog was set up.
        if (!self || !self->mNewStandData) return;
        Manager().RequestSectionUpgrade(self->mDirection, *self->mNewStandData, [self](bool isDone) {
            // After a failure the proposal and its preview remain.
            if (!self || !self->mScreen || !isDone) return;
            self->mNewStandData.reset(); // there is nothing to undo any more
            uiServices.playSound("StadiumUpgrade");
            using enum SourceEnum::Source;
            StadiumUpgradeScreen::ShowPost(self->mIsLevelUp ? StadiumUpgradeStarted : StadiumChangeFinished);
        });
    };
    dialog->SetupDialog(price, Localisation::Localise(startBuildingText), build, true);
    dialog->Show();
}

void UIStadiumGroupSelection::Revert() {
    // Emptied first, so HasChoice is false from here on. Works without a screen too, in which case
    // there is no scene to restore.
    mNewStandData.reset();
    Bar().SetBuyButtonActive(false);
    if (StadiumScene* scene = mScreen ? mScreen->GetStadiumScene() : nullptr) scene->SetupOwnStadium(nullptr);
}
