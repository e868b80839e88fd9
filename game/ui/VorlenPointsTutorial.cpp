/*
 * Leads the player through two steps with one popup. Init shows one of the two buttons at a given
 * place, with a pulsing hand beside it. The first button opens the current prize, whose callback
 * calls Init again for the album's button, and the second goes to the collections.
 */
#include "game/ui/VorlenPointsTutorial.h"

#include "game/ui/CollectionDetailsPopup.h"
#include "game/ui/CollectionsLayout.h"

void VorlenPointsTutorial::OnCreate() {
    PopupBase::OnCreate();
    button1->onClick += [this] { TakePrize(); };
    button2->onClick += [this] { OpenAlbum(); };
}

void VorlenPointsTutorial::Init(int buttonNo, Vec2 position, Vec2 handOffset) {
    auto* button = buttonNo == 1 ? button1 : button2;
    button1->object->SetShown(button == button1);
    button2->object->SetShown(button == button2);
    button->object->SetWorldAt(position);
    tutorialHand->SetWorldAt(position);
    tutorialHand->at += handOffset;
    tutorialHand->turn = handOffset.y > 0 ? 180 : 0;  // from above it points down
    // A pulse that was stopped midway leaves the hand somewhere between 0.9 and 1, so each start
    // sets the size anew.
    tutorialHand->scale = {1, 1};
    _handTween = ScaleTo(tutorialHand, 0.9f, 0.8f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo).SetRealTime();
    ShowAsync();
}

Task<> VorlenPointsTutorial::TakePrize() {
    co_await CollectionDetailsPopup::InitializeAndShowAsync(VorlenPointsManager::CurrentPrizeData(), true,
                                                            [this] { Init(2, collectionsButton->WorldAt(), {0, 120}); });
    Close();
}

Task<> VorlenPointsTutorial::OpenAlbum() {
    co_await CollectionsLayout::InitializeAndNavigateAsync();
    Close();
}
