#include "tests/Peer.h"

#define CPPHTTPLIB_OPENSSL_SUPPORT                   // as the library was built
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <arpa/inet.h>
#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>
#include <poll.h>

#include <filesystem>
#include <map>

#include "services/Settings.h"

using namespace std::chrono_literals;

namespace {
// A key and a certificate that says 127.0.0.1, made once for all tests.
struct Identity {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    // The process number keeps tests that run side by side from overwriting each other's file.
    std::string file = std::filesystem::temp_directory_path() / ("bulbs-peer-" + std::to_string(getpid()) + ".pem");

    Identity() {
        // Versions count from zero, so 2 means X.509 version 3, the one that may carry extensions.
        X509_set_version(certificate, 2);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        // Valid from an hour ago until a day from now.
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600 * 24);
        X509_set_pubkey(certificate, key);
        auto* name = X509_get_subject_name(certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("peer"), -1, -1, 0);
        // Issuer and subject are the same: it signs itself, so the file with it is all a client
        // needs to trust it.
        X509_set_issuer_name(certificate, name);
        // Clients compare an IP address with this entry, not with the common name.
        auto* places = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
        X509_add_ext(certificate, places, -1);
        X509_EXTENSION_free(places);
        // The signature covers everything set above, so it has to come last.
        X509_sign(certificate, key, EVP_sha256());
        FILE* out = std::fopen(file.c_str(), "w");
        PEM_write_X509(out, certificate);
        std::fclose(out);
    }
    ~Identity() {
        std::filesystem::remove(file);
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
};

// Made at the first call and destroyed when the program ends, which also removes the file.
Identity& Me() {
    static Identity identity;
    return identity;
}
}

// The lock guards answers, responder and requests, which tests and server threads both touch. A
// null http means closed.
struct Peer::Server {
    std::mutex lock;
    std::map<std::string, std::pair<int, std::string>> answers;
    Responder responder;
    std::vector<std::string> requests;
    std::unique_ptr<httplib::SSLServer> http;
    std::atomic<bool> isOver = false;
    int port = 0;
    std::thread thread;
};

Peer::Peer(int port) : _server(std::make_unique<Server>()) {
    Settings::Get().certificate = Me().file;
    _server->port = port;
    // With port 0 the real port is known only after Open, so the address is put together
    // afterwards.
    Open();
    address = "https://127.0.0.1:" + std::to_string(_server->port);
}

Peer::~Peer() {
    Close();
    Settings::Get().certificate.clear();
}

void Peer::Answer(const std::string& path, const std::string& body, int status) {
    std::lock_guard guard(_server->lock);
    _server->answers[path] = {status, body};
}

void Peer::Answer(Responder responder) {
    std::lock_guard guard(_server->lock);
    _server->responder = std::move(responder);
}

std::vector<std::string> Peer::TakeRequests() {
    std::lock_guard guard(_server->lock);
    // Taking and emptying is one step under the lock, so no request is lost or given twice.
    return std::exchange(_server->requests, {});
}

void Peer::Close() {
    if (!_server->http) return;
    // Set before stop, since a Slow answer waits for it and would otherwise hold up the join. A
    // second Close returns at the top, so the destructor may follow a test's own call.
    _server->isOver = true;
    _server->http->stop();
    _server->thread.join();
    _server->http = nullptr;
}

void Peer::Open() {
    auto& server = *_server;
    server.isOver = false;
    server.http = std::make_unique<httplib::SSLServer>(Me().certificate, Me().key);
    server.http->set_keep_alive_max_count(1);        // so that it stops at once
    auto respond = [this, &server](const httplib::Request& request, httplib::Response& response) {
        std::pair<int, std::string> answer{404, ""};
        {
            std::lock_guard guard(server.lock);
            // Noted before the mood has its say, so refused requests are listed too. The target
            // includes what is behind the question mark, while the table below is searched by the
            // path alone.
            server.requests.push_back(request.method + " " + request.target + (request.body.empty() ? "" : " " + request.body));
            if (auto found = server.answers.find(request.path); found != server.answers.end()) answer = found->second;
            else if (server.responder && mood == Mood::Fine)
                answer = server.responder({request.method, request.path, request.body, {request.params.begin(), request.params.end()},
                                           {request.headers.begin(), request.headers.end()}});
        }
        if (mood == Mood::Refuses) answer = {401, "no"};
        if (mood == Mood::Fails) answer = {500, "oh"};
        while (mood == Mood::Slow && !server.isOver) std::this_thread::sleep_for(5ms);
        response.status = answer.first;
        // The length is given because the second byte is zero, where a C string would end; 9 takes
        // in the literal's closing zero as well.
        if (mood == Mood::Nonsense) response.set_content(std::string("\x1F\0{<%\xFF\xC3]", 9), "application/json");
        else if (mood != Mood::CutsOff) response.set_content(answer.second, "application/json");
        else response.set_content_provider(answer.second.size() + 1000, "application/json", [answer](size_t, size_t, httplib::DataSink& sink) {
            // For 100 bytes, 1100 are announced and 50 sent; false then makes the library drop the
            // connection.
            sink.write(answer.second.data(), answer.second.size() / 2);
            return false;
        });
    };
    server.http->Get(".*", respond);
    server.http->Post(".*", respond);
    server.http->Put(".*", respond);
    server.http->Delete(".*", respond);
    // After a Close the old port is taken again, so the address stays true.
    if (server.port && !server.http->bind_to_port("127.0.0.1", server.port))
        throw std::runtime_error("somebody else has port " + std::to_string(server.port));
    if (!server.port) server.port = server.http->bind_to_any_port("127.0.0.1");
    server.thread = std::thread([&server] { server.http->listen_after_bind(); });
    while (!server.http->is_running()) std::this_thread::sleep_for(1ms);
}

