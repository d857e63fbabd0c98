#include "platform/kits/ContentKit.h"

#include "platform/base/MainThread.h"
#include "platform/base/Preferences.h"

namespace {

constexpr int64_t slowSize = 24 << 20, sizeOfFrame = 200 << 10;

void Continue(const std::shared_ptr<ContentKit::Load>& inLoad) {
    bool isSlow = ContentKit::GetBehaviour() == ContentKit::Behaviour::TakesTime;
    if (isSlow && inLoad->downloadedBytes < slowSize) {
        inLoad->downloadedBytes += sizeOfFrame;
        return MainThread::Later([=] { Continue(inLoad); });
    }
    bool hasFailed = ContentKit::GetBehaviour() == ContentKit::Behaviour::Fails;
    inLoad->state = hasFailed ? ContentKit::Load::State::Failed : ContentKit::Load::State::Loaded;
    if (auto onDone = std::exchange(inLoad->onDone, nullptr)) onDone(*inLoad);
}

}

ContentKit& ContentKit::Get() {
    static ContentKit kit;
    return kit;
}

ContentKit::Behaviour ContentKit::GetBehaviour() {
    return static_cast<Behaviour>(Preferences::GetInt("ExtraContent", Number(Behaviour::IsThere)));
}

void ContentKit::GetDownloadSize(const std::string&, std::function<void(int64_t)> inOnAnswer) {
    int64_t size = GetBehaviour() == Behaviour::TakesTime ? slowSize : 0;
    MainThread::Later([=] { inOnAnswer(size); });
}

std::shared_ptr<ContentKit::Load> ContentKit::Fetch(const std::string& inAddress,
                                                    std::function<void(const Load&)> inOnDone) {
    auto load = std::make_shared<Load>();
    load->address = inAddress;
    load->onDone = std::move(inOnDone);
    MainThread::Later([=] { Continue(load); });
    return load;
}
