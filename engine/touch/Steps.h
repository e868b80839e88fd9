// Plays a list of steps as a player would, with real touches. A step says what is done, and mostly where: a place is
// [x, y] in scene units or an object's name: the oldest one of that name that is shown and can be reached, for which the
// step waits up to 10 s. "cat/tail" is the tail of the cat. What is partly covered is touched where it can be seen.
//
//     - tap: cat
//     - drag: [sun, [2, 2]]              # the sun's middle goes there; more places in between make a way
//     - {drag: [sun, cloud], time: 2}    # in so many seconds instead of about half a second
//     - swipe: [[0, -1], [0, 1]]         # quick, and let go in motion
//     - hold: [button, 2.5]              # for so many seconds
//     - press: button                    # stays down while other fingers do the next steps, until:
//     - release
//     - fingers:                         # several lists of steps at once, each with a hand of its own
//         - [{hold: [left, 1]}]
//         - [{wait: 0.5}, {tap: right}]
//     - pinch: [balloon, 2]              # two fingers end twice as far apart as they began; 0.5: half as far
//     - shake                            # the phone, for half a second, or with `shake: 2` for longer
//     - tilt: 30                         # degrees to the right, or with -30 to the left; it stays so until `tilt: 0`
//     - phone: upside-down               # or left, right, upright: turned by the quarter; it stays so
//     - back                             # the back key
//     - wait: 1.5                        # seconds
#pragma once
#include "engine/Task.h"
#include "engine/touch/Input.h"

class StepPlayer {
public:
    explicit StepPlayer(const Node& steps);  // a wrong step throws a SceneError
    ~StepPlayer();
    StepPlayer(const StepPlayer&) = delete;

    static inline bool isResting = false;        // no hand moves

    // Call it before each Engine::Frame, until it says no. Throws a SceneError when a thing doesn't show up.
    bool Frame();

private:
    struct Place { Node said; Vec2 at; };        // at: when no name is said
    using Step = std::function<Task<>()>;
    using Hand = std::shared_ptr<std::vector<int>>;  // fingers that stay down

    std::vector<Step> ReadList(const Node& steps);
    Step Read(const Node& step, const Hand& hand);

    Task<> PlayAll();
    Task<> Play(std::vector<Step> steps);
    Task<> PlayTogether(std::vector<std::vector<Step>> lists);
    struct Found { SceneObject* object; Vec2 at; };  // no object when no name is said
    Task<Found> Find(Place place, bool isToTouch = true);
    Task<> Hold(Place place, float seconds, Vec2 slip = {});
    Task<> Press(Place place, Hand hand);
    Task<> Release(Hand hand);
    Task<> Drag(std::vector<Place> way, float seconds);
    Task<> Swipe(Place from, Place to, float seconds);
    Task<> Pinch(Place place, float factor);
    Task<> Glide(int finger, Vec2 from, Vec2 to, float seconds);
    int PutDown(Vec2 at);
    void Lift(int finger);

    std::vector<Step> _steps;
    std::vector<int> _down;
    std::optional<Task<>> _playing;
    std::exception_ptr _mistake;
};
