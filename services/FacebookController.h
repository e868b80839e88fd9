// Tells the social network that the game was opened. One of them stands in the game's scene.
#pragma once
#include "engine/Event.h"
#include "engine/Singletons.h"

class FacebookController : public SingletonBehaviour<FacebookController> {
public:
    static Event<> OnFacebookInitialized;
    void OnStart() override;
};
