#pragma once

// Content that is loaded by its address, some of it after a download. All of it ships with the app yet.
class AddressableManager {
public:
    void Initialize() {}
    void ClearDownload() {}
    bool IsDownloadingAddressables() const { return false; }
};
