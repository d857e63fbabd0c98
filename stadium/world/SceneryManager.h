#pragma once
// Sets up the user's own stadium in its landscape: while the career starts, so that it is ready when the home
// screen opens, and again after something else was shown.

#include "career/BaseGameManager.h"

class StadiumScene;

class SceneryManager : public BaseGameManager {
public:
    void OnStart() override;
    bool AreOnStartDependenciesReady() const override;

    Ref<StadiumScene> stadiumScene; // null where nothing is drawn

    void ResetStadium(); // does nothing while it is under way
    bool IsResetting() const { return mIsResetting; }
    void SetSceneryCarsVisible(bool inValue); // for developers

private:
    bool mIsResetting = false;
};
