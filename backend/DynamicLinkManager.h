#pragma once

// Links that open the app. None is received yet.
class DynamicLinkManager {
public:
    void OnStart() {}
    void OnUpdate() {}
};
