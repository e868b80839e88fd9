// A language with a few texts, as translators write them, for as long as this lives. The game speaks English again afterwards.
#pragma once
#include <gtest/gtest.h>

#include "engine/Files.h"
#include "engine/draw/Draw.h"
#include "game/settings/FontLocalizer.h"
#include "game/settings/LocalizationHelper.h"
#include <unistd.h>

class SpokenLanguage {
public:
    SpokenLanguage(const std::string& code, const std::string& name, const std::string& texts, const std::string& plurals = "nplurals=2; plural=n != 1")
        : _code(code), _name(std::exchange(NameOf(code), name)) {
        auto file = _folder.folder / code;
        Files::Replace(file, "msgid \"\"\nmsgstr \"Content-Type: text/plain; charset=UTF-8\\nPlural-Forms: " + plurals + ";\\n\"\n" + texts);
        EXPECT_EQ(std::system(("msgfmt -o " + file.string() + ".mo " + file.string()).c_str()), 0);
        Files::fetched["texts/" + code + ".mo"] = file.string() + ".mo";
    }
    ~SpokenLanguage() {
        NameOf(_code) = _name;
        Files::fetched.erase("texts/" + _code + ".mo");
        LocalizationHelper::Show("en");
    }

private:
    static std::string& NameOf(const std::string& code) {
        return const_cast<TextornFontMapInfoAsset*>(TextornFontMapInfoAsset::Instance())->languages[code].name;
    }
    struct Folder {
        std::filesystem::path folder = std::filesystem::temp_directory_path() / ("bulbs-language-" + std::to_string(getpid()));
        Folder() { create_directories(folder); }
        ~Folder() { remove_all(folder); }
    } _folder;
    std::string _code, _name;
};
