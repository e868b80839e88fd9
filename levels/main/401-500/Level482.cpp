// A party next door. Each note that reaches the sleeper starts her night again.
#include "game/play/Level.h"

class Level482 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(std::vector<SceneObject*>, _notes, _leftStartPositions, _rightStartPositions);
    FIELD(SceneObject*, _leftEarPos, _rightEarPos);
    FIELD(TriggerEmitter*, _head);
    FIELD(Text*, peace);                         // seconds without a note
    FIELD(std::vector<SceneObject*>, speakers);
    FIELD(SoundGroup, _snoreSFX, _partyMusicSFX, _firstNoteSFX, _fourthNoteSFX);

    float _sTime = 0;
    int _caught = 0;
    Sound _musicResult;
    Tween musicVolumeTweener;
    Task<> _noteCreationCoroutine;
    std::vector<SceneObject*> _flying;

    void OnStart() override {
        _musicResult = _partyMusicSFX.Start();
        FadeMusic();
        _pelva->PlayAnim("level263_pelva_idle");
        _head->OnEnter("Object", [this](Collider& note) { if (!IsOver) Disturb(note.object); });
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
        if (!IsOver && float(Time::now) - _sTime >= 1.9f) _pelva->PlayAnim("level263_pelva_idle");
    }

    Task<> CreateNotes() {
        while (!IsOver) {
            SendNote(_leftStartPositions, _leftEarPos, _fourthNoteSFX);
            co_await Seconds(2);
            SendNote(_rightStartPositions, _rightEarPos, _firstNoteSFX);
            co_await Seconds(2);
        }
    }

    void SendNote(const std::vector<SceneObject*>& starts, SceneObject* ear, const SoundGroup& sound) {
        SceneObject* note = object->scene->Copy(_notes[size_t(Random::Range(0, 2))], object);
        note->name = "note";
        note->SetWorldAt(starts[size_t(Random::Range(0, int(starts.size())))]->WorldAt());
        Show(note);
        _flying.push_back(note);
        MoveTo(note, ear->WorldAt(), 3).SetEase(Ease::Linear);
        note->Get<Toucher>()->onClick += [this, note, &sound] {
            Hide(note);
            sound.Play();
            if (++_caught == 1) Say(speakers[0], "Hey! That was my solo!");
            if (_caught == 4) Say(speakers[1], "Who is eating our song?");
        };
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
            Tweens::Kill(speakers[i]);
            TurnTo(speakers[i], i ? -25 : 25, 0.5f).SetEase(Ease::OutBounce).SetDelay(0.4f);
        }
        Win(1.5f);
    }
};
