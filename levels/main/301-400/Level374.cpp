// One scoop each, but nobody has said how big.
#include "game/play/Level.h"

class Level374 : public MainLevelBase {
    FIELD(TriggerEmitter*, _icecreamBox);
    FIELD(SceneObject*, girl, boy, _happyGirl, _sadGirl, _happyBoy, _sadBoy, hers);
    FIELD(std::vector<SceneObject*>, _balls, _wafers);  // a scoop grows faster than its cone, and the wafer not at all
    FIELD(std::vector<Dragger*>, cone);
    FIELD(std::vector<Dragger*>, lumps);
    FIELD(Toucher*, tub);
    FIELD(Dragger*, scoop);                  // ice can be carried to a cone, too, by hand or with the spoon
    FIELD(SceneObject*, load);
    FIELD(CharacterAnimController*, _mum);
    FIELD(SoundGroup, _stickySFX);

    int count = 0;
    double _dippedAt = -1, _pulledAt = -3;

    void OnCreate() override {
        for (SceneObject* ball : _balls) Draw(*ball->Parent());
        _icecreamBox->onTriggerEnter2D += [this](Collider& area) { Dip(*area.object); };
        _icecreamBox->onTriggerStay2D += [this](Collider& area) {   // who stirs it in there
            auto* held = area.object->Get<Dragger>();
            if (held && held->IsDragging && Time::now > _dippedAt + 0.8) Dip(*area.object);
        };
        for (Dragger* lump : lumps)
            lump->onDragEnded += [=, this] {
                if (Serve(lump->object->WorldAt())) lump->object->SetWorldAt(lump->InitialPosition);  // there's more where that came from
            };
        tub->onRelease += [this] { Serve(Input::At()); };    // why not all of it?
        scoop->onDrag += [this] {
            if (Distance(scoop->object->WorldAt(), _icecreamBox->object->WorldAt()) < 0.8f) Show(load);
        };
        scoop->onDragEnded += [this] { if (load->IsShown() && Serve(scoop->object->WorldAt())) Hide(load); };
    }

    // On a cone or high above it, or on the child who holds it.
    bool Serve(Vec2 ice) {
        for (Dragger* one : cone) {
            SceneObject* child = one == cone[0] ? girl : boy;
            Vec2 way = ice - one->object->WorldAt();
            bool isOnChild = Distance(DrawnInWorld(*child).Clamp(ice), ice) < 0.4f;
            if (!isOnChild && Distance({way.x, way.y * 0.75f}, {}) >= 1.2f) continue;
            if (one->object->scale.x < 1) Dip(*one->object);
            else Answer(child, "poke");          // has enough
            return true;
        }
        return false;
    }

    void OnFrame() override {
        bool isPulled = std::any_of(cone.begin(), cone.end(), [](Dragger* one) { return one->IsDragging; });
        if (Time::delta == 0 || Input::Touches().size() < 2 || !isPulled || Time::now < _pulledAt + 3) return;
        _pulledAt = Time::now;
        Say(_mum, "Pulling doesn't help. Only ice makes ice bigger.");
    }

    void Dip(SceneObject& cone) {
        bool isHers = cone.tag == "CustomTag1";
        if ((!isHers && cone.tag != "CustomTag2") || cone.scale.x >= 1) return;
        _dippedAt = Time::now;
        float scale = std::round(cone.scale.x * 10 + 2) / 10;
        cone.scale = {scale, scale};
        Draw(cone);
        _stickySFX.Play();
        if (scale < 1) {
            AnswerLater(isHers ? girl : boy);
            AnswerLater(&cone);
            Say(isHers ? _sadGirl : _sadBoy, "It sticks! And it's still ONE scoop!");
            return;
        }
        isHers ? ReplaceWith(_sadGirl, _happyGirl) : ReplaceWith(_sadBoy, _happyBoy);
        Dragger* held = cone.Get<Dragger>();     // back to whom it belongs
        held->CancelDrag();
        held->ResetPosition();
        if (++count < 2) return Answer(isHers ? girl : boy, "poke");
        _mum->PlayAnim("surprised");
        Say(_mum, "That IS one scoop …");
        Win(3.2f);
        WaitAndDo(1.4f, [this] {
            _mum->PlayAnim("tricky");
            Show(hers);
            _stickySFX.Play();
            Say(_mum, "And ONE for me.");
        });
    }

    void Draw(SceneObject& cone) {
        float scale = cone.scale.x, ball = (0.4f + (scale - 0.6f) * 1.5f) / scale;
        for (SceneObject* one : _balls)
            if (one->Parent() == &cone) one->scale = {ball, ball};
        for (SceneObject* one : _wafers)
            if (one->Parent() == &cone) one->scale = {1 / scale, 1 / scale};
    }
};
