// Three paints make six colours. The old brush takes none of them before it was in the water.
// Then the water comes to it by itself, whenever a mixture would be of no use.
#include "game/play/Level.h"

class LevelM14 : public MainLevelBase {
    FIELD(TriggerEmitter*, _butterfly, _yellow, _red, _blue, _white);
    FIELD(PictureName, _whiteBr, _redBr, _greenBr, _yellowBr, _blueBr, _orangeBr, _purpleBr);
    FIELD(SceneObject*, _redB, _greenB, _yellowB, _blueB, _orangeB, _purpleB, wings, drops, brush);
    FIELD(std::vector<SceneObject*>, friends);
    FIELD(Picture*, _paint);
    FIELD(SoundGroup, dipSFX, paintSFX, flySFX);

    enum Colour { None, White, Yellow, Red, Blue, Orange, Green, Purple };
    Colour _colour = None;

    void OnStart() override {
        Dip(_white, White);
        Dip(_yellow, Yellow);
        Dip(_red, Red);
        Dip(_blue, Blue);
        _butterfly->OnEnter("CustomTag1", [this] { Paint(); });
        for (TriggerEmitter* pot : {_white, _yellow, _red, _blue})
            pot->GetOrAdd<Toucher>()->onRelease += [this, pot] {          // the paint pulled to the butterfly: the brush takes it there
                if (IsOver || !Input::IsAt(_butterfly, 1.3f)) return;
                MoveTo(brush, pot->object->WorldAt(), 0.3f).OnComplete([this] { MoveTo(brush, _butterfly->object->WorldAt(), 0.3f); });
            };
        for (TriggerEmitter* tapped : {_white, _yellow, _red, _blue, _butterfly})
            tapped->GetOrAdd<Toucher>()->onClick += [this, tapped] {  // the brush comes, as in any painting program
                if (IsOver) return;
                Answer(tapped, "poke");
                MoveTo(brush, tapped->object->WorldAt(), 0.3f);
            };
    }

    static Colour Mixed(Colour brush, Colour pot) {
        if (pot == White || brush == White) return pot;
        auto are = [&](Colour a, Colour b) { return (brush == a && pot == b) || (brush == b && pot == a); };
        return are(Yellow, Red) ? Orange : are(Yellow, Blue) ? Green : are(Red, Blue) ? Purple : brush;
    }

    static bool IsIn(Colour pot, Colour mixture) {
        return std::ranges::any_of(std::array{Yellow, Red, Blue}, [&](Colour other) { return Mixed(pot, other) == mixture; });
    }

    void Dip(TriggerEmitter* pot, Colour colour) {
        pot->OnEnter("CustomTag1", [this, pot, colour] {
            Colour mixed = Mixed(_colour, colour);
            bool isNew = mixed != _colour && (mixed < Yellow || !Part(mixed)->IsShown());
            if (_colour > Blue && !Part(_colour)->IsShown() && IsIn(colour, _colour)) return;  // still orange with more yellow
            if (!isNew && colour != White && _colour > White && colour != _colour) {
                Splash(pot);
                mixed = colour;
            }
            if (mixed == None) Answer(pot, "brush");     // also when it is on its way to the butterfly
            if (mixed == _colour) return;
            if (_colour == None)                 // it isn't hard any more
                for (TriggerEmitter* one : {_butterfly, _yellow, _red, _blue, _white}) AnswerLater(one);
            _colour = mixed;
            const PictureName* brushes[] = {nullptr, &_whiteBr, &_yellowBr, &_redBr, &_blueBr, &_orangeBr, &_greenBr, &_purpleBr};
            _paint->Become(*brushes[mixed]);
            dipSFX.Play();
        });
    }

    void Splash(Thing pot) {
        Answer(_white, "poke");
        drops->SetWorldAt(_white->object->WorldAt());
        Show(drops);
        JumpTo(drops, pot->WorldAt(), 0.8f, 1, 0.4f).OnComplete([this] { Hide(drops); });
    }

    SceneObject* Part(Colour colour) const {
        SceneObject* parts[] = {nullptr, nullptr, _yellowB, _redB, _blueB, _orangeB, _greenB, _purpleB};
        return parts[colour];
    }

    void Paint() {
        SceneObject* part = Part(_colour);
        if (_colour == White) Say(_butterfly, "Brr! That's only water.");
        if (!part || part->IsShown() || IsOver) return;
        Show(part);
        paintSFX.Play();
        Answer(_butterfly, part->name);
        PunchScale(wings, {-0.2f, 0}, 0.5f, 4);
        for (Colour colour : {Yellow, Red, Blue, Orange, Green, Purple})
            if (!Part(colour)->IsShown()) return;
        Win(3.6f);
        flySFX.Play();
        ScaleTo(wings, {0.55f, 1}, 0.15f).SetLoops(FOREVER, Loop::Yoyo);
        MoveAlong(_butterfly, {{0.9f, 0.4f}, {-0.8f, 1}, {0.5f, 0.6f}, {0, -0.3f}}, 3);  // and not before its picture
        WaitAndDo(1.2f, [this] {                 // word gets round
            ShowAll(friends);
            for (SceneObject* pale : friends) MoveBy(pale, {0, 3.4f}, 0.8f).SetEase(Ease::OutBack);
            Say(friends[1], "Us, too, please!");
        });
    }
};
