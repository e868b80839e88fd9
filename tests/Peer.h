// The other side, on this machine, for tests: servers that answer as they are told, and badly when they are told so.
//
//     Peer peer;                                       // its certificate is trusted while it lives
//     peer.Answer("/values.json", R"({"bulbs": "5"})");
//     auto answer = Finish(Http::Get(peer.address + "/values.json"));
//     peer.mood = Mood::CutsOff;                       // the next request meets this
//
//     TimePeer clock;
//     clock.Answer(TimePeer::Sound(1'900'000'000));    // seconds since 1970
#pragma once
#include <gtest/gtest.h>

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/Engine.h"

// Slow: silent, until the mood changes. CutsOff: ends the connection in the middle of the answer. Nonsense: answers with bytes
// that mean nothing. Refuses and Fails: status 401 and 500.
ENUM(Mood, Fine, Slow, CutsOff, Nonsense, Refuses, Fails)

class Peer {
public:
    explicit Peer(int port = 0);                     // 0: any
    ~Peer();
    std::string address;                             // "https://127.0.0.1:40123"
    std::atomic<Mood> mood = Mood::Fine;
    void Answer(const std::string& path, const std::string& body, int status = 200);  // anything else is a 404
    // Or a function answers, on another thread. The values are those behind the question mark and of a form.
    struct Request {
        std::string method, path, body;
        std::map<std::string, std::string> values, headers;
    };
    using Responder = std::function<std::pair<int, std::string>(const Request&)>;
    void Answer(Responder responder);
    void Close();                                    // connections are refused from now on
    void Open();                                     // and taken again, at the same address

    // What was asked since the last call: "GET /values.json", "POST /events {…}".
    std::vector<std::string> TakeRequests();

private:
    struct Server;
    std::unique_ptr<Server> _server;
};

// Talks over TLS as it is told, one connection after the other, when every byte matters.
class TlsPeer {
public:
    struct Line {                                    // both throw when the other side has gone
        void* tls;
        std::string Read();                          // what there is, after waiting for something
        void Write(const std::string& bytes);
    };
    explicit TlsPeer(std::function<void(Line&)> talk);
    ~TlsPeer();
    std::string host;                                // "127.0.0.1:40123"

private:
    int _socket;
    std::atomic<bool> _isOver = false;
    std::thread _thread;
};

// An SNTP server.
class TimePeer {
public:
    TimePeer();
    ~TimePeer();
    int port = 0;                                    // on 127.0.0.1
    std::atomic<int> asked = 0;
    void Answer(std::string datagram);               // to every request; empty: silent, as at the start
    static std::string Sound(uint64_t secondsSince1970);  // a good answer

private:
    void Serve();
    int _socket;
    std::mutex _lock;
    std::string _answer;
    std::atomic<bool> _isOver = false;
    std::thread _thread;
};

// Runs frames until it is true, for 10 seconds at most; the game's time passes like real time, or `speed` times faster.
bool WaitUntil(const std::function<bool()>& isTrue, float speed = 1);

// Runs frames until the task has ended, and gives its result.
template <class T> T Finish(Task<T> task, float speed = 1) {
    EXPECT_TRUE(WaitUntil([&] { return task.IsDone(); }, speed)) << "the task goes on and on";
    if constexpr (!std::is_void_v<T>) return task.IsDone() ? std::move(*task.Handle()->value) : T{};
}
