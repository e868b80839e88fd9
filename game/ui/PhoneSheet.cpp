#include "game/ui/PhoneSheet.h"

COMPONENT(PhoneSheet)

void PhoneSheet::OnAdded() { object->GetOrAdd<Canvas>(); }

void PhoneSheet::OnCreate() {
    yesButton->onClick += [this] { Answer(true); };
    noButton->onClick += [this] { Answer(false); };
}

void PhoneSheet::Answer(bool isYes) {
    *_answer = isYes;
    UnloadScene(object->scene);
}

Task<bool> PhoneSheet::AskAsync(std::string icon, std::string question, std::string yes, std::string no) {
    Scene* scene = LoadScene("game/ui/PhoneSheet.yaml");
    auto* sheet = scene->root->Get<PhoneSheet>();
    sheet->picture->Become(icon);
    sheet->words->Set(question);
    sheet->yesButton->Get<Label>()->Set(yes);
    sheet->noButton->Get<Label>()->Set(no);
    auto answer = sheet->_answer;
    Engine::OpenSheet(scene);
    co_await Until([answer] { return answer->has_value(); });
    co_return **answer;
}
