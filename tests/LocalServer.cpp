/*
 * Listens on the loopback address and serves one connection after another: read the request, ask
 * the handler, wait if told to, send the answer, close. The constructor leaves the port at zero,
 * so the system picks a free one, which is read back before the thread starts. The destructor
 * wakes that thread and waits for it.
 */
#include "tests/LocalServer.h"

#include <arpa/inet.h>
#include <chrono>
#include <cstdlib>
#include <fmt/format.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

// Reads until the length given in the request's head is complete.
std::string Receive(int inClient) {
    constexpr std::string_view lengthHeader = "Content-Length: ", headEnd = "\r\n\r\n";
    std::string request, part(10'000, '\0');
    size_t size = std::string::npos;
    while (request.size() < size) {
        ssize_t received = recv(inClient, part.data(), part.size(), 0);
        if (received <= 0) break;
        request.append(part, 0, static_cast<size_t>(received));
        size_t end = request.find(headEnd);
        if (end == std::string::npos) continue;
        size_t length = request.find(lengthHeader);
        size = end + headEnd.size();
        // With the head's end found at 80 and a length of 5, reading goes on up to 80 + 4 + 5 = 89
        // bytes. A length that appears only in the body doesn't count.
        if (length < end) size += std::strtoul(request.c_str() + length + lengthHeader.size(), nullptr, 10);
    }
    return request;
}

}

LocalServer::LocalServer(Handler inHandler)
    : mHandler(std::move(inHandler)), mSocket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(mSocket, reinterpret_cast<sockaddr*>(&address), size);
    listen(mSocket, 10);
    getsockname(mSocket, reinterpret_cast<sockaddr*>(&address), &size);
    mPort = ntohs(address.sin_port);
    mThread = std::thread([this] {
        int client;
        while ((client = accept(mSocket, nullptr, nullptr)) >= 0) {
            Serve(client);
            close(client);
        }
    });
}

LocalServer::~LocalServer() {
    // Makes the waiting accept fail, which ends the loop. Joining first would wait forever.
    shutdown(mSocket, SHUT_RDWR);
    mThread.join();
    close(mSocket);
}

void LocalServer::Serve(int inClient) const {
    Answer answer = mHandler(Receive(inClient));
    std::this_thread::sleep_for(std::chrono::milliseconds(answer.delayMilliseconds));
    if (answer.status == 0) return;
    std::string text = fmt::format("HTTP/1.1 {} Status\r\nConnection: close\r\nContent-Length: {}\r\n\r\n{}",
                                   answer.status, answer.body.size(), answer.body);
    send(inClient, text.data(), text.size(), MSG_NOSIGNAL);
}
