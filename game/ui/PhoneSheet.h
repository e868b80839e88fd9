// What a phone asks by itself, over any game. There is none of that on a desktop, so this sheet stands for it.
//
//     if (co_await PhoneSheet::AskAsync("bell", "Allow Bulbs to send you notifications?", "ALLOW", "DON'T ALLOW")) …
#pragma once
#include "game/ui/Screens.h"

class PhoneSheet : public ScreenPart {
    FIELD(Icon*, picture);
    FIELD(Label*, words);
    FIELD(Button*, yesButton, noButton);
public:
    // Whether the player said yes; the back key says no.
    static Task<bool> AskAsync(std::string icon, std::string question, std::string yes, std::string no);
    void OnAdded() override;
    void OnCreate() override;
    void OnBack() override { Answer(false); }

private:
    void Answer(bool isYes);
    std::shared_ptr<std::optional<bool>> _answer = std::make_shared<std::optional<bool>>();
};
