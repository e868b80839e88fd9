// A boy who eats whatever falls on him. Three sweets fall, and Granny has two more. She wants her soap for them.
#include "game/play/Level.h"

// Things fall in laps, and a drag can stop or redirect each of them. The boy's trigger sends what
// reaches him to Eat or Foam, and the aunt takes soap through Collect. Give needs three eaten
// sweets and one soap, in either order; then it feeds him the gifts and hands over to Finish,
// which wins. A second soap in his mouth loses. _itemTweens holds the running fall of each item
// under its index in _items.
class Level215 : public MainLevelBase {
    FIELD(TriggerEmitter*, _boy, aunt);
    FIELD(std::vector<SceneObject*>, _items);
    FIELD(SceneObject*, _munching, _foaming, _full, _foam, tub);
    FIELD(std::vector<SceneObject*>, gifts);
    FIELD(CharacterAnimController*, glutton);
    FIELD(SoundGroup, _eatSFX, _tubSFX);

    std::vector<Tween> _itemTweens;
    size_t _eaten = 0, _soaps = 0;
    bool _hasTriedSoap = false, _hasGiven = false;

    void OnCreate() override {
        _itemTweens.resize(_items.size());
        for (size_t i = 0; i < _items.size(); ++i) {  // whatever falls can be caught, and fed to him or taken away
            Rain(i);
            _items[i]->Get<Dragger>()->onDragStarted += [this, i] { _itemTweens[i].Kill(); };
            _items[i]->Get<Dragger>()->onDragEnded += [this, i] {  // let go above his head, or only tapped, it falls on
                Vec2 way = _items[i]->WorldAt() - _boy->object->WorldAt();
                // The empty check has to come first, as Touches()[0] needs an element. A finger
                // that ends less than 0.1 from where it began is a tap.
                bool isTap = !Input::Touches().empty() && Distance(Input::At(), Input::Touches()[0].startedAt) < 0.1f;
                if (isTap) Answer(_items[i], "poke");
                // A soap that touched the aunt on the way was already hidden by Collect, and
                // IsShown keeps it from being counted twice when the finger lifts.
                bool isSoap = _items[i]->IsShown() && _items[i]->Get<Collider>()->HasTag("CustomTag1");
                Vec2 above = _items[i]->WorldAt() - aunt->object->WorldAt();
                bool isHers = above.y > -1 && std::abs(above.x - 0.2f) < 0.95f;   // in her hands, at her feet, or by her bag
                if (!isTap && isSoap && isHers) return Collect(_items[i]);
                if (isTap || (std::abs(way.x) < 0.55f && way.y > 0)) Rain(i);
            };
        }
        WaitAndDo(2.6f, [this] { if (!IsOver) Say(aunt, "Not the soap, dear!"); });
        _boy->onTriggerEnter2D += [this](Collider& item) {
            if (IsOver || _hasGiven) return;
            Hide(item.object);
            _eatSFX.Play();
            item.HasTag("CustomTag1") ? Foam() : Eat();
        };
        aunt->OnEnter("CustomTag1", [this](Collider& soap) { Collect(soap.object); });
    }

    // What nobody catches comes down once more, until he is full.
    void Rain(size_t item) {
        // SetSpeedBased makes 1.3 a speed, so things fall equally fast from any height. Each lap
        // stores its tween again, or a drag would kill an old one and the item would slip away
        // from the finger.
        _itemTweens[item] = MoveToY(_items[item], -5, 1.3f).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this, item] {
            _items[item]->at.y += 16;
            if (_eaten < 3 || _items[item]->Get<Collider>()->HasTag("CustomTag1")) Rain(item);
        });
    }

    void Collect(SceneObject* soap) {
        if (IsOver) return;
        Hide(soap);
        ++_soaps;
        if (_eaten < 3) Say(aunt, "My soap! Thank you!");
        else Give();
    }

    // No more sweets in the sky.
    Task<> Ask() {
        for (size_t i = 0; i < _items.size(); ++i) {
            if (_items[i]->Get<Collider>()->HasTag("CustomTag1")) continue;
            _itemTweens[i].Kill();
            Hide(_items[i]);
        }
        co_await Seconds(1);
        // A soap handed over during the pause went straight from Collect to Give, as _eaten is 3
        // by then. _hasGiven stops this second call.
        if (_soaps > 0) {
            Give();
            co_return;
        }
        AnswerLater(aunt);
        Answer(aunt, "poke");
        for (size_t i = 0; i < _items.size(); ++i) {  // the next soap is never far
            float height = _items[i]->WorldAt().y;
            if (!_items[i]->IsShown() || (height > -3.4f && height < 2.8f)) continue;
            _itemTweens[i].Kill();
            _items[i]->SetWorldAt({i % 2 ? 1.6f : -1.1f, 3.0f + 0.9f * float(i - 2)});
            Rain(i);
        }
    }

    Task<> Give() {
        // From here on the boy's trigger ignores what falls on him, so a late soap can't spoil the
        // feast.
        if (std::exchange(_hasGiven, true)) co_return;
        Say(aunt, "For my soap: two from my handbag!");
        co_await Seconds(0.6f);
        for (SceneObject* gift : gifts) {
            Show(gift);
            co_await JumpTo(gift, _boy->object->WorldAt(), 1.2f, 1, 0.6f);
            Hide(gift);
            _eatSFX.Play();
        }
        Finish();
    }

    void Foam() {
        // The first soap is only a warning, but it's hidden without counting in _soaps, so it
        // can't be traded any more.
        if (!std::exchange(_hasTriedSoap, true)) return Say(_boy, "Hic! Bubbles! That wasn't a sweet!");
        _boy->isActive = false;
        for (Tween& tween : _itemTweens) tween.Kill();
        ReplaceWith(_munching, _foaming);
        _foam->SetWorldAt(_boy->object->WorldAt() + Vec2{0, 0.9f});
        Show(_foam);
        Say(aunt, "Well, now he's clean inside, too.");
        Fail(0);
    }

    void Eat() {
        // Three from the sky and two gifts make five, so the first bite leaves four. _eaten picks
        // the words before it goes up: 2 says "Two more!" and becomes 3, which calls Ask.
        static constexpr std::array<const char*, 3> LEFT = {"Mmm! Four more!", "Three more!", "Two more!"};
        if (_eaten >= LEFT.size()) return;
        Say(_boy, LEFT[_eaten++]);
        if (_eaten == LEFT.size()) Ask();
    }

    Task<> Finish() {
        _boy->isActive = false;
        ReplaceWith(_munching, _full);
        Say(_boy, "Mmm! I'm sticky all over!");
        Win(3.4f);
        co_await Seconds(1.6f);
        tub->SetWorldAt({_boy->object->WorldAt().x, 5});
        Show(tub);
        co_await MoveToY(tub, -2.35f, 0.5f).SetEase(Ease::InQuad);
        _tubSFX.Play();
        glutton->PlayAnim("shocked");
        PunchScale(tub, {0.15f, -0.15f}, 0.4f);
        aunt->Get<CharacterAnimController>()->PlayAnim("tricky");
        Say(aunt, "Bath time!");
    }
};
