// A die that never shows more than five. The sixth dot stands at the end of the question.
#include "game/play/Level.h"

class Level126 : public MainLevelBase {
    FIELD(Toucher*, _2dots, _5dots);
    FIELD(TriggerEmitter*, _dot);
    FIELD(Swiper*, up);                          // the die goes to the dot
    FIELD(SceneObject*, _6dots, pleads, cheers);
    FIELD(SoundGroup, diceSFX, popSFX);

    int _throws = 0;

    void OnCreate() override {
        _dot->OnEnter("CustomTag1", [this] { Meet(); });
        up->swipeOptions[0].onSwiped += [this] { Meet(); };
        _2dots->onClick += [this] { Roll(_2dots, _5dots); };
        _5dots->onClick += [this] { Roll(_5dots, _2dots); };
        auto* cup = GetOrAdd<ShakeDetector>();   // the phone
        cup->onShake += [this, cup] {
            if (IsOver) return;
            cup->isActive = false;
            WaitAndDo(1.5f, [cup] { cup->isActive = true; });
            if (_2dots->object->IsShown()) Roll(_2dots, _5dots);
            else Roll(_5dots, _2dots);
        };
    }

    void Meet() {
        ReplaceWith(_5dots, _6dots);
        Hide(_dot);
        ReplaceWith(pleads, cheers);
        popSFX.Play();
        Win(0);
    }

    void Roll(Toucher* from, Toucher* to) {
        ReplaceWith(from, to);
        ShakeTurn(to, 0.3f, 12);
        diceSFX.Play();
        if (++_throws % 4 == 3) Say(pleads, "There's always one dot missing!");
    }
};
