#pragma once
// A list of similar rows: it copies one template row as often as needed, and later hides surplus rows instead
// of destroying them.
//
//     <column field="fixtures">                          in the scene
//         <GridList prefab="#row"/>
//         <row id="row" class="UIFixtureEntry"> ... </row>
//     </column>
//
//     fixtures->HideAllEntries();                        // Ref<GridList> fixtures
//     for (const Fixture& fixture : league.fixtures) {
//         auto* row = fixtures->GetOrCreateNextItem<UIFixtureEntry>();
//         row->Setup(fixture);
//         row->GetObject().SetActive(true);
//     }

#include "platform/scene/Object.h"

class GridList : public Component {
public:
    CLASS_ENUM(SiblingIndexMode, None, EvenNumbers, OddNumbers)

    COMPONENT(GridList, Component, prefab, content, isPool, poolCount, clearCacheOnExit, siblingModeIndex)

    Ref<Object> prefab;  // the template: never part of the list
    Ref<Object> content; // where the copies go; by default where the template is
    bool isPool = false;
    int32_t poolCount = 0;
    bool clearCacheOnExit = false; // destroys the rows when the whole screen or dialog is hidden
    SiblingIndexMode siblingModeIndex = SiblingIndexMode::None;

    // A component of a row, null if the row has none of this class. Rows are numbered in the order of their
    // creation. GetOrCreateItem creates one row if the index is past the end. Without a template no rows are
    // created.
    template <class T> T* Get(int32_t inIndex) { return PartOf<T>(&GetItem(inIndex)); }
    template <class T> T* Create() { return PartOf<T>(CreateItem()); }
    template <class T> T* GetOrCreateItem(int32_t inIndex) {
        return inIndex < ItemCount() ? Get<T>(inIndex) : Create<T>();
    }
    template <class T> T* GetOrCreateNextItem() { return GetOrCreateItem<T>(mNextIndex++); }
    template <class T> T* FindItem(int32_t inIndex) {
        return inIndex < ItemCount() ? Get<T>(inIndex) : nullptr;
    }

    // These hide the template too.
    void HideAllEntries(); // and starts over with the first row
    void HidePrefab();
    void HideFromIndex(int32_t inIndex);
    void HideFromNextIndex() { HideFromIndex(mNextIndex); }
    void ResetFromNextIndex() { mNextIndex = 0; }

    // Switches off only this component of each row; the row stays.
    template <class T> void HideAllComponentsInEntries() {
        mNextIndex = 0;
        if (T* part = prefab ? prefab->Find<T>() : nullptr) part->SetEnabled(false);
        for (auto& item : mList)
            if (T* part = PartOf<T>(item.Find())) part->SetEnabled(false);
    }
    template <class T> void ShowComponentInIndex(int32_t inIndex) {
        if (T* part = Get<T>(inIndex)) part->SetEnabled(true);
    }
    bool HasActiveEntries() const; // that are visible

    int32_t ItemCount() const { return static_cast<int32_t>(mList.size()); }
    int32_t NextIndex() const { return mNextIndex; }

protected:
    // Lists that place or find rows differently override these.
    virtual Object& GetItem(int32_t inIndex); // throws outside of the list
    virtual Object* CreateItem();
    void Disabled() override;

    std::vector<Ref<Object>> mList;
    int32_t mNextIndex = 0;

private:
    template <class T> static T* PartOf(Object* inItem) {
        if constexpr (std::is_same_v<T, Object>)
            return inItem;
        else
            return inItem ? inItem->Find<T>() : nullptr;
    }
};

// Places its copies at random around the middle of the content. No scene uses it yet.
class AreaList : public GridList {
public:
    COMPONENT(AreaList, GridList, areaDistance)
    float areaDistance = 3; // the largest distance from the middle, in pixels

protected:
    Object* CreateItem() override;
};
