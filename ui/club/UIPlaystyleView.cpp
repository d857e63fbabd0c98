/*
 * Turns through the playing styles, shows the texts and risk levels of one, and sets its tactics
 * against those of the chosen style. Two indices into mPlaystyles hold the state: mChosenIndex,
 * set by MarkChosen, and mPlaystyleIndex, set by Show and by the carousel's page event. Setup has
 * to come first, since it fills the list that Refresh and GetShown index. The arrow buttons only
 * tell the carousel to move and leave the update to the page event.
 */
#include "ui/club/UIPlaystyleView.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/PageCarousel.h"
#include "ui/club/UITacticsStats.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlaystyleView)

using namespace GameUtility;

bool UIPlaystyleView::IsUnlocked(const Playstyle& inPlaystyle) {
    const auto& unlocked = BaseGameManager::GetTeam().data->teamUserData->unlockedPlaystyles;
    return std::ranges::find(unlocked, inPlaystyle.id) != unlocked.end();
}

void UIPlaystyleView::Created() {
    playstyleScroll->onPage.ListenAlways([this](int32_t page) {
        if (mPlaystyles.empty()) return; // the first page comes before it is set up
        // Keeps the index within the list: with 5 styles, page -1 becomes 0 and page 5 becomes 4.
        mPlaystyleIndex = std::clamp(page, 0, static_cast<int32_t>(mPlaystyles.size()) - 1);
        Refresh();
        OnPlaystyle(GetShown());
    });
    if (statsWidget) statsWidget->OnStart();
    AddOnClickListener(previousButton, [this] { playstyleScroll->GoTo(mPlaystyleIndex - 1); });
    AddOnClickListener(nextButton, [this] { playstyleScroll->GoTo(mPlaystyleIndex + 1); });
}

void UIPlaystyleView::Step() {
    if (statsWidget) statsWidget->OnUpdate();
}

void UIPlaystyleView::Setup(int32_t inPlaystyleID) {
    mPlaystyles.clear();
    // These are pointers into the database's own list, so its styles must stay in place while the
    // view uses them.
    for (const Playstyle& playstyle : Databases::Get().playstylesDatabase->playstyles)
        mPlaystyles.push_back(&playstyle);
    // A style's place in this order is its page and picks its container and dots: ids 7, 3 and 5
    // get pages 2, 0 and 1.
    std::ranges::stable_sort(mPlaystyles, {}, &Playstyle::id);
    for (size_t i = 0; i < std::min(mPlaystyles.size(), playStyleCarouselDotLocked.size()); i++)
        SetActive(playStyleCarouselDotLocked[i], !IsUnlocked(*mPlaystyles[i]));
    MarkChosen(inPlaystyleID);
    Show(inPlaystyleID);
}

int32_t UIPlaystyleView::FindPage(int32_t inPlaystyleID) const {
    auto page = std::ranges::find(mPlaystyles, inPlaystyleID, &Playstyle::id);
    // An unknown id leads to the first page, so the result is a valid index unless the list is
    // empty.
    return page == mPlaystyles.end() ? 0 : static_cast<int32_t>(page - mPlaystyles.begin());
}

void UIPlaystyleView::Show(int32_t inPlaystyleID) {
    mPlaystyleIndex = FindPage(inPlaystyleID);
    Refresh();
}

void UIPlaystyleView::MarkChosen(int32_t inPlaystyleID) {
    mChosenIndex = FindPage(inPlaystyleID);
    SetActive(playStyleCarouselDotEnabled, true, mChosenIndex);
    ShowStats();
}

void UIPlaystyleView::ShowStats() {
    if (!statsWidget || mPlaystyles.empty()) return;
    auto getTactic = [&](int32_t index) {
        return TeamTactic::FromStrategies(mPlaystyles.at(static_cast<size_t>(index))->strategies);
    };
    statsWidget->Setup(getTactic(mChosenIndex), getTactic(mPlaystyleIndex));
}

const Playstyle& UIPlaystyleView::GetShown() const {
    return *mPlaystyles.at(static_cast<size_t>(mPlaystyleIndex));
}

void UIPlaystyleView::Refresh() {
    const Playstyle& shown = GetShown();
    SetTextOptional(currentPlaystyleLabel, Localisation::Localise(shown.nameID));
    SetTextOptional(currentPlaystyleDescription, Localisation::Localise(shown.description));
    SetTextOptional(currentIdealForLabel, Localisation::Localise(shown.idealPosition));
    std::vector<std::string> lines = GetShortDescriptions(shown);
    lines.resize(currentShortDescription.size()); // removes those of the last style
    // With 4 labels and 2 descriptions, the last two lines are empty; their labels are cleared and
    // the labels' parents hidden.
    for (size_t i = 0; i < lines.size(); i++) {
        SetTextOptional(currentShortDescription[i], lines[i]);
        ForEach(currentShortDescription[i],
                [&](Label& label) { SetActive(label.GetObject().Parent(), !lines[i].empty()); });
    }
    // Levels count from 1 and containers from 0, so level 3 picks the container at index 2.
    SetActive(cardChanceContainers, true, shown.cardChanceLevel - 1);
    SetActive(injuryChanceContainers, true, shown.injuryChanceLevel - 1);
    // Refresh also runs inside the onPage listener, so SetPage must not raise that event, or the
    // two would call each other without end.
    playstyleScroll->SetPage(mPlaystyleIndex);
    SetActive(playStyleContainers, true, mPlaystyleIndex);
    SetActive(playStyleCarouselDotShown, true, mPlaystyleIndex);
    ShowStats();
    // Turning off the arrows at both ends keeps their GoTo calls within the pages: with 5 styles,
    // next is off at index 4.
    SetInteractable(previousButton, mPlaystyleIndex > 0);
    SetInteractable(nextButton, mPlaystyleIndex + 1 < static_cast<int32_t>(mPlaystyles.size()));
}
