/*
 * Fills a Settings from a YAML file, over the defaults, and keeps the one instance that Get hands
 * to everybody.
 */
#include "services/Settings.h"

#include <cstdlib>
#include <filesystem>

#include "engine/Files.h"

Settings Settings::Load(const std::string& file) {
    Settings settings;
    if (Node node = Node::Load(file)) {
        FieldReader reader(nullptr, node);
        Reader<Settings>::Read(reader, node, settings);
    }
    return settings;
}

static Settings LoadOwn() {
    // The variable goes before the installed file; set but empty, it gives plain defaults even
    // where settings.yaml exists.
    if (const char* said = std::getenv("BULBS_SETTINGS")) return *said ? Settings::Load(std::filesystem::absolute(said)) : Settings();
    return exists(Files::Installed("settings.yaml")) ? Settings::Load("settings.yaml") : Settings();
}

Settings& Settings::Get() {
    static Settings settings = LoadOwn();
    return settings;
}
