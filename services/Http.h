// Talks to servers over HTTPS, on a thread of its own. The answer comes to the main thread:
//
//     Http::Response answer = co_await Http::Get(Settings::Get().values.address + "/values.json");
//     if (!answer.IsOk()) Log::Error("no values: ", answer.Trouble());
//
//     Http::Request request{.method = "POST", .url = address, .body = json, .headers = {"Content-Type: application/json"}};
//     request.timeout = 5;
//     auto answer = co_await Http::Send(request);
//
// Nothing is thrown and nothing logged: a server that can't be reached, a late or broken answer are a status of 0 and an
// error. Keep the task and Cancel() it to end a request early; who waits for it ends with it.
//
// Whoever waits belongs to the scene that was busy when it began. A service that works for the whole game begins with
// `Scene::Busy nobody(nullptr);`.
//
// What stands in for a server on this machine asks MeetFault first, so that a person can live through its faults too.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/Task.h"

namespace Http {
struct Request {
    std::string method = "GET";
    std::string url;                             // https only
    std::string body;
    std::vector<std::string> headers;            // "Name: value"
    float timeout = 30;                          // seconds for the whole exchange; 0: as long as something comes
    size_t limit = 32 << 20;                     // bytes; a longer answer is an error
    std::function<void(size_t got, size_t whole)> onProgress;  // each frame; whole is 0 while nobody knows it
};
struct Response {
    int status = 0;                              // 0: there was no answer, and error says why
    std::string body;
    std::string error;
    bool IsOk() const { return status >= 200 && status < 300; }
    std::string Trouble() const { return status ? "status " + std::to_string(status) : error; }
};

Task<Response> Send(Request request);
inline Task<Response> Get(std::string url) { return Send({.url = std::move(url)}); }

// The fault that the settings switch on, as an exchange of at most so many seconds meets it: no status and an error, or
// status 500. Status 200 when all is well.
Task<Response> MeetFault(float timeout);
}
