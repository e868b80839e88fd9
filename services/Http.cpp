#include "services/Http.h"

#include <curl/curl.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "engine/Files.h"
#include "services/Settings.h"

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
    if (exchange.response.body.size() + size > exchange.request.limit) {
        exchange.response.error = "the answer is too long";
        return 0;
    }
    exchange.response.body.append(data, size);
    return size;
}

int Progress(void* of, curl_off_t whole, curl_off_t got, curl_off_t, curl_off_t) {
    auto& exchange = *static_cast<Exchange*>(of);
    exchange.whole = size_t(whole);
    exchange.got = size_t(got);
    return exchange.isDropped;
}

CURL* Prepare(Exchange& exchange) {
    auto& request = exchange.request;
    CURL* curl = curl_easy_init();
    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "https");
    set(CURLOPT_ACCEPT_ENCODING, "");
    if (request.method == "GET" || request.method == "HEAD") {
        set(CURLOPT_NOBODY, long(request.method == "HEAD"));
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
    } else {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.data());
        if (request.method != "POST") set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    for (auto& header : request.headers) exchange.headers = curl_slist_append(exchange.headers, header.c_str());
    set(CURLOPT_HTTPHEADER, exchange.headers);
    if (!exchange.certificate.empty()) set(CURLOPT_CAINFO, exchange.certificate.c_str());
    set(CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, 30L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);                 // a slow name look-up holds nobody up
    set(CURLOPT_ERRORBUFFER, exchange.error);
    set(CURLOPT_WRITEFUNCTION, Receive);
    set(CURLOPT_WRITEDATA, &exchange);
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
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _multi = curl_multi_init();
        _thread = std::thread([this] { Talk(); });
    }
    ~Talker() {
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
        } else {
            response.body.clear();
            if (response.error.empty()) response.error = *exchange.error ? exchange.error : curl_easy_strerror(result);
        }
        Remove(curl);
        exchange.isDone = true;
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

Task<Http::Response> Http::Send(Request request) {
    if (auto fault = co_await MeetFault(request.timeout); !fault.IsOk()) co_return fault;
    auto tell = std::move(request.onProgress);   // what it holds stays on this thread
    auto exchange = std::make_shared<Exchange>();
    exchange->request = std::move(request);
    if (auto& own = Settings::Get().certificate; !own.empty()) exchange->certificate = Files::Installed(own);
    // A task that is cancelled takes its request along.
    struct Drop {
        Exchange& exchange;
        ~Drop() {
            exchange.isDropped = true;
            if (!exchange.isDone) TheTalker().Wake();
        }
    } drop{*exchange};
    TheTalker().Add(exchange);
    while (!exchange->isDone) {
        co_await NextFrame();
        if (tell) tell(exchange->got, exchange->whole);
    }
    co_return std::move(exchange->response);
}

Task<Http::Response> Http::MeetFault(float timeout) {
    switch (Settings::Get().fault) {
        case Fault::NetworkDown: co_return Response{.error = "the network is down"};
        case Fault::FetchFails: co_return Response{.status = 500};
        case Fault::NoAnswer: co_await RealSeconds(timeout); co_return Response{.error = "there is no answer"};
        default: co_return Response{.status = 200};
    }
}
