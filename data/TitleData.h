#pragma once
// Title data: the design values that the backend can change without a new version of the app. There is one
// record class per subject; the backend sends each as a JSON text at login. A record starts as the table that
// its constructor holds, and each member of the text replaces one field whole.
//
//     struct ScoutingDesignData : SharedTitleData<ScoutingDesignData> {
//         int32_t maxScoutingSlots = 4;
//         DERIVED_RECORD(ScoutingDesignData, TitleData, maxScoutingSlots)
//     };
//     ScoutingDesignData::Instance().maxScoutingSlots
//
// Rules that the backend needs too take what they depend on as arguments: it has its own copy of the records.

#include "platform/base/Record.h"

#include <memory>
#include <stdexcept>

namespace PlayFabInterfaces {

struct TitleData {
    RECORD(TitleData)

    // Keeps the texts that have come and makes a record of one when it is first asked for.
    class Holder {
    public:
        virtual ~Holder() = default;
        // None if the backend sent nothing for this class. Throws if the text can't be read.
        virtual std::shared_ptr<const TitleData> GetData(const RecordType& inType) = 0;
        virtual void SetData(const RecordType& inType, std::shared_ptr<const TitleData> inData) = 0;
    };
    // The app's. Without one, as in tools and tests, each record is its built-in table.
    static inline Holder* holder = nullptr;

    // None as long as the holder has none; in match tests the built-in table instead.
    static std::shared_ptr<const TitleData> GetInstance(const RecordType& inType);
};

// A class whose one record everybody reads. It is taken on first use and stays for the whole run, also when
// the game is reloaded or newer texts have come.
template <class T, class Base = TitleData> struct SharedTitleData : Base {
    // Null before the title data have come.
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
    // Takes the record again, once a newer text has come.
    static void ParseResult() {
        SharedGlobalData::sInstance = std::static_pointer_cast<const T>(TitleData::GetInstance(T::Type()));
    }
};

}
