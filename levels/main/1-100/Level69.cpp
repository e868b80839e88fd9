// A house is drawn in one stroke, each line once. Only who begins at the bottom gets through. Then the rain moves in, and the dog
// stays dry outside.
#include "game/play/Level.h"

class Level69 : public MainLevelBase {
    struct Connection {
        FIELD(int, point1, point2);
        FIELD(Line*, line);
        bool isUsed = false;
    };
    FIELD(Line*, _lineRenderer);
    FIELD(std::vector<SceneObject*>, _circleFull);
    FIELD(std::vector<Connection>, _connections);
    FIELD(std::vector<Toucher*>, _touchers);
    FIELD(Color, _normalColor, _selectedLineColor);
    FIELD(SceneObject*, wetDog, dryDog, cloud, kennel, drawing, sun, shades);
    FIELD(SoundGroup, connectSFX);

    bool _drawing = false, _isFromRoof = false, _wasTapped = false;
    int _lastPoint = -1, _linesBefore = 0;       // of the stroke before

    void OnCreate() override {
        cloud->Get<Dragger>()->onDragEnded += [this] {
            if (!IsOver && cloud->WorldAt().x < 1.2f) Say(cloud, "No roof, no rain inside. Draw it first!");
            else if (!IsOver && cloud->WorldAt().y > 0) Answer(cloud, "poke");
        };
        for (int i = 0; i < int(_touchers.size()); ++i) {
            _touchers[size_t(i)]->onPress += [this, i] { OnCirclePress(i); };
            _touchers[size_t(i)]->onEnter += [this, i] { OnCircleEnter(i); };
        }
    }

    void Reach(int i) {
        Show(_circleFull[size_t(i)]);
        _lastPoint = i;
        Vec2 at = _circleFull[size_t(i)]->WorldAt();
        _lineRenderer->line = {at, at};
        connectSFX.Play();
    }

    void OnCirclePress(int i) {
        _drawing = true;
        _isFromRoof = i > 1;                     // the first two are at the bottom
        Reach(i);
    }

    void OnCircleEnter(int i) {
        bool isLed = std::ranges::any_of(Input::Touches(), [](auto& touch) { return touch.phase == TouchPhase::Moved; });
        if (!_drawing && !IsOver && isLed && !cloud->Get<Dragger>()->IsDragging) return OnCirclePress(i);  // begun beside it
        Connection* connection = _drawing && _lastPoint != -1 ? IsConnected(i, _lastPoint) : nullptr;
        if (!connection || connection->isUsed) return;
        connection->isUsed = true;
        connection->line->color = _selectedLineColor;
        Reach(i);
        CheckSuccess();
    }

    Connection* IsConnected(int a, int b) {
        for (Connection& one : _connections)
            if ((one.point1 == a && one.point2 == b) || (one.point1 == b && one.point2 == a)) return &one;
        return nullptr;
    }

    void CheckSuccess() {
        for (Connection& one : _connections)
            if (!one.isUsed) return;
        StopDrawing();
        MoveIn();
        Win(4.2f);
    }

    Task<> MoveIn() {
        ReplaceWith(drawing, kennel);
        Juice::Bounce(kennel);
        co_await MoveTo(cloud, kennel->Part(0)->WorldAt(), 0.8f).SetEase(Ease::InOutSine);
        ReplaceWith(wetDog, dryDog);
        Say(cloud, "For me? How kind!");
        co_await Seconds(1.3f);
        Show(sun);                               // that's what he wanted the house for
        Show(shades);
        Juice::Bounce(dryDog);
        Say(dryDog, "At last! Out of my sun!");
    }

    void StopDrawing() {
        _drawing = false;
        _lineRenderer->line.clear();
    }

    void OnFrame() override {
        if (IsOver || !_drawing) return;
        if (Input::IsDown()) {
            _lineRenderer->line[1] = Input::At();
            return;
        }
        StopDrawing();
        int lines = int(std::count_if(_connections.begin(), _connections.end(), [](const Connection& one) { return one.isUsed; }));
        bool isAddedLater = lines < 3 && _linesBefore > 4;
        if (lines) Say(wetDog, isAddedLater ? "All in one stroke!" : _isFromRoof ? "Who starts with the roof?" : "It rains in!");
        else if (std::exchange(_wasTapped, true)) Say(wetDog, "All in one stroke!");
        _linesBefore = lines;
        for (Connection& one : _connections) {
            one.isUsed = false;
            one.line->color = _normalColor;
        }
        HideAll(_circleFull);
    }
};
