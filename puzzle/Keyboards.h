// Answers that are typed on keys in the scene. A key is a Toucher with its letter or digit as a text on or in it.
#pragma once
#include "puzzle/Toucher.h"
#include "puzzle/TriggerEmitter.h"

class KeyboardBase : public ToolBase {
public:
    bool playPressSound = true;
    SoundGroup pressSFX;                     // "gen-keyboard" when none is named
    MORE_FIELDS(ToolBase, playPressSound, pressSFX)

protected:
    virtual void PlayPressSFX();
    static Text* LabelOf(Thing key);
    void Bind(Toucher* key, std::function<void()> action);  // with the sound
};

class LetterKeyboard : public KeyboardBase {
public:
    Toucher *keyboardReset = nullptr, *keyboardSubmit = nullptr;
    std::vector<Toucher*> keyboardLetters;
    Text* inputText = nullptr;
    bool isLowercase = false, onlySingleLetter = false;
    MORE_FIELDS(KeyboardBase, keyboardReset, keyboardSubmit, keyboardLetters, inputText, isLowercase, onlySingleLetter)

    Event<const std::string&> onSubmit;

    void OnStart() override;
};

class NumberKeyboard : public KeyboardBase {
public:
    Toucher *keyboardReset = nullptr, *keyboardSubmit = nullptr;
    std::vector<Toucher*> keyboardLetters;
    Text* inputText = nullptr;
    MORE_FIELDS(KeyboardBase, keyboardReset, keyboardSubmit, keyboardLetters, inputText)

    Event<int> onSubmit;                     // not raised for what is no number
    void ClearInput() { inputText->Set(""); }

    void OnStart() override;
};

// A number with a plus and a minus key.
class NumberSelector : public KeyboardBase {
public:
    int initialValue = 0, maxValue = 99, minValue = 0;
    Toucher *plus = nullptr, *minus = nullptr, *submit = nullptr;
    Text* inputText = nullptr;
    MORE_FIELDS(KeyboardBase, initialValue, maxValue, minValue, plus, minus, submit, inputText)

    Event<int> onSubmit;
    int CurrentValue() const { return _currentValue; }
    void SetCurrentValue(int value);         // within the limits, and shown

    void OnStart() override;

private:
    int _currentValue = 0;
};

// Letters that are dragged into a field.
class KeyboardWithDragger : public KeyboardBase {
public:
    Toucher* keyboardReset = nullptr;
    std::vector<SceneObject*> keyboardItems;
    TriggerEmitter* inputArea = nullptr;
    Text* inputText = nullptr;
    std::string correctInput;
    MORE_FIELDS(KeyboardBase, keyboardReset, keyboardItems, inputArea, inputText, correctInput)

    Event<bool> onChange;                    // after each letter: is the answer right now?
    const std::string& Input() const { return inputText->text; }

    void OnStart() override;

private:
    void Take(SceneObject* item);
    void Reset();
    std::vector<Vec2> _initialPositions;
};
