#pragma once
// Says what happens in the match, one line at a time, and shows entries for goals, cards and changes. In play
// it looks through the events since its last step; while a highlight is played, it is given the frames that
// are shown.

#include "match/base/Fix.h"
#include "match/simulation/FramePool.h"
#include "platform/base/Event.h"
#include "ui/framework/UIBase.h"

#include <set>

class Animator;
class Image;
class Label;
class MatchManager;
class Team;
class UIMatchEventEntry;
struct SimulationData;

class UIMatchScreenCommentaryWidget : public UIBase {
public:
    // The entries for either club, for the home club or for the away club: as many of a kind as can be shown
    // at the same time.
    struct UIMatchEventModeArray {
        std::vector<Ref<UIMatchEventEntry>> matchEventEntries;
        RECORD(UIMatchEventModeArray, matchEventEntries)
    };
    // How long the opponent can keep an extreme mentality.
    struct UIMentalityElement {
        Ref<Object> container;
        Ref<Image> timeFill;
        Ref<Label> timeLabel;
        RECORD(UIMentalityElement, container, timeFill, timeLabel)

        void OnUpdate(int inID, int inTeamID) const;
    };

    COMPONENT(UIMatchScreenCommentaryWidget, UIBase, contents, commentaryAnimator, commentaryContainer,
              commentaryBacking, additionalCommentaryImages, commentaryDescription, commentaryTime,
              matchEventModes, homeMatchEventBackings, awayMatchEventBackings, homeMentalityContainer,
              homeAllOutAttackMentality, homeParkTheBusMentality, awayMentalityContainer,
              awayAllOutAttackMentality, awayParkTheBusMentality)

    // All that is seen. Only this is hidden during the break: the widget itself has to go on.
    Required<Object> contents;
    Required<Animator> commentaryAnimator;
    std::vector<Ref<Object>> commentaryContainer; // shown from the first line on
    Required<Image> commentaryBacking;
    std::vector<Ref<Image>> additionalCommentaryImages; // in the colour of the backing
    Required<Label> commentaryDescription;
    Ref<Label> commentaryTime;
    std::vector<UIMatchEventModeArray> matchEventModes;
    // Shown while anything after the first object in their parent is shown.
    std::vector<Ref<Object>> homeMatchEventBackings, awayMatchEventBackings;
    Ref<Object> homeMentalityContainer, awayMentalityContainer;
    UIMentalityElement homeAllOutAttackMentality, homeParkTheBusMentality;
    UIMentalityElement awayAllOutAttackMentality, awayParkTheBusMentality;

    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;

    void SetActive(bool inValue);
    // All that happened in a frame.
    void SetCommentary(const FramePtr& inFrame);

protected:
    void LateStep() override { UpdateBackings(); }

private:
    void UpdateOpponentMentality();
    void UpdateBackings();
    void ShowKnocks();
    void CommentUntil(Fix inTime);
    void Comment(int inFirstEvent, int inLastEvent);
    void Comment(const SimulationData& inEvent);
    void SetupMatchEvents(const SimulationData& inEvent);
    bool SetupForEitherClub(const SimulationData& inEvent);
    void ShowLine(const std::string& inText, const SimulationData& inEvent);

    bool mIsActive = true;
    Fix mPreviousTime;   // up to here everything has been commented on
    Fix mReplayedTime;   // of the frame that a replay has shown last
    float mLineTime = 0; // seconds for which the line has been shown
    int mLineImportance = 0;
    Ref<MatchManager> mMatch;
    std::set<std::string> mGoalsData; // keys of the goals that already have an entry
    Subscription mOnNewFrame, mOnOrder;
};
