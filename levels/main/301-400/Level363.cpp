// Something stinks. Perfume on top makes it worse; a draught helps once the cause is in the bin, or out of the room.
#include "game/play/Level.h"

// Winning takes three things at once: the bag gone, the door open and the window open. The
// pictures of the open door and window hold their state, _isBagGone that of the bag, and a change
// to any of them ends in Check(), directly or through Toggle(). Against this runs the perfume,
// whose third cloud makes him faint. Both endings share the flag over, so whichever comes first
// shuts out the other.
class Level363 : public MainLevelBase {
    FIELD(YottoAnimController*, _yotto);
    FIELD(TriggerEmitter*, _bin);
    FIELD(Dragger*, bag);
    FIELD(std::vector<SceneObject*>, _binBag, _goodSmellClouds, _badSmellClouds, socks);
    FIELD(Toucher*, _roomParfume, _door, _window);
    FIELD(SceneObject*, _goodSmell, _doorOpen, _windowOpen, _airlines);
    FIELD(SoundGroup, _disgustedSFX, _openSFX, _dolapSFX, _trashSFX, _ghostSFX, _hopSFX);

    double _sTime = 0;
    int _cloudIndex = 0;
    bool over = false, _isBagGone = false;

    void OnStart() override {
        _yotto->PlayStandardAnim("level262_yitto_nauseous");
        _disgustedSFX.Play();
        _door->onPress += [this] { Toggle(_doorOpen, _dolapSFX); };
        _window->onPress += [this] { Toggle(_windowOpen, _openSFX); };
        _bin->OnEnter("Object", [this] {
            _isBagGone = true;
            Hide(bag);
            ReplaceWith(_binBag[0], _binBag[1]);
            _trashSFX.Play();
            Check();
        });
        _bin->Get<Dragger>()->onDragEnded += [this] {    // whoever carries it out opens the way for the air
            // Carrying the bin about means something only with the bag inside.
            if (over || !_binBag[1]->IsShown()) return;
            SceneObject* leaf = WayOutAt(_bin->object->WorldAt());
            if (!leaf) return;
            // With the bag in the bin, door and window both open would have been the win already.
            // So if this one is open, the other is closed.
            if (leaf->IsShownItself()) Say(_yotto, "Air! But it doesn't move. No draught!");
            else Toggle(leaf, leaf == _doorOpen ? _dolapSFX : _openSFX);
        };
        bag->onDragEnded += [this] {             // out with it is as good. They'll be back by the window
            SceneObject* leaf = WayOutAt(bag->object->WorldAt());
            Vec2 way = bag->object->WorldAt() - _bin->object->WorldAt();
            // Less than 0.7 to the side and more than 0.9 higher, the bag is moved into the bin,
            // and the bin's own trigger does the rest.
            if (!leaf && std::abs(way.x) < 0.7f && way.y > 0.9f) MoveTo(bag, _bin->object->WorldAt(), 0.3f);  // let go above it
            if (over || !leaf || _isBagGone) return;
            // Has to be set before Check() or Toggle() below, since the win depends on it.
            _isBagGone = true;
            bag->isActive = false;
            _hopSFX.Play();
            ScaleTo(bag, 0, 0.4f).OnComplete([this] { Hide(bag); });
            for (SceneObject* sock : socks) sock->SetWorldAt(_window->object->WorldAt());
            // Toggle() would shut a way that is open already, so in that case Check() is called
            // alone.
            if (leaf->IsShownItself()) Check();
            else Toggle(leaf, leaf == _doorOpen ? _dolapSFX : _openSFX);
        };
        _roomParfume->onPress += [this] {
            Show(_goodSmell);
            _sTime = Time::now;
        };
        _roomParfume->onRelease += [this] {
            Hide(_goodSmell);
            if (!over) Say(_yotto, "Now it smells of roses AND socks!");
        };
    }

    // A full second of spraying gives one cloud. Letting go keeps _cloudIndex but loses the second
    // that was begun: 1.5 seconds and later 2.5 more make 1 + 2 = 3 clouds, and he faints.
    void OnFrame() override {
        if (over || !_goodSmell->IsShown() || Time::now - _sTime < 1) return;
        _sTime = Time::now;
        Show(_goodSmellClouds[_cloudIndex]);
        if (++_cloudIndex == 3) Faint();
    }

    Task<> Faint() {
        // Set at once, so that OnFrame() doesn't reach for a fourth cloud and a draught comes too
        // late.
        over = true;
        int length = _yotto->PlayAnimAndGetLength("level262_yitto_faints");
        // The length is in milliseconds: 2050 would mean a wait of 2 seconds, with the animator
        // switched off 50 ms before the end.
        co_await Seconds((length - 50) / 1000.0);
        _yotto->DisableAnimator();
        Fail(0.5f);
    }

    // The door is asked first, so x = 2.6 means the door at any height. nullptr means that this
    // place is no way out.
    SceneObject* WayOutAt(Vec2 place) const {
        if (place.x > 2.5f || Distance(place, _door->object->WorldAt()) < 1.3f) return _doorOpen;  // it's at the edge
        return Distance(place, _window->object->WorldAt()) < 1.3f ? _windowOpen : nullptr;
    }

    void Toggle(SceneObject* leaf, SoundGroup& sound) {
        leaf->SetShown(!leaf->IsShownItself());
        sound.Play();
        Check();
    }

    void Check() {
        if (over) return;                    // he is fainting already
        bool isDraughty = _doorOpen->IsShown() && _windowOpen->IsShown();
        // Comes before the question about the bag, so the draught is seen even while the bag is
        // there, and ends when one side is closed again.
        _airlines->SetShown(isDraughty);
        if (!isDraughty || !_isBagGone) {
            if (isDraughty) Say(_yotto, "Fresh air! But the smell keeps coming!");
            else if (_isBagGone) Say(_yotto, "Better! Now it has to get out of here.");
            else if (_doorOpen->IsShown() || _windowOpen->IsShown()) Say(_yotto, "Air! But it doesn't move. No draught!");
            return;
        }
        // Blow() takes its time. This keeps it from being started twice, and him from fainting in
        // the middle of it.
        over = true;
        _door->isActive = _window->isActive = false;
        for (auto* cloud : _badSmellClouds) cloud->Get<Dragger>()->isActive = false;
        Blow();
    }

    // The clouds leave one after another, 0.6 seconds for each, and Win() waits for the last.
    Task<> Blow() {
        for (auto* cloud : _badSmellClouds) {
            _ghostSFX.Play();
            MoveBy(cloud, {-0.5f, 0}, 0.6f).SetEase(Ease::Linear);
            FadeTreeTo(cloud, 0, 0.6f).SetEase(Ease::Linear);
            co_await Seconds(0.6);
            Hide(cloud);
        }
        _yotto->PlayStandardAnim("level262_yitto_happy");
        Win(2.5f);
        for (SceneObject* sock : socks) {        // too cold in here for them
            Show(sock);
            _hopSFX.Play();
            // The next sock starts after 0.35 seconds while this one hops for 1.8, so their hops
            // overlap. A second one is hidden at about 2.15, within the 2.5 given to Win().
            JumpTo(sock, {1.8f, -1.9f}, 0.45f, 5, 1.8f).OnComplete([sock] { Hide(sock); });
            co_await Seconds(0.35f);
        }
        Say(_yotto, "And don't come back unwashed!");
    }
};
