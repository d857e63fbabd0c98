/*
 * Keeps copies of a template row for reuse. mNextIndex marks the row to hand out next:
 * HideAllEntries sets it back to 0, so refilling the list goes through the existing rows in order,
 * and CreateItem runs only for those that are lacking.
 */
#include "ui/framework/GridList.h"

#include "platform/base/EngineRandom.h"
#include "platform/ui/Rectangle.h"

COMPONENT_TYPE(GridList)
COMPONENT_TYPE(AreaList)

Object& GridList::GetItem(int32_t inIndex) { return *mList.at(static_cast<size_t>(inIndex)); }

Object* GridList::CreateItem() {
    if (!prefab) return nullptr;
    Object& copy = prefab->CopyTo(content ? *content : *prefab->Parent());
    mList.emplace_back(copy);
    return &copy;
}

void GridList::HideAllEntries() {
    mNextIndex = 0;
    HideFromIndex(0);
}

bool GridList::HasActiveEntries() const {
    return std::any_of(mList.begin(), mList.end(),
                       [](auto& item) { return item && item->IsActiveWithParents(); });
}

void GridList::HidePrefab() {
    if (prefab) prefab->SetActive(false);
}

void GridList::HideFromIndex(int32_t inIndex) {
    HidePrefab();
    // A negative index counts as 0, and one past the end hides just the template.
    for (int32_t i = std::max(0, inIndex); i < ItemCount(); i++)
        GetItem(i).SetActive(false);
}

void GridList::Disabled() {
    // Asks the topmost object, so hiding only the list or a part around it keeps the rows.
    if (!clearCacheOnExit || GetObject().Top().IsActive()) return;
    for (auto& item : mList)
        if (item) item->Destroy();
    mList.clear();
    mNextIndex = 0;
}

Object* AreaList::CreateItem() {
    Object* item = GridList::CreateItem();
    if (!item) return nullptr;
    glm::vec2 middle = Rectangle::Of(*item->Parent()).Position();
    // Placed once, at creation: a row that is reused stays where it was.
    Rectangle::Of(*item).SetPosition(middle + EngineRandom::InsideUnitCircle() * areaDistance);
    return item;
}
