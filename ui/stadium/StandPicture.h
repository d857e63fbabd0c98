#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"

#include <optional>

struct StadiumDatabaseGroupEntry;
struct StadiumStandUserData;

namespace StandPicture {

// A stand of this look by itself, in the club's colours as the stadium wears them now. It is drawn once. From
// outside its walls are seen, else its seats.
Sprite Draw(const StadiumStandUserData& inStand, bool inFromOutside);
Sprite Draw(const std::string& inModel); // such as a showpiece
// Where there are many: one new picture a frame, and none until its turn has come. Paint is left out.
std::optional<Sprite> Find(const StadiumDatabaseGroupEntry& inLook, bool inFromOutside);

}

// On an image: shows a look there as soon as its picture's turn has come.
class UIStandPicture : public Component {
public:
    COMPONENT(UIStandPicture, Component, isFromOutside)
    bool isFromOutside = false;

    void Show(const StadiumDatabaseGroupEntry& inLook);

protected:
    void Step() override;

private:
    const StadiumDatabaseGroupEntry* mAwaited = nullptr; // until then
};
