/*
 * Measures the depth and size of a JSON text in one pass, without recursion, so that ReadJson can
 * turn it down before the parser builds anything.
 */
#include "services/ReadJson.h"

constexpr int DEEPEST = 64;

// Counts brackets and values before anything is built of them.
bool IsBearableJson(const std::string& text, size_t most) {
    int depth = 0;
    size_t count = 0;
    bool isInQuotes = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (c == '"') isInQuotes = !isInQuotes;
        else if (isInQuotes) i += c == '\\';
        else if (c == '[' || c == '{') ++depth, ++count;
        else if (c == ']' || c == '}') --depth;
        else if (c == ',') ++count;
        if (depth > DEEPEST || count > most) return false;
    }
    return true;
}
