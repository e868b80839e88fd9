// Answers that are typed on keys in the scene. A key is a Toucher with its letter or digit as a text on or in it.
#pragma once
#include "puzzle/Toucher.h"
#include "puzzle/TriggerEmitter.h"

class KeyboardBase : public ToolBase {
public:
    FIELD(bool, playPressSound) = true;
    FIELD(SoundGroup, pressSFX);             // "gen-keyboard" when none is named

protected:
    virtual void PlayPressSFX();
    static Text* LabelOf(Thing key);
    void Bind(Toucher* key, std::function<void()> action);  // with the sound
};

class LetterKeyboard : public KeyboardBase {
public:
    FIELD(Toucher*, keyboardReset) = nullptr;
    FIELD(Toucher*, keyboardSubmit) = nullptr;
    FIELD(std::vector<Toucher*>, keyboardLetters);
    FIELD(Text*, inputText) = nullptr;
    FIELD(bool, isLowercase) = false;
    FIELD(bool, onlySingleLetter) = false;

    Event<const std::string&> onSubmit;

    void OnStart() override;
};

class NumberKeyboard : public KeyboardBase {
public:
    FIELD(Toucher*, keyboardReset) = nullptr;
    FIELD(Toucher*, keyboardSubmit) = nullptr;
    FIELD(std::vector<Toucher*>, keyboardLetters);
    FIELD(Text*, inputText) = nullptr;

    Event<int> onSubmit;                     // not raised for what is no number
    void ClearInput() { inputText->Set(""); }

    void OnStart() override;
};

// A number with a plus and a minus key.
class NumberSelector : public KeyboardBase {
public:
    FIELD(int, initialValue) = 0;
    FIELD(int, maxValue) = 99;
    FIELD(int, minValue) = 0;
    FIELD(Toucher*, plus) = nullptr;
    FIELD(Toucher*, minus) = nullptr;
    FIELD(Toucher*, submit) = nullptr;
    FIELD(Text*, inputText) = nullptr;

    Event<int> onSubmit;
    int CurrentValue() const { return _currentValue; }
    void SetCurrentValue(int value);         // within the limits, and shown

    void OnStart() override;

private:
    Task<> CountOn(const Toucher* key, int step);
    Task<> _countingOn;
    int _currentValue = 0;
};

// Letters that are dragged into a field.
class KeyboardWithDragger : public KeyboardBase {
public:
    FIELD(Toucher*, keyboardReset) = nullptr;
    FIELD(std::vector<SceneObject*>, keyboardItems);
    FIELD(TriggerEmitter*, inputArea) = nullptr;
    FIELD(Text*, inputText) = nullptr;
    FIELD(std::string, correctInput);

    Event<bool> onChange;                    // after each letter: is the answer right now?
    const std::string& Input() const { return inputText->text; }

    void OnStart() override;

private:
    void Take(SceneObject* item);
    void Reset();
    std::vector<Vec2> _initialPositions;
};
