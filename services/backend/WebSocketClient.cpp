/*
 * Keeps a WebSocket open over TLS: curl makes the encrypted connection, Run asks for the upgrade
 * by hand, and then wslay turns bytes into messages and back. Connect makes a Line and starts Run,
 * a coroutine that does a little in each frame and raises the client's events. Both hold the Line,
 * so it outlives a client that a listener destroys, and isDropped tells Run not to touch that
 * client any more. Send and Close only queue frames, which leave when Run next calls
 * wslay_event_send.
 */
#include "services/backend/WebSocketClient.h"

#include <curl/curl.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <wslay/wslay.h>

#include <deque>

#include "engine/Files.h"
#include "engine/Object.h"
#include "services/Http.h"
#include "services/Protected.h"
#include "services/Settings.h"

constexpr float PATIENCE = 30;                        // seconds until it must be open
constexpr uint64_t LONGEST = 1 << 20;                 // bytes of a message
// ROOM is 65,536 bytes, so at 60 frames a second a server gets rid of at most about 3.9 MB per
// second.
constexpr size_t ROOM = 64 << 10, MOST = 100;         // bytes that are read in one frame, and messages that wait meanwhile

// One connection: curl brings it about, wslay cuts it into messages.
struct WebSocketClient::Line {
    CURLM* multi = curl_multi_init();
    CURL* curl = curl_easy_init();
    wslay_event_context_ptr frames = nullptr;
    // Filled by wslay's callback while it receives, emptied by Run right after.
    std::deque<std::string> messages;
    // Over is set by Run before its last events, so that Connect can tell a finished line from a
    // live one while Run is still running.
    bool isOpen = false, isOver = false, isDropped = false;  // dropped: the client is gone, or has another one
    // Bytes that may still be read in this frame; Run fills it up again each time.
    size_t room = 0;

    Line();
    // curl wants the handle out of the multi before either is cleaned up.
    ~Line() {
        if (frames) wslay_event_context_free(frames);
        curl_multi_remove_handle(multi, curl);
        curl_easy_cleanup(curl);
        curl_multi_cleanup(multi);
    }
    // A server that talks without end, or never takes the answers to its pings, waits: it neither stops nor fills the game.
    size_t ReadSome(uint8_t* data, size_t size) {
        // The 0 becomes "would block" in Try, so wslay stops reading for now without an error, and
        // the rest waits in the connection.
        if (messages.size() >= MOST || wslay_event_get_queued_msg_count(frames) >= MOST || room == 0) return 0;
        // With reads of 4,096 bytes, sixteen of them use up ROOM.
        size_t got = Read(data, std::min(size, room));
        room -= got;
        return got;
    }
    // How many bytes went, 0 when none can at the moment. Throws when the line is dead.
    size_t Read(uint8_t* data, size_t size) {
        size_t got = 0;
        CURLcode result = curl_easy_recv(curl, data, size, &got);
        if (result == CURLE_AGAIN) return 0;
        // Success with 0 bytes is how curl says that the other side has closed.
        if (result != CURLE_OK || got == 0) throw std::runtime_error("the connection was lost");
        return got;
    }
    size_t Write(const uint8_t* data, size_t size) {
        size_t sent = 0;
        CURLcode result = curl_easy_send(curl, data, size, &sent);
        // When curl can't send at the moment, sent is still 0 and the caller tries again later.
        if (result != CURLE_OK && result != CURLE_AGAIN) throw std::runtime_error("the connection was lost");
        return sent;
    }
};

