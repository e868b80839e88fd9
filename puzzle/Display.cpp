#include "puzzle/Display.h"

#include <pango/pango.h>

#include "puzzle/Ground.h"

COMPONENT(FontSizeConstraint)
COMPONENT(BackgroundMover)
COMPONENT(SpeechBalloon)

void FontSizeConstraint::OnAfterFrame() {
    if (auto* text = Get<Text>(); text && source) text->size = source->DrawnSize();
}

void BackgroundMover::StartAnimation() {
    if (!_isOn || _speed <= 0) return;
    auto items = _items.empty() ? object->Parts() : _items;
    for (auto* item : items) {
        _tweens.emplace_back();
        Drift(item, _tweens.size() - 1);
    }
}

// First from where it is to the end, then over and over from the start to the end.
void BackgroundMover::Drift(SceneObject* item, size_t tween) {
    bool isSideways = _direction == MoveDirection::Left || _direction == MoveDirection::Right;
    float start = _leftPosition, end = _rightPosition;
    if (!isSideways) start = _downPosition, end = _upPosition;
    if (_direction == MoveDirection::Left || _direction == MoveDirection::Down) std::swap(start, end);

    auto goToEnd = [this, item, isSideways, end](float from) {
        float seconds = std::abs(end - from) / _speed;
        return (isSideways ? MoveLocalToX(item, end, seconds) : MoveLocalToY(item, end, seconds)).SetEase(_ease);
    };
    _tweens[tween] = goToEnd(isSideways ? item->at.x : item->at.y).OnComplete([this, item, tween, isSideways, start, goToEnd] {
        (isSideways ? item->at.x : item->at.y) = start;
        _tweens[tween] = goToEnd(start).SetLoops(FOREVER);
    });
}

void BackgroundMover::UpdateParameters(const Parameters& parameters) {
    _isOn = parameters.IsOn.value_or(_isOn);
    _direction = parameters.Direction.value_or(_direction);
    _speed = parameters.Speed.value_or(_speed);
    _leftPosition = parameters.LeftPosition.value_or(_leftPosition);
    _rightPosition = parameters.RightPosition.value_or(_rightPosition);
}

void BackgroundMover::UpdateAnimation(const Parameters& parameters) {
    KillAnimation();
    UpdateParameters(parameters);
    StartAnimation();
}

void BackgroundMover::KillAnimation() {
    for (auto& tween : _tweens) tween.Kill();
    _tweens.clear();
}

// Gives the clouds that are its parts places of their own in each scene. A ground that is lifted doesn't lift them.
class Sky : public Component {
public:
    void OnCreate() override;
};
COMPONENT(Sky)

void Sky::OnCreate() {
    if (auto* background = object->Parent(); background->Get<Ground>()) object->at.y -= background->at.y / background->scale.y;
    // Not by chance: a scene looks the same each time, and the numbers that its rule draws stay as they are.
    uint32_t seed = 7;
    for (char letter : object->scene->name) seed = seed * 31 + uint32_t(letter);
    auto next = [&](float from, float to) {
        seed = seed * 1664525 + 1013904223;
        return Lerp(from, to, float(seed >> 8) / float(1 << 24));
    };
    auto clouds = object->Parts();
    float apart = 10.8f / float(clouds.size()), first = next(0, apart) - 5.4f;
    for (size_t i = 0; i < clouds.size(); ++i)   // every second one above the question, for long phones
        clouds[i]->at = {first + apart * float(i) + next(-0.4f, 0.4f), i % 2 ? next(3.2f, 4.4f) : next(1.2f, 2)};
}

Text* SpeechBalloon::TextField() const {
    auto texts = object->GetInParts<Text>();
    return texts.empty() ? nullptr : texts.front();
}

void SpeechBalloon::Animate(std::function<void()> onComplete) {
    Show();
    Stop();
    // Letters that join from right to left can't come one by one.
    if (auto* text = TextField(); text && pango_find_base_dir(text->Plain().c_str(), -1) != PANGO_DIRECTION_RTL)
        _typing = Type(std::move(onComplete));
    else if (onComplete)
        Callback(std::move(onComplete))();
}

Task<> SpeechBalloon::Type(Callback onComplete) {
    Text* text = TextField();
    _isPlaying = true;
    text->visibleCharacters = 0;
    if (bounceFirst) {
        _bounce = ScaleTo(object, 0, bounceDuration).From().SetEase(bounceEase);
        co_await _bounce;
    }
    for (int i = 1; i <= text->CharacterCount(); ++i) {
        text->visibleCharacters = i;
        co_await Seconds(0.01);
    }
    text->visibleCharacters = -1;
    _isPlaying = false;
    if (onComplete) onComplete();
}

// Whole, in its own size, with all its text.
void SpeechBalloon::Stop() {
    _typing.Cancel();
    _bounce.Complete();
    if (auto* text = TextField(); text && _isPlaying) text->visibleCharacters = -1;
    _isPlaying = false;
}

void SpeechBalloon::AnimateAndHide(float hideAfter) {
    Animate([this, hideAfter] { WaitAndDo(this, hideAfter, [this] { Hide(); }); });
}

void SpeechBalloon::OnFrame() {
    if (hideOnInput && !_isPlaying && Time::delta > 0 && Input::IsDown()) Hide();
}

// Icons fly over everything in their scene. Those that have arrived wait for the next flight.
static SceneObject* FreeCopy(SceneObject* icon) {
    std::string name = icon->name + " flying";
    SceneObject* root = icon->scene->root;
    for (auto* part : root->Parts())
        if (part->name == name && !part->IsShownItself()) return part;
    SceneObject* copy = icon->scene->Copy(icon, root);
    copy->name = name;
    auto* group = copy->GetOrAdd<SortingGroup>();
    group->order = 5000;
    group->isApart = IsOnInterface(*icon);       // over all other screens, too
    if (group->isApart) group->layer = Layer::Interface;
    return copy;
}

Sequence CurrencyAnimator::Animate(Thing icon, Vec2 startPos, Vec2 targetPos, float duration, int count, Ease ease,
                                   std::function<void()> onStart, std::function<void()> onComplete) {
    Sequence flight;
    for (int i = 0; i < count; ++i) {
        Vec2 way = targetPos - startPos;
        Vec2 bend = startPos + way * Vec2{Random::Range(0.125f, 0.5f), Random::Range(0.125f, 0.5f)};
        SceneObject* copy = FreeCopy(icon);
        copy->SetWorldAt(startPos + Random::InsideUnitCircle());
        copy->Show();
        flight.Join(MoveAlong(copy, {bend, targetPos}, duration).SetEase(ease).OnComplete([copy] { copy->Hide(); }));
    }
    flight.SetRealTime();
    if (onStart) flight.OnStart(std::move(onStart));
    if (onComplete) flight.OnComplete(std::move(onComplete));
    return flight;
}
