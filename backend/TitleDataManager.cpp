/*
 * Stores title data as texts and turns each into a record when it is asked for. ParseUserData
 * files the texts by key, and GetData looks them up under the key that GetDataKey makes from the
 * type, so requests and lookups must both use that function. RequestSpecificData sends a fresh
 * text down the same path.
 */
#include "backend/TitleDataManager.h"

#include "backend/PlayfabUtilities.h"
#include "data/FootballersDesignData.h"
#include "data/VersionData.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"

std::vector<std::string> TitleDataManager::GetAllTitleDataKeys() {
    std::vector<std::string> keys;
    for (const RecordType* type : RecordType::Below(TitleData::Type()))
        keys.push_back(GetDataKey(*type));
    return keys;
}

std::string TitleDataManager::GetDataKey(const RecordType& inType) {
    using namespace PlayFabInterfaces;
    std::string name(inType.name);
    // These three types have the same key in every version of the app. Others get a suffix: with a
    // version text of 1.2, a type named X is stored under X_1.2.
    for (const RecordType* global :
         {&VersionData::Type(), &ServerFallbackData::Type(), &FootballerGlobalData::Type()})
        if (&inType == global) return name;
    return name + "_" + PlayfabUtilities::GetVersionForPlayfab();
}

void TitleDataManager::ParseUserData(const BackendKit::Texts& inData) {
    for (auto& [key, text] : inData) {
        // Without this, GetData would go on returning the old record. Keys that aren't in inData
        // keep theirs, and pointers handed out earlier still hold the old record.
        mTitleData.erase(key);
        mUnParsedData[key] = text;
    }
    mTitleDataReady = true;
}

std::shared_ptr<const TitleDataManager::TitleData> TitleDataManager::GetData(const RecordType& inType) {
    std::string key = GetDataKey(inType);
    // A null from an empty text is found here too. A record from SetData also wins over the text.
    if (auto record = mTitleData.find(key); record != mTitleData.end()) return record->second;
    auto text = mUnParsedData.find(key);
    if (text == mUnParsedData.end()) return nullptr;
    auto record = text->second.empty() ? nullptr : FromJsonText(text->second, inType, JsonForm::Stored);
    // If FromJsonText throws, nothing is stored and the exception reaches the caller; ValidateData
    // turns it into false.
    return mTitleData[key] = std::static_pointer_cast<const TitleData>(record);
}

void TitleDataManager::SetData(const RecordType& inType, std::shared_ptr<const TitleData> inData) {
    mTitleData[GetDataKey(inType)] = std::move(inData);
}

bool TitleDataManager::HasData(const RecordType& inType) const {
    std::string key = GetDataKey(inType);
    // Also true for an empty or unreadable text, which ValidateData rejects.
    return mTitleData.contains(key) || mUnParsedData.contains(key);
}

bool TitleDataManager::ValidateData(const RecordType& inType) {
    try {
        return GetData(inType) != nullptr;
    } catch (const std::exception&) {
        return false;
    }
}

void TitleDataManager::RequestSpecificData(const RecordType& inType, std::function<void()> inOnComplete) {
    if (!BackendKit::Get().IsClientLoggedIn()) return;
    BackendKit::Get().GetTitleData(
        {GetDataKey(inType)},
        [self = Ref(this), onComplete = std::move(inOnComplete)](const BackendKit::Texts& inData) {
            if (!self) return;
            // Comes before the action, so that the action already gets the new record from
            // GetData.
            self->ParseUserData(inData);
            if (onComplete) onComplete();
        },
        [](const PlayFabError& inError) {
            if (inError.code == PlayFabErrorCode::ServiceUnavailable) {
                PlayfabUtilities::services.showNoConnectionError();
                Log::Warning(NameOf(inError.code) + " : " + inError.Report());
            } else {
                Log::Error(inError.Report());
            }
        });
}
