#pragma once

#include "app/BaseGameManager.h"

#include <memory>

struct SponsorUserData;

class SponsorManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // Takes over a record that an answer brought.
    void ParseResult(const std::shared_ptr<SponsorUserData>& inSponsorUserData);
    bool IsMissingShirtSponsor() const;
};
