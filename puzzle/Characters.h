// Those who come again and again, with the clips that levels use most. Unless a scene file gives one a mood, its type says
// what it plays whenever it is shown.
#pragma once
#include "puzzle/Character.h"

// The order is free, as PlayInitial goes by name, but each value needs a case there.
ENUM(MirsaAnimationType, Waving, Tricky, Sad, Happy, Angry, Surprised, Scared, Tired, HappyIdle, Walk, IdleRandom, IdleLookingAtUsRandom)
class MirsaAnimController : public CharacterAnimController {
public:
    // Read afresh at each PlayInitial, so a change shows up the next time that runs, not at once.
    FIELD(MirsaAnimationType, _mirsaAnimType) = MirsaAnimationType::HappyIdle;
    void PlayWaving() { PlayAnim("mirsa_waving"); }
    void PlayTricky() { PlayAnim("mirsa_tricky"); }
    void PlaySad() { PlayAnim("mirsa_sad"); }
    void PlayHappy() { PlayAnim("mirsa_happy"); }
    void PlayAngry() { PlayAnim("mirsa_angry"); }
    void PlaySurprised() { PlayAnim("mirsa_surprised"); }
    void PlayScared() { PlayAnim("mirsa_scared"); }
    void PlayTired() { PlayAnim("mirsa_tired"); }
    void PlayHappyIdle() { PlayAnim("mirsa_happy_idle"); }
    void PlayWalk() { PlayAnim("mirsa_walk"); }
    // No type leads here: clapping has to be called for.
    void PlayClapping() { PlayAnim("mirsa_clapping"); }
    // Both clips take turns for ever, so this goes on until another clip is asked for. The same
    // holds for the next one.
    void PlayIdleRandom() { PlayRandomAnim({"mirsa_idle", "mirsa_idle_no_blink"}); }
    void PlayIdleLookingAtUsRandom() { PlayRandomAnim({"mirsa_looking_at_us", "mirsa_looking_at_us_no_blink"}); }
    // With no next clip named, it falls back afterwards to what is played on showing, so with the
    // type HappyIdle the happy clip is followed by the happy idle one.
    void PlayHappyOnce() { PlayAnimOnce("mirsa_happy"); }
    // In milliseconds, as the base class tells it; a wait that counts in seconds must divide it by
    // 1000.
    int PlayHappyAndGetLength() { return PlayAndGetLength("mirsa_happy"); }
    // The name goes on as it is: no "mirsa_" is put before it.
    void PlayStandardAnimOnce(const std::string& name) { PlayAnimOnce(name); }
    int PlayStandardAnimAndGetLength(const std::string& name) { return PlayAndGetLength(name); }

protected:
    void PlayInitial() override;
};

ENUM(TurvoAnimationType, Happy, Surprised)
class TarvoAnimController : public CharacterAnimController {
public:
    FIELD(TurvoAnimationType, _turvoAnimType) = TurvoAnimationType::Happy;
    // Without a row of its own, this name counts as its ending, "happy". The level number in it
    // ties it to no level.
    void PlayHappy() { PlayAnim("level_14_tarvo_happy"); }
    void PlaySurprised() { PlayAnim("level_14_tarvo_surprised"); }

protected:
    // Only Happy is tested, so a third type would play the surprised clip until it is told apart
    // here.
    void PlayInitial() override { _turvoAnimType == TurvoAnimationType::Happy ? PlayHappy() : PlaySurprised(); }
};

ENUM(DrZaradAnimationType, Happy, Worried)
class DrZaradAnimController : public CharacterAnimController {
public:
    FIELD(DrZaradAnimationType, _drZaradAnimType) = DrZaradAnimationType::Happy;
    void PlayHappy() { PlayAnim("level28_drzanth_happy"); }
    // This name holds no person. Without a row of its own it counts as "idle".
    void PlayWorried() { PlayAnim("level23_idle"); }
    void PlayHappyOnce() { PlayAnimOnce("level28_drzanth_happy"); }

protected:
    // Everything but Worried plays the happy clip, which is also the default of the field.
    void PlayInitial() override { _drZaradAnimType == DrZaradAnimationType::Worried ? PlayWorried() : PlayHappy(); }
};

ENUM(GrannyAnimationType, Happy, Surprised, Angry, Idle)
class GrannyAnimController : public CharacterAnimController {
public:
    // Happy is the default, so a granny who should merely stand there needs the type Idle in her
    // scene.
    FIELD(GrannyAnimationType, _grannyAnimType) = GrannyAnimationType::Happy;
    void PlayHappy() { PlayAnim("level40_granny_happy"); }
    void PlaySurprised() { PlayAnim("level14_granny_surprised"); }
    void PlayAngry() { PlayAnim("level14_granny_angry"); }
    void PlayIdle() { PlayAnim("level293_granny_idle"); }

protected:
    void PlayInitial() override;
};

