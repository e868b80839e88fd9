/*
 * Grows and brightens the icon for one second, then fades it out in another.
 */
#include "game/home/SplashLayout.h"

COMPONENT(SplashLayout)

void SplashLayout::OnShown() {
    ScaleTo(gameIcon, 1.1f, 1).SetEase(Ease::Linear).SetRealTime();
    FadeTo(gameIcon, 0.2f, 1).From().SetEase(Ease::OutSine).SetRealTime();
    FadeTo(gameIcon, 0, 1).SetDelay(1).SetEase(Ease::Linear).SetRealTime();
}
