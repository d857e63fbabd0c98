/*
 * Shows a whole knockout as a bracket that scrolls both ways, one column per round and a last one
 * for the champion. Setup counts the matches of each round, and Place derives the size of the
 * content and the positions of matches and headers from those counts. LateStep slides to the
 * chosen page and calls Place when the content has moved. Entries exist for matches in view and
 * are used again through mFree. The match list has to be in order of rounds, with the final last.
 */
#include "ui/competitions/UIKnockoutWidget.h"

#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "competitions/RoundText.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "ui/competitions/UIKnockoutEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/ScrollRectVAV.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIKnockoutWidget)
COMPONENT_TYPE(UIKnockoutHeaderEntry)

void UIKnockoutHeaderEntry::Setup(int32_t inRound, int32_t inMaxRound, DateTime inDate) {
    constexpr int32_t todayText = 10001408, tomorrowText = 10001409, daysText = 10001410;
    GetObject().SetActive(true);
    roundLabel->SetText(GetRoundText(inRound, inMaxRound));
    // Compares calendar days in UTC, not hours: at 23:00 a match at 01:00 is tomorrow. A day in
    // the past hides the time.
    auto days = static_cast<int32_t>((inDate.Date() - TimeManager::UTCNow().Date()).TotalDays());
    GameUtility::SetActive(timeContainer, days >= 0);
    int32_t text = days == 0 ? todayText : days == 1 ? tomorrowText : daysText;
    dateLabel->SetText(Localisation::Localise(text, {.intValue1 = days}));
}

void UIKnockoutWidget::Created() {
    // This entry is the template for the others and isn't shown itself. Its copies become active
    // in their Setup.
    entry->GetObject().SetActive(false);
    scrollRect->Content().SetFits(false, false);
    scrollRect->onStartDrag.ListenAlways([this] { mDragStart = scrollRect->Content().Offset(); });
    scrollRect->onEndDrag.ListenAlways([this] { OnEndDrag(); });
}

void UIKnockoutWidget::Setup(std::shared_ptr<const KnockoutData> inData, Competition inCompetition) {
    mData = std::move(inData);
    // An entry is filled when it is taken from mFree, so the ones in view go back there. Left in
    // mShown, they would keep the matches of the old data.
    for (auto& [match, shown] : mShown) {
        GameUtility::SetActive(shown, false);
        mFree.push_back(shown);
    }
    mShown.clear();
    mMatchesOfRound.clear();
    for (const MatchData& match : mData->matchData) {
        mMatchesOfRound.resize(std::max(mMatchesOfRound.size(), static_cast<size_t>(match.r) + 1));
        mMatchesOfRound[static_cast<size_t>(match.r)]++;
    }
    // Makes the next LateStep place everything, even if the content hasn't moved.
    mPlacedAt = glm::vec2(-1);
    ShowHeaders(inCompetition);
    if (!mData->matchData.empty()) trophy->Setup(mData->matchData.back());
}

void UIKnockoutWidget::ShowHeaders(Competition inCompetition) {
    constexpr int32_t roundsText = 10001411, roundText = 10001412;
    headerGrid->HideAllEntries();
    auto record = Game::instance->leagueManager->GetCompetition(inCompetition);
    int32_t last = static_cast<int32_t>(mMatchesOfRound.size()) - 1, current = -1;
    int32_t round = -1;
    for (const MatchData& match : mData->matchData) {
        // The first match that isn't complete gives the current round. If it stays -1, all are
        // complete and the label tells the number of rounds instead.
        if (current < 0 && !match.IsMatchComplete()) current = match.r;
        // A header is made where the round changes, and its date is that of the round's first
        // match.
        if (match.r == round) continue;
        round = match.r;
        // An open match counts as starting now, so its header says today. The same goes for a
        // competition without a record.
        bool isOpen = !record || record->IsOpen(&match);
        TimeSpan toStart = isOpen ? TimeSpan() : record->GetTimeSpanToMatchStart(&match);
        headerGrid->GetOrCreateNextItem<UIKnockoutHeaderEntry>()->Setup(round, last,
                                                                        TimeManager::UTCNow() + toStart);
    }
    GameUtility::SetTextOptional(
        currentRoundLabel,
        Localisation::Localise(current < 0 ? roundsText : roundText,
                               {.intValue1 = current < 0 ? last + 1 : current + 1, .intValue2 = last + 1}));
}

