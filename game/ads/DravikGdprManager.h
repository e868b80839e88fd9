// What the player allows, and whether advertisements may begin.
#pragma once
#include "game/ads/AdNetwork.h"

namespace DravikGdprManager {
// Asks him if need be. The action runs once, as soon as he allows any advertisement; when nobody can tell whether he must be
// asked, his last answer holds, or else nothing may be chosen for him.
void Init(std::function<void()> initAdManager);
AdPrivacy Privacy();
extern Event<> OnPrivacyChanged;

void ShowPrivacyOptionsForm();                   // the phone's form, for who wants to change his answer
bool IsDoNotSell();
void SetDoNotSell(bool isDoNotSell);
}
