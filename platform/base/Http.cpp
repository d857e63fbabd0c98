#include "platform/base/Http.h"

#include "platform/base/BackgroundWork.h"
#include "platform/base/MainThread.h"

#include <atomic>
#include <charconv>
#include <curl/curl.h>
#include <fmt/format.h>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>

namespace Http {
namespace {

constexpr size_t largestBody = 64 << 20;

// Callbacks stay on the main thread: they hold things that no other thread may touch.
std::map<int, std::function<void(const Answer&)>> waiting;
int lastNumber = 0;

std::map<std::string, Handler> handlers;

void Finish(int inNumber, Answer inAnswer) {
    if (inAnswer.error.empty() && (inAnswer.status < 200 || inAnswer.status > 299))
        inAnswer.error = "The server answered with status " + std::to_string(inAnswer.status);
    auto request = waiting.extract(inNumber);
    if (request.mapped()) request.mapped()(inAnswer);
}

// One request on its way, in the thread of the client.
struct Transfer {
    BackgroundWork work; // ends when the answer has been handed to the main thread
    int number;
    Request request;
    Answer answer;
    std::unique_ptr<CURL, void (*)(CURL*)> handle{curl_easy_init(), curl_easy_cleanup};
    std::unique_ptr<curl_slist, void (*)(curl_slist*)> headers{nullptr, curl_slist_free_all};

    Transfer(int inNumber, Request inRequest) : number(inNumber), request(std::move(inRequest)) {}

    static size_t Receive(const char* inData, size_t, size_t inSize, Transfer* outTransfer) {
        Bytes& body = outTransfer->answer.body;
        if (body.size() + inSize > largestBody) return 0; // ends the transfer with an error
        body.insert(body.end(), inData, inData + inSize);
        return inSize;
    }

    void SetUp() {
        auto set = [&](CURLoption option, auto value) { curl_easy_setopt(handle.get(), option, value); };
        for (const std::string& header : request.headers)
            headers.reset(curl_slist_append(headers.release(), header.c_str()));
        set(CURLOPT_URL, request.address.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeoutSeconds * 1000));
        set(CURLOPT_HTTPHEADER, headers.get());
        if (request.body) {
            set(CURLOPT_POSTFIELDS, reinterpret_cast<const char*>(request.body->data()));
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
        }
        set(CURLOPT_WRITEFUNCTION, &Receive);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_PRIVATE, this);
    }
};

class Client {
public:
    Client() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        mHandle = curl_multi_init();
        mThread = std::thread([this] { Work(); });
    }
    ~Client() {
        mEnds = true;
        curl_multi_wakeup(mHandle);
        mThread.join();
        curl_multi_cleanup(mHandle);
    }

    void Send(std::unique_ptr<Transfer> inTransfer) {
        {
            std::lock_guard guard(mLock);
            mNew.push_back(std::move(inTransfer));
        }
        curl_multi_wakeup(mHandle);
    }

private:
    void Work() {
        std::map<CURL*, std::unique_ptr<Transfer>> transfers;
        while (!mEnds) {
            for (auto& transfer : TakeNew()) {
                transfer->SetUp();
                curl_multi_add_handle(mHandle, transfer->handle.get());
                transfers[transfer->handle.get()] = std::move(transfer);
            }
            int running = 0;
            curl_multi_perform(mHandle, &running);
            int left = 0;
            while (CURLMsg* message = curl_multi_info_read(mHandle, &left)) {
                CURL* handle = message->easy_handle;
                CURLcode result = message->data.result;
                curl_multi_remove_handle(mHandle, handle);
                HandOver(*transfers[handle], result);
                transfers.erase(handle);
            }
            curl_multi_poll(mHandle, nullptr, 0, 10'000, nullptr);
        }
        for (auto& [handle, transfer] : transfers)
            curl_multi_remove_handle(mHandle, handle);
    }

    std::vector<std::unique_ptr<Transfer>> TakeNew() {
        std::lock_guard guard(mLock);
        return std::exchange(mNew, {});
    }

    static void HandOver(Transfer& inTransfer, CURLcode inResult) {
        Answer& answer = inTransfer.answer;
        if (inResult == CURLE_OK) {
            long status = 0;
            curl_easy_getinfo(inTransfer.handle.get(), CURLINFO_RESPONSE_CODE, &status);
            answer.status = static_cast<int>(status);
        } else {
            answer = {0, curl_easy_strerror(inResult), {}};
        }
        MainThread::Later([number = inTransfer.number, answer = std::move(answer)]() mutable {
            Finish(number, std::move(answer));
        });
    }

    CURLM* mHandle;
    std::mutex mLock;
    std::vector<std::unique_ptr<Transfer>> mNew;
    std::atomic<bool> mEnds = false;
    std::thread mThread;
};

const Handler* FindHandler(const std::string& inAddress) {
    for (auto& [beginning, handler] : handlers)
        if (inAddress.starts_with(beginning)) return &handler;
    return nullptr;
}

}

void Send(Request inRequest, std::function<void(const Answer&)> inWhenDone) {
    int number = ++lastNumber;
    waiting[number] = std::move(inWhenDone);
    if (FindHandler(inRequest.address)) {
        MainThread::Later([number, request = std::move(inRequest)] {
            const Handler* handler = FindHandler(request.address);
            Finish(number, handler ? (*handler)(request) : Answer{0, "Nobody answers any more", {}});
        });
    } else if (inRequest.address.starts_with("http://") || inRequest.address.starts_with("https://")) {
        static Client client;
        client.Send(std::make_unique<Transfer>(number, std::move(inRequest)));
    } else {
        MainThread::Later([number] { Finish(number, {0, "This is no address of the web", {}}); });
    }
}

void AnswerHere(const std::string& inBeginning, Handler inHandler) {
    if (inHandler)
        handlers[inBeginning] = std::move(inHandler);
    else
        handlers.erase(inBeginning);
}

std::string Encode(std::string_view inText) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    std::string encoded;
    for (char letter : inText)
        encoded += plain.find(letter) != plain.npos ? std::string(1, letter)
                                                    : fmt::format("%{:02X}", static_cast<uint8_t>(letter));
    return encoded;
}

std::string Decode(std::string_view inText) {
    std::string text;
    for (size_t i = 0; i < inText.size(); i++) {
        uint8_t letter = 0;
        const char* code = inText.data() + i + 1;
        bool isCode = inText[i] == '%' && i + 2 < inText.size() &&
                      std::from_chars(code, code + 2, letter, 16).ptr == code + 2;
        text += isCode ? static_cast<char>(letter) : inText[i];
        if (isCode) i += 2;
    }
    return text;
}

}
