#pragma once

#include "platform/base/Ref.h"

class Team;

// The owner of one domain of a career. The career starts its managers in a fixed order, each once what it
// depends on is ready, and is itself ready when all are.
class BaseGameManager : public Referable {
public:
    // Begins the start. Who overrides it calls it first, then loads, and calls SetReady at once or when
    // answers are in.
    virtual void OnStart() { isStarting = true; }
    // Asked whenever the turn to start comes; true holds this manager and all behind it back.
    virtual bool InterruptStart() { return false; }
    // False puts off only this manager.
    virtual bool AreOnStartDependenciesReady() const { return true; }

    virtual void OnUpdate() {}       // each frame while every manager is ready
    virtual void OnAlwaysUpdate() {} // each frame
    virtual void OnDestroy() {}      // when the career ends; no Ref leads here after it

    virtual bool IsReady() const { return mIsReady; }
    virtual void SetReady(bool inIsReady) { mIsReady = inIsReady; }

    // The user's club. Throws before it is loaded.
    static Team& GetTeam();

    bool isStarting = false;

private:
    friend class Game;

    bool mIsReady = false;
};
