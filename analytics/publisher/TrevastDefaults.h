#pragma once
// What the receiver of events is told about the device.

#include <functional>
#include <string>

namespace TrevastDefaults {

std::string Platform(); // "android"
std::string BundleId();
std::string ClientModuleVersion(); // of the code that reports, not of the game
std::string DeviceType();          // "Phone", "Tablet"
std::string DeviceLanguage();
std::string Timezone(); // "GMT+05:45"
std::string VendorId();

// Answer in a later frame.
void DeviceId(std::function<void(std::string id)> inCallback);
void AdvertisingTrackingEnabled(std::function<void(bool isEnabled)> inCallback);

}
