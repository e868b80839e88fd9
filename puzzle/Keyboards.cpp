/*
 * Turns pressed keys, or things brought onto an area, into text or a number, and passes the result
 * on through events. Each keyboard ties its keys to their actions in OnStart, mostly through Bind,
 * which adds the sound. What is typed is kept in inputText itself, while NumberSelector keeps its
 * own number and only shows it there.
 */
#include "puzzle/Keyboards.h"

#include <glib.h>

#include <charconv>

COMPONENT(LetterKeyboard)
COMPONENT(NumberKeyboard)
COMPONENT(NumberSelector)
COMPONENT(KeyboardWithDragger)

void KeyboardBase::PlayPressSFX() {
    if (playPressSound) Audio::Play(pressSFX ? pressSFX.name : "gen-keyboard");
}

Text* KeyboardBase::LabelOf(Thing key) {
    auto texts = key->GetInParts<Text>();
    return texts.empty() ? nullptr : texts.front();
}

void KeyboardBase::Bind(Toucher* key, std::function<void()> action) {
    if (!key) return;
    key->onPress += [this, action = std::move(action)] {
        action();
        PlayPressSFX();
    };
}

// A whole number that fits, and nothing around it.
static std::optional<int> ParseInt(const std::string& text) {
    int number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Nothing comes back for an empty text, for "12a", where reading stops before the end, or for
    // 99999999999, which doesn't fit into an int.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

static std::string InLowerCase(const std::string& text) {
    // GLib hands over a new string, which has to be copied before it is freed.
    char* lower = g_utf8_strdown(text.c_str(), -1);
    std::string result = lower;
    g_free(lower);
    return result;
}

void LetterKeyboard::OnStart() {
    for (auto* key : keyboardLetters) {
        auto* label = LabelOf(key);
        if (!label) continue;
        if (isLowercase) label->Set(InLowerCase(label->text));
        Bind(key, [this, label] { inputText->Set(onlySingleLetter ? label->text : inputText->text + label->text); });
    }
    Bind(keyboardReset, [this] { inputText->Set(""); });
    Bind(keyboardSubmit, [this] { onSubmit(inputText->text); });
}

void NumberKeyboard::OnStart() {
    for (auto* key : keyboardLetters) {
        auto* label = LabelOf(key);
        Bind(key, [this, label] {
            if (auto digit = label ? ParseInt(label->text) : std::nullopt) inputText->Set(inputText->text + std::to_string(*digit));
        });
    }
    Bind(keyboardReset, [this] { ClearInput(); });
    if (keyboardSubmit)
        keyboardSubmit->onPress += [this] {
            // An empty input, or a number too large, submits nothing and makes no sound; Bind
            // would play the sound in either case.
            auto number = ParseInt(inputText->text);
            if (!number) return;
            onSubmit(*number);
            PlayPressSFX();
        };
}

void NumberSelector::SetCurrentValue(int value) {
    _currentValue = std::clamp(value, minValue, maxValue);
    inputText->Set(std::to_string(_currentValue));
}

void NumberSelector::OnStart() {
    SetCurrentValue(initialValue);
    Bind(plus, [this] { SetCurrentValue(_currentValue + 1); });
    Bind(minus, [this] { SetCurrentValue(_currentValue - 1); });
    Bind(submit, [this] { onSubmit(_currentValue); });
    for (auto [key, step] : {std::pair(plus, 1), {minus, -1}})
        if (key) key->onPress += [this, key, step] {
            // Only one count runs at a time, for both keys together.
            _countingOn.Cancel();
            _countingOn = CountOn(key, step);
        };
}

// As long as a finger stays on the key.
Task<> NumberSelector::CountOn(const Toucher* key, int step) {
    // The press itself has already counted one. A key held for a second adds about five more,
    // after 0.5, 0.62, 0.74, 0.86 and 0.98 seconds.
    for (float pause = 0.5f;; pause = 0.12f) {
        co_await Seconds(pause);
        if (!key->IsPressing || !key->isActive) co_return;
        SetCurrentValue(_currentValue + step);
        PlayPressSFX();
    }
}

void KeyboardWithDragger::OnStart() {
    // Reset finds these places by index, so the list of items has to keep its order and length
    // from here on.
    for (auto* item : keyboardItems) _initialPositions.push_back(item->at);
    inputArea->onTriggerEnter2D += [this](Collider& other) {
        if (std::find(keyboardItems.begin(), keyboardItems.end(), other.object) != keyboardItems.end()) Take(other.object);
    };
    Bind(keyboardReset, [this] { Reset(); });
}

void KeyboardWithDragger::Take(SceneObject* item) {
    Hide(item);
    if (auto* label = LabelOf(item)) inputText->Set(inputText->text + label->text);
    PlayPressSFX();
    // Told after each item: when "CAT" is correct, C and CA give false, and CAT gives true.
    onChange(inputText->text == correctInput);
}

void KeyboardWithDragger::Reset() {
    for (size_t i = 0; i < keyboardItems.size(); ++i) {
        keyboardItems[i]->at = _initialPositions[i];
        Show(keyboardItems[i]);
    }
    inputText->Set("");
}
