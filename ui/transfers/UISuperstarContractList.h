#pragma once

#include "club/SquadManager.h"
#include "platform/scene/Component.h"

class GridList;

// The superstars whose contract is about to end, each with what it costs to keep him.
class UISuperstarContractList : public Component {
public:
    COMPONENT(UISuperstarContractList, Component, contractGridParent, contractExpiredRoot, hidesRenewed)
    Required<GridList> contractGridParent;
    Ref<Object> contractExpiredRoot; // warns of those who would go
    bool hidesRenewed = false;       // else renewed ones stay in the list, with a mark

    static SquadManager::Footballers GetEnding(); // the best one first

    void Setup(); // with those whose contract ends now
    void Refresh();
    void Clear() { mFootballers.clear(); }
    bool HasExpired() const; // somebody would go

private:
    void OnExtendContract(const SquadManager::FootballerPtr& inFootballer);

    SquadManager::Footballers mFootballers;
};
