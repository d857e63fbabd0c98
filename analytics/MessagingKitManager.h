#pragma once
// Starts the kit behind push messages, and the links, which need nothing of it in this build.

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
