// A line that stays open, on which a server can tell something at any time:
//
//     WebSocketClient news("wss://example.org/news");
//     news.OnMessage += [](const std::string& text) { … };
//     news.Connect();
//
// It is encrypted, or there is none. Everything happens between frames, and ends with the client.
#pragma once
#include <string>

#include "engine/Event.h"

class WebSocketClient {
public:
    explicit WebSocketClient(std::string address) : _address(std::move(address)) {}
    ~WebSocketClient();
    WebSocketClient(const WebSocketClient&) = delete;

    Event<> OnOpen, OnClose;                          // OnClose comes after an error too
    Event<const std::string&> OnMessage, OnError;
    void Connect();                                   // does nothing while it is open; OnClose may connect again
    void Send(const std::string& text);               // throws std::logic_error when it is not open
    void Close();

private:
    struct Line;
    static Task<> Run(WebSocketClient* client, std::shared_ptr<Line> line);
    std::string _address;
    std::shared_ptr<Line> _line;
    Task<> _run;
};
