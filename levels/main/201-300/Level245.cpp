// Apples on three shelves full of fruit that looks like apples. In the last one somebody lives, and would rather have a pear.
#include "game/play/Level.h"

class Level245 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, stages);
    FIELD(std::vector<Toucher*>, apples, otherFruits);
    FIELD(SceneObject*, bowl, pie, worm, wormsApple, pear);
    FIELD(CharacterAnimController*, granny);
    FIELD(SoundGroup, popSFX, boingSFX);

    int _counter = 0, _wrong = 0;
    bool _isMet = false, _hasMoved = false;

    void OnCreate() override {
        for (Toucher* apple : apples) apple->onPress += [this, apple] { Take(apple); };
        bowl->GetOrAdd<Toucher>()->onRelease += [this] {  // who brings the bowl means the same
            for (Toucher* apple : apples)
                if (apple->isActive && apple->object->IsShown() && Distance(apple->object->WorldAt(), Input::At()) < 0.5f) return Take(apple);
        };
        worm->Get<Dragger>()->onDragEnded += [this] { Visit(); };
        wormsApple->Get<Toucher>()->onRelease += [this] {     // brought there with his house
            if (!_hasMoved && pear->IsShown() && Input::IsAt(pear, 0.7f)) MoveIn();
        };
        for (Toucher* fruit : otherFruits) fruit->onPress += [this, fruit] { Offer(fruit); };
    }

    void Take(Toucher* apple) {
        if (apple->object == wormsApple && !_hasMoved) {
            _isMet = true;
            return Answer(worm, "poke");
        }
        apple->isActive = false;
        Fly(apple->object);
        popSFX.Play();
        Count();
    }

    Task<> Fly(SceneObject* apple) {
        ScaleTo(apple, 0.5f, 0.25f);
        co_await JumpTo(apple, bowl->WorldAt() + Vec2{0, 0.2f}, 0.6f, 1, 0.3f);
        Hide(apple);
    }

    // Granny throws back what is no apple, and the worm looks at what could be a home.
    Task<> Offer(Toucher* fruit) {
        if (IsOver) co_return;
        fruit->isActive = false;
        boingSFX.Play();
        if (fruit->object == pear && !_hasMoved) {
            MoveIn();
            co_return;
        }
        if (_isMet && !_hasMoved) Answer(worm, "drop");
        else if (++_wrong < 4) Say(granny, "That's no apple, dear!");
        else {
            Say(granny, "Then it'll be fruit salad. Again.");
            Fail(0.8f);
        }
        Vec2 home = fruit->object->WorldAt();
        co_await JumpTo(fruit, {home.x * 0.5f, home.y - 0.4f}, 0.3f, 1, 0.2f);
        co_await JumpTo(fruit, home, 0.3f, 1, 0.2f);
        fruit->isActive = true;
    }

    // Who is carried to a fruit looks round in it.
    void Visit() {
        _isMet = true;
        if (_hasMoved) return;
        if (Distance(pear->WorldAt(), worm->WorldAt()) < 0.95f) return MoveIn();
        for (Toucher* fruit : otherFruits) {
            if (!fruit->object->IsShown() || Distance(fruit->object->WorldAt(), worm->WorldAt()) > 0.7f) continue;
            return Answer(worm, "drop");
        }
        if (worm->WorldAt().y > -2.2f) Say(worm, "I live here! Have you got something better?");
    }

    void MoveIn() {
        _hasMoved = true;
        pear->Get<Toucher>()->isActive = worm->Get<Dragger>()->isActive = false;
        AnswerLater(worm);
        Answer(worm, "poke");
        worm->SetParent(nullptr);
        JumpTo(worm, pear->WorldAt() + Vec2{0.2f, 0.25f}, 0.6f, 1, 0.5f);
    }

    void Count() {
        switch (++_counter) {
            case 3: return ReplaceWith(stages[0], stages[1]);
            case 6: return ReplaceWith(stages[1], stages[2]);
            case 11:
                WaitAndDo(0.35f, [this] {
                    Show(pie);
                    granny->PlayAnim("cheering");
                    Say(worm, "I'll bring the pear juice!");
                });
                Win(3.8f);
                WaitAndDo(1.9f, [this] {         // a second home
                    worm->Get<Drawable>()->order = 6;
                    JumpTo(worm, pie->WorldAt() + Vec2{0, 0.45f}, 1, 1, 0.7f).OnComplete([this] {
                        granny->PlayAnim("shocked");
                        Say(worm, "Mmh! Still warm!");
                    });
                });
        }
    }
};
