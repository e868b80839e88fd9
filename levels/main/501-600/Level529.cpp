// Two wolves, a zombie and a bow. Arrows don't stop a zombie, but he is full of bones, and there is a dog.
#include "game/play/Level.h"

class Level529 : public MainLevelBase {
    FIELD(Toucher*, shootBtn, bow, sight);
    FIELD(TriggerEmitter*, target);
    FIELD(SceneObject*, wolf1, wolf2, zombie, zombieDead, cageClosed, cageOpen, dog, dogBark, joe, arrow, hisArm, spareArm);
    FIELD(std::vector<SceneObject*>, fleeing);
    FIELD(CharacterAnimController*, archer);
    FIELD(SoundGroup, arrowSFX, howlSFX, cageSFX, barkSFX, missSFX);

    static constexpr float TARGET_MIN_Y = -2.75f, TARGET_MAX_Y = 0, TARGET_SPEED = 1.6f, WOLF_SPEED = 0.2f, ZOMBIE_SPEED = 0.1f;
    Vec2 _arrowPos;
    SceneObject* _arrowParent = nullptr;
    std::vector<SceneObject*> _touches;
    float _boldness = 1;
    bool _hasTried = false;

    void OnStart() override {
        _arrowParent = arrow->Parent();
        _arrowPos = arrow->WorldAt();
        target->onTriggerEnter2D += [this](Collider& other) {
            if (std::ranges::find(_touches, other.object) == _touches.end()) _touches.push_back(other.object);
        };
        target->onTriggerExit2D += [this](Collider& other) { std::erase(_touches, other.object); };
        // It begins where it points at nobody, so that the first shot isn't won by luck.
        MoveToY(target, TARGET_MIN_Y, 0.6f).SetEase(Ease::InOutSine).OnComplete([this] {
            MoveToY(target, TARGET_MAX_Y, TARGET_SPEED).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        });
        shootBtn->onPress += [this] { Shoot(); };
        bow->onRelease += [this] { if (shootBtn->isActive) Shoot(); };  // it is drawn, and let go in time
        // Who taps somebody just when the aim is on him means a shot, too. The cage only at the second try.
        for (SceneObject* one : {wolf1, wolf2, cageClosed}) one->Get<Toucher>()->onPress += [this, one] {
            bool isMeant = one != cageClosed || std::exchange(_hasTried, true);
            if (shootBtn->isActive && isMeant && std::ranges::count(_touches, one)) Shoot();
        };
        sight->onRelease += [this] {             // everybody tries to aim with it
            if (Distance(Input::At(), Input::Touches().front().startedAt) > 0.4f) Say(archer, "I can't hold it still! Just SHOOT in time!");
        };
    }

    void OnFrame() override {
        if (Time::delta == 0) return;
        // The line of sight goes from the aim to the bow, so that whoever is on his way to Joe can be hit on it.
        target->object->SetWorldTurn(AngleOf(target->object->WorldAt() - _arrowPos));
        sight->object->SetWorldTurn(0);
        if (IsOver) return;
        float nearest = zombie->WorldAt().x;
        for (SceneObject* enemy : {wolf1, wolf2, zombie}) {
            float step = (enemy == zombie ? ZOMBIE_SPEED : WOLF_SPEED) * _boldness * Time::delta;
            if (enemy->IsShown()) enemy->SetWorldAt(enemy->WorldAt() + Normalized(joe->WorldAt() - enemy->WorldAt()) * step);
            nearest = std::min(nearest, enemy->WorldAt().x);
        }
        if (nearest <= joe->WorldAt().x) {
            archer->PlayAnim("scared");
            Fail(0);
        }
    }

    Task<> Shoot() {
        shootBtn->isActive = false;
        _hasTried = true;
        arrowSFX.Play();
        Vec2 aim = target->object->WorldAt();
        SceneObject* hit = nullptr;
        for (SceneObject* one : {wolf1, wolf2, cageClosed})
            if (!hit && std::ranges::find(_touches, one) != _touches.end()) hit = one;
        arrow->SetParent(object);
        arrow->SetWorldTurn(AngleOf(aim - _arrowPos));
        co_await MoveTo(arrow, hit ? hit->WorldAt() : aim, 0.25f);
        arrow->SetParent(_arrowParent);
        arrow->SetWorldAt(_arrowPos);
        arrow->SetWorldTurn(0);
        shootBtn->isActive = true;
        if (hit == cageClosed) {
            OpenCage();
        } else if (hit) {
            Hide(hit);
            howlSFX.Play();
            SceneObject* tail = fleeing[hit == wolf1 ? 0 : 1];
            tail->SetWorldAt(hit->WorldAt());
            Show(tail);
            Say(tail, hit == wolf1 ? "Ouch! I'm telling Mum!" : "My tail! My beautiful tail!");
            MoveBy(tail, {6, 0.3f}, 1.6f).SetEase(Ease::InQuad);
            CheckWin();
        } else {
            missSFX.Play();
            Miss();
        }
    }

    // Who shoots without looking has to fetch the arrow, and the wolves grow bold.
    Task<> Miss() {
        shootBtn->isActive = false;
        if (wolf1->IsShown() || wolf2->IsShown()) Say(wolf1->IsShown() ? wolf1 : wolf2, "Missed! Hee hee!");
        Hide(arrow);
        _boldness = 3;
        co_await Seconds(1);
        _boldness = 1;
        Show(arrow);
        shootBtn->isActive = true;
    }

    Task<> OpenCage() {
        ReplaceWith(cageClosed, cageOpen);
        cageSFX.Play();
        Show(dog);
        barkSFX.Play();
        co_await MoveTo(dog, zombie->WorldAt(), 0.75f);
        Show(dogBark);
        zombieDead->SetWorldAt(zombie->WorldAt());
        ReplaceWith(zombie, zombieDead);
        Say(zombieDead, "Hee hee! Give me back my arm!");
        CheckWin();
    }

    void CheckWin() {
        if (IsOver || wolf1->IsShown() || wolf2->IsShown() || zombie->IsShown()) return;
        archer->PlayAnim("cheering");
        Tweens::Pause(target);
        PlayFetch();
    }

    // He has got another one.
    Task<> PlayFetch() {
        Win(3.6f);
        co_await Seconds(1.3f);
        spareArm->SetWorldAt(zombieDead->WorldAt());
        ReplaceWith(hisArm, spareArm, false);
        Say(zombieDead, "Good dog! And now … FETCH!");
        TurnBy(spareArm, 720, 0.8f);
        co_await JumpTo(spareArm, {-0.4f, -1.7f}, 0.9f, 1, 0.8f);
        barkSFX.Play();
        MoveTo(dog, {0.9f, -1.2f}, 0.6f);
    }
};
