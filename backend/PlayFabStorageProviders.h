#pragma once
// Extra content that the backend keeps: its addresses begin with "playfab://", and the backend tells where
// the key behind that can be downloaded.

#include "platform/kits/ContentKit.h"

class PlayFabStorageProvider : public ContentProvider {
public:
    void Provide(const ContentLocation& inLocation, OnProvided inOnProvided) override;
};

class PlayFabStorageHashProvider : public PlayFabStorageProvider {};
class PlayFabStorageAssetBundleProvider : public PlayFabStorageProvider {};

// Serves every catalogue, so that other addresses are read as they stand.
class PlayFabStorageJsonAssetProvider : public PlayFabStorageProvider {
public:
    void Provide(const ContentLocation& inLocation, OnProvided inOnProvided) override;
};
