#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "competitions/KnockoutData.h"
#include "platform/ui/Rectangle.h"

#include <map>
#include <memory>

class GridList;
class Label;
class ScrollRectVAV;
class UIKnockoutChampionEntry;
class UIKnockoutEntry;

// The name and date of a round, above its column.
class UIKnockoutHeaderEntry : public Component {
public:
    COMPONENT(UIKnockoutHeaderEntry, Component, roundLabel, dateLabel, timeContainer)
    Required<Label> roundLabel, dateLabel;
    std::vector<Ref<Object>> timeContainer; // for rounds that are still to come

    void Setup(int32_t inRound, int32_t inMaxRound, DateTime inDate);
};

// The draw of a knockout: a column for each round, and the champion after the last. The view snaps to whole
// columns. The further right it scrolls, the closer the matches move together, and each is always halfway
// between the two that lead to it. Only matches in view have an entry: a cup may have 64 clubs.
class UIKnockoutWidget : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UIKnockoutWidget, Component, scrollRect, entry, headerGrid, trophy, currentRoundLabel,
              columnWidth, columnGap, matchHeight)
    Required<ScrollRectVAV> scrollRect; // its content is placed here
    Required<UIKnockoutEntry> entry;    // the template
    Required<GridList> headerGrid;      // of UIKnockoutHeaderEntry
    Required<UIKnockoutChampionEntry> trophy;
    Ref<Label> currentRoundLabel;
    float columnWidth = 490; // at least; columns widen so that a whole number fills the view
    float columnGap = 44;
    float matchHeight = 224; // with the room around it, in the first column

    void Setup(std::shared_ptr<const KnockoutData> inData, Competition inCompetition);
    void CenterOnPlayerWidget(); // on the user's latest match, or on the first column

protected:
    void Created() override;
    void LateStep() override;

private:
    void ShowHeaders(Competition inCompetition);
    void OnEndDrag();
    void Place();
    void PlaceHeaders() const;
    void ShowMatches(float inHeight);
    Area GetPlace(size_t inMatch, float inHeight) const; // from the content's upper left corner
    float GetColumnPitch() const;
    int32_t GetLastPage() const; // the champion is in view
    float GetPageStart() const { return static_cast<float>(-mPage) * GetColumnPitch(); }

    std::shared_ptr<const KnockoutData> mData;
    std::vector<size_t> mMatchesOfRound;           // how many matches each round has
    std::map<size_t, Ref<UIKnockoutEntry>> mShown; // by match
    std::vector<Ref<UIKnockoutEntry>> mFree;
    int32_t mPage = 0; // the column at the left edge
    float mSpeed = 0;
    float mHeight = 0;
    glm::vec2 mPlacedAt{-1}; // offset of the content
    glm::vec2 mDragStart{0};
};
