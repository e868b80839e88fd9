// A thief with a cold drink. One of his ice cubes doesn't melt.
#include "game/play/Level.h"

class Level339 : public MainLevelBase {
    FIELD(Toucher*, _diamond);
    FIELD(TriggerEmitter*, drink);
    FIELD(std::vector<SceneObject*>, cubes);
    FIELD(SceneObject*, coolFace, caughtFace, searchingFace, gladFace, foundDiamond, juice, straw, police, sun);
    FIELD(SoundGroup, _maleSFX, meltSFX, slurpSFX);

    bool isMelting = false;

    void OnCreate() override {
        _maleSFX.Play();
        drink->OnEnter("CustomTag1", [this] { Melt(); });        // the sun
        _diamond->onClick += [this] { Find(); };
        _diamond->Get<Dragger>()->onDragEnded += [this] { Find(); };
        for (SceneObject* cube : cubes) cube->Get<Dragger>()->onDragEnded += [this, cube] {  // or the ice comes to the sun
            if (Distance(cube->WorldAt(), sun->WorldAt()) > 0.9f) return;
            meltSFX.Play();
            ScaleTo(cube, 0.1f, 0.5f);
        };
        cubes[2]->Get<Toucher>()->onRelease += [this] {  // it peeps out behind this one, which may melt under the finger
            if ((isMelting || cubes[2]->scale.x < 0.8f) && Input::IsAt(_diamond, 0.6f)) Find();
        };
        juice->Get<Toucher>()->onRelease += [this] {     // the glass is too heavy, but to whom was it to go?
            if (IsAtPolice(Input::At())) Find();
            if (Input::IsAt(sun, 0.8f)) Melt();
        };
        police->Get<Toucher>()->onRelease += [this] {    // or he comes for a drink himself
            if (Input::IsAt(drink, 1.5f) && Input::At().x < 1.1f) Find();
        };
        for (SceneObject* around : {juice, straw}) around->Get<Toucher>()->onPress += [this] {  // once it can be seen, nearly there is there
            Vec2 at = _diamond->object->WorldAt();
            bool isHidden = cubes[2]->scale.x > 0.8f && Distance(cubes[2]->WorldAt(), at) < 0.3f;
            if (!isHidden && Distance(Input::At(), at) < 0.5f) Find();
        };
        straw->Get<Toucher>()->onRelease += [this] { if (IsAtPolice(Input::At())) Find(); };
    }

    bool IsAtPolice(Vec2 at) const { return at.x > police->WorldAt().x - 0.55f && at.y < 0.5f && at.y > -2.9f; }  // right of the glass

    void Melt() {
        isMelting = true;
        meltSFX.Play();
        for (SceneObject* cube : cubes) ScaleTo(cube, 0.3f, 1.5f);
    }

    // A policeman who has been hot for so long takes the evidence into safety.
    Task<> Find() {
        if (!_diamond->object->IsShown()) co_return;
        ReplaceWith(_diamond, foundDiamond, true);
        MoveTo(foundDiamond, {2, 0.55f}, 0.5f);
        ScaleTo(foundDiamond, 1.7f, 0.5f);
        ReplaceWith(coolFace, caughtFace);
        ReplaceWith(searchingFace, gladFace);
        Win(1.8f);
        co_await Seconds(0.5f);
        slurpSFX.Play();
        ScaleTo(juice, {0.92f, 0.3f}, 1);
        MoveLocalBy(juice, {0, -0.9f}, 1);
        for (SceneObject* cube : cubes) MoveToY(cube, std::min(cube->WorldAt().y, -2.2f), 1);
        Say(gladFace, "Sluuurp. I'm securing the evidence!");
    }

    // Little is left of the cube that hid it, and it no longer gets in the way.
    void OnFrame() override {
        if (cubes[2]->scale.x < 0.6f) cubes[2]->Get<Picture>()->order = 4;
    }
};