// PlayInitial tests only for Happy, so Idle and None both start the idle clip.
ENUM(KessaAnimationType, Idle, Happy, None)
class KessaAnimController : public CharacterAnimController {
public:
    FIELD(KessaAnimationType, _kessaAnimType) = KessaAnimationType::Idle;
    void PlayIdle() { PlayAnim("level65_kessa_idle"); }
    void PlayHappy() { PlayAnim("level63_kessa_happy"); }
    // Afterwards comes the clip of the type again: idle for Idle, but happy once more for Happy.
    void PlayHappyOnce() { PlayAnimOnce("level63_kessa_happy"); }

protected:
    void PlayInitial() override { _kessaAnimType == KessaAnimationType::Happy ? PlayHappy() : PlayIdle(); }
};

ENUM(BrannoxAnimationType, Shocked, BrushingHair)
class BrannoxAnimController : public CharacterAnimController {
public:
    FIELD(BrannoxAnimationType, _brannoxAnimType) = BrannoxAnimationType::BrushingHair;
    void PlayShocked() { PlayAnim("level47_branox_shocked"); }
    void PlayBrushingHair() { PlayAnim("level47_branox_brushing_hair"); }

protected:
    // Tests for the type that is not the default, so whatever is not Shocked brushes its hair.
    void PlayInitial() override { _brannoxAnimType == BrannoxAnimationType::Shocked ? PlayShocked() : PlayBrushingHair(); }
};

// No type field here: there is one clip to start with, and another start needs a mood in the scene
// file.
class PelvaAnimController : public CharacterAnimController {
public:
    // The clip behind this ends in "happy", so without a row of its own it shows that mood and not
    // "idle".
    void PlayIdle() { PlayAnim("level206_pelva_happy"); }

protected:
    void PlayInitial() override { PlayIdle(); }
};

class YottoAnimController : public CharacterAnimController {
public:
    // PlayInitial is not overridden, so the base class starts plain "idle"; this longer name is
    // played only when somebody calls for it.
    void PlayIdle() { PlayAnim("level167_yitto_idle"); }
};

class ZaffiAnimController : public CharacterAnimController {
public:
    void PlayHappy() { PlayAnim("level147_zaffi_happy"); }

protected:
    void PlayInitial() override { PlayHappy(); }
};

// Creatures.

ENUM(AstroDogAnimationType, Idle, Surprised, WavingHand, Happy)
class AstroDogAnimController : public CharacterAnimController {
public:
    // Unlike most people above, the dog starts idle, so a scene has to ask for its other clips.
    FIELD(AstroDogAnimationType, _astroAnimType) = AstroDogAnimationType::Idle;
    void PlayIdle() { PlayAnim("level131_astrodog_idle"); }
    void PlaySurprised() { PlayAnim("level135_astrodog_surprised"); }
    void PlayWavingHand() { PlayAnim("level121_astrodog_waving_hand"); }
    void PlayHappy() { PlayAnim("level140_astrodog_happy"); }

protected:
    void PlayInitial() override;
};

class GorillaAnimController : public CharacterAnimController {
public:
    // As with Yotto, showing it plays the "idle" of the base class and not this name.
    void PlayIdle() { PlayAnim("level175_goril_idle"); }
};

ENUM(MartianAnimationType, Idle, Happy)
class MartianAnimController : public CharacterAnimController {
public:
    FIELD(MartianAnimationType, _martianAnimType) = MartianAnimationType::Idle;
    void PlayIdle() { PlayAnim("level135_martian_idle"); }
    void PlayHappy() { PlayAnim("level131_martian_happy"); }

protected:
    void PlayInitial() override { _martianAnimType == MartianAnimationType::Happy ? PlayHappy() : PlayIdle(); }
};

class RockAnimController : public CharacterAnimController {
public:
    // Sad is the only clip named here, and PlayInitial starts with it.
    void PlaySad() { PlayAnim("level172_rock_sad"); }

protected:
    void PlayInitial() override { PlaySad(); }
};

ENUM(SnakeAnimationType, Idle, Dance)
class SnakeAnimController : public CharacterAnimController {
public:
    FIELD(SnakeAnimationType, _snakeAnimType) = SnakeAnimationType::Idle;
    void PlayIdle() { PlayAnim("level50_snake_idle"); }
    void PlayDance() { PlayAnim("level50_snake_dance"); }

protected:
    // A new type would play the idle clip until it is tested for here.
    void PlayInitial() override { _snakeAnimType == SnakeAnimationType::Dance ? PlayDance() : PlayIdle(); }
};

ENUM(ButterflyAnimationType, Idle, Fly)
class ButterflyAnimController : public CharacterAnimController {
public:
    FIELD(ButterflyAnimationType, _butterflyAnimType) = ButterflyAnimationType::Idle;
    void PlayIdle() { PlayAnim("butterfly_idle"); }
    // The name ends in "flying", not in "fly" like the type, and it is the name that finds the
    // clip.
    void PlayFly() { PlayAnim("butterfly_flying"); }

protected:
    void PlayInitial() override { _butterflyAnimType == ButterflyAnimationType::Fly ? PlayFly() : PlayIdle(); }
};
