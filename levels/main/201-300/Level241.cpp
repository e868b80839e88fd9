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
        _splashSFX.Play();
        Win(1.5f);
        co_await ColorTo(_hpbar->Get<Drawable>(), _greenColor, 1).SetEase(Ease::Linear);
        ReplaceWith(_monsters[0], _monsters[1]);
        _happyMonsterSFX.Play();
        knight->PlayAnim("laughing");
    }
};
