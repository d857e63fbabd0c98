#pragma once

#include "competitions/MediaDatabases.h"
#include "platform/scene/Component.h"

class Label;

// The front page of a newspaper, each time another one.
class UINewspaperEntry : public Component {
public:
    COMPONENT(UINewspaperEntry, Component, outletLabel, header1Label, subHeader1Label)
    Required<Label> outletLabel, header1Label, subHeader1Label;

    void Setup(const NewspaperHeadllinesDatabase::NewspaperHeadllinesDatabaseEntry& inStory);
};
