#pragma once
// A long list of which only the rows in view exist. Rows that leave the view are reused for those that enter
// it.
//
//     <scroll id="scroll" padding="0 140">                                    in the scene
//         <box class="InfiniteScrollVAV" field="road" scroll="#scroll">
//             <GridList prefab="#row"/>
//             <use template="RoadStep" id="row"/>
//         </box>
//     </scroll>
//
//     road->Setup(heights, [this](Object& row, int32_t index) { ... });

#include "ui/framework/UIBase.h"

#include <functional>
#include <map>

class ScrollView;

class InfiniteScrollVAV : public UIBase {
public:
    COMPONENT(InfiniteScrollVAV, UIBase, scroll)
    Required<ScrollView> scroll;

    // The heights are given from top to bottom. The scroll position is kept.
    using Fill = std::function<void(Object& row, int32_t index)>;
    void Setup(std::vector<float> inHeights, Fill inFill);
    void Refresh(); // fills the existing rows again

    // Brings a row to the middle, or as near to it as the ends of the list allow.
    void JumpTo(int32_t inIndex);
    void GlideTo(int32_t inIndex); // a touch stops it

    enum class Sight { Above, InView, Below };
    Sight Find(int32_t inIndex) const;

protected:
    void LateStep() override;

private:
    void ShowRowsInView();
    float TopOf(int32_t inIndex) const { return mTops.at(static_cast<size_t>(inIndex)); }
    float GetHiddenTop() const;            // how much of the list lies above the view
    float GetWayTo(int32_t inIndex) const; // how far the list has to move up
    void MoveUp(float inWay);
    Routine Glide(int32_t inIndex);

    std::vector<float> mTops; // the top of each row, and the end of the last one
    Fill mFill;
    std::map<int32_t, Ref<Object>> mShown; // by index
    std::vector<Ref<Object>> mFree;
};
