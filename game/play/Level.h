// What every level is made of. A level is a class and a scene file of the same name beside it; levels/README.md tells how
// to make one.
#pragma once
#include "engine/Engine.h"
#include "game/play/LevelTypes.h"
#include "puzzle/Tools.h"

class LevelBase : public Component {
public:
    std::string question;                    // as the scene file says it
    bool IsOver = false;                     // a result was reported, or the scene is going away

    virtual void Initialize(Text* questionLabel);  // shows the question in the label of the gameplay screen
    void ReadFields(FieldReader& read) override;
    void OnAdded() override { GetOrAdd<Answering>(); }
    void OnDestroy() override;

    static Event<LevelFinishStatus, Vec2> OnFinished;  // how the running level ended, and where the icon of it goes

protected:
    // Only the first call of either counts.
    void Win(float delay, Vec2 iconPosition = {}) { End(LevelFinishStatus::Success, delay, iconPosition); }
    void Fail(float delay, Vec2 iconPosition = {}) { End(LevelFinishStatus::Fail, delay, iconPosition); }

    // Fills variables of a question before it is shown: return Filled(question, "count", 5).
    virtual std::string FormatQuestion(const std::string& text) { return text; }
    void UpdateQuestion(const std::string& newQuestion = "");  // none: the level's own again
    static std::string Filled(std::string text, const std::string& name, const std::string& value);
    static std::string Filled(std::string text, const std::string& name, int value) { return Filled(std::move(text), name, std::to_string(value)); }

    // Somebody says what the scene has under `answers` for a thing, or for a poke.
    static void Answer(Thing who, const std::string& what);
    static void AnswerLater(Thing who);      // something has changed: what stands under `later` there holds from now on

    // Later, unless the level is gone by then.
    RoutineHandle WaitAndDo(float seconds, std::function<void()> action) { return ::WaitAndDo(this, seconds, std::move(action)); }

    Text* questionText = nullptr;

private:
    Task<> End(LevelFinishStatus status, float delay, Vec2 iconPosition);
};

class MainLevelBase : public LevelBase {};   // what every level derives from, main, daily or master

Scene* LoadLevel(const std::string& id);     // throws when anything of it is missing, its words included
