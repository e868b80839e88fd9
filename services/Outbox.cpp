/*
 * Appends each report as one line of JSON to a file and sends the file's content from a routine.
 * Send starts Deliver unless it runs already; Deliver hands all lines to the carrier or to Post,
 * and removes from the front as many bytes as these call done. Keep may change the file during a
 * delivery, so Deliver reads it again before it cuts anything off.
 */
#include "services/Outbox.h"

#include <fcntl.h>
#include <glib.h>
#include <unistd.h>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "services/Http.h"
#include "services/ReadJson.h"

constexpr size_t MOST = 1 << 20;                      // bytes that are kept; the older half goes first
constexpr float SOON = 2, LATER = 60;                 // seconds; a few reports at once make one letter

void Outbox::Keep(nlohmann::ordered_json report) {
    std::unique_ptr<char, decltype(&g_free)> id(g_uuid_string_random(), g_free);
    report["id"] = id.get();
    auto path = Files::Saved(_file);
    // Text that isn't valid UTF-8 gets replacement characters instead of an exception. Line breaks
    // inside of values are escaped, so a report stays one line.
    std::string line = report.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) + "\n";
    int file = open(path.c_str(), O_RDWR | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    off_t size = file < 0 ? 0 : lseek(file, 0, SEEK_END);
    // A line that was cut off by a kill takes no other along.
    if (char last; size > 0 && pread(file, &last, 1, size - 1) == 1 && last != '\n') line.insert(0, "\n");
    ssize_t written = file < 0 ? -1 : write(file, line.data(), line.size());
    if (file >= 0) close(file);
    if (written != ssize_t(line.size())) throw std::runtime_error("can't write " + path.string());
    if (size_t(size) > MOST) {
        std::string all = Files::Read(path);
        // The cut is at the first line break from the middle on, so no line is split: with
        // 1,200,000 bytes the search starts at 600,000.
        Files::Replace(path, all.substr(all.find('\n', all.size() / 2) + 1));
    }
}

void Outbox::Send() {
    // A running delivery needs no second one beside it: it reads the file anew in each round and
    // so finds later reports.
    if (_delivery.IsRunning() || _address().empty()) return;
    Scene::Busy nobody(nullptr);
    _delivery = Deliver();
}

// The lines that came through whole, as one JSON list.
static std::string Letter(const std::string& lines) {
    std::string letter = "[";
    for (size_t start = 0; start < lines.size();) {
        size_t end = std::min(lines.find('\n', start), lines.size());
        std::string line = lines.substr(start, end - start);
        // A damaged line is left out. More than the bracket in the letter means that a comma is
        // due.
        if (!ReadJson(line).is_discarded()) letter += (letter.size() > 1 ? "," : "") + line;
        start = end + 1;
    }
    return letter + "]";
}

Task<size_t> Outbox::Post(std::string address, std::string lines) {
    auto answer = co_await Http::Send(
        {.method = "POST", .url = address, .body = Letter(lines), .headers = {"Content-Type: application/json"}});
    bool isRefused = answer.status == 400;            // it won't take them tomorrow either
    if (isRefused) Log::Error("reports in ", _file, " were refused");
    // All bytes are done with, those of left-out lines too; otherwise a damaged line would be read
    // again for ever.
    co_return answer.IsOk() || isRefused ? lines.size() : 0;
}

Task<> Outbox::Deliver() {
    for (float wait = SOON;;) {
        co_await RealSeconds(wait);
        auto path = Files::Saved(_file);
        std::string lines = exists(path) ? Files::Read(path) : "", address = _address();
        if (lines.empty() || address.empty()) co_return;
        size_t done = co_await (_carry ? _carry(address, lines) : Post(address, lines));
        wait = done ? SOON : LATER;
        if (!done) continue;
        std::string now = Files::Read(path);
        // If 500 bytes were sent and 80 came in meanwhile, the 80 remain. If Keep has dropped the
        // older half, the start no longer matches and nothing is cut; what is left goes out once
        // more.
        if (now.starts_with(lines)) Files::Replace(path, now.substr(done));
    }
}
