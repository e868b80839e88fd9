// An event that others listen to: event += handler; event.Raise(…).
#pragma once
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/Log.h"
#include "engine/Task.h"

template <class... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;
    using Id = std::shared_ptr<void>;  // names one subscription; give it to -= to end it

    // Who listened to a copy would never hear anything.
    Event() = default;
    Event(Event&&) = default;
    Event& operator=(Event&&) = default;

    Id operator+=(Handler handler) { return Add(std::move(handler), false); }
    Id AddOnce(Handler handler) { return Add(std::move(handler), true); }

    void operator-=(const Id& id) {
        for (auto& entry : _entries)
            if (entry == id) entry->isOver = true;
        std::erase_if(_entries, [](auto& entry) { return entry->isOver; });
    }

    void Clear() {
        for (auto& entry : _entries) entry->isOver = true;
        _entries.clear();
    }

    bool IsEmpty() const { return _entries.empty(); }

    // Handlers may add and remove handlers, or end the event's owner; who was removed meanwhile is not called.
    void Raise(Args... args) const {
        auto entries = _entries;
        for (auto& entry : entries) {
            if (entry->isOver) continue;
            if (entry->once) entry->isOver = true;
            Calling calling(entry);
            entry->handler(args...);
        }
    }
    void operator()(Args... args) const { Raise(args...); }

private:
    struct Entry {
        Handler handler;
        bool once, isOver = false;
    };
    Id Add(Handler handler, bool once) {
        std::erase_if(_entries, [](auto& entry) { return entry->isOver; });
        _entries.push_back(std::make_shared<Entry>(Entry{std::move(handler), once}));
        return _entries.back();
    }
    std::vector<std::shared_ptr<Entry>> _entries;
};

// Something that comes once, like the first answer of a server. Who starts to listen later is called at once, and a
// handler that fails keeps nobody else from hearing it.
class Moment {
public:
    bool HasCome() const { return _hasCome; }
    Event<>::Id operator+=(Event<>::Handler handler) {
        auto careful = [handler = Callback(std::move(handler))] {
            try {
                handler();
            } catch (const std::exception& e) {
                Log::Error("a listener failed: ", e.what());
            }
        };
        if (!_hasCome) return _event += careful;
        careful();
        return nullptr;
    }
    void operator-=(const Event<>::Id& id) { _event -= id; }
    void Come() {
        if (!std::exchange(_hasCome, true)) _event.Raise();
    }
    void Forget() { _hasCome = false; }

private:
    Event<> _event;
    bool _hasCome = false;
};
