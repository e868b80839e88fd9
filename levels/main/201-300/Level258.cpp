// Three dolls with the wrong heads, a bear among them, and a head that lies in a box.
#include "game/play/Level.h"

// Lets the player swap heads among dolls until each neck in _headTriggers carries a head with the
// neck's own tag. A drag notes its head in curDrag, a neck that it touches hands it to PutOn(),
// and PutOn() throws off the old head, attaches the new one and calls Check(). Who wears what is
// stored only in the object tree, which HeadOn() reads afresh each time. The green head first has
// to leave the box: pressing the lid makes the box active, and turning, shaking or tilting then
// leads to DropHead().
class Level258 : public MainLevelBase {
    FIELD(Toucher*, _boxLid);
    FIELD(Rotator*, _box);
    FIELD(std::vector<TriggerEmitter*>, _headTriggers);
    FIELD(Dragger*, _blueHead, _greenHead, _redHead, _bearHead);
    FIELD(SceneObject*, owner, _emptyParent, _greenTarget, _startFaces, _endFaces, tear1, tear2, tear3, tear4);
    FIELD(SceneObject*, chest, emptyChest);
    FIELD(SoundGroup, _smileSFX, _slide10SFX, _slide5SFX, _laughSFX, _popSFX);

    // The head whose drag began last, or null once it has been put on. Letting go doesn't clear
    // it, so a head that touches a neck just after its release still counts.
    Dragger* curDrag = nullptr;
    Vec2 _pressedAt;                             // on the box

    void OnCreate() override {
        _smileSFX.Play();
        for (auto [tear, seconds] : {std::pair{tear1, 1.5f}, {tear2, 1.0f}, {tear3, 1.5f}, {tear4, 1.0f}}) {
            // Fall and fade take equally long, so a tear has vanished by the time it is 0.5 down
            // and the loop starts over.
            MoveLocalToY(tear, tear->at.y - 0.5f, seconds).SetEase(Ease::Linear).SetLoops(FOREVER);
            FadeTo(tear->Get<Picture>(), 0, seconds).SetEase(Ease::Linear).SetLoops(FOREVER);
        }
        _boxLid->onPress += [this] {
            MoveToY(_boxLid, 2.2f, 1);
            _boxLid->isActive = false;
            _boxLid->Get<Collider>()->SetEnabled(false);
            MoveBy(_greenHead, {0, 0.42f}, 0.5f);  // she looks out
            _box->isActive = true;
            AnswerLater(chest);
            _slide10SFX.Play();
        };
        _box->onRotate += [this](float angle) {
            if (std::abs(angle) > 110) DropHead();
        };
        _box->onPress += [this] { _pressedAt = Input::At(); };
        _box->onRelease += [this] {
            // A press that moved less than 0.3 is no attempt at turning, and gets no hint.
            if (Distance(Input::At(), _pressedAt) < 0.3f) return;
            if (std::abs(_box->Angle) < 30) Answer(_greenHead, "poke");  // pulled straight up
            else Say(_greenHead, "Further! Right over!");
        };
        _box->GetOrAdd<ShakeDetector>()->onShake += [this] { DropHead(); };
        for (Dragger* head : {_blueHead, _greenHead, _redHead, _bearHead}) head->onDragStarted += [this, head] { curDrag = head; };
        _bearHead->onDragEnded += [this] {       // swapped with her whose dress it is
            TriggerEmitter* neck = _headTriggers[2];
            if (!_greenHead->isActive || HeadOn(neck) != _bearHead) return;
            Vec2 green = _greenHead->object->WorldAt();
            // Either the pointer is within 0.7 of a spot slightly above the green head, or the
            // bear head itself is within 1.1 of that head.
            bool isOnHer = Distance(Input::At(), green + Vec2{0, 0.33f}) < 0.7f;  // taken along by who pulls the dress to her
            if (!isOnHer && Distance(_bearHead->object->WorldAt(), green) > 1.1f) return;
            // The bear head is still noted here. Left in place, it could go straight back onto the
            // neck that is about to throw it off.
            curDrag = nullptr;
            PutOn(neck, _greenHead);
        };
        SnapConfigs dress;                       // she asks for a green one, and a tap on it will do
        dress.triggerEmitter = _headTriggers[2];
        _greenHead->GetOrAdd<Snapper>()->snapConfigs = {dress};
        for (TriggerEmitter* neck : _headTriggers) {
            neck->onTriggerEnter2D += [this, neck](Collider& head) {
                // A head stays a child of its neck while it is dragged, so the last condition
                // keeps it from being put on again where it already is. The exchange empties
                // curDrag before PutOn() runs, so one drag attaches a head once.
                if (curDrag && head.object == curDrag->object && HeadOn(neck) != curDrag) PutOn(neck, std::exchange(curDrag, nullptr));
            };
        }
    }

