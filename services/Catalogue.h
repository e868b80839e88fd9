// All texts of one language, as msgfmt compiles them out of its .po file. Opened in a moment: nothing is read before it is asked for.
#pragma once
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

class Catalogue {
public:
    Catalogue() = default;                   // knows nothing
    explicit Catalogue(const std::filesystem::path& file);  // a damaged file is told, and knows nothing

    // What an English text is called, in a context or in none; null when it is missing. With a count it is the form that
    // goes with that number: "1 lamp", "2 lamps".
    const char* Find(std::string_view context, std::string_view english, long count = 1) const;
    bool IsEmpty() const { return _count == 0; }

private:
    std::string_view At(uint32_t table, uint32_t index) const;
    bool IsSound() const;
    uint32_t Word(size_t at) const;

    std::string _bytes;
    uint32_t _count = 0, _english = 0, _translated = 0;  // how many texts, and where the two tables begin
    std::function<long(long)> _form;
};

// Which form a number takes: "n%10==1 && n%100!=11 ? 0 : 1", as a catalogue's head says it. Unreadable: always the first.
std::function<long(long)> ReadPluralRule(const std::string& rule);
