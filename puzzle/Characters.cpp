/*
 * Picks the first clip for the three controllers that have four or more to choose from; the others
 * choose in the header. Each PlayInitial overrides the hook of CharacterAnimController, reads the
 * type field of its own class and calls the Play method that belongs to it. That method hands a
 * clip name to the base class, which does the playing. So the field decides only how somebody
 * starts, and a level can call another Play method at any time.
 */
#include "puzzle/Characters.h"

COMPONENT(MirsaAnimController)
COMPONENT(TarvoAnimController)
COMPONENT(DrZaradAnimController)
COMPONENT(GrannyAnimController)
COMPONENT(KessaAnimController)
COMPONENT(BrannoxAnimController)
COMPONENT(PelvaAnimController)
COMPONENT(YottoAnimController)
COMPONENT(ZaffiAnimController)
COMPONENT(AstroDogAnimController)
COMPONENT(GorillaAnimController)
COMPONENT(MartianAnimController)
COMPONENT(RockAnimController)
COMPONENT(SnakeAnimController)
COMPONENT(ButterflyAnimController)

void MirsaAnimController::PlayInitial() {
    // There is no default, so a type added to the enum starts no clip until it has a case here.
    // The last two cases start an endless chain of clips instead of one.
    switch (_mirsaAnimType) {
        case MirsaAnimationType::Waving: return PlayWaving();
        case MirsaAnimationType::Tricky: return PlayTricky();
        case MirsaAnimationType::Sad: return PlaySad();
        case MirsaAnimationType::Happy: return PlayHappy();
        case MirsaAnimationType::Angry: return PlayAngry();
        case MirsaAnimationType::Surprised: return PlaySurprised();
        case MirsaAnimationType::Scared: return PlayScared();
        case MirsaAnimationType::Tired: return PlayTired();
        case MirsaAnimationType::HappyIdle: return PlayHappyIdle();
        case MirsaAnimationType::Walk: return PlayWalk();
        case MirsaAnimationType::IdleRandom: return PlayIdleRandom();
        case MirsaAnimationType::IdleLookingAtUsRandom: return PlayIdleLookingAtUsRandom();
    }
}

void GrannyAnimController::PlayInitial() {
    switch (_grannyAnimType) {
        case GrannyAnimationType::Happy: return PlayHappy();
        case GrannyAnimationType::Surprised: return PlaySurprised();
        case GrannyAnimationType::Angry: return PlayAngry();
        case GrannyAnimationType::Idle: return PlayIdle();
    }
}

void AstroDogAnimController::PlayInitial() {
    switch (_astroAnimType) {
        case AstroDogAnimationType::Idle: return PlayIdle();
        case AstroDogAnimationType::Surprised: return PlaySurprised();
        case AstroDogAnimationType::WavingHand: return PlayWavingHand();
        case AstroDogAnimationType::Happy: return PlayHappy();
    }
}
