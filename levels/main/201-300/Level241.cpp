// A monster whose health bar is red. Paint helps.
#include "game/play/Level.h"

class Level241 : public MainLevelBase {
    FIELD(TriggerEmitter*, _hpbar);
    FIELD(std::vector<SceneObject*>, _monsters);
    FIELD(CharacterAnimController*, knight);
    FIELD(Color, _greenColor) = Color::Hex(0x3ECF8E);
    FIELD(SoundGroup, _splashSFX, _monsterSFX, _happyMonsterSFX);

    void OnStart() override {
        _monsterSFX.Play();
        _hpbar->OnEnter("CustomTag1", [this](Collider& pail) { Paint(pail.object); });
    }

    Task<> Paint(SceneObject* pail) {
        if (IsOver) co_return;
        Hide(pail);
        _hpbar->Get<Dragger>()->ResetPosition();  // it may have been dipped
        _hpbar->Get<Dragger>()->isActive = false;
        _splashSFX.Play();
        Win(5);
        co_await ColorTo(_hpbar->Get<Drawable>(), _greenColor, 1).SetEase(Ease::Linear);
        ReplaceWith(_monsters[0], _monsters[1]);
        _happyMonsterSFX.Play();
        knight->PlayAnim("laughing");
        Say(_monsters[1], "I feel GREAT! Thank you!");
        co_await Seconds(1.3f);
        JumpBy(_monsters[1], {-0.9f, 0}, 0.8f, 1, 0.5f);      // somebody must be hugged
        co_await JumpTo(knight, knight->object->WorldAt() + Vec2{1.05f, 0.2f}, 0.6f, 1, 0.5f);
        knight->object->SetParent(_monsters[1]);
        knight->PlayAnim("shocked");
        Say(knight, "Not so tight!");
        MoveBy(_monsters[1], {0, 0.3f}, 0.2f).SetLoops(8, Loop::Yoyo);
    }
};
