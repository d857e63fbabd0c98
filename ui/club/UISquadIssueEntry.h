#pragma once

#include "club/SquadManager.h"
#include "ui/framework/UIBase.h"

class Label;
class UIPlayerData;

// A footballer, and what is wrong with him.
class UISquadIssueEntry : public UIBase {
public:
    COMPONENT(UISquadIssueEntry, UIBase, playerData, issue)
    Required<UIPlayerData> playerData;
    Required<Label> issue;

    void Setup(const SquadManager::FootballerPtr& inFootballer, SquadManager::SquadIssueType inIssueType);
};
