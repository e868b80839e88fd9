// A fashion show. The jury likes best what it wears itself, and one of them would even take it off.
#include "game/play/Level.h"

class Level486 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(Toucher*, _buttonRedHat, _buttonBrownShoes, _buttonBlueShirt, _buttonYellowShoes, _buttonPurpleHat);
    FIELD(std::vector<SceneObject*>, _juryNos, _juryYess, _juryHeads);
    FIELD(Toucher*, greenShirt);                 // only looks like the third choice
    FIELD(Toucher*, wearer);
    FIELD(SceneObject*, _prize);
    FIELD(std::vector<Picture*>, judgeArms);
    FIELD(Picture*, judgeBody);
    FIELD(Picture*, _body, _frontArmUpper, _backArmUpper, _backShoe, _frontShoe, _hat);
    FIELD(SoundGroup, _ponderSFX, _cheerSFX, _wearSFX);

    // What she wears of each kind, in the order of the judges who look at it.
    std::array<Toucher*, 3> _worn{};

    void OnStart() override {
        _pelva->PlayStandardAnim("level283_pelva_idle");
        _ponderSFX.Play();
        Hide(_hat);
        Offer(_buttonRedHat, 0, [this] { PutOnHat("hat/cap#F8312F"); });
        Offer(_buttonPurpleHat, 0, [this] { PutOnHat("hat/beret#8D65C5"); });
        Offer(_buttonBrownShoes, 2, [this] { PutOnShoes("legs/bare#FFFFFF#7B4427"); });
        Offer(_buttonYellowShoes, 2, [this] { PutOnShoes("legs/bare#FFFFFF#FCD53F"); });
        Offer(_buttonBlueShirt, 1, [this] {
            AnswerLater(_juryHeads[1]);
            judgeBody->Become("body/chest#FFFFFF");
            for (Picture* arm : judgeArms) arm->Become("arms/bare");
            PutOnShirt("#3D8BFF");
        });
        // Who pulls a judge over to her, or her to a judge, gets what he's wearing.
        for (auto [judge, twin] : {std::pair{_juryHeads[0], _buttonPurpleHat}, {_juryHeads[1], _buttonBlueShirt},
                                   {_juryHeads[2], _buttonYellowShoes}}) {
            judge->Get<Swiper>()->swipeOptions[0].onSwiped += [twin] { if (twin->object->IsShown()) twin->onPress(); };
            wearer->onRelease += [judge, twin] { if (twin->object->IsShown() && judge->Get<Collider>()->Contains(Input::At())) twin->onPress(); };
        }
        wearer->onRelease += [this] {            // or takes her to what she shall wear
            for (Toucher* thing : {_buttonRedHat, _buttonPurpleHat, _buttonBrownShoes, _buttonYellowShoes, _buttonBlueShirt, greenShirt})
                if (thing->object->IsShown() && thing->Get<Collider>()->Contains(Input::At())) return thing->onPress();
        };
        greenShirt->onPress += [this] {
            if (IsOver) return;
            bool wearsHis = Judge(1);
            if (!wearsHis) {
                Hide(greenShirt);
                PutOnShirt("#3ECF8E");
                _wearSFX.Play();
            }
            Say(_juryHeads[1], wearsHis ? "Green? But she's got MINE!" : "Green? I'd rather give her MINE!");
        };
    }

    void Offer(Toucher* button, size_t kind, std::function<void()> putOn) {
        button->onPress += [this, button, kind, putOn = std::move(putOn)] {
            if (IsOver) return;
            if (Toucher* before = std::exchange(_worn[kind], button)) Show(before);   // back to where it was
            Hide(button);
            putOn();
            _wearSFX.Play();
            if (_worn[0] && _worn[1] && _worn[2]) {
                CheckSuccess();
            } else {
                Judge(kind);
                Answer(_juryHeads[kind], button->object->name);
            }
        };
    }

    void PutOnShirt(const std::string& color) {
        _body->Become("body/shirt" + color + "#FFFFFF");
        for (Picture* arm : {_frontArmUpper, _backArmUpper}) arm->Become("arms/short" + color);
    }

    void PutOnHat(const char* picture) {
        _hat->Become(picture);
        Show(_hat);
    }

    void PutOnShoes(const char* picture) {
        _backShoe->Become(picture);
        _frontShoe->Become(picture);
    }

    bool Judge(size_t kind) {
        const Toucher* favourites[] = {_buttonPurpleHat, _buttonBlueShirt, _buttonYellowShoes};
        bool isPleased = _worn[kind] == favourites[kind];
        for (auto* judge : _juryHeads[kind]->GetInParts<CharacterAnimController>()) judge->PlayAnim(isPleased ? "happy" : "annoyed");
        return isPleased;
    }

    void CheckSuccess() {
        bool isRight = true;
        for (size_t i = 0; i < _juryHeads.size(); ++i) {
            SceneObject* head = _juryHeads[i];
            bool isPleased = Judge(i);
            isRight = isRight && isPleased;
            Show(isPleased ? _juryYess[i] : _juryNos[i]);
            TurnTo(head, isPleased ? -5 : 5, 0.5f).SetDelay(Random::Range(0.0f, 0.6f)).SetLoops(2, Loop::Yoyo);
        }
        if (isRight) {
            _pelva->PlayStandardAnim("level283_pelva_correct");
            _cheerSFX.Play();
            Show(_prize);                        // on the jury's own table
            Say(_juryHeads[1], "And the winner is … US!");
            Win(3.8f);
            WaitAndDo(1.8f, [this] {             // good taste is chilly
                for (auto* judge : _juryHeads[1]->GetInParts<CharacterAnimController>()) judge->PlayAnim("cold");
                ShakePlace(_juryHeads[1], 1.5f, {0.05f, 0.02f});
                Say(_juryHeads[1], "Brrr! Can I have my shirt back?");
                _pelva->PlayStandardAnim("laughing");
            });
        } else {
            _pelva->PlayStandardAnim("level283_pelva_crying");
            Fail(0.5f);
        }
    }
};
