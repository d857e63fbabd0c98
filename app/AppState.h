#pragma once

// What the app is at: booting, or ready for a career.
class AppState {
public:
    virtual ~AppState() = default;

    virtual void OnEnter(); // who overrides it calls it first
    virtual void OnExit() {}
    virtual void OnUpdate() {}
};
