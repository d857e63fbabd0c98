#pragma once

#include "match/base/Fix.h"
#include "match/base/FootballerHandle.h"
#include "platform/scene/Component.h"

class Image;

// How long it takes until a footballer with a knock heals or has to go off.
class UIMatchScreenMinorInjuryEntry : public Component {
public:
    COMPONENT(UIMatchScreenMinorInjuryEntry, Component, matchInjuryImage)
    Required<Image> matchInjuryImage; // empties as time passes

    void Setup(FootballerHandle inFootballer);
    void Refresh();

protected:
    void Step() override { Refresh(); }

private:
    FootballerHandle mFootballer;
    Fix mTimePlayed = Fix::MinValue; // at the last refresh
};
