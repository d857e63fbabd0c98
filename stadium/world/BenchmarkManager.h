#pragma once

// Finds at the first start how richly this device can draw. As long as there is one level, it has nothing to
// do.
class BenchmarkManager {
public:
    void Start(bool /*inOverridePreference*/) {}
    void Update() {}
    bool IsComplete() const { return true; }
};
