// The form in which a phone asks what advertisements may know of the player, where the law wants that. A desktop has none, so
// this one stands for it. What was answered holds until the player changes it.
#pragma once
#include "game/ads/AdNetwork.h"

// What the player allows.
ENUM(AdConsent, Unknown, Nothing, Plain, Personal)

namespace ConsentForm {
Task<bool> UpdateAsync();                        // finds out whether he has to be asked; false: nobody knows
bool IsRequired();                               // and he hasn't answered yet
AdConsent Answer();
Task<> ShowAsync();                              // who leaves it with the back key leaves everything as it was
}
