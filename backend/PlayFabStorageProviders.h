#pragma once
// Downloads extra content that the backend keeps. Its addresses are "playfab://" and a key, for which the
// backend names the address to download from.

#include "platform/kits/ContentKit.h"

class PlayFabStorageProvider : public ContentProvider {
public:
    void Provide(const ContentLocation& inLocation, OnProvided inOnProvided) override;
};

class PlayFabStorageHashProvider : public PlayFabStorageProvider {};
class PlayFabStorageAssetBundleProvider : public PlayFabStorageProvider {};

// Used for every catalogue, so it also accepts ordinary addresses.
class PlayFabStorageJsonAssetProvider : public PlayFabStorageProvider {
public:
    void Provide(const ContentLocation& inLocation, OnProvided inOnProvided) override;
};
