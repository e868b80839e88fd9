/*
 * Shows a loaded scene as a question and turns a press into the result of a coroutine. OpenAsync
 * hooks the scene's buttons to Answer, opens the sheet and waits; Answer stores the button's name
 * and unloads the scene. AskAsync fills in the words and compares that name with "yesButton".
 */
#include "game/ui/PhoneSheet.h"

COMPONENT(PhoneSheet)

void PhoneSheet::OnAdded() { object->GetOrAdd<Canvas>(); }

void PhoneSheet::Answer(const std::string& button) {
    *_answer = button;
    UnloadScene(object->scene);
}

Task<std::string> PhoneSheet::OpenAsync(Scene* scene) {
    auto* sheet = scene->root->GetOrAdd<PhoneSheet>();
    for (auto* button : scene->root->GetInParts<Button>())
        button->onClick += [=] { sheet->Answer(button->object->name); };
    // Answer unloads the scene, so the wait keeps its own share of the result and no longer needs
    // the sheet.
    auto answer = sheet->_answer;
    Engine::OpenSheet(scene);
    co_await Until([answer] { return answer->has_value(); });
    co_return **answer;
}

Task<bool> PhoneSheet::AskAsync(std::string icon, std::string question, std::string yes, std::string no) {
    Scene* scene = LoadScene("game/ui/PhoneSheet.yaml");
    scene->Find("picture")->Get<Icon>()->Become(icon);
    for (auto& [name, words] : {std::pair("words", question), {"yesButton", yes}, {"noButton", no}}) scene->Find(name)->Get<Label>()->Set(words);
    co_return co_await OpenAsync(scene) == "yesButton";
}
