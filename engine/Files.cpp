/*
 * Finds, reads, replaces and sets aside the files of the game and the player. Installed looks in
 * the table fetched first and falls back to Shipped. Saved makes the player's folder before it
 * names a path in it, and TakeSaved locks a file there.
 */
#include "engine/Files.h"

#include <fcntl.h>
#include <glib.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace Files {
std::map<std::string, fs::path> fetched;

fs::path Shipped(const std::string& relative) {
    // Settled at the first call; a later change of BULBS_HOME has no effect.
    static const fs::path home = std::getenv("BULBS_HOME") ? std::getenv("BULBS_HOME") : SOURCE_FOLDER;
    return home / relative;
}

fs::path Installed(const std::string& relative) {
    auto newer = fetched.find(relative);
    return newer == fetched.end() ? Shipped(relative) : newer->second;
}

fs::path Saved(const std::string& relative) {
    const char* said = std::getenv("BULBS_DATA");
    // An empty BULBS_DATA counts as unset.
    fs::path folder = said && *said ? fs::path(said) : fs::path(g_get_user_data_dir()) / "bulbs";
    if (g_mkdir_with_parents(folder.c_str(), 0700) != 0) throw std::runtime_error("can't make " + folder.string() + ": " + g_strerror(errno));
    return folder / relative;
}

bool TakeSaved() try {
    // Stays open after the return, because closing it gives up the lock.
    static int lock = -1;
    if (lock >= 0) close(lock);
    lock = open(Saved("lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // Only EWOULDBLOCK means that another game has the folder. Who gets the lock goes on to clear
    // leftovers: ".K3X9AB" is 7 characters with its dot, and "store.json" before it has an ending
    // of its own.
    if (lock < 0 || flock(lock, LOCK_EX | LOCK_NB) != 0) return lock < 0 || errno != EWOULDBLOCK;
    // What a killed game had half written is called store.json.K3X9AB.
    for (auto& entry : fs::directory_iterator(Saved("")))
        if (entry.path().extension().string().size() == 7 && entry.path().stem().has_extension()) fs::remove(entry);
    return true;
} catch (const std::exception&) {            // there is no such folder, and nothing will be saved
    return true;
}

std::string Read(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    // Streaming an empty buffer sets the fail bit of text, so without the peek an empty file would
    // count as unreadable.
    if (file.peek() != EOF) text << file.rdbuf();
    if (!file.is_open() || file.bad() || !text) throw std::runtime_error("can't read " + path.string());
    return text.str();
}

void Replace(const fs::path& path, const std::string& text) {
    GError* error = nullptr;
    auto flags = GFileSetContentsFlags(G_FILE_SET_CONTENTS_CONSISTENT | G_FILE_SET_CONTENTS_DURABLE);
    if (g_file_set_contents_full(path.c_str(), text.data(), gssize(text.size()), flags, 0600, &error)) return;
    std::string trouble = error->message;
    g_error_free(error);
    throw std::runtime_error("can't write " + path.string() + ": " + trouble);
}

fs::path KeepAside(const fs::path& path) {
    fs::path aside;
    int number = 1;
    // symlink_status also sees a link that leads nowhere, whose name isn't free either.
    do aside = path.string() + ".damaged-" + std::to_string(number++);
    while (fs::exists(fs::symlink_status(aside)));
    std::error_code error;
    fs::rename(path, aside, error);
    return error ? path : aside;
}
}
