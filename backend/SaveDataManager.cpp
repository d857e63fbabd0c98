/*
 * Takes each request through download, decoding in another thread and the final callback. GetFile
 * queues it, the HTTP answer marks it as ready, and OnUpdate has to be called repeatedly: one call
 * starts the decoding, a later one removes the request and calls onComplete. Requests don't wait
 * for each other, so a small file may be answered before a larger one that was asked for earlier.
 */
#include "backend/SaveDataManager.h"

#include "platform/base/BackgroundWork.h"
#include "platform/base/Http.h"
#include "platform/base/Log.h"

#include <algorithm>
#include <atomic>
#include <future>
#include <optional>

struct SaveDataManager::FileRequest {
    std::function<void(ByteView)> decode;
    std::function<void()> onComplete;
    bool isReady = false;                // the download has ended
    Bytes data;                          // empty if it failed
    std::atomic<bool> isDecoded = false; // set before `work` ends, because the clock goes on after that
    std::optional<BackgroundWork> work;
    // Declared last and so destroyed first: the destructor of a future from std::async waits for
    // its thread, which still uses the members above.
    std::future<void> decoding;
};

SaveDataManager::SaveDataManager() = default;
SaveDataManager::~SaveDataManager() = default;

void SaveDataManager::GetFile(const BackendKit::Texts& inFiles, const std::string& inFileName,
                              std::function<void(ByteView)> inDecode, std::function<void()> inOnComplete) {
    auto request = std::make_shared<FileRequest>();
    request->decode = std::move(inDecode);
    request->onComplete = std::move(inOnComplete);
    mRequests.push_back(request);

    auto file = inFiles.find(inFileName);
    if (file == inFiles.end()) {
        // Ready without data, so the callback comes from the next OnUpdate and not from within
        // GetFile.
        request->isReady = true;
        return;
    }
    Http::Send({.address = file->second},
               [pending = std::weak_ptr(request), address = file->second](const Http::Answer& answer) {
                   auto waiting = pending.lock();
                   if (!waiting) return; // the app has been reloaded
                   if (!answer.error.empty()) {
                       Log::Error("WebException -> Get '" + address + "' failed");
                       Log::Error(answer.error);
                   } else {
                       waiting->data = answer.body;
                   }
                   waiting->isReady = true;
               });
}

void SaveDataManager::OnUpdate() {
    // A copy, because a callback may ask for more files or reload the app.
    for (auto& request : std::vector(mRequests)) {
        // An earlier callback in this loop may have cleared the list; the copy still holds such
        // requests, but they mustn't be answered.
        if (!request->isReady || std::find(mRequests.begin(), mRequests.end(), request) == mRequests.end())
            continue;
        if (!request->decoding.valid() && !request->data.empty()) {
            request->work.emplace();
            request->decoding = std::async(std::launch::async, [&file = *request] {
                try {
                    file.decode(file.data);
                } catch (const std::exception&) {
                    // Damaged: the same as no file.
                }
                // Set after a failure too, or the request would never be answered.
                file.isDecoded = true;
                file.work.reset();
            });
        } else if (request->data.empty() || request->isDecoded) {
            // Removed before the callback, which may itself change the list.
            std::erase(mRequests, request);
            request->onComplete();
        }
    }
}

void SaveDataManager::OnReload() { mRequests.clear(); }