// A socket on 127.0.0.1, and the port that it has got.
static int Bind(int type, int& port) {
    int made = socket(AF_INET, type, 0);
    sockaddr_in here{};
    here.sin_family = AF_INET;
    here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof here;
    // The port in the zeroed address is 0, which lets the system choose; getsockname then tells
    // which one it was.
    if (bind(made, reinterpret_cast<sockaddr*>(&here), size) != 0) throw std::runtime_error("there is no free port");
    getsockname(made, reinterpret_cast<sockaddr*>(&here), &size);
    port = ntohs(here.sin_port);
    return made;
}

std::string TlsPeer::Line::Read() {
    char bytes[10'000];
    // One call gives what has arrived, which may be part of a message. The 5 seconds of patience
    // set on the connection also end in the exception.
    int count = SSL_read(static_cast<SSL*>(tls), bytes, sizeof bytes);
    if (count <= 0) throw std::runtime_error("gone");
    return {bytes, size_t(count)};
}
void TlsPeer::Line::Write(const std::string& bytes) {
    if (SSL_write(static_cast<SSL*>(tls), bytes.data(), int(bytes.size())) <= 0) throw std::runtime_error("gone");
}

TlsPeer::TlsPeer(std::function<void(Line&)> talk) {
    Settings::Get().certificate = Me().file;
    int port;
    _socket = Bind(SOCK_STREAM, port);
    listen(_socket, 10);
    host = "127.0.0.1:" + std::to_string(port);
    _thread = std::thread([this, talk = std::move(talk)] {
        std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(SSL_CTX_new(TLS_server_method()), SSL_CTX_free);
        SSL_CTX_use_certificate(context.get(), Me().certificate);
        SSL_CTX_use_PrivateKey(context.get(), Me().key);
        while (!_isOver) {
            pollfd ready{_socket, POLLIN, 0};
            // Waiting 10 milliseconds at a time lets the loop notice _isOver; a bare accept would
            // block until somebody connects.
            if (poll(&ready, 1, 10) <= 0) continue;
            int connection = accept(_socket, nullptr, nullptr);
            timeval patience{5, 0};
            setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
            std::unique_ptr<SSL, decltype(&SSL_free)> tls(SSL_new(context.get()), SSL_free);
            SSL_set_fd(tls.get(), connection);
            Line line{tls.get()};
            // An exception that left the thread would end the whole program, so it ends just this
            // connection.
            try {
                if (SSL_accept(tls.get()) == 1) talk(line);
            } catch (const std::exception&) {
            }
            SSL_shutdown(tls.get());
            close(connection);
        }
    });
}
TlsPeer::~TlsPeer() {
    _isOver = true;
    // The thread still polls the socket, so it is joined before the socket is closed.
    _thread.join();
    close(_socket);
    Settings::Get().certificate.clear();
}

// The port is declared before _socket, so its initial 0 is in place before Bind writes the real
// one.
TimePeer::TimePeer() : _socket(Bind(SOCK_DGRAM, port)) {
    _thread = std::thread([this] { Serve(); });
}

TimePeer::~TimePeer() {
    _isOver = true;
    _thread.join();
    close(_socket);
}

void TimePeer::Serve() {
    while (!_isOver) {
        pollfd ready{_socket, POLLIN, 0};
        if (poll(&ready, 1, 10) <= 0) continue;
        char request[100];
        sockaddr_storage from;
        socklen_t size = sizeof from;
        if (recvfrom(_socket, request, sizeof request, 0, reinterpret_cast<sockaddr*>(&from), &size) < 0) continue;
        // Counted even when the peer stays silent.
        ++asked;
        std::lock_guard guard(_lock);
        if (!_answer.empty()) sendto(_socket, _answer.data(), _answer.size(), 0, reinterpret_cast<sockaddr*>(&from), size);
    }
}

void TimePeer::Answer(std::string datagram) {
    std::lock_guard guard(_lock);
    _answer = std::move(datagram);
}

std::string TimePeer::Sound(uint64_t secondsSince1970) {
    std::string datagram(48, 0);
    datagram[0] = 0x1C;                              // version 3, from a server
    datagram[1] = 2;                                 // stratum
    // NTP counts from 1900. For 1'900'000'000 the sum is 4'108'988'800, and bytes 40 to 43 become
    // F4 EA 31 80, highest first.
    uint64_t seconds = secondsSince1970 + 2'208'988'800;
    for (size_t i = 0; i < 4; ++i) datagram[40 + i] = char(seconds >> (24 - 8 * i));
    return datagram;
}

bool WaitUntil(const std::function<bool()>& isTrue, float speed) {
    auto end = std::chrono::steady_clock::now() + 10s;
    // The limit is real time, while each frame moves the game by a thousandth of a second times
    // speed. The condition is asked many times, and once more at the end, so it should change
    // nothing.
    while (!isTrue() && std::chrono::steady_clock::now() < end) {
        std::this_thread::sleep_for(1ms);
        Engine::Frame(0.001f * speed);
    }
    return isTrue();
}
