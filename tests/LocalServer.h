#pragma once
// Answers web requests on this computer, one after another in a thread of its own.

#include <functional>
#include <string>
#include <thread>

class LocalServer {
public:
    struct Answer {
        int status = 200; // 0: the connection is closed without an answer
        std::string body;
        int delayMilliseconds = 0;
    };
    // Gets the whole request, with its head.
    using Handler = std::function<Answer(const std::string& request)>;

    explicit LocalServer(Handler inHandler);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;

    std::string Address(const std::string& inPath) const {
        return "http://127.0.0.1:" + std::to_string(mPort) + inPath;
    }

private:
    void Serve(int inClient) const;

    Handler mHandler;
    int mSocket;
    int mPort;
    std::thread mThread;
};
