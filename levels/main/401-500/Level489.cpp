// The bear club has a member who isn't one. Honey brings it to light.
#include "game/play/Level.h"

class Level489 : public MainLevelBase {
    FIELD(TriggerEmitter*, honeyTE, leaf);
    FIELD(Dragger*, honeyDragger);
    FIELD(std::vector<SceneObject*>, bearNormalFaces, bearChangedFaces);
    FIELD(SceneObject*, grey, greyMunch, panda);
    FIELD(Text*, clubName);
    FIELD(float, faceOffset) = 1;             // how far they look after the honey
    FIELD(SoundGroup, _bearHappySFX, _disapprovalSFX);

    void OnStart() override {
        leaf->OnEnter("CustomTag2", [this] { Munch(); });
        honeyTE->onTriggerEnter2D += [this](Collider& other) { Taste(other.object); };
    }

    // What he really likes gives him away as well.
    void Munch() {
        if (IsOver) return;
        Hide(leaf);
        ReplaceWith(bearNormalFaces[1], greyMunch);
        Answer(grey, "leaf");
        _bearHappySFX.Play();
        Vote();
    }

    void Taste(SceneObject* who) {
        static const std::vector<std::string> TAGS{"CustomTag1", "CustomTag2", "CustomTag3", "CustomTag4"};
        auto tag = std::find(TAGS.begin(), TAGS.end(), who->tag);
        if (tag == TAGS.end() || IsOver) return;
        auto bear = size_t(tag - TAGS.begin());
        if (!bearNormalFaces[bear]->IsShown()) return;
        ReplaceWith(bearNormalFaces[bear], bearChangedFaces[bear]);
        Answer(who, "honey");
        if (bear == 1) {
            _disapprovalSFX.Play();
            honeyDragger->CancelDrag(false);
            honeyDragger->ResetPosition();
            Vote();
        } else {
            _bearHappySFX.Play();
        }
    }

    Task<> Vote() {
        Win(3);
        co_await Seconds(1.5f);
        clubName->Set("BEAR CLUB + 1");
        PunchScale(clubName, {0.3f, 0.3f}, 0.5f);
        Say(panda, "All in favour? Then he stays!");
        for (size_t i = 0; i < bearNormalFaces.size(); ++i)
            if (bearNormalFaces[i]->IsShown()) ReplaceWith(bearNormalFaces[i], bearChangedFaces[i]);
        _bearHappySFX.Play();
    }

    void OnFrame() override {
        if (IsOver) return;
        if (leaf->Get<Dragger>()->IsDragging && Distance(leaf->object->WorldAt(), bearNormalFaces[1]->WorldAt()) < 0.7f) return Munch();
        for (SceneObject* face : bearNormalFaces) {
            Vec2 toHoney = honeyTE->object->WorldAt() - face->Parent()->WorldAt();
            face->at = Normalized(toHoney) * faceOffset;
            if (honeyDragger->IsDragging && Length(toHoney) < 0.7f) Taste(face->Parent()->Parent());  // led past their noses
        }
    }
};