    void OnFrame() override {
        // The whole phone, and the box with it. On its side will do.
        if (Input::IsTilted()) DropHead();
    }

    void DropHead() {
        // OnFrame() calls this in every frame while the phone is tilted; the exchange lets only
        // the first call after the opening of the lid through.
        if (!std::exchange(_box->isActive, false)) return;
        TurnTo(_box, 180, 0.3f);
        ReplaceWith(chest, emptyChest);
        AnswerLater(_greenHead);
        _slide5SFX.Play();
        MoveTo(_greenHead, _greenTarget->WorldAt(), 0.5f).OnComplete([this] {
            // The reset position is renewed at the target before dragging is allowed, so that a
            // release doesn't send her back into the box.
            _greenHead->UpdateAutoResetPosition();
            _greenHead->isActive = true;
        });
        ScaleTo(_greenHead, 0.6f, 0.5f);
    }

    static Dragger* HeadOn(TriggerEmitter* neck) {
        auto heads = neck->object->GetInParts<Dragger>();
        return heads.empty() ? nullptr : heads[0];
    }

    void PutOn(TriggerEmitter* neck, Dragger* head) {
        head->isActive = false;
        head->CancelDrag();
        _popSFX.Play();
        // The old head has to leave before the new one is attached, as HeadOn() takes the first it
        // finds and Check() would judge the wrong one. Its automatic return is switched off, so it
        // stays where it is dropped until some neck takes it again.
        if (Dragger* old = HeadOn(neck)) {
            Vec2 to = old->object->WorldAt() + Vec2{Random::Range(-0.5f, 0.5f), 1.4f};
            old->object->SetParent(_emptyParent);
            old->autoResetPositionOnRelease = false;
            MoveTo(old, to, 0.5f);
        }
        head->object->SetParent(neck->object);
        head->object->at = {};
        head->object->turn = 0;
        head->UpdateAutoResetPosition({});
        WaitAndDo(0.5f, [head] { head->isActive = head->autoResetPositionOnRelease = true; });
        Check();
    }

    void Check() {
        // The request for the green one comes only at a mismatch after two matches, so with three
        // necks it means that just the last is wrong. If the first is wrong and the others fit,
        // the count ends at 2 as well, but nobody asks.
        size_t right = 0;
        for (TriggerEmitter* neck : _headTriggers)
            if (Dragger* head = HeadOn(neck); head && head->object->tag == neck->object->tag) ++right;
            else if (right == 2) AskForGreen();
        if (right < _headTriggers.size()) return;
        ReplaceWith(_startFaces, _endFaces);
        for (SceneObject* tear : {tear1, tear2, tear3, tear4}) Hide(tear);
        _laughSFX.Play();
        Win(2.4f);
        WearBear();
    }

    Task<> AskForGreen() {
        Say(owner, "And the green one? She had another head!");
        co_await Seconds(2);
        // Looked up after the wait, so the line is dropped if the lid was opened in those two
        // seconds.
        if (_boxLid->isActive) Say(_box, "Mmmpf! It's dark in here!");
    }

    Task<> WearBear() {                          // the one head that is left over
        _bearHead->isActive = false;
        ScaleTo(_bearHead, 0.75f, 0.7f);
        co_await JumpTo(_bearHead, owner->WorldAt() + Vec2{0, 1.0f}, 1, 1, 0.7f);
        Say(owner, "Grrr! And I'm the bear!");
    }
};
