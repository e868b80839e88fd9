// What a phone asks by itself, over any game. There is none of that on a desktop, so this sheet stands for it.
//
//     if (co_await PhoneSheet::AskAsync("bell", "Allow Bulbs to send you notifications?", "ALLOW", "DON'T ALLOW")) …
#pragma once
#include "game/ui/Screens.h"

class PhoneSheet : public Component {
public:
    // Whether the player said yes; the back key says no.
    static Task<bool> AskAsync(std::string icon, std::string question, std::string yes, std::string no);
    // The same with a sheet of another look: gives the name of the button that was pressed, and nothing for the back key.
    static Task<std::string> OpenAsync(Scene* scene);
    void OnAdded() override;
    void OnBack() override { Answer(""); }

private:
    void Answer(const std::string& button);
    std::shared_ptr<std::optional<std::string>> _answer = std::make_shared<std::optional<std::string>>();
};
