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
// From any thread, SendAndWait(request) holds everything up until the answer is there.
//
// Whoever waits belongs to the scene that was busy when it began. A service that works for the whole game begins with
// `Scene::Busy nobody(nullptr);`.
//
// What stands in for a server on this machine asks MeetFault first, so that a person can live through its faults too.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/Task.h"

namespace Http {
// What servers ask to be told again, for the requests that share it.
struct Cookies;
std::shared_ptr<Cookies> NewCookies();

struct Request {
    std::string method = "GET";
    std::string url;                             // https only
    std::string body;
    std::vector<std::string> headers;            // "Name: value"
    float timeout = 30;                          // seconds for the whole exchange; 0: as long as something comes
    float silence = 30;                          // seconds without a byte that are borne; 0: any
    size_t limit = 32 << 20;                     // bytes; a longer answer is an error
    std::function<void(size_t got, size_t whole)> onProgress;  // each frame; whole is 0 while nobody knows it
    bool isHttp1 = false;                        // newer protocols lose a header that ends in a blank
    std::string proxy;                           // goes between; none: the machine's own, if any
    std::string clientCertificate;               // says who we are: a PEM file with its key
    std::shared_ptr<Cookies> cookies;
    std::vector<std::pair<std::string, std::string>> newCookies;  // name and value, for this server
};
struct Response {
    int status = 0;                              // 0: there was no answer, and error says why
    std::string body;
    std::string error;
    bool isLate = false;                         // the time was up
    std::string reason;                          // "Not Found"
    std::vector<std::pair<std::string, std::string>> headers;  // in the server's order
    std::vector<std::pair<std::string, std::string>> cookies;  // those that this address will be told again
    bool IsOk() const { return status >= 200 && status < 300; }
    std::string Trouble() const { return status ? "status " + std::to_string(status) : error; }
};

Task<Response> Send(Request request);
Response SendAndWait(Request request);
inline Task<Response> Get(std::string url) { return Send({.url = std::move(url)}); }

// A server that hangs up while we write must not end the game. Send sees to that by itself.
void OutliveHangingUp();

// The fault that the settings switch on, as an exchange of at most so many seconds meets it: no status and an error, or
// status 500. Status 200 when all is well.
Task<Response> MeetFault(float timeout);
}
