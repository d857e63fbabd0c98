/*
 * Simulates downloads of content. Fetch makes a Load, asks the bundle provider for it and passes
 * the answer to Continue, which may count up bytes over several deferred calls before it settles
 * the state and calls onDone. Callers can watch the shared Load meanwhile.
 */
#include "platform/kits/ContentKit.h"

#include "platform/base/MainThread.h"
#include "platform/base/Preferences.h"

namespace {

// 24 MiB at 200 KiB a step is 122.88, so a slow load takes 123 steps.
constexpr int64_t slowSize = 24 << 20, sizeOfFrame = 200 << 10;

void Continue(const std::shared_ptr<ContentKit::Load>& inLoad, const ContentProvider::Answer& inAnswer) {
    bool isSlow = ContentKit::GetBehaviour() == ContentKit::Behaviour::TakesTime;
    if (inAnswer.isProvided && isSlow && inLoad->downloadedBytes < slowSize) {
        inLoad->downloadedBytes += sizeOfFrame;
        return MainThread::Later([=] { Continue(inLoad, inAnswer); });
    }
    using State = ContentKit::Load::State;
    inLoad->state = inAnswer.isProvided ? State::Loaded : State::Failed;
    inLoad->error = inAnswer.error;
    // The handler is taken out of the load before it runs, so it can't run twice. This also breaks
    // the ownership cycle that a handler holding its own load would form.
    if (auto onDone = std::exchange(inLoad->onDone, nullptr)) onDone(*inLoad);
}

}

void ContentProvider::Provide(const ContentLocation& inLocation, OnProvided inOnProvided) {
    bool hasFailed = ContentKit::GetBehaviour() == ContentKit::Behaviour::Fails;
    Answer answer{.isProvided = !hasFailed, .error = hasFailed ? "No content at " + inLocation.address : ""};
    MainThread::Later([=] { inOnProvided(answer); });
}

ContentKit::ContentKit()
    : catalogues(std::make_unique<ContentProvider>()), hashes(std::make_unique<ContentProvider>()),
      bundles(std::make_unique<ContentProvider>()) {}

ContentKit& ContentKit::Get() {
    static ContentKit kit;
    return kit;
}

ContentKit::Behaviour ContentKit::GetBehaviour() {
    return static_cast<Behaviour>(Preferences::GetInt("ExtraContent", Number(Behaviour::IsThere)));
}

void ContentKit::Initialise(ContentProvider::OnProvided inOnReady) {
    // The catalogue is only requested once its hash has arrived. If the hash fails, its answer
    // goes straight to inOnReady, which is called once either way.
    hashes->Provide({.address = "playfab://catalog.hash"}, [=, this](const ContentProvider::Answer& hash) {
        if (!hash.isProvided) return inOnReady(hash);
        catalogues->Provide({.address = "playfab://catalog.json"}, inOnReady);
    });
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
    // The callback shares ownership, so the load goes on to its end even if the caller drops the
    // returned pointer.
    bundles->Provide({.address = "playfab://" + inAddress, .primaryKey = inAddress},
                     [load](const ContentProvider::Answer& answer) { Continue(load, answer); });
    return load;
}
