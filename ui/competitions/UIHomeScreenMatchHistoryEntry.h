#pragma once

#include "match/session/MatchData.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Image;
class Label;

// How a match ended, as a small coloured mark with a letter.
class UIHomeScreenMatchHistoryEntry : public Component {
public:
    COMPONENT(UIHomeScreenMatchHistoryEntry, Component, backingToColor, resultColor, emptyContainer,
              fullContainer, resultLabel)

    Ref<Image> backingToColor;
    std::vector<Colour> resultColor; // by MatchHistory::Result: lost, drawn, won
    Ref<Object> emptyContainer;      // shown where no match was played
    Ref<Object> fullContainer;
    Ref<Label> resultLabel;

    void Setup(MatchHistory::Result inResult); // Count: no match
    static std::string GetLetter(MatchHistory::Result inResult);
};

// The last results of a club, the newest on the right.
class UIRecentForm : public Component {
public:
    COMPONENT(UIRecentForm, Component, entries)

    std::vector<Ref<UIHomeScreenMatchHistoryEntry>> entries;

    void Setup(const std::vector<MatchHistory::Result>& inResults); // the oldest first
};
