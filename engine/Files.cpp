#include "engine/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace Files {
fs::path fetched;

fs::path Installed(const std::string& relative) {
    if (!fetched.empty() && is_regular_file(fetched / relative)) return fetched / relative;
    static const fs::path home = std::getenv("BULBS_HOME") ? std::getenv("BULBS_HOME") : SOURCE_FOLDER;
    return home / relative;
}

static fs::path PlayersFolder() {
    auto said = [](const char* variable) {
        const char* value = std::getenv(variable);
        return value ? fs::path(value) : fs::path();
    };
    if (auto folder = said("BULBS_DATA"); !folder.empty()) return folder;
    if (auto folder = said("XDG_DATA_HOME"); folder.is_absolute()) return folder / "bulbs";
    if (auto home = said("HOME"); !home.empty()) return home / ".local/share/bulbs";
    throw std::runtime_error("there is no HOME to keep the player's files in");
}

fs::path Saved(const std::string& relative) {
    fs::path folder = PlayersFolder();
    if (fs::create_directories(folder)) fs::permissions(folder, fs::perms::owner_all);
    return folder / relative;
}

std::string Read(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    if (file.peek() != EOF) text << file.rdbuf();
    if (!file.is_open() || file.bad() || !text) throw std::runtime_error("can't read " + path.string());
    return text.str();
}

namespace {
struct Descriptor {
    int number;
    ~Descriptor() { if (number >= 0) close(number); }
};
}

void Replace(const fs::path& path, const std::string& text) {
    auto check = [&](bool isDone) {
        if (!isDone) throw std::runtime_error("can't write " + path.string() + ": " + std::strerror(errno));
    };
    // Two running games share the folder: one writes at a time.
    Descriptor folder{open(path.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
    check(folder.number >= 0 && flock(folder.number, LOCK_EX) == 0);
    fs::path aside = path;
    aside += ".new";
    {
        Descriptor file{open(aside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
        check(file.number >= 0);
        for (size_t done = 0; done < text.size();) {
            ssize_t written = write(file.number, text.data() + done, text.size() - done);
            check(written > 0);
            done += size_t(written);
        }
        check(fsync(file.number) == 0);
    }
    check(rename(aside.c_str(), path.c_str()) == 0);
    check(fsync(folder.number) == 0);
}

fs::path KeepAside(const fs::path& path) {
    fs::path aside;
    int number = 1;
    do aside = path.string() + ".damaged-" + std::to_string(number++);
    while (fs::exists(fs::symlink_status(aside)));
    std::error_code error;
    fs::rename(path, aside, error);
    return error ? path : aside;
}
}
