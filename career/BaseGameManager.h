#pragma once

#include "platform/base/Ref.h"

class Team;

// Base of the managers, each of which owns one domain of a career. They are started in a fixed order, each
// once its dependencies are ready; the career is ready when all of them are.
class BaseGameManager : public Referable {
public:
    // Begins the start. An override calls this first, then loads its data, and calls SetReady once everything
    // has arrived.
    virtual void OnStart() { isStarting = true; }
    // Asked in each frame of the start, in order; true holds back this manager and all that follow it.
    virtual bool InterruptStart() { return false; }
    // False delays this manager alone.
    virtual bool AreOnStartDependenciesReady() const { return true; }

    virtual void OnUpdate() {}       // each frame while every manager is ready
    virtual void OnAlwaysUpdate() {} // each frame
    virtual void OnDestroy() {}      // when the career ends; afterwards every Ref to this manager is null

    virtual bool IsReady() const { return mIsReady; }
    virtual void SetReady(bool inIsReady) { mIsReady = inIsReady; }

    // The user's club. Throws before it is loaded.
    static Team& GetTeam();

    bool isStarting = false;

private:
    friend class Game;

    bool mIsReady = false;
};
