#pragma once

#include "app/BaseGameManager.h"

#include <functional>

class Footballer;

// Superstars on the market, and their contracts.
class SuperstarTransferManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // For some more matches. The action is called with the answer, whatever it was.
    void ExtendSuperstarContract(const Footballer& inFootballer, std::function<void()> inOnDone);
};
