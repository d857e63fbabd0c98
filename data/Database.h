#pragma once
// One shipped database: read from its file when it is first asked for, and then kept. The worker thread of
// the match may only read databases that are already loaded.

#include "platform/base/Record.h"

#include <memory>
#include <stdexcept>
#include <string>

namespace DatabaseFiles {

// Tools and tests may look elsewhere.
inline std::string folder = "content/Databases";

// Loads the database into `outDatabase`, a shared_ptr of this type. It stays unchanged if there is no such
// file. Throws if the file can't be read.
void Load(const std::string& inName, const ValueType& inType, void* outDatabase);

}

template <class T> class Database {
public:
    explicit Database(const char* inName) : mName(inName) {}

    // Null if it isn't shipped.
    T* Get() {
        if (mData) return mData.get();
        std::shared_ptr<T> data;
        DatabaseFiles::Load(mName, ValueTypeOf<std::shared_ptr<T>>, &data);
        mData = std::move(data);
        return mData.get();
    }
    T* operator->() {
        if (!Get()) throw std::logic_error("There is no database " + std::string(mName));
        return mData.get();
    }
    T& operator*() { return *operator->(); }
    void Set(std::shared_ptr<T> inData) { mData = std::move(inData); }
    bool IsLoaded() const { return mData != nullptr; }

private:
    const char* mName;
    std::shared_ptr<T> mData;
};
