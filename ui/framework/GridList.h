#pragma once
// A list of like rows: it copies one template row as often as needed, and later hides what is too much
// instead of destroying it.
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
    bool clearCacheOnExit = false; // when its whole screen or dialog is hidden
    SiblingIndexMode siblingModeIndex = SiblingIndexMode::None;

    // A row's component of a class, null where it has none. Rows are numbered as they were made; what is
    // asked for past the end is one new row. Without a template there are none.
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

    // Only the component of each row, the row stays.
    template <class T> void HideAllComponentsInEntries() {
        mNextIndex = 0;
        if (T* part = prefab ? prefab->Find<T>() : nullptr) part->SetEnabled(false);
        for (auto& item : mList)
            if (T* part = PartOf<T>(item.Find())) part->SetEnabled(false);
    }
    template <class T> void ShowComponentInIndex(int32_t inIndex) {
        if (T* part = Get<T>(inIndex)) part->SetEnabled(true);
    }
    bool HasActiveEntries() const; // that are seen

    int32_t ItemCount() const { return static_cast<int32_t>(mList.size()); }
    int32_t NextIndex() const { return mNextIndex; }

protected:
    // Who places or finds rows differently replaces these.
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

// Its copies lie about the content's place at random, not in a row. No scene has one yet.
class AreaList : public GridList {
public:
    COMPONENT(AreaList, GridList, areaDistance)
    float areaDistance = 3; // at most so far, in pixels

protected:
    Object* CreateItem() override;
};
