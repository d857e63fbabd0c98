#pragma once
// Brings in the elements directly below it, one after the other, whenever their screen is entered:
//
//     <column> <Entrance/> <panel>...</panel> <panel>...</panel> </column>

#include "platform/ui/Animator.h"

class Entrance : public Animator {
public:
    COMPONENT(Entrance, Animator)

    void Reset() override;
    std::string FindProblem() const override { return ""; }

protected:
    void Advance(float inSeconds) override;

private:
    float mSeconds = 0;
    bool mIsUnderWay = false;
};
