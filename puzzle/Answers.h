// Everybody answers who is poked, or given something that he has no use for: with a face, a wobble and a voice. Nothing has
// to be said for it. A scene may say what somebody answers:
//
//     granny: {person: granny, answers: {poke: "Mind my back!", hat: "Too small!", drop: "No, thank you."}}
//
// `poke` is a tap, a name is a thing that is dropped on her (hats stands for hats1, hats2, …), and `drop` is everything else.
// An answer is what stands in her balloon, or {says: "Brr!", mood: cold, sound: shiver} with any of these; of a list she gives
// one after the other. `answers: no` is for who keeps quiet.
//
// `shake`, `tilt` and `pinch` are what is done to the phone, and with two fingers to her. Who has no words for it has some anyway.
//
// What is true only after something has happened stands under `later`, and holds from the level's call of AnswerLater on:
//
//     remote: {picture: remote-control, answers: {poke: "Stuck under Tarvo!", later: {poke: "Free!"}}}
//
// A level goes first: what it does itself when something is touched or brought is the answer, and nothing is added. So
// {cake: "Not yet!"} is heard only as long as the level has no use for the cake.
#pragma once
#include "puzzle/ToolBase.h"

struct Answer {
    std::string says, mood, sound;
};

class Answers : public Component {
public:
    void ReadFields(FieldReader& read) override;
    void Change();                               // to what stands under `later`; what isn't named there stays
    bool IsQuiet() const { return _isQuiet; }
    const Answer* To(const std::string& what);   // the next one; null when nothing is said about it
    bool Knows(const std::string& what) { return Find(what) != _rows.end(); }

private:
    bool _isQuiet = false;
    struct Row { std::vector<Answer> answers; size_t next = 0; };
    using Rows = std::map<std::string, Row>;
    Rows _rows, _later;
    void Read(const Node& said, Rows& rows);
    Rows::iterator Find(const std::string& what);
};

// The first of these that somebody has words for. Those of his mood go before the usual ones.
const Answer* AnswerOf(SceneObject* who, const std::vector<std::string>& whats);

// A balloon beside somebody for as long as it takes to read it. A touch closes it. What changes is named, so that the sentence can be
// translated as a whole: Say(sphinx, "{count} of them are wrong!", {{"count", "3"}}).
using WordsFor = std::map<std::string, std::string>;
void Say(Thing who, const std::string& words, const WordsFor& variables = {});

// What a finger would do there, by itself.
Task<> DragByItself(Vec2 from, Vec2 to);

// Sits on the root of a level and sees to it that nobody is ignored.
class Answering : public Component {
public:
    void OnStart() override;
    void OnFrame() override;
    void Say(SceneObject* who, const std::string& words, const WordsFor& variables);
    double ReadAt() const { return _readAt; }    // when whoever reads fast knows what was said last
    // A finger let go of it there, and the level had no use for it.
    static void Dropped(SceneObject& thing, const Rect& where);

private:
    struct Poke { int finger; Vec2 at; double since; SceneObject* who; bool isPulled; };
    std::vector<Poke> _pokes;
    static constexpr int NO_FINGER = -1;
    int _free = NO_FINGER;                       // it began on nothing that can be moved
    std::optional<Vec2> _wipedAt;                // and was over a thing since
    void HearPokes();
    bool TakeAlong(const Touch& touch);
    bool BringTapped(const SceneObject& who, Vec2 at);
    SceneObject* _tapped = nullptr;              // it has a place, and the next tap may say which
    Vec2 _grip;                                  // from its middle to the finger
    void HearPinches();
    void FeelThePhone();
    void Feel(const char* what, double since);
    struct { SceneObject* who = nullptr; float distance = 0; double since = 0; } _pinch;
    const char* _felt = nullptr;                 // shake or tilt, as long as the level may still say something itself
    double _feltSince = 0, _feltAt = -10;
    float _tilted = 0;                           // for so many seconds
    SceneObject* _balloon = nullptr;
    double _saidAt = -10, _saidUntil = 0, _readAt = 0;
};
