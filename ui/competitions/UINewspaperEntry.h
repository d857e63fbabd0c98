#pragma once

#include "competitions/MediaDatabases.h"
#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"

class GradientEffect;
class Image;
class Label;

// The badge of a newspaper or a station, in its colours.
class UIMediaData : public Component {
public:
    COMPONENT(UIMediaData, Component, nameLabel, icon, primaryColorBacking, backingGradient)
    Required<Label> nameLabel;
    Ref<Image> icon, primaryColorBacking;
    Ref<GradientEffect> backingGradient;

    void Setup(const MediaOutletDatabase::MediaOutlet& inOutlet);
};

// The front page of a newspaper, each time another one.
class UINewspaperEntry : public Component {
public:
    COMPONENT(UINewspaperEntry, Component, mediaData, header1Label, subHeader1Label, newspaperImage,
              newspaperLogo)
    Ref<UIMediaData> mediaData;
    Required<Label> header1Label, subHeader1Label;
    Ref<Image> newspaperImage, newspaperLogo;

    void Setup(const std::string& inHeader, const std::string& inSubHeader, const Sprite& inPicture);
    void Setup(const NewspaperHeadllinesDatabase::NewspaperHeadllinesDatabaseEntry& inStory);
};
