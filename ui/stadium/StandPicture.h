#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"

#include <optional>

struct StadiumDatabaseGroupEntry;
struct StadiumStandUserData;

namespace StandPicture {

// A picture of a single stand with this look, in the present colours of the stadium. It is drawn once. From
// outside it shows the walls, else the seats.
Sprite Draw(const StadiumStandUserData& inStand, bool inFromOutside);
Sprite Draw(const std::string& inModel); // such as a showpiece
// For long lists: draws one new picture a frame, and returns nothing until it is there. Without paint.
std::optional<Sprite> Find(const StadiumDatabaseGroupEntry& inLook, bool inFromOutside);

}

// Belongs on an object with an Image, and shows the picture of a look there as soon as it is drawn.
class UIStandPicture : public Component {
public:
    COMPONENT(UIStandPicture, Component, isFromOutside)
    bool isFromOutside = false;

    void Show(const StadiumDatabaseGroupEntry& inLook);

protected:
    void Step() override;

private:
    const StadiumDatabaseGroupEntry* mAwaited = nullptr; // the look whose picture isn't drawn yet
};
