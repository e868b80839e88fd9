// A juggler shows his fruit for a moment, and a curtain falls. Whoever pulls it up can go on counting. A monkey is in the
// audience, and once the curtain is down there is one banana less.
#include "game/play/Level.h"

class LevelD44 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _scenes, dessert);
    FIELD(SceneObject*, _questionScene, sign, clown, audience, stolen, peel);
    FIELD(Dragger*, curtain);
    FIELD(Swiper*, sideways);                    // as curtains are pulled at home
    FIELD(Picture*, _questionImage);
    FIELD(std::vector<PictureName>, _fruits);
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SoundGroup, curtainSFX, munchSFX, rightSFX);

    static constexpr int _answers[] = {4, 5, 6};
    static constexpr float _timerList[] = {3, 2, 1.5f};
    Vec2 _closed;                                // where the curtain hides everything
    int _mistakes = 0;
    size_t _index = 0;
    float _timer = 0;
    bool _startTime = true, _hasPeeked = false, _isRising = false;

    void OnStart() override {
        _closed = curtain->object->at;
        _keyboard->onSubmit += [this](int number) { Check(number); };
        curtain->onDragEnded += [this] {
            if (curtain->WayFromHome() > 0.5f) Peek();
        };
        for (auto& side : sideways->swipeOptions) side.onSwiped += [this] {
            if (_isRising) return;
            curtain->CancelDrag();
            MoveLocalTo(curtain, _closed + Vec2{0, 3}, 0.4f);
            Peek();
        };
    }

    void Peek() {
        if (!std::exchange(_hasPeeked, true)) Answer(clown, "curtain");
    }

    void OnFrame() override {
        sign->SetShown(curtain->object->at.y < _closed.y + 0.9f);  // no bits of it above the title
        if (!_startTime) return;
        _timer += Time::delta;
        if (_timer < _timerList[_index]) return;
        _startTime = false;
        _timer = 0;
        if (_index == 1) Steal();
        if (_index == 2) WaitAndDo(0.7f, [this] { Answer(audience, "_questionImage"); });  // he has a bad conscience
        _questionImage->Become(_fruits[_index]);
        curtain->object->at = _closed;
        Show(_questionScene);                    // the fruit stays behind the curtain
        MoveLocalBy(curtain, {0, 3}, 0.25f).From();
        curtainSFX.Play();
    }

    Task<> Steal() {
        AnswerLater(audience);
        co_await Seconds(0.4f);                  // nobody sees it
        Hide(stolen);
        co_await Seconds(0.5f);
        Show(peel);
        munchSFX.Play();
        Answer(audience, "stolen");
    }

    // The next fruit is behind it already.
    Task<> Raise() {
        _isRising = true;
        Answer(clown, "_scenes");
        co_await Seconds(1.6f);                  // his words would cover some of it
        co_await MoveLocalTo(curtain, _closed + Vec2{0, 3}, 0.5f);
        Hide(_questionScene);
        _isRising = false;
        _startTime = true;
    }

    // All but what he doesn't like.
    Task<> EatUp() {
        co_await Seconds(1.5f);
        munchSFX.Play();
        for (SceneObject* fruit : dessert) {
            fruit->Get<TweenAnimation>()->Kill();
            MoveTo(fruit, audience->WorldAt(), 0.4f);
            ScaleTo(fruit, 0, 0.4f);
            co_await Seconds(0.07f);
        }
        co_await Seconds(0.3f);
        Say(audience, "See? Six!");
    }

    void Check(int number) {
        if (_isRising) return;
        if (number != _answers[_index]) {
            curtain->CancelDrag();
            MoveLocalTo(curtain, _closed + Vec2{0, 3}, 0.4f);  // here they are
            _keyboard->ClearInput();
            if (_index == 1 && number == 6) Answer(audience, "stolen");   // who missed the theft
            else Answer(clown, "card");
            if (++_mistakes == 2) Fail(1.5f);
            else WaitAndDo(3, [this] {
                if (_mistakes < 2) MoveLocalTo(curtain, _closed, 0.4f);
            });
            return;
        }
        rightSFX.Play();
        if (++_index == 3) {
            MoveLocalTo(curtain, _closed + Vec2{0, 3}, 0.6f);
            Answer(clown, "_keyboard");
            Win(4);
            EatUp();
        } else {
            ReplaceWith(_scenes[_index - 1], _scenes[_index]);
            Raise();
        }
        _keyboard->ClearInput();
    }
};
