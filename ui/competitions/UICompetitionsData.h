#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/scene/Component.h"

class Image;
class Label;

// What is played for: a competition's name and icon. A scene holds as much of it as it wants to show.
class UICompetitionsData : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;

    // Whoever knows the round writes it.
    COMPONENT(UICompetitionsData, Component, nameLabels, currentRoundLabels, icons)
    std::vector<Ref<Label>> nameLabels, currentRoundLabels;
    std::vector<Ref<Image>> icons;

    void Setup(Competition inCompetition);
};
