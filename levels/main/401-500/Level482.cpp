// A party next door. Each note that reaches the sleeper starts her night again. Thrown back, they give the loudspeakers a
// headache, and somebody with two fingers can hold both of them shut. Or both her ears.
#include "game/play/Level.h"

// Asks for ten seconds in which no note disturbs the sleeper. CreateNotes sends notes from left
// and right in turn, and the trigger on _head either throws an arriving one back or lets Disturb
// restart the night. _sTime marks the start of the current quiet: FadeMusic sets it along with a
// fade of the same ten seconds, and OnFrame shows the count and wins when it is exceeded. A held
// loudspeaker makes no notes, and a finger in the way, a press or a swipe returns one through
// ThrowBack.
class Level482 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(std::vector<SceneObject*>, _notes, _leftStartPositions, _rightStartPositions);
    FIELD(SceneObject*, _leftEarPos, _rightEarPos);
    FIELD(TriggerEmitter*, _head);
    FIELD(Text*, peace);                         // seconds without a note
    FIELD(std::vector<SceneObject*>, speakers, plasters);
    FIELD(SoundGroup, _snoreSFX, _bonkSFX, _partyMusicSFX, _firstNoteSFX, _fourthNoteSFX);

    float _sTime = 0;
    int _caught[2] = {0, 0};                     // by each loudspeaker
    Sound _musicResult;
    Tween musicVolumeTweener;
    Task<> _noteCreationCoroutine;
    std::vector<SceneObject*> _flying;

    void OnStart() override {
        _musicResult = _partyMusicSFX.Start();
        FadeMusic();
        _pelva->PlayAnim("level263_pelva_idle");
        _head->OnEnter("Object", [this](Collider& note) {
            if (IsOver) return;
            auto fingers = std::ranges::count_if(Input::Touches(), [this](auto& touch) {
                return Distance(touch.at, _head->object->WorldAt()) < 0.9f;
            });
            if (fingers > 1) {
                // The half in which the note arrives chooses the loudspeaker: x above 0 gives side
                // 1, the right one.
                ThrowBack(note.object, note.object->WorldAt().x > 0);
                return;
            }
            if (fingers == 1) Say(_pelva, "And my OTHER ear?");
            Disturb(note.object);
        });
        _noteCreationCoroutine = CreateNotes();
    }

    void FadeMusic() {
        _sTime = float(Time::now);
        musicVolumeTweener.Kill();
        musicVolumeTweener = Animate(object, 1, 0, 10, [this](float volume) { _musicResult.SetVolume(volume); });
    }

    Task<> Disturb(SceneObject* note) {
        note->Destroy();
        _pelva->PlayAnim("level263_pelva_angry");
        FadeMusic();
        co_await Seconds(2);
        // A later note resets _sTime, and then only its own call may calm her. With notes at 0 s
        // and 1 s, the first call wakes at 2 s, finds 1 s of quiet and leaves her angry; the
        // second calms her at 3 s. Asking for 1.9 and not 2 leaves room for small differences in
        // timing.
        if (!IsOver && float(Time::now) - _sTime >= 1.9f) _pelva->PlayAnim("level263_pelva_idle");
    }

    Task<> CreateNotes() {
        co_await Seconds(1.2f);                      // time to put a hand somewhere
        while (!IsOver) {
            // The sides take turns every 2 s, so each has 4 s between its notes. A flight lasts 3
            // s, so two notes can be on their way at once.
            SendNote(0, _leftStartPositions, _leftEarPos, _fourthNoteSFX);
            co_await Seconds(2);
            SendNote(1, _rightStartPositions, _rightEarPos, _firstNoteSFX);
            co_await Seconds(2);
        }
    }

    void SendNote(size_t side, const std::vector<SceneObject*>& starts, SceneObject* ear, const SoundGroup& sound) {
        if (speakers[side]->Get<ToucherMultiTouch>()->IsPressing) {
            ShakePlace(speakers[side], 0.5f, {0.08f, 0.08f});
            Say(speakers[side], "Mmmpf! MMMPF!");
            return;
        }
        SceneObject* note = object->scene->Copy(_notes[size_t(Random::Range(0, 2))], object);
        note->name = "note";
        note->SetWorldAt(starts[size_t(Random::Range(0, int(starts.size())))]->WorldAt());
        Show(note);
        _flying.push_back(note);
        // The sound is captured by reference, which holds because CreateNotes passes members of
        // the level and no locals.
        auto hit = [=, this, &sound] {
            // A waiting finger, a press and a swipe may all report the same note; the name lets
            // only the first through.
            if (note->name == "thrown") return;
            sound.Play();
            ThrowBack(note, side);
        };
        MoveTo(note, ear->WorldAt(), 3).SetEase(Ease::Linear).OnStep([=, this] {
            if (IsOver) return;
            for (auto& touch : Input::Touches())     // a finger that waits in its way; at her head it takes two
                if (Distance(touch.at, note->WorldAt()) < 0.5f && Distance(touch.at, _head->object->WorldAt()) > 0.9f) return hit();
        });
        note->Get<Toucher>()->onPress += hit;
        note->Get<Swiper>()->onSwiped += hit;        // wiped away, from beside it
    }

    Task<> ThrowBack(SceneObject* note, size_t side) {
        note->name = "thrown";
        note->Get<Toucher>()->isActive = false;
        // Without its collider the note can't set off the head's trigger on its way back.
        note->Get<Collider>()->SetEnabled(false);
        co_await MoveTo(note, speakers[side]->WorldAt(), 0.25f);
        Hide(note);
        if (IsOver) co_return;
        _bonkSFX.Play();
        ShakePlace(speakers[side], 0.4f, {0.12f, 0.08f});
        if (++_caught[side] == 1) Say(speakers[side], side ? "Who throws music?!" : "Ouch! That was my own solo!");
        // The first hit brings a complaint and the second the plaster; later ones end here, after
        // the bonk and the shake.
        if (_caught[side] != 2) co_return;
        Show(plasters[side]);
        Say(speakers[side], side ? "Could you turn me down a bit?" : "My head! Who makes such a noise?");
    }

    void OnFrame() override {
        if (IsOver) return;
        peace->Set(std::to_string(std::min(10, int(float(Time::now) - _sTime))));
        if (float(Time::now) - _sTime <= 10) return;
        _pelva->PlayAnim("level263_pelva_sleeps");
        musicVolumeTweener.Kill();
        _musicResult.SetVolume(0);
        _noteCreationCoroutine.Cancel();
        HideAll(_flying);
        Say(_pelva, "ZZZZZZZZZ!");
        _snoreSFX.Play();
        for (size_t i = 0; i < speakers.size(); ++i) {       // louder than the party
            // A shake from a note just thrown back may still be running and would disturb the
            // turn.
            Tweens::Kill(speakers[i]);
            TurnTo(speakers[i], i ? -25 : 25, 0.5f).SetEase(Ease::OutBounce).SetDelay(0.4f);
        }
        Win(1.5f);
    }
};
