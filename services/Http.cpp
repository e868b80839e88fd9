/*
 * Carries out HTTPS requests with libcurl on a single thread that serves them all at once. Send
 * and SendAndWait both pass through Begin, which wraps the request in a shared Exchange and hands
 * it to the Talker. There a curl handle is prepared, its callbacks fill the response, and End
 * completes it and sets isDone. Until then the callers touch only the atomics of the Exchange, and
 * afterwards they move the response out. Both first ask for the fault set in the settings, which
 * can take the place of the request.
 */
#include "services/Http.h"

#include <curl/curl.h>

#include <atomic>
#include <cmath>
#include <csignal>
#include <mutex>
#include <sstream>
#include <thread>

#include "engine/Files.h"
#include "services/Settings.h"

// Only the talking thread uses what is in it.
struct Http::Cookies {
    CURLSH* shared = curl_share_init();
    // curl gets no lock functions for the share, which is why a second thread must not use it at
    // the same time.
    Cookies() { curl_share_setopt(shared, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE); }
    ~Cookies() { curl_share_cleanup(shared); }
    Cookies(const Cookies&) = delete;
};

namespace {
// One request on its way. The talking thread has it to itself until isDone.
struct Exchange {
    Http::Request request;
    std::string certificate;
    Http::Response response;
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
    std::atomic<bool> isDone = false, isDropped = false;
    std::atomic<size_t> got = 0, whole = 0;
    ~Exchange() { curl_slist_free_all(headers); }
};

size_t Receive(char* data, size_t, size_t size, void* to) {
    auto& exchange = *static_cast<Exchange*>(to);
    // Returning less than size makes curl break off. End then drops the body and keeps the error
    // written here. An answer of exactly limit bytes still passes.
    if (exchange.response.body.size() + size > exchange.request.limit) {
        exchange.response.error = "the answer is too long";
        return 0;
    }
    exchange.response.body.append(data, size);
    return size;
}

size_t ReceiveHeader(char* data, size_t, size_t size, void* to) {
    auto& response = static_cast<Exchange*>(to)->response;
    std::string line(data, size);
    line.erase(line.find_last_not_of("\r\n") + 1);
    if (line.starts_with("HTTP/")) {                  // another answer begins, after a redirection for instance
        response.headers.clear();
        // In "HTTP/1.1 404 Not Found" the blanks are at 8 and 12, so the reason starts at 13.
        // Without a second blank it stays empty.
        size_t code = line.find(' '), reason = line.find(' ', code + 1);
        response.reason = reason == line.npos ? "" : line.substr(reason + 1);
    } else if (size_t colon = line.find(':'); colon != line.npos) {
        size_t value = line.find_first_not_of(" \t", colon + 1);
        response.headers.emplace_back(line.substr(0, colon), value == line.npos ? "" : line.substr(value));
    }
    return size;
}

// A line of a cookie file: domain, subdomains, path, only when secret, end, name, value.
std::vector<std::string> Columns(const std::string& line) {
    std::istringstream stream(line);
    std::vector<std::string> columns;
    for (std::string column; std::getline(stream, column, '\t');) columns.push_back(column);
    // getline yields no column after a final tab, so a cookie with an empty value gives six.
    // Filling up to seven keeps the indices in ReadCookies valid.
    columns.resize(7);
    return columns;
}
std::string PartOf(const std::string& url, CURLUPart part) {
    CURLU* parts = curl_url();
    char* text = nullptr;
    if (!curl_url_set(parts, CURLUPART_URL, url.c_str(), 0)) curl_url_get(parts, part, &text, 0);
    std::string result = text ? text : "";
    curl_free(text);
    curl_url_cleanup(parts);
    return result;
}
void ReadCookies(CURL* curl, Exchange& exchange) {
    curl_slist* lines = nullptr;
    curl_easy_getinfo(curl, CURLINFO_COOKIELIST, &lines);
    // Both sides end in a slash, so that a cookie for /app fits /app/list but not /apple.
    std::string path = PartOf(exchange.request.url, CURLUPART_PATH) + "/";
    for (auto* line = lines; line; line = line->next) {
        auto columns = Columns(line->data);
        std::string folder = columns[2].ends_with('/') ? columns[2] : columns[2] + "/";
        if (path.starts_with(folder)) exchange.response.cookies.emplace_back(columns[5], columns[6]);
    }
    curl_slist_free_all(lines);
}

int Progress(void* of, curl_off_t whole, curl_off_t got, curl_off_t, curl_off_t) {
    auto& exchange = *static_cast<Exchange*>(of);
    exchange.whole = size_t(whole);
    exchange.got = size_t(got);
    // Anything but 0 makes curl give up the transfer; this is how a dropped request ends.
    return exchange.isDropped;
}

// Sets up one handle. The exchange must outlive it, as curl keeps pointers to the request's body,
// the error buffer and the exchange itself. Silence is rounded up to whole seconds, 0.5 to 1,
// because 0 would switch that watch off.
CURL* Prepare(Exchange& exchange) {
    auto& request = exchange.request;
    CURL* curl = curl_easy_init();
    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "https");
    set(CURLOPT_ACCEPT_ENCODING, "");
    // Only these two follow redirections, at most five. For other methods the redirection itself
    // is the answer, and its status isn't Ok.
    if (request.method == "GET" || request.method == "HEAD") {
        set(CURLOPT_NOBODY, long(request.method == "HEAD"));
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
    } else {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.data());
        // Setting the post fields already makes it a POST; other methods just replace that word
        // and still send the body.
        if (request.method != "POST") set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
        if (request.body.empty()) exchange.headers = curl_slist_append(exchange.headers, "Content-Type:");  // what isn't there has none
    }
    for (auto& header : request.headers) exchange.headers = curl_slist_append(exchange.headers, header.c_str());
    set(CURLOPT_HTTPHEADER, exchange.headers);
    if (!exchange.certificate.empty()) set(CURLOPT_CAINFO, exchange.certificate.c_str());
    set(CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, long(std::ceil(request.silence)));
    if (request.isHttp1) set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
    if (!request.proxy.empty()) set(CURLOPT_PROXY, request.proxy.c_str());
    if (!request.clientCertificate.empty()) set(CURLOPT_SSLCERT, request.clientCertificate.c_str());
    if (request.cookies) {
        set(CURLOPT_SHARE, request.cookies->shared);
        set(CURLOPT_COOKIEFILE, "");
        std::string host = PartOf(request.url, CURLUPART_HOST);
        // The line makes a cookie for this host alone, without subdomains, for all paths and HTTPS
        // only; the end of 0 lets it last for the session.
        for (auto& [name, value] : request.newCookies)
            set(CURLOPT_COOKIELIST, (host + "\tFALSE\t/\tTRUE\t0\t" + name + "\t" + value).c_str());
    }
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);                 // a slow name look-up holds nobody up
    set(CURLOPT_ERRORBUFFER, exchange.error);
    set(CURLOPT_WRITEFUNCTION, Receive);
    set(CURLOPT_WRITEDATA, &exchange);
    set(CURLOPT_HEADERFUNCTION, ReceiveHeader);
    set(CURLOPT_HEADERDATA, &exchange);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, Progress);
    set(CURLOPT_XFERINFODATA, &exchange);
    set(CURLOPT_PRIVATE, &exchange);
    return curl;
}