// What wslay asks for.
template <class Transfer> static ssize_t Try(wslay_event_context_ptr frames, Transfer transfer) {
    // wslay is C, so no exception may pass through it: a dead line becomes an error code, which
    // makes wslay_event_recv or wslay_event_send fail, and Run throws anew.
    try {
        if (size_t count = transfer()) return ssize_t(count);
        wslay_event_set_error(frames, WSLAY_ERR_WOULDBLOCK);
    } catch (const std::exception&) {
        wslay_event_set_error(frames, WSLAY_ERR_CALLBACK_FAILURE);
    }
    return -1;
}
WebSocketClient::Line::Line() {
    Http::OutliveHangingUp();
    wslay_event_callbacks callbacks{};
    // The callbacks are plain C functions and can't capture. They get the Line from the last
    // argument, which is the this given to wslay below, so a Line must stay where it was made.
    callbacks.recv_callback = [](auto frames, uint8_t* data, size_t size, int, void* line) {
        return Try(frames, [&] { return static_cast<Line*>(line)->ReadSome(data, size); });
    };
    callbacks.send_callback = [](auto frames, const uint8_t* data, size_t size, int, void* line) {
        return Try(frames, [&] { return static_cast<Line*>(line)->Write(data, size); });
    };
    // The protocol has clients mask each frame with unpredictable bytes. Without them the sending
    // fails.
    callbacks.genmask_callback = [](auto, uint8_t* data, size_t size, void*) { return RAND_bytes(data, int(size)) == 1 ? 0 : -1; };
    // Pings, pongs and closes come by here too, but wslay answers those itself. Text and binary
    // messages are both kept.
    callbacks.on_msg_recv_callback = [](auto, const wslay_event_on_msg_recv_arg* message, void* line) {
        if (!wslay_is_ctrl_frame(message->opcode))
            static_cast<Line*>(line)->messages.emplace_back(reinterpret_cast<const char*>(message->msg), message->msg_length);
    };
    if (wslay_event_context_client_init(&frames, &callbacks, this) != 0) throw std::bad_alloc();
    // At a longer message wslay queues a close frame instead of collecting it.
    wslay_event_config_set_max_recv_msg_length(frames, LONGEST);
}

// What a server answers to this key when it really speaks the protocol.
static std::string AnswerTo(const std::string& key) {
    // SHA-1 gives 20 bytes, hence the size of digest, which are 28 characters in Base64.
    std::string text = key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11", digest(20, 0);
    EVP_Digest(text.data(), text.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, EVP_sha1(), nullptr);
    return Base64::Encode(digest);
}

