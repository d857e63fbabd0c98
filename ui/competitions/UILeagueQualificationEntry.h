#pragma once
// How close the user is to qualifying for a competition. No scene uses it: only the Elite League isn't open
// to everybody, and its card in the hub shows the user's place already.

#include "competitions/CompetitionsDatabase.h"
#include "platform/base/DateTime.h"
#include "platform/scene/Component.h"

class Label;
class Slider;
class UICompetitionsData;

// The points or wins so far, and how many are needed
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
    bool ShowProgress(); // true if the user has qualified
};
