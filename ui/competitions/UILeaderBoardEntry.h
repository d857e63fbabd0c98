#pragma once

#include "platform/kits/backend/BackendTypes.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class Label;
class UITeamEmblemWidget;

// A club's row in a leaderboard. It shows what the board says of the club, which isn't loaded.
class UILeaderBoardEntry : public Component {
public:
    COMPONENT(UILeaderBoardEntry, Component, positionLabel, nameLabel, valueLabel, flag, emblem, viewManagerButton,
              firstPlaceContainers, secondPlaceContainers, thirdPlaceContainers, playerRowStyle)

    Ref<Label> positionLabel, nameLabel, valueLabel;
    Ref<Image> flag;
    Ref<UITeamEmblemWidget> emblem;
    Ref<Button> viewManagerButton; // tells more of the club
    std::vector<Ref<Object>> firstPlaceContainers, secondPlaceContainers, thirdPlaceContainers;
    std::string playerRowStyle; // surface of the user's own row

    virtual void Setup(const PlayerLeaderboardEntry& inData);

protected:
    void Created() override;
    bool IsOwn() const;

    std::string mEntryID, mTeamName;

private:
    void SetupEmblem(const std::string& inAvatar);

    std::string mRowStyle; // as the scene has it
};
