/*
 * A small HTTP server for tests that listens on a free local port and gives its URL in address.
 * The constructor starts a thread that takes connections one after another, picks the path out of
 * the request and sends what the callback returns. The callback runs on that thread, so state it
 * shares with the test needs its own protection.
 */
#pragma once

#include <arpa/inet.h>
#include <functional>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace Corvanne {

// Answers requests of this computer by their path, on a thread of its own. For an empty answer the caller waits for
// ever.
class WebServer {
public:
    using Answers = std::function<std::string(const std::string& path)>;

    explicit WebServer(Answers answers) : _answers(std::move(answers))
    {
        ::setenv("no_proxy", "127.0.0.1", 1);
        // Port 0 lets the system choose a free one; getsockname then reads back which.
        sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof place;
        ::bind(_socket, reinterpret_cast<sockaddr*>(&place), size);
        ::listen(_socket, 10);
        ::getsockname(_socket, reinterpret_cast<sockaddr*>(&place), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        _thread = std::thread([this] { Serve(); });
    }
    ~WebServer()
    {
        ::shutdown(_socket, SHUT_RDWR);
        _thread.join();
        ::close(_socket);
        for (auto client : _clients)
            ::close(client);
    }
    static std::string Ok(const std::string& content)
    {
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(content.size()) + "\r\n\r\n" + content;
    }

    std::string address;

private:
    void Serve()
    {
        for (int client; (client = ::accept(_socket, nullptr, nullptr)) >= 0;) {
            _clients.push_back(client);
            char text[2000]{};
            std::ignore = ::read(client, text, sizeof text - 1);
            std::string request = text;
            auto path = request.find(' ') + 1;
            // In "GET /level HTTP/1.1" the path starts at 4 and the next space is at 10, so 6
            // characters are taken.
            auto answer = _answers(request.substr(path, request.find(' ', path) - path));
            if (answer.empty())
                continue;
            std::ignore = ::write(client, answer.data(), answer.size());
            ::shutdown(client, SHUT_WR);
        }
    }

    Answers _answers;
    int _socket = ::socket(AF_INET, SOCK_STREAM, 0);
    std::vector<int> _clients;
    std::thread _thread;
};

} // namespace Corvanne
