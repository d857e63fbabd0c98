#pragma once
// The people beside the pitch during a match: a manager with his assistant in front of each dugout, and
// children who fetch the balls.

#include "platform/base/Fields.h"
#include "platform/draw/FigureGroup.h"

class Team;

class PitchsideStaff : public Component {
public:
    COMPONENT(PitchsideStaff, Component, figures)

    Required<FigureGroup> figures;

    void Setup(const Team& inHome, const Team& inAway);
    void OnGoal(bool inIsHomeGoal);
    // Hides those who would stand large in front of a camera that shows somebody else from close by.
    void ClearSight(glm::vec3 inCamera, bool inIsCloseUp);

protected:
    void LateStep() override;

private:
    struct Person {
        int team; // -1 for none
        const char* joy;
        double offset; // seconds, so that they don't move alike
    };
    void Add(const Person& inPerson, glm::vec3 inPlace, float inYaw, float inSize, const glm::vec4& inShirt,
             const glm::vec4& inTrousers);

    std::vector<Person> mPeople; // in the order of the figures
    int mScorers = -1;           // the team that cheers while mSecondsOfJoy is above 0
    float mSecondsOfJoy = 0;
};
