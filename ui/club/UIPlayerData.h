#pragma once

#include "platform/scene/Component.h"

class Footballer;
class Image;
class Label;

// The one view of a footballer. A scene holds as much of it as it wants to show.
//
//     <row class="UIPlayerData" field="playerData">
//         <use template="Face"/>
//         <label style="name" field="lastNameLabel"/>
//     </row>
class UIPlayerData : public Component {
public:
    COMPONENT(UIPlayerData, Component, fullNameLabels, lastNameLabel, teamColorImages, shirtColorImages,
              collarColorImages, portrait)
    std::vector<Ref<Label>> fullNameLabels, lastNameLabel;
    std::vector<Ref<Image>> teamColorImages;
    std::vector<Ref<Image>> shirtColorImages, collarColorImages; // of a goalkeeper his own
    Ref<Image> portrait;

    void Setup(const Footballer& inFootballer);

    // How far the pips of a position are filled, 0.2 to 1.
    static float GetPositionResultForPips(float inRating) {
        auto twentieths = static_cast<int32_t>(inRating * 20);
        if (twentieths >= 20) return 1;
        if (twentieths == 19) return 0.8f;
        if (twentieths >= 16) return 0.6f;
        return twentieths >= 13 ? 0.4f : 0.2f;
    }

private:
    int32_t mVisualID = -1; // whose portrait is shown
};
