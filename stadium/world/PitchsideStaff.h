#pragma once
// Who stands beside the pitch during a match: a manager with his assistant before each dugout, and children
// who fetch the balls.

#include "platform/base/Fields.h"
#include "platform/draw/FigureGroup.h"

class Team;

class PitchsideStaff : public Component {
public:
    COMPONENT(PitchsideStaff, Component, figures)

    Required<FigureGroup> figures;

    void Setup(const Team& inHome, const Team& inAway);
    void OnGoal(bool inIsHomeGoal);
    // Nobody of them stands large before a camera that is close to somebody else.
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

    std::vector<Person> mPeople; // as they stand in the group
    int mScorers = -1;           // who cheers, as long as this is above 0:
    float mSecondsOfJoy = 0;
};
