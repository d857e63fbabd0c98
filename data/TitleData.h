#pragma once
// Title data: the design values that the backend can change without a new version of the app. There is one
// record class per subject; the backend sends each as a JSON text at login. A record starts with the values
// of its constructor, and each member of the JSON text replaces one whole field.
//
//     struct ScoutingDesignData : SharedTitleData<ScoutingDesignData> {
//         int32_t maxScoutingSlots = 4;
//         DERIVED_RECORD(ScoutingDesignData, TitleData, maxScoutingSlots)
//     };
//     ScoutingDesignData::Instance().maxScoutingSlots
//
// Rules that the backend needs too take these records as arguments, because it has its own copies.

#include "platform/base/Record.h"

#include <memory>
#include <stdexcept>

namespace PlayFabInterfaces {

struct TitleData {
    RECORD(TitleData)

    // Keeps the texts that the backend has sent, and turns each into a record on first use.
    class Holder {
    public:
        virtual ~Holder() = default;
        // Null if the backend sent nothing for this class. Throws if the text can't be read.
        virtual std::shared_ptr<const TitleData> GetData(const RecordType& inType) = 0;
        virtual void SetData(const RecordType& inType, std::shared_ptr<const TitleData> inData) = 0;
    };
    // The holder of the app. Without one, as in tools and tests, each record has its built-in values.
    static inline Holder* holder = nullptr;

    // Null as long as the holder has no data. Match tests get the built-in values instead.
    static std::shared_ptr<const TitleData> GetInstance(const RecordType& inType);
};

// Base of classes with a single record that everybody shares. It is read on first use and stays the same for
// the whole run, even if the game is reloaded or newer texts arrive.
template <class T, class Base = TitleData> struct SharedTitleData : Base {
    // Null before the title data have arrived.
    static const T* Find() {
        if (!sInstance) sInstance = std::static_pointer_cast<const T>(TitleData::GetInstance(T::Type()));
        return sInstance.get();
    }
    static const T& Instance() {
        const T* instance = Find();
        if (!instance) throw std::logic_error("No title data yet: " + std::string(T::Type().name));
        return *instance;
    }

protected:
    static inline std::shared_ptr<const T> sInstance;
};

// The base of the records that the backend changes while the game runs.
struct GlobalData : TitleData {
    DERIVED_RECORD(GlobalData, TitleData)
};

template <class T> struct SharedGlobalData : SharedTitleData<T, GlobalData> {
    // Reads the record again, after a newer text has arrived.
    static void ParseResult() {
        SharedGlobalData::sInstance = std::static_pointer_cast<const T>(TitleData::GetInstance(T::Type()));
    }
};

}
