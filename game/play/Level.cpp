#include "game/play/Level.h"

#include "game/play/HintsTab.h"
#include "game/play/LevelFile.h"
#include "game/play/LevelManager.h"
#include "game/play/LevelTexts.h"
#include "game/settings/LocalizationHelper.h"

Event<LevelFinishStatus, Vec2> LevelBase::OnFinished;

Scene* LoadLevel(const std::string& id) {
    std::string path = LevelFile::PathOf(id);
    auto hints = LevelFile::Load(id).hints;
    Scene* scene = LoadScene(path);
    auto fail = [&](const std::string& message) {
        UnloadScene(scene);
        throw SceneError(path + ": " + message);
    };
    if (!scene->root->Get<LevelBase>()) fail("there is no class " + scene->name);
    if (std::count(hints.begin(), hints.end(), "<image>") && !HintImageHelper::Instance())
        fail("hints that are pictures need a HintImageHelper in the scene");
    return scene;
}

void LevelBase::ReadFields(FieldReader& read) {
    question = read.options["question"].Text();
    Component::ReadFields(read);
}

void LevelBase::Initialize(Text* questionLabel) {
    questionText = questionLabel;
    question = LocalizationHelper::GetQuestion(LevelManager::CurrentLevelID, question);
    UpdateQuestion();
    if (auto* tricky = TrickyPlaceSetter::Current) tricky->Initialize(questionLabel);
}

void LevelBase::UpdateQuestion(const std::string& newQuestion) {
    if (!questionText) return;
    if (newQuestion.empty()) questionText->Set(FormatQuestion(question));
    else questionText->SetTranslated(LocalizationHelper::Translated(newQuestion, object->scene->name));
}

std::string LevelBase::Filled(std::string text, const std::string& name, const std::string& value) {
    std::string mark = "{" + name + "}";
    if (size_t at = text.find(mark); at != std::string::npos) text.replace(at, mark.size(), value);
    return text;
}

void LevelBase::Answer(Thing who, const std::string& what) {
    if (auto* answer = AnswerOf(who, {what})) Say(who, answer->says);
}

void LevelBase::AnswerLater(Thing who) {
    if (auto* answers = who->Get<Answers>()) answers->Change();
    else Log::Error("AnswerLater: ", who->name, " has no `answers` of its own");
}

Task<> LevelBase::End(LevelFinishStatus status, float delay, Vec2 iconPosition) {
    if (std::exchange(IsOver, true)) co_return;
    // A step that waits in real time may end the level behind an open popup. That closes, as the player would close it, and
    // the result waits until time goes on.
    if (auto* popup = UIManager::ActivePopup()) popup->OnBackButtonSignalReceived();
    co_await Until([] { return Time::scale > 0; });
    UIManager::SetDisablerOverlay(true);
    co_await Seconds(delay);
    double read = Get<Answering>()->ReadAt();    // the last word is the best one
    co_await Until([read] { return Time::scale > 0 && Time::now >= read; });
    OnFinished(status, iconPosition);
}

void LevelBase::OnDestroy() {
    IsOver = true;
    UIManager::SetDisablerOverlay(false);
}
