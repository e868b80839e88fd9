// The letters and the direction of each language. All texts follow the language shown.
#pragma once
#include "engine/Singletons.h"

struct TextornFontInfoAsset {
    FIELD(std::string, name);                // the language calls itself so; none: it can't be chosen yet
    FIELD(std::string, font);
    FIELD(bool, rightToLeft) = false;
};

struct TextornFontMapInfoAsset : SingletonDataAsset<TextornFontMapInfoAsset> {
    static constexpr const char* FILE = "art/fonts/languages.yaml";
    using Languages = std::map<std::string, TextornFontInfoAsset>;
    FIELD(Languages, languages);
    // Of a language code; the English one when it is not listed.
    const TextornFontInfoAsset* GetFontInfoAsset(const std::string& requestedLocale) const;
};

namespace FontLocalizer {
void UpdateFontInfo(const std::string& requestedLocale);
}
