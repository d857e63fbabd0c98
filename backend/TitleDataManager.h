#pragma once

#include "data/TitleData.h"
#include "platform/base/Ref.h"
#include "platform/kits/backend/BackendKit.h"

// Keeps the title data that the backend has sent, and reads each record from its text on first use.
class TitleDataManager : public Referable, public PlayFabInterfaces::TitleData::Holder {
public:
    using TitleData = PlayFabInterfaces::TitleData;

    TitleDataManager() { TitleData::holder = this; }
    ~TitleDataManager() override {
        if (TitleData::holder == this) TitleData::holder = nullptr;
    }

    // The keys to request at login: one for each class of title data. Most include the version of the app.
    static std::vector<std::string> GetAllTitleDataKeys();
    static std::string GetDataKey(const RecordType& inType);

    // New texts replace the records read from older ones.
    void ParseUserData(const BackendKit::Texts& inData);
    // Whether title data have arrived since the app was started.
    bool IsReady() const { return mTitleDataReady; }

    std::shared_ptr<const TitleData> GetData(const RecordType& inType) override;
    void SetData(const RecordType& inType, std::shared_ptr<const TitleData> inData) override;
    template <std::derived_from<TitleData> T> std::shared_ptr<const T> GetData() {
        return std::static_pointer_cast<const T>(GetData(T::Type()));
    }
    bool HasData(const RecordType& inType) const;
    // Whether there is a text that can be read.
    bool ValidateData(const RecordType& inType);

    // Asks the backend for one record again. The action is not called if that fails.
    void RequestSpecificData(const RecordType& inType, std::function<void()> inOnComplete);

private:
    BackendKit::Texts mUnParsedData;
    std::map<std::string, std::shared_ptr<const TitleData>> mTitleData; // null for empty texts
    bool mTitleDataReady = false;
};

// Updates records that the backend changes while the game runs:
//
//     globalDataManager.RefreshData<StoreGlobalData>([] { StoreGlobalData::ParseResult(); });
class GlobalDataManager {
public:
    explicit GlobalDataManager(TitleDataManager& inTitleDataManager) : titleDataManager(inTitleDataManager) {}

    template <std::derived_from<PlayFabInterfaces::GlobalData> T>
    void RefreshData(std::function<void()> inOnComplete) {
        titleDataManager.RequestSpecificData(T::Type(), std::move(inOnComplete));
    }

    TitleDataManager& titleDataManager;
};
