#pragma once

// A phase of the app: booting, or ready for a career.
class AppState {
public:
    virtual ~AppState() = default;

    virtual void OnEnter(); // an override calls this first
    virtual void OnExit() {}
    virtual void OnUpdate() {}
};
