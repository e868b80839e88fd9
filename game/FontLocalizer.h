// The letters and the direction of each language. All texts follow the language shown.
#pragma once
#include "engine/Singletons.h"

struct TextornFontInfoAsset {
    std::string font;
    bool rightToLeft = false;
    FIELDS(font, rightToLeft)
};

struct TextornFontMapInfoAsset : SingletonDataAsset<TextornFontMapInfoAsset> {
    static constexpr const char* FILE = "art/fonts/languages.yaml";
    std::map<std::string, TextornFontInfoAsset> languages;
    FIELDS(languages)
    // Of a language code; the English one when it is not listed.
    const TextornFontInfoAsset* GetFontInfoAsset(const std::string& requestedLocale) const;
};

namespace FontLocalizer {
void UpdateFontInfo(const std::string& requestedLocale);
}
