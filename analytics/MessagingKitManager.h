#pragma once
// Starts the kit behind push messages, and the links, which don't need that kit in this build.

#include "backend/DynamicLinkManager.h"
#include "platform/kits/Messaging.h"

class MessagingKitManager {
public:
    void OnStart(DynamicLinkManager& ioLinks) {
        isReady = Messaging::IsReady();
        ioLinks.OnStart();
    }

    bool isReady = false;
};
