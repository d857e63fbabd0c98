#pragma once
// Plays a match of the running career against a bot, and shows it on the match screen, to see or
// measure that screen without the way there.

#include "platform/scene/Component.h"

#include <memory>

class Team;

class RunningMatch : public Component {
public:
    COMPONENT(RunningMatch, Component)

    // Cup: with incidents as well, and with penalties at its end.
    enum class Kind { Plain, Incidents, ShootOut, Cup };
    static constexpr int32_t defaultSeed = 7;
    static void Start(Kind inKind = Kind::Plain, int32_t inSeed = defaultSeed); // at the home screen

protected:
    void Step() override;

private:
    static bool HasBeenLeft();
    void KickOff();
    static void AddIncidents();

    std::shared_ptr<Team> mOpponent;
    bool mIsUnderWay = false;
    Kind mKind = Kind::Plain;
    int32_t mSeed = defaultSeed;
};
