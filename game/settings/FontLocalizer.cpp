/*
 * Finds the font entry of a language and sets the font and direction that texts share.
 */
#include "game/settings/FontLocalizer.h"

#include "engine/draw/Draw.h"

const TextornFontInfoAsset* TextornFontMapInfoAsset::GetFontInfoAsset(const std::string& requestedLocale) const {
    // Tries the language asked for, then English. The result points into the map, which keeps
    // owning it.
    for (const std::string& code : {requestedLocale, std::string("en")})
        if (auto found = languages.find(code); found != languages.end()) return &found->second;
    Log::Error("GetFontInfoAsset() --> Couldn't find any font info asset!");
    return nullptr;
}

void FontLocalizer::UpdateFontInfo(const std::string& requestedLocale) {
    auto* fontMap = TextornFontMapInfoAsset::Instance();
    // Without a map or an entry, the former script stays.
    if (auto* info = fontMap ? fontMap->GetFontInfoAsset(requestedLocale) : nullptr) Text::script = {info->font, info->rightToLeft};
}
