// A juggler throws fruit about, and is gone. How many were there of one kind?
#include "game/play/Level.h"

class LevelD44 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _scenes);
    FIELD(SceneObject*, _questionScene);
    FIELD(Picture*, _questionImage);
    FIELD(std::vector<PictureName>, _fruits);
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SoundGroup, curtainSFX, rightSFX);

    static constexpr int _answers[] = {4, 5, 6};
    static constexpr float _timerList[] = {3, 2, 1.5f};
    size_t _index = 0;
    float _timer = 0;
    bool _startTime = true;

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) { Check(number); };
    }

    void OnFrame() override {
        if (!_startTime) return;
        _timer += Time::delta;
        if (_timer < _timerList[_index]) return;
        _startTime = false;
        _timer = 0;
        _questionImage->Become(_fruits[_index]);
        ReplaceWith(_scenes[_index], _questionScene);
        curtainSFX.Play();
    }

    void Check(int number) {
        if (number != _answers[_index]) {
            Fail(0);
            return;
        }
        rightSFX.Play();
        if (++_index == 3) {
            Win(0);
        } else {
            ReplaceWith(_questionScene, _scenes[_index]);
            _startTime = true;
        }
        _keyboard->ClearInput();
    }
};
