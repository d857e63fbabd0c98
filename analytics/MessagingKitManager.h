#pragma once
// Starts the kit behind push messages and links, and then the links. Without the kit both stay off.

#include "backend/DynamicLinkManager.h"
#include "platform/kits/Messaging.h"

class MessagingKitManager {
public:
    void OnStart(DynamicLinkManager& ioLinks) {
        isReady = Messaging::IsReady();
        if (isReady) ioLinks.OnStart();
    }

    bool isReady = false;
};