void UIKnockoutWidget::CenterOnPlayerWidget() {
    const std::string& user = BaseGameManager::GetTeam().GetPlayfabID();
    size_t own = 0;
    for (size_t i = 0; i < mData->matchData.size(); i++)
        if (mData->matchData[i].IsPlayerMatch(user)) own = i;
    if (mData->matchData.empty()) return;
    // The viewport's size is needed below, so the layout has to be up to date.
    Rectangle::LayOutAll();
    mPage = std::min(mData->matchData[own].r, GetLastPage());
    Rectangle& content = scrollRect->Content();
    content.SetOffset({GetPageStart(), 0});
    // With 0, Place doesn't adjust the vertical scroll to a former height. It has to run before
    // the centring, which needs the new height, and again after it to show the matches there.
    mHeight = 0;
    Place();
    float view = scrollRect->Viewport().Height();
    float way = GetPlace(own, mHeight).Centre().y - view / 2;
    content.SetOffset({content.Offset().x, std::clamp(way, 0.0f, std::max(0.0f, mHeight - view))});
    Place();
}

float UIKnockoutWidget::GetColumnPitch() const {
    float least = columnWidth + columnGap, room = scrollRect->Viewport().Width() + columnGap;
    // As many columns as fit are stretched to fill the view. With a least pitch of 320, a gap of
    // 20 and a view of 1000, the room is 1020, so three columns fit at a pitch of 340. If not even
    // one fits, the pitch stays at 320.
    return std::max(least, room / std::max(1.0f, std::floor(room / least)));
}

int32_t UIKnockoutWidget::GetLastPage() const {
    float room = scrollRect->Viewport().Width() + columnGap;
    // Rounded, as the division may end just below a whole number. With four rounds, the champion's
    // column and three columns in view, the last page is 2.
    auto inView = std::max(1, static_cast<int32_t>(std::round(room / GetColumnPitch())));
    return std::max(0, static_cast<int32_t>(mMatchesOfRound.size()) + 1 - inView);
}

void UIKnockoutWidget::OnEndDrag() {
    constexpr float swipe = 50;
    float way = scrollRect->Content().Offset().x - mDragStart.x;
    // The first 50 units don't count. At a pitch of 340, a drag of 40 gives 0 and the content
    // slides back, 60 gives one column and 400 gives two. Dragging left goes to later rounds.
    auto columns = static_cast<int32_t>(std::ceil((std::abs(way) - swipe) / GetColumnPitch()));
    if (columns > 0) mPage = std::clamp(mPage + (way < 0 ? columns : -columns), 0, GetLastPage());
    // The sideways momentum would work against the slide in LateStep. The vertical one goes on.
    scrollRect->SetVelocity({0, scrollRect->Velocity().y});
}

void UIKnockoutWidget::LateStep() {
    if (!mData || mMatchesOfRound.empty()) return;
    Rectangle& content = scrollRect->Content();
    if (!scrollRect->IsDragged()) {
        constexpr float slideSeconds = 0.07f;
        float way = GetPageStart() - content.Offset().x;
        // The last half unit is done in one step. The content then rests exactly on the page and
        // Place is no longer called.
        if (std::abs(way) > 0.5f)
            way = Maths::SmoothDamp(0, way, mSpeed, slideSeconds, Clock::UnscaledFrameSeconds());
        if (way != 0) content.SetOffset({content.Offset().x + way, content.Offset().y});
    }
    if (content.Offset() != mPlacedAt) Place();
}

// The content is as high as the matches in the column at the left edge need. While that changes, the middle
// of the view stays on the same point.
void UIKnockoutWidget::Place() {
    Rectangle& content = scrollRect->Content();
    glm::vec2 view = scrollRect->Viewport().Size();
    float left = std::clamp(-content.Offset().x / GetColumnPitch(), 0.0f, static_cast<float>(GetLastPage()));
    // The height halves with each column scrolled, as the next round has half the matches: eight
    // matches of height 100 need 800 at column 0 and 400 at column 1. It never falls below the
    // view's height, which also keeps the clamp below valid.
    float height = std::max(view.y, static_cast<float>(mMatchesOfRound[0]) * matchHeight * std::exp2(-left));
    auto columns = static_cast<float>(mMatchesOfRound.size() + 1);
    if (mHeight > 0 && height != mHeight) {
        // With a view of 300 and a scroll of 200, the middle is at 350. When the height goes from
        // 800 to 400 it moves to 175, so the scroll becomes 25.
        float scrolled = (content.Offset().y + view.y / 2) * height / mHeight - view.y / 2;
        content.SetOffset({content.Offset().x, std::clamp(scrolled, 0.0f, height - view.y)});
    }
    mHeight = height;
    content.SetSize({columns * GetColumnPitch() - columnGap, height});
    // Read after the scroll was adjusted, or LateStep would take that change for a new movement.
    mPlacedAt = content.Offset();
    ShowMatches(height);
    PlaceHeaders();
}

