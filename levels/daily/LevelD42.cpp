// A quilt hangs opposite a mirror that has forgotten what to show. It should be the other way round. And who else is in the room?
#include "game/play/Level.h"

class LevelD42 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _boxes, squaresOfQuilt);
    FIELD(Color, _white, _grey);
    FIELD(std::vector<Shape*>, _images);
    FIELD(SceneObject*, granny, puzzled, pleased, mirrorCat);
    FIELD(Dragger*, cat);
    FIELD(SoundGroup, tapSFX, winSFX);

    static constexpr std::array<bool, 9> _correct = {false, false, true, true, false, false, false, false, true};
    static constexpr std::array<bool, 9> _copied = {true, false, false, false, false, true, true, false, false};
    std::array<bool, 9> _current{};
    bool _isPainted = false;
    Vec2 _takenAt;                               // where the cat was then

    void OnStart() override {
        for (size_t i = 0; i < _boxes.size(); ++i) _boxes[i]->onClick += [this, i] { Switch(i); };
        for (size_t square = 0; square < 9; ++square) squaresOfQuilt[square]->onRelease += [this, square] {  // pulled over there
            for (size_t i = 0; i < 9; ++i)
                if (_current[i] != _copied[square] && Input::IsAt(_boxes[i], 0.4f)) Switch(i);
        };
        cat->onDragStarted += [this] { _takenAt = cat->object->WorldAt(); };
        cat->onDragEnded += [this] { Look(); };
    }

    void Switch(size_t i) {
        if (_isPainted) return Answer(cat, "_boxes");
        tapSFX.Play();
        _current[i] = !_current[i];
        _images[i]->color = _current[i] ? _grey : _white;
        if (_current == _copied) {
            Answer(granny, "quilt");
        } else if (_current == _correct) {
            _isPainted = true;
            AnswerLater(granny);
            for (Shape* image : _images) AnswerLater(image->object);
            winSFX.Play();
            if (IsCatThere()) Finish();
            else Answer(cat, "_boxes");
        } else if (std::ranges::count(_current, true) == 3) {
            Answer(granny, "_images");           // as many as it takes, but others
        }
    }

    bool IsCatThere() const { return cat->object->WorldAt().x > 0.2f; }

    // A mirror shows whoever sits before it. A tap sends him there, too.
    void Look() {
        bool isTapped = Distance(cat->object->WorldAt(), _takenAt) < 0.1f;
        if (_isPainted && (IsCatThere() || isTapped)) Finish();
        else if (_isPainted) Answer(cat, "_boxes");
        else if (IsCatThere() && !isTapped) Answer(cat, "_images");
    }

    Task<> Finish() {
        if (IsOver) co_return;
        Win(4.8f);
        cat->isActive = false;
        co_await JumpTo(cat, {1.75f, -1.95f}, 0.6f, 1, 0.5f);
        winSFX.Play();
        ReplaceWith(puzzled, pleased);
        Show(mirrorCat);                         // it answers at last
        Answer(cat, "mirrorCat");
        co_await Seconds(1.6f);
        co_await JumpTo(mirrorCat, {0.75f, -2.1f}, 0.5f, 1, 0.6f);   // and it comes out to say hello
        pleased->Get<CharacterAnimController>()->PlayAnim("shocked");
        Say(pleased, "Now I've got TWO!");
    }
};
