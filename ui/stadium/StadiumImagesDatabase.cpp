/*
 * Looks up a picture by its sprite name in a shipped table and gives the Image the size and
 * position listed there.
 */
#include "ui/stadium/StadiumImagesDatabase.h"

#include "data/Database.h"
#include "platform/ui/Image.h"
#include "ui/framework/UILayout.h"

RECORD_TYPE(StadiumImagesDatabase)
RECORD_TYPE(StadiumImagesDatabase::StadiumImage)

const StadiumImagesDatabase& StadiumImagesDatabase::Get() {
    // Loaded at the first call and kept from then on.
    static Database<StadiumImagesDatabase> shipped{"StadiumImagesDatabase"};
    return *shipped;
}

// If a name is listed twice, the later entry is applied last.
void StadiumImagesDatabase::SetSizeAndLocalPosition(Image& outImage, const Sprite& inTargetSprite) const {
    for (const StadiumImage& each : data)
        if (each.sprite == inTargetSprite.Name())
            GameUtility::SetSizeAndLocalPosition(
                outImage.GetRectangle(), {each.position[0], each.position[1]}, {each.size[0], each.size[1]});
}