Area UIKnockoutWidget::GetPlace(size_t inMatch, float inHeight) const {
    auto round = static_cast<size_t>(mData->matchData[inMatch].r);
    size_t first = 0;
    for (size_t i = 0; i < round; i++)
        first += mMatchesOfRound[i];
    // The matches of a round share the height evenly, which puts each one level with the middle of
    // the two that lead to it. With rounds of 8, 4, 2 and 1 and a height of 800, match 9 is the
    // second of round 1 and spans 200 to 400, like matches 2 and 3 together.
    float room = inHeight / static_cast<float>(mMatchesOfRound[round]);
    float x = static_cast<float>(round) * GetColumnPitch(), y = static_cast<float>(inMatch - first) * room;
    return {{x, y}, {x + GetColumnPitch() - columnGap, y + room}};
}

void UIKnockoutWidget::ShowMatches(float inHeight) {
    Rectangle& content = scrollRect->Content();
    glm::vec2 view = scrollRect->Viewport().Size(), start = {-content.Offset().x, content.Offset().y};
    auto isInView = [&](const Area& place) {
        return place.max.x > start.x && place.min.x < start.x + view.x && place.max.y > start.y &&
               place.min.y < start.y + view.y;
    };
    auto put = [](Object& object, const Area& place) {
        Rectangle& rectangle = Rectangle::Of(object);
        rectangle.SetAnchors({0, 1});
        rectangle.SetPivot({0, 0.5f});
        rectangle.SetFits(false, true);
        rectangle.SetWidth(place.Size().x);
        // Places are measured downwards from the top left, while offsets go upwards, hence the
        // minus.
        rectangle.SetOffset({place.min.x, -place.Centre().y});
    };
    // Entries out of view are given back first, so that the loop below can take them instead of
    // creating more.
    for (auto shown = mShown.begin(); shown != mShown.end();) {
        if (isInView(GetPlace(shown->first, inHeight))) {
            ++shown;
            continue;
        }
        GameUtility::SetActive(shown->second, false);
        mFree.push_back(shown->second);
        shown = mShown.erase(shown);
    }
    for (size_t i = 0; i < mData->matchData.size(); i++) {
        Area place = GetPlace(i, inHeight);
        if (!isInView(place)) continue;
        Ref<UIKnockoutEntry>& shown = mShown[i];
        if (!shown) {
            if (mFree.empty())
                shown = GameUtility::CreateInstance(*entry, content.GetObject());
            else
                shown = mFree.back(), mFree.pop_back();
            shown->Setup(mData->matchData[i], *mData);
        }
        put(shown->GetObject(), place);
        auto round = static_cast<size_t>(mData->matchData[i].r);
        // Dividing by the height gives the position within the round, and the half guards against
        // rounding down. Even ones are the upper of a pair, and their line goes down.
        bool isUpper = static_cast<size_t>(place.min.y / place.Size().y + 0.5f) % 2 == 0;
        bool isFinal = round + 1 == mMatchesOfRound.size();
        shown->SetLines(round > 0, isFinal ? 0 : place.Size().y / (isUpper ? -2 : 2));
        shown->FadeLines((place.min.x - start.x) / GetColumnPitch());
    }
    float x = static_cast<float>(mMatchesOfRound.size()) * GetColumnPitch();
    // As high as the whole content, so the champion is level with the final.
    put(trophy->GetObject(), {{x, 0}, {x + GetColumnPitch() - columnGap, inHeight}});
}

void UIKnockoutWidget::PlaceHeaders() const {
    for (int32_t i = 0; i < headerGrid->NextIndex(); i++) {
        Rectangle& header = Rectangle::Of(headerGrid->Get<UIKnockoutHeaderEntry>(i)->GetObject());
        header.SetFits(false, true);
        header.SetWidth(GetColumnPitch() - columnGap);
        // Headers follow the content sideways but not vertically. The index stands for the column,
        // so there must be no round without matches.
        header.SetOffset({static_cast<float>(i) * GetColumnPitch() + scrollRect->Content().Offset().x, 0});
    }
}
