/*
 * Carries a level's question and its single result. The level manager hands over the label through
 * Initialize; End then announces OnOver at once and OnFinished after the delay.
 */
#include "game/Level.h"

Event<> LevelBase::OnOver;
Event<LevelFinishStatus, Vec2> LevelBase::OnFinished;

void LevelBase::ReadFields(FieldReader& read) { question = read.options["question"].Text(); }

void LevelBase::Initialize(Text* questionLabel) {
    questionText = questionLabel;
    UpdateQuestion();
    if (auto* tricky = TrickyPlaceSetter::Current) tricky->Initialize(questionLabel);
}

void LevelBase::UpdateQuestion(const std::string& newQuestion) {
    if (questionText) questionText->Set(newQuestion.empty() ? FormatQuestion(question) : newQuestion);
}

// Fills only the first place: "{n} of {n}" with n as 3 becomes "3 of {n}". A text without the mark
// comes back unchanged.
std::string LevelBase::Filled(std::string text, const std::string& name, const std::string& value) {
    std::string mark = "{" + name + "}";
    if (size_t at = text.find(mark); at != std::string::npos) text.replace(at, mark.size(), value);
    return text;
}

Task<> LevelBase::End(LevelFinishStatus status, float delay, Vec2 iconPosition) {
    // Whoever comes first decides; later calls, and those after OnDestroy, report nothing.
    if (std::exchange(IsOver, true)) co_return;
    // A step that waits in real time may end the level behind an open popup: the result waits until time goes on.
    if (Time::scale == 0) co_await Until([] { return Time::scale > 0; });
    OnOver();
    co_await Seconds(delay);
    OnFinished(status, iconPosition);
}

void LevelBase::OnDestroy() { IsOver = true; }
