#pragma once

// Whether the player has his hands on the interface. Nothing reports it yet, so the answer is always no.
class InputManager {
public:
    bool IsPlayerInteractingWithUI() const { return mIsPlayerInteractingWithUI; }
    void SetPlayerInteractionWithUI(bool) {}

private:
    bool mIsPlayerInteractingWithUI = false;
};
