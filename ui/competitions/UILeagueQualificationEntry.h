#pragma once
// How far the user has come on his way into a competition. No scene has it: all of them but the elite league
// are open to everybody, and of that the hub's own card tells.

#include "competitions/CompetitionsDatabase.h"
#include "platform/base/DateTime.h"
#include "platform/scene/Component.h"

class Label;
class Slider;
class UICompetitionsData;

// Points or wins of those that it takes
class UIQualificationSlidersEntry : public Component {
public:
    COMPONENT(UIQualificationSlidersEntry, Component, slider, currentValueLabel, maxValueLabel,
              maxedContainer)
    Ref<Slider> slider;
    Ref<Label> currentValueLabel, maxValueLabel;
    Ref<Object> maxedContainer;

    void Setup(int32_t inCurrent, int32_t inMax, const std::string& inAffix); // "PTS" is translated
};

class UILeagueQualificationEntry : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UILeagueQualificationEntry, Component, competition, competitionData, qualifiedContainer,
              notQualifiedContainer, competitionContainers, pointsSlider, timeToNextCupLabel,
              currentQualificationLabel)
    Competition competition = Competition::Count;
    Ref<UICompetitionsData> competitionData;
    Ref<Object> qualifiedContainer, notQualifiedContainer;
    std::vector<Ref<Object>> competitionContainers; // by competition
    Ref<UIQualificationSlidersEntry> pointsSlider;
    Ref<Label> timeToNextCupLabel, currentQualificationLabel;

    void Setup();
    static std::string GetTimeText(TimeSpan inSpan); // in the largest unit that says enough

private:
    bool ShowProgress(); // true if he has qualified
};
