// Three friends who have to stand on one another in the right order to find a door.
#include "game/play/Level.h"

class Level280 : public MainLevelBase {
    FIELD(TriggerEmitter*, alyxTE, maryTE, joeTE);
    FIELD(Dragger*, alyxDI, maryDI, joeDI);
    FIELD(Picture*, door);
    FIELD(std::vector<SceneObject*>, alyxFaces, joeFaces, maryFaces, builders);
    FIELD(SoundGroup, _mysterySFX);

    void OnStart() override {
        for (Dragger* friendly : {alyxDI, maryDI, joeDI}) {
            friendly->onDragStarted += [this, friendly] { friendly->object->SetParent(object); };
            friendly->onDragEnded += [this, friendly] { LetGo(friendly); };
        }
    }

    // Anywhere over that friend's body will do, and high above it: down they come by themselves.
    static bool IsAt(Dragger* who, TriggerEmitter* head) {
        Vec2 way = who->object->WorldAt() - head->object->WorldAt();
        return std::abs(way.x) < 0.9f && way.y > -3.3f && way.y < 3.2f;
    }

    static float Between(Dragger* who, TriggerEmitter* head) { return Distance(who->object->WorldAt(), head->object->WorldAt()); }

    static void Climb(SceneObject* who, TriggerEmitter* head) {
        Tweens::Kill(who);                       // was already on the way home
        who->SetParent(head->object);
        who->SetWorldAt(head->object->WorldAt());
    }

    // Only Alyx cares who it is.
    void Greet(TriggerEmitter* head, Dragger* who) { Answer(head->object->Parent(), head == alyxTE ? who->object->name : "drop"); }

    // Mary already stands on one of them: the third may also come in below her, when that makes the right tower.
    bool ComesBelow(Dragger* who) {
        TriggerEmitter* head = who == alyxDI ? joeTE : alyxTE;
        if (who == maryDI || !maryDI->object->IsInside(head->object) || !IsAt(who, head)) return false;
        if (who->object->WorldAt().y > head->object->WorldAt().y + 0.8f) return false;
        if (who == alyxDI) {
            if (joeDI->object->IsInside(who->object)) {  // she carries them both, and is lifted into the middle
                Vec2 at = who->object->WorldAt();
                if (at.y < -2.4f) return false;
                joeDI->object->SetParent(object);
                joeDI->object->SetWorldAt({at.x, -3.2f});
            }
            Climb(alyxDI->object, joeTE);
            Climb(maryDI->object, alyxTE);
        } else {
            Tweens::Kill(joeDI);
            joeDI->object->SetWorldAt(alyxDI->object->WorldAt());
            Climb(alyxDI->object, joeTE);
        }
        WaitAndDo(0.7f, [this] { CheckWin(); });
        return true;
    }

    // Pulled under the feet of the right one, who climbs on and is carried away.
    bool Lifts(Dragger* who) {
        Dragger* other = who == joeDI ? alyxDI : maryDI;
        TriggerEmitter* head = who == joeDI ? joeTE : alyxTE;
        Vec2 way = who->object->WorldAt() - other->object->WorldAt();
        bool isFree = head->object->GetInParts<Dragger>().empty() && !other->object->Parent()->Get<TriggerEmitter>();
        if (who == maryDI || !isFree || std::abs(way.x) > 0.9f || way.y > -0.3f) return false;
        Climb(other->object, head);
        Greet(head, other);
        WaitAndDo(0.7f, [this] { CheckWin(); });
        return true;
    }

    // Whoever is let go near a free head stands on it, and goes along when that friend climbs on.
    void LetGo(Dragger* who) {
        if (ComesBelow(who) || Lifts(who)) return;
        for (TriggerEmitter* head : {alyxTE, maryTE, joeTE}) {
            bool isTaken = !head->object->GetInParts<Dragger>().empty();
            if (isTaken || head->object->IsInside(who->object) || !IsAt(who, head)) continue;
            who->isActive = false;
            Climb(who->object, head);
            Greet(head, who);
            WaitAndDo(0.5f, [this, who] {
                if (!IsOver) who->isActive = true;
            });
            WaitAndDo(0.7f, [this] { CheckWin(); });
            return;
        }
        if (who->object->WorldAt().x < -1.6f) Answer(who->object, "poke");  // at the pillar each knows the own place
    }

    void CheckWin() {
        if (IsOver) return;
        if (Between(alyxDI, joeTE) > 0.1f || Between(maryDI, alyxTE) > 0.1f) {
            auto carries = [](TriggerEmitter* head) { return !head->object->GetInParts<Dragger>().empty(); };
            if (int(carries(alyxTE)) + carries(maryTE) + carries(joeTE) == 2) LookOut();
            return;
        }
        FadeTo(door, 1, 0.6f).SetEase(Ease::Linear);
        for (auto* faces : {&alyxFaces, &joeFaces, &maryFaces}) ReplaceWith((*faces)[0], (*faces)[1]);
        for (Dragger* friendly : {alyxDI, maryDI, joeDI}) friendly->isActive = false;
        _mysterySFX.Play();
        Meet();
    }

    // A tower, but the wrong one. Somebody behind the wall has seen better ones.
    Task<> LookOut() {
        SceneObject* critic = builders[0];
        if (critic->IsShown()) co_return;
        FadeTo(door, 0.5f, 0.3f);
        Show(critic);
        Say(critic, "No, no. Look at the pillar!");
        co_await ShakePlace(critic, 1.8f, {0.15f, 0}, 6);
        if (IsOver) co_return;
        Hide(critic);
        FadeTo(door, 0, 0.3f);
    }

    // They make room, and there stand the three who built it.
    Task<> Meet() {
        Win(2.6f);
        co_await Seconds(0.7f);
        co_await JumpTo(joeDI, {-0.4f, -3.2f}, 0.3f, 2, 0.8f);
        for (SceneObject* builder : builders) {
            Show(builder);
            ScaleTo(builder, 0, 0.3f).From();
            co_await Seconds(0.25f);
        }
        Say(builders.back(), "Visitors! At last!");
    }
};