static std::string Lower(std::string text) {
    // tolower is undefined for negative values, which a plain char can have.
    for (char& c : text) c = char(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

static void Prepare(CURL* curl, const std::string& address) {
    if (!address.starts_with("wss://")) throw std::invalid_argument("the address is not wss");
    curl_easy_setopt(curl, CURLOPT_URL, ("https" + address.substr(3)).c_str());
    // Stops once TCP and TLS are up and leaves the connection to curl_easy_send and
    // curl_easy_recv.
    curl_easy_setopt(curl, CURLOPT_CONNECT_ONLY, 1L);
    // Otherwise the server could settle on HTTP/2, and the question that Run writes is HTTP/1.1.
    curl_easy_setopt(curl, CURLOPT_SSL_ENABLE_ALPN, 0L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, long(PATIENCE));
    if (auto& own = Settings::Get().certificate; !own.empty()) curl_easy_setopt(curl, CURLOPT_CAINFO, Files::Installed(own).c_str());
}

// Opens the line, then hands on what comes until it ends. Who listens may end the client at any time.
Task<> WebSocketClient::Run(WebSocketClient* client, std::shared_ptr<Line> line) {
    // Stays empty when the line ends in good order, and then there is no OnError.
    std::string error;
    try {
        if (auto fault = co_await Http::MeetFault(PATIENCE); !fault.IsOk()) throw std::runtime_error(fault.Trouble());
        std::string address = client->_address, random(16, 0);
        Prepare(line->curl, address);
        curl_multi_add_handle(line->multi, line->curl);
        int count = 1;
        // Never blocks: curl does what it can, then the game gets its frame, until no transfer is
        // running.
        for (curl_multi_perform(line->multi, &count); count; curl_multi_perform(line->multi, &count)) co_await NextFrame();
        if (auto* done = curl_multi_info_read(line->multi, &count); !done || done->data.result != CURLE_OK)
            throw std::runtime_error(done ? curl_easy_strerror(done->data.result) : "there is no connection");

        RAND_bytes(reinterpret_cast<unsigned char*>(random.data()), int(random.size()));
        std::string key = Base64::Encode(random), rest = address.substr(6), answer;
        // From "example.org:8443/news?x=1" slash is 16, which gives the host "example.org:8443"
        // and the page "/news?x=1". Without a slash or question mark it is the whole length, and
        // the page becomes "/".
        size_t slash = std::min(rest.find_first_of("/?"), rest.size());
        std::string page = rest.substr(slash);
        if (!page.starts_with('/')) page = "/" + page;
        std::string question = "GET " + page + " HTTP/1.1\r\nHost: " + rest.substr(0, slash) + "\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n" +
                               "Sec-WebSocket-Key: " + key + "\r\nSec-WebSocket-Version: 13\r\n\r\n";
        double end = Time::realNow + PATIENCE;
        while (!question.empty()) {
            // Write may take only a part, or nothing; what is left goes in a later frame.
            question.erase(0, line->Write(reinterpret_cast<const uint8_t*>(question.data()), question.size()));
            if (!question.empty()) co_await NextFrame();
        }
        while (!answer.ends_with("\r\n\r\n")) {       // byte by byte: what follows is the first message
            uint8_t byte;
            if (line->Read(&byte, 1)) answer += char(byte);
            else co_await NextFrame();
            if (Time::realNow > end || answer.size() > 10'000) throw std::runtime_error("there is no sound answer");
        }
        // Header names may come in any letter case, so the answer is lowered, and the expected
        // value with it.
        if (!answer.starts_with("HTTP/1.1 101") || Lower(answer).find("sec-websocket-accept: " + Lower(AnswerTo(key)) + "\r\n") == answer.npos)
            throw std::runtime_error("the server does not want it: " + answer.substr(0, answer.find('\r')));
        // Set before OnOpen, so that its listeners can already send.
        line->isOpen = true;
        client->OnOpen();

        // Once close frames have gone both ways, wslay wants neither to read nor to write, and the
        // loop ends without an error.
        while (!line->isDropped && (wslay_event_want_read(line->frames) || wslay_event_want_write(line->frames))) {
            line->room = ROOM;
            // Receiving comes first, so that answers to pings can leave in the same frame.
            bool isLost = wslay_event_recv(line->frames) != 0 || wslay_event_send(line->frames) != 0;
            // What arrived before a loss is still handed on, and the loss is thrown afterwards. A
            // listener may drop the line, so this is asked again before each message.
            while (!line->isDropped && !line->messages.empty()) {
                std::string message = std::move(line->messages.front());
                line->messages.pop_front();
                client->OnMessage(message);
            }
            if (isLost) throw std::runtime_error("the connection was lost");
            if (!line->isDropped) co_await NextFrame();
        }
    } catch (const std::exception& e) {
        error = e.what();
    }
    // Both are set before the events, because a listener of OnClose may call Connect, which goes
    // by isOver.
    line->isOpen = false;
    line->isOver = true;
    if (!error.empty() && !line->isDropped) client->OnError(error);
    // Asked anew, since a listener of OnError may have ended the client or connected again.
    if (!line->isDropped) client->OnClose();
}

void WebSocketClient::Connect() {
    if (_run.IsRunning() && !_line->isOver) return;
    // The old Run may still be inside an event; this keeps it from raising more for a client that
    // has moved on.
    if (_line) _line->isDropped = true;
    Scene::Busy nobody(nullptr);
    _line = std::make_shared<Line>();
    _run = Run(this, _line);
}

void WebSocketClient::Send(const std::string& text) {
    if (!_line || !_line->isOpen) throw std::logic_error("the connection is not open");
    wslay_event_msg message{WSLAY_TEXT_FRAME, reinterpret_cast<const uint8_t*>(text.data()), text.size()};
    // wslay copies the text, so it need not outlive the call.
    wslay_event_queue_msg(_line->frames, &message);
}

void WebSocketClient::Close() {
    // An open line says goodbye first and goes on until the server has answered. Before that there
    // is nobody to tell, and the run is cancelled.
    if (_line && _line->isOpen) wslay_event_queue_close(_line->frames, WSLAY_CODE_NORMAL_CLOSURE, nullptr, 0);
    else _run.Cancel();
}

WebSocketClient::~WebSocketClient() {
    // Comes first, so that a Run which is in the middle of one of the client's events finds it on
    // return.
    if (_line) _line->isDropped = true;
    _run.Cancel();
}
