// What every level is made of. A level is a class here and a scene file of the same name beside it; see
// levels/README.md.
#pragma once
#include "engine/Engine.h"
#include "game/LevelTypes.h"
#include "puzzle/Tools.h"

class LevelBase : public Component {
public:
    std::string question;                    // from the scene file; {name} is filled by SetQuestionVariable
    bool IsOver = false;                     // a result was reported, or the scene is going away

    void Initialize(Text* questionLabel);    // the level manager hands over the label of the gameplay screen
    void OnDestroy() override;

protected:
    // Only the first call of either counts. The icon shows the result at that place when the delay has passed.
    void Win(float delay, Vec2 iconPosition = {});
    void Fail(float delay, Vec2 iconPosition = {});

    // Fills variables of a question before it is shown.
    virtual std::string FormatQuestion(const std::string& question) { return question; }
    void UpdateQuestion(const std::string& newQuestion = "");  // none: the level's own again

    // Later, unless the level is gone by then.
    RoutineHandle WaitAndDo(float seconds, std::function<void()> action) { return ::WaitAndDo(this, seconds, std::move(action)); }

    Text* questionText = nullptr;
};

class MainLevelBase : public LevelBase {};

// Names the level's class and the fields that its scene file fills.
#define LEVEL(Class, ...)                                                                                    \
public:                                                                                                      \
    void ReadFields(FieldReader& read) override { read(#__VA_ARGS__ __VA_OPT__(,) __VA_ARGS__); }            \
                                                                                                             \
private:                                                                                                     \
    static std::unique_ptr<Component> Make() { return std::make_unique<Class>(); }                          \
    inline static const bool s_isKnown = ComponentKind::Add(#Class, "", &Class::Make);
