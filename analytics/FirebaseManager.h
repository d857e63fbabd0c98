#pragma once

// The kit behind push messages and links. This build has none.
class FirebaseManager {
public:
    void OnStart() {}
};
