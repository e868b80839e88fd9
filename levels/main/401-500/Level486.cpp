// A fashion show. The jury likes best what it wears itself.
#include "game/play/Level.h"

class Level486 : public LevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(Toucher*, _buttonRedHat, _buttonBrownShoes, _buttonBlueShirt, _buttonYellowShoes, _buttonPurpleHat);
    FIELD(std::vector<SceneObject*>, _juryNos, _juryYess, _juryHeads);
    FIELD(Picture*, _body, _frontArmUpper, _backArmUpper, _backShoe, _frontShoe, _hat);
    FIELD(SoundGroup, _ponderSFX, _cheerSFX);

    int _cnt = 0;
    bool _purpleHat = false, _yellowShoes = false, _blueShirt = false;

    void OnStart() override {
        _pelva->PlayStandardAnim("level283_pelva_idle");
        _ponderSFX.Play();
        Hide(_hat);
        Offer(_buttonRedHat, [this] { PutOnHat("hat/cap#F8312F"); });
        Offer(_buttonPurpleHat, [this] { PutOnHat("hat/beret#8D65C5"); _purpleHat = true; });
        Offer(_buttonBrownShoes, [this] { PutOnShoes("legs/bare#FFFFFF#7B4427"); });
        Offer(_buttonYellowShoes, [this] { PutOnShoes("legs/bare#FFFFFF#FCD53F"); _yellowShoes = true; });
        Offer(_buttonBlueShirt, [this] {
            _body->Become("body/shirt#3D8BFF#FFFFFF");
            _frontArmUpper->Become("arms/short#3D8BFF");
            _backArmUpper->Become("arms/short#3D8BFF");
            _blueShirt = true;
        });
    }

    void Offer(Toucher* button, std::function<void()> putOn) {
        button->onPress += [this, button, putOn = std::move(putOn)] {
            button->isActive = false;
            Hide(button);
            putOn();
            if (++_cnt == 3) CheckSuccess();
        };
    }

    void PutOnHat(const char* picture) {
        _hat->Become(picture);
        Show(_hat);
    }

    void PutOnShoes(const char* picture) {
        _backShoe->Become(picture);
        _frontShoe->Become(picture);
    }

    void CheckSuccess() {
        bool isRight = _purpleHat && _yellowShoes && _blueShirt;
        ShowAll(isRight ? _juryYess : _juryNos);
        for (SceneObject* head : _juryHeads) {
            for (auto* judge : head->GetInParts<CharacterAnimController>()) judge->PlayAnim(isRight ? "happy" : "annoyed");
            TurnTo(head, isRight ? -5 : 5, 0.5f).SetDelay(Random::Range(0.0f, 0.6f)).SetLoops(2, Loop::Yoyo);
        }
        if (isRight) {
            _pelva->PlayStandardAnim("level283_pelva_correct");
            _cheerSFX.Play();
            Win(1.5f);
        } else {
            _pelva->PlayStandardAnim("level283_pelva_crying");
            Fail(0.5f);
        }
    }
};
