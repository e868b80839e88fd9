#include "engine/Files.h"

#include <cstdlib>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace Files {
std::filesystem::path Installed(const std::string& relative) {
    static const std::filesystem::path home = std::getenv("BULBS_HOME") ? std::getenv("BULBS_HOME") : SOURCE_FOLDER;
    return home / relative;
}

std::string Read(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    if (!file || !(text << file.rdbuf())) throw std::runtime_error("can't read " + path.string());
    return text.str();
}
}
