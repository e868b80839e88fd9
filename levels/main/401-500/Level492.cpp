// Two letters that make a man on a beach towel: the O is his head, the K all the rest.
#include "game/play/Level.h"

class Level492 : public MainLevelBase {
    FIELD(KeyboardWithDragger*, keyboardWithDragger);
    FIELD(SceneObject*, man, crab, letter2, letter5);
    FIELD(Toucher*, word);
    FIELD(std::vector<Toucher*>, letters);

    SceneObject* _tapped = nullptr;
    bool _isLyingDown = false;

    void OnStart() override {
        keyboardWithDragger->onChange += [this](bool isRight) {
            const std::string& input = keyboardWithDragger->Input();
            if (input.size() != 2) return;
            // The O may also come later, anywhere but on the right of where the K was dropped, or of the middle, where it is seen.
            if (isRight || (input == "KO" && (_isLyingDown || letter5->at.x < std::max(letter2->at.x, word->object->at.x) + 0.25f))) {
                ReplaceWith(keyboardWithDragger->inputText, man);
                Win(0);
                return;
            }
            static const std::map<std::string, std::string> ANSWERS{
                {"KO", "KO! Ouch. Somebody has knocked him out!"}, {"HE", "HE is a man. But he's standing!"},
                {"HI", "HI! But who's lying there?"}, {"OH", "OH! That's what I say when I'm pinched."},
                {"HO", "HO HO HO! That's Santa. He's here in July."}, {"OX", "Moo. An OX on a towel?"}};
            auto answer = ANSWERS.find(input);
            Say(crab, answer == ANSWERS.end() ? "{word}? That's no man, that's soup." : answer->second, {{"word", input}});
            Fail(0);
        };
        for (Toucher* letter : letters)          // somebody types it, as on a phone
            letter->onClick += [this, letter] {
                const std::string& input = keyboardWithDragger->Input();
                SceneObject* before = std::exchange(_tapped, letter->object);
                if (letter->object == letter2 && (input.empty() ? before == letter5 : input == "O")) LieDown();
                if (letter->object == letter5 && (input.empty() ? before == letter2 : input == "K")) LieDown();
            };
        for (SceneObject* letter : {letter2, letter5}) letter->Get<Dragger>()->onDragEnded += [this] {  // one put to the other
            if (keyboardWithDragger->Input().empty() && Distance(letter2->WorldAt(), letter5->WorldAt()) < 0.6f) LieDown();
        };
        word->onClick += [this] { Answer(word, "poke"); };   // the letter that lay there has gone home
    }

    void LieDown() {
        const std::string input = keyboardWithDragger->Input();
        _isLyingDown = true;                     // whichever of them is there first
        if (input != "O") JumpTo(letter5, word->object->at - Vec2{0.7f, 0}, 0.6f, 1, 0.4f);
        if (input != "K") JumpTo(letter2, word->object->at + Vec2{0.7f, 0}, 0.6f, 1, 0.4f);
    }
};
