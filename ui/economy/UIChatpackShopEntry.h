#pragma once

#include "competitions/MediaDatabases.h"
#include "ui/economy/UIBaseShopEntry.h"

class GridList;

// A message of a pack: a picture or a text.
class UIChatPackEntry : public Component {
public:
    COMPONENT(UIChatPackEntry, Component, iconImage, textLabel)
    Ref<Image> iconImage;
    Ref<Label> textLabel;

    void Setup(const ChatMessagesDatabase::ChatMessageDatabaseEntry& inEntry);
};

// A pack of chat messages for live matches.
class UIChatpackShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIChatpackShopEntry, UIBaseShopEntry, emojiGrid, textGrid)
    Required<GridList> emojiGrid, textGrid;

    void Setup(const StoreProduct& inStoreProduct) override;
};