// The thread that talks, for all requests at once.
class Talker {
public:
    Talker() {
        Http::OutliveHangingUp();
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _multi = curl_multi_init();
        _thread = std::thread([this] { Talk(); });
    }
    ~Talker() {
        // The thread must be over before _multi goes, as it takes its own handles out of it first.
        _isOver = true;
        Wake();
        _thread.join();
        curl_multi_cleanup(_multi);
    }
    void Wake() { curl_multi_wakeup(_multi); }
    void Add(std::shared_ptr<Exchange> exchange) {
        {
            std::lock_guard guard(_lock);
            _fresh.push_back(std::move(exchange));
        }
        Wake();
    }

private:
    // Takes in new requests, moves all of them on, finishes those that are done and sleeps up to a
    // second or until there is traffic or a Wake. A Wake that comes before the sleep isn't lost;
    // it ends the next poll at once.
    void Talk() {
        std::vector<std::pair<CURL*, std::shared_ptr<Exchange>>> running;
        while (!_isOver) {
            {
                std::lock_guard guard(_lock);
                for (auto& exchange : _fresh) {
                    running.emplace_back(Prepare(*exchange), exchange);
                    curl_multi_add_handle(_multi, running.back().first);
                }
                _fresh.clear();
            }
            int count;
            curl_multi_perform(_multi, &count);
            while (CURLMsg* message = curl_multi_info_read(_multi, &count)) {
                if (message->msg != CURLMSG_DONE) continue;
                CURL* curl = message->easy_handle;
                auto ended = std::find_if(running.begin(), running.end(), [&](auto& one) { return one.first == curl; });
                // End frees the handle, and message is invalid after that, so the result is passed
                // by value. The exchange goes only afterwards, because the handle uses it.
                End(curl, *ended->second, message->data.result);
                running.erase(ended);
            }
            curl_multi_poll(_multi, nullptr, 0, 1000, nullptr);
        }
        for (auto& [curl, exchange] : running) Remove(curl);
    }
    void Remove(CURL* curl) {
        curl_multi_remove_handle(_multi, curl);
        curl_easy_cleanup(curl);
    }
    void End(CURL* curl, Exchange& exchange, CURLcode result) {
        auto& response = exchange.response;
        if (result == CURLE_OK) {
            long status = 0;
            curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
            response.status = int(status);
            if (exchange.request.cookies) ReadCookies(curl, exchange);
        } else {
            response.body.clear();
            response.isLate = result == CURLE_OPERATION_TIMEDOUT;
            // The first text there is wins: one from Receive, then curl's detailed one, then the
            // general one for the code.
            if (response.error.empty()) response.error = *exchange.error ? exchange.error : curl_easy_strerror(result);
        }
        Remove(curl);
        // Last of all, because from here on the waiting thread may move the response away.
        exchange.isDone = true;
        exchange.isDone.notify_all();
    }

