/*
 * Finds translations in a compiled gettext catalogue that is held in memory as one block. The
 * constructor reads the file, has IsSound check both tables once, and takes the rule for plurals
 * out of the head entry. Find then searches the sorted English table and answers with a pointer
 * into _bytes, which lives no longer than the Catalogue. A file that is refused leaves _count at
 * 0, so Find has nothing to search. RuleReader turns the text of the rule into nested functions,
 * which Find calls to choose among the forms of a translation.
 */
#include "services/Catalogue.h"

#include <cstring>

#include "engine/Files.h"
#include "engine/Log.h"

constexpr uint32_t MAGIC = 0x950412DE;
constexpr size_t HEAD = 20;

Catalogue::Catalogue(const std::filesystem::path& file) {
    try {
        _bytes = Files::Read(file);
    } catch (const std::exception& e) {
        Log::Error("a language can't be read: ", e.what());
        return;
    }
    // The size is asked first, because Word(0) would read past the end of a shorter file. When
    // this fails, _count stays 0, which IsSound refuses.
    if (_bytes.size() >= HEAD && Word(0) == MAGIC) _count = Word(8), _english = Word(12), _translated = Word(16);
    if (!IsSound()) {
        Log::Error("this is no language: ", file.string());
        _count = 0;
        return;
    }
    const char* head = Find("", "");
    std::string_view said = head ? head : "";
    constexpr std::string_view RULE = "plural=";
    // Of "Plural-Forms: nplurals=2; plural=n != 1;" this takes "n != 1": the s in "nplurals="
    // keeps RULE from matching there. Without the heading both searches give npos, and _form stays
    // empty.
    if (size_t at = said.find(RULE, said.find("Plural-Forms:")); at != std::string_view::npos) {
        at += RULE.size();
        _form = ReadPluralRule(std::string(said.substr(at, said.find_first_of(";\n", at) - at)));
    }
}

// Uses the machine's own byte order, and copies the bytes because an offset need not be aligned.
uint32_t Catalogue::Word(size_t at) const {
    uint32_t word;
    std::memcpy(&word, _bytes.data() + at, sizeof word);
    return word;
}

// Each text is whole and ends with a zero, so that nobody has to look twice later.
bool Catalogue::IsSound() const {
    for (size_t table : {_english, _translated}) {
        if (_count == 0 || table > _bytes.size() || _count > (_bytes.size() - table) / 8) return false;
        for (size_t i = 0; i < _count; ++i) {
            size_t size = Word(table + i * 8), at = Word(table + i * 8 + 4);
            // Asking for `at` first keeps the unsigned subtraction from wrapping. With 100 bytes
            // and a text at 90, a size of 9 passes if byte 99 is zero; a size of 10 is refused.
            if (at >= _bytes.size() || size >= _bytes.size() - at || _bytes[at + size] != 0) return false;
        }
    }
    return true;
}

std::string_view Catalogue::At(uint32_t table, uint32_t index) const {
    return {_bytes.data() + Word(table + size_t(index) * 8 + 4), Word(table + size_t(index) * 8)};
}

// They are sorted: a context, a mark, the English text, and after a zero its plural.
const char* Catalogue::Find(std::string_view context, std::string_view english, long count) const {
    std::string key(context);
    if (!key.empty()) key += '\4';
    key += english;
    uint32_t first = 0, behind = _count;
    while (first < behind) {
        uint32_t middle = (first + behind) / 2;
        // strcmp stops at the first zero, so "lamp" finds the entry "lamp\0lamps" without knowing
        // its plural.
        int order = std::strcmp(At(_english, middle).data(), key.c_str());
        if (order == 0) {
            std::string_view forms = At(_translated, middle);
            // Each step drops one form: of "Lampe\0Lampen", form 1 leaves "Lampen". A number
            // beyond the last form keeps the last one.
            for (long form = _form ? _form(count) : 0; form > 0 && forms.find('\0') != std::string_view::npos; --form)
                forms.remove_prefix(forms.find('\0') + 1);
            return forms.empty() ? nullptr : forms.data();
        }
        (order < 0 ? first : behind) = order < 0 ? middle + 1 : middle;
    }
    return nullptr;
}

namespace {
// Reads a rule of C's signs from left to right; each level of `Binary` binds stronger than the one before.
struct RuleReader {
    using Rule = std::function<long(long)>;
    std::string_view rest;
    bool isWrong = false;

    bool Takes(std::string_view sign) {
        while (rest.starts_with(' ')) rest.remove_prefix(1);
        if (!rest.starts_with(sign)) return false;
        rest.remove_prefix(sign.size());
        return true;
    }
    Rule Choice() {
        Rule condition = Binary(0);
        if (!Takes("?")) return condition;
        Rule yes = Choice();
        isWrong |= !Takes(":");
        return [condition, yes, no = Choice()](long n) { return condition(n) ? yes(n) : no(n); };
    }
    Rule Binary(size_t level) {
        using Act = long (*)(long, long);
        struct Sign { std::string_view sign; Act act; };
        // The first sign that fits is taken, so "<=" has to stand before "<", which would leave a
        // lone "=" behind.
        static const std::vector<std::vector<Sign>> LEVELS = {
            {{"||", [](long a, long b) { return long(a || b); }}},
            {{"&&", [](long a, long b) { return long(a && b); }}},
            {{"==", [](long a, long b) { return long(a == b); }}, {"!=", [](long a, long b) { return long(a != b); }}},
            {{"<=", [](long a, long b) { return long(a <= b); }}, {">=", [](long a, long b) { return long(a >= b); }},
             {"<", [](long a, long b) { return long(a < b); }}, {">", [](long a, long b) { return long(a > b); }}},
            {{"%", [](long a, long b) { return b ? a % b : 0; }}}};
        if (level == LEVELS.size()) return One();
        Rule left = Binary(level + 1);
        for (bool goesOn = true; goesOn;) {
            goesOn = false;
            for (auto& [sign, act] : LEVELS[level])
                if (Takes(sign)) {
                    // The right side is read now, while the function is built; both sides are
                    // computed at each call, even for && and ||. Wrapping the old `left` groups
                    // signs of one level from the left.
                    left = [left, act, right = Binary(level + 1)](long n) { return act(left(n), right(n)); };
                    goesOn = true;
                    break;
                }
        }
        return left;
    }
    Rule One() {
        if (Takes("n")) return [](long n) { return n; };
        if (Takes("(")) {
            Rule inside = Choice();
            isWrong |= !Takes(")");
            return inside;
        }
        long number = 0;
        isWrong |= rest.empty() || !std::isdigit(static_cast<unsigned char>(rest[0]));
        // Stops once a million is reached, so the number can't overflow: 12345678 gives 1234567
        // and leaves the 8, which makes the whole rule unreadable.
        for (; !rest.empty() && std::isdigit(static_cast<unsigned char>(rest[0])) && number < 1000000; rest.remove_prefix(1)) number = number * 10 + rest[0] - '0';
        return [number](long) { return number; };
    }
};
}

// The functions hold their numbers and operations by value and nothing of `rule`, so the result
// may outlive it.
std::function<long(long)> ReadPluralRule(const std::string& rule) {
    RuleReader reader{rule};
    auto read = reader.Choice();
    // An empty sign only skips the spaces at the end, so that `rest` is empty when all was
    // understood.
    reader.Takes("");
    if (!reader.isWrong && reader.rest.empty()) return read;
    Log::Error("nobody understands this rule for plurals: ", rule);
    return [](long) { return 0l; };
}
