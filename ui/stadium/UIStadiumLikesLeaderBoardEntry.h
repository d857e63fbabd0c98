#pragma once

#include "ui/competitions/UILeaderBoardEntry.h"

// Leads to the ground that is liked so much.
class UIStadiumLikesLeaderBoardEntry : public UILeaderBoardEntry {
public:
    COMPONENT(UIStadiumLikesLeaderBoardEntry, UILeaderBoardEntry, viewStadiumButton)
    Ref<Button> viewStadiumButton; // not in the user's own row

    void Setup(const PlayerLeaderboardEntry& inData) override;

protected:
    void Created() override;

private:
    void ViewStadium();
};