    CURLM* _multi;
    std::atomic<bool> _isOver = false;
    std::mutex _lock;
    std::vector<std::shared_ptr<Exchange>> _fresh;
    std::thread _thread;
};

Talker& TheTalker() {
    static Talker talker;
    return talker;
}
}

void Http::OutliveHangingUp() { std::signal(SIGPIPE, SIG_IGN); }

std::shared_ptr<Http::Cookies> Http::NewCookies() { return std::make_shared<Cookies>(); }

static std::shared_ptr<Exchange> Begin(Http::Request request) {
    auto exchange = std::make_shared<Exchange>();
    exchange->request = std::move(request);
    if (auto& own = Settings::Get().certificate; !own.empty()) exchange->certificate = Files::Installed(own);
    TheTalker().Add(exchange);
    return exchange;
}

Task<Http::Response> Http::Send(Request request) {
    if (auto fault = co_await MeetFault(request.timeout); !fault.IsOk()) co_return fault;
    auto tell = std::move(request.onProgress);   // what it holds stays on this thread
    auto exchange = Begin(std::move(request));
    // A task that is cancelled takes its request along.
    struct Drop {
        Exchange& exchange;
        // Runs at a normal end too, where isDone is set and nothing is woken. The wake lets
        // Progress notice the drop without waiting out the poll.
        ~Drop() {
            exchange.isDropped = true;
            if (!exchange.isDone) TheTalker().Wake();
        }
    } drop{*exchange};
    while (!exchange->isDone) {
        co_await NextFrame();
        if (tell) tell(exchange->got, exchange->whole);
    }
    co_return std::move(exchange->response);
}

// A status of 200 here means that there is no fault and the real request may go out.
static Http::Response AnswerWithFault() {
    switch (Settings::Get().fault) {
        case Fault::NetworkDown: return {.error = "the network is down"};
        case Fault::FetchFails: return {.status = 500};
        case Fault::NoAnswer: return {.error = "there is no answer", .isLate = true};
        default: return {.status = 200};
    }
}

Http::Response Http::SendAndWait(Request request) {
    if (Settings::Get().fault == Fault::NoAnswer) std::this_thread::sleep_for(std::chrono::duration<float>(request.timeout));
    if (auto fault = AnswerWithFault(); !fault.IsOk()) return fault;
    request.onProgress = nullptr;
    auto exchange = Begin(std::move(request));
    exchange->isDone.wait(false);
    return std::move(exchange->response);
}

Task<Http::Response> Http::MeetFault(float timeout) {
    // Waits the full timeout, 10 seconds for a timeout of 10, as a silent server would make the
    // caller wait.
    if (Settings::Get().fault == Fault::NoAnswer) co_await RealSeconds(timeout);
    co_return AnswerWithFault();
}
