#pragma once

#include <cstdint>
#include <string>

// The latest item of a kind, such as kits, that the club has received, until the user has looked at it. Kept
// on this device, so that it is still new after a restart.
class UnseenItem {
public:
    explicit UnseenItem(std::string inKind) : mKind(std::move(inKind)) {}

    bool Exists() const { return GetID() >= 0; }
    int32_t GetID() const; // -1 for none
    void Note(int32_t inID) const;
    void Forget() const;

private:
    std::string Key() const; // separate for each user of the device

    std::string mKind;
};
