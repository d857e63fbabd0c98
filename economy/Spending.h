#pragma once

#include "backend/DesignDataRows.h"

#include <functional>

// Buys something if the wallet covers its price; else the player is told what he lacks. The backend takes the
// price.
void Spend(const PlayFabInterfaces::CostData& inPrice, const std::function<void()>& inPurchase);
