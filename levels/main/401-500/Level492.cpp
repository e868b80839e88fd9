// Two letters that make a man on a beach towel: the O is his head, the K all the rest.
#include "game/play/Level.h"

class Level492 : public MainLevelBase {
    FIELD(KeyboardWithDragger*, keyboardWithDragger);
    FIELD(SceneObject*, man, crab, letter2, letter5);
    FIELD(Toucher*, word);

    void OnStart() override {
        keyboardWithDragger->onChange += [this](bool isRight) {
            const std::string& word = keyboardWithDragger->Input();
            if (word.size() != 2) return;
            if (isRight || (word == "KO" && letter5->at.x < letter2->at.x)) {   // the O may also come later, on the left
                ReplaceWith(keyboardWithDragger->inputText, man);
                Win(0);
                return;
            }
            static const std::map<std::string, std::string> ANSWERS{
                {"KO", "KO! Ouch. Somebody has knocked him out!"}, {"HE", "HE is a man. But he's standing!"},
                {"HI", "HI! But who's lying there?"}, {"OH", "OH! That's what I say when I'm pinched."},
                {"HO", "HO HO HO! That's Santa. He's here in July."}, {"OX", "Moo. An OX on a towel?"}};
            auto answer = ANSWERS.find(word);
            Say(crab, answer == ANSWERS.end() ? "{word}? That's no man, that's soup." : answer->second, {{"word", word}});
            Fail(0);
        };
        word->onClick += [this] { Answer(word, "poke"); };   // the letter that lay there has gone home
    }
};
