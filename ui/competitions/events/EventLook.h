#pragma once

#include "competitions/EventsDatabase.h"
#include "platform/base/Ref.h"

class GradientEffect;
class Image;

// An event in its own colours, with its picture.
void ShowEventLook(const EventsDatabaseEntry& inEvent, const std::vector<Ref<GradientEffect>>& inGradients,
                   const std::vector<Ref<Image>>& inBanners);
