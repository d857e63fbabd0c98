/*
 * Puts an event's banner on the given images and the gradient of its theme on the given effects.
 */
#include "ui/competitions/events/EventLook.h"

#include "data/Databases.h"
#include "platform/base/Log.h"
#include "platform/ui/Image.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

void ShowEventLook(const EventsDatabaseEntry& inEvent, const std::vector<Ref<GradientEffect>>& inGradients,
                   const std::vector<Ref<Image>>& inBanners) {
    std::string picture = Databases::Get().eventsDatabase->GetCachedTexture(inEvent.banner);
    GameUtility::SetActive(inBanners, !picture.empty());
    // Sprites are named without the file extension, so cup.png becomes cup. A name without a dot
    // stays whole.
    if (!picture.empty())
        GameUtility::SetSpriteOptional(inBanners, Sprite(picture.substr(0, picture.rfind('.'))));
    const auto& themes = UIColors::Instance().eventsThemes;
    auto theme = std::ranges::find(themes, inEvent.theme, &EventsTheme::key);
    // An unknown theme is logged and leaves the gradients as they were; the banners are already
    // set by then.
    if (theme == themes.end()) return Log::Error("Theme not found: " + inEvent.theme);
    GameUtility::SetGradient(inGradients, theme->eventGradient);
}
