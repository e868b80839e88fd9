/*
 * Points a hand at one of two buttons, first for taking the current prize, then for the album.
 * Init picks the button, stores where it belongs and shows the popup. The claim callback that
 * TakePrize hands to the details popup calls Init again for the second button, whose tap opens the
 * album.
 */
#include "game/stickers/VorlenPointsTutorial.h"

#include "game/stickers/CollectionDetailsPopup.h"
#include "game/stickers/CollectionsLayout.h"

COMPONENT(VorlenPointsTutorial)

void VorlenPointsTutorial::OnCreate() {
    PopupBase::OnCreate();
    button1->onClick += [this] { TakePrize(); };
    button2->onClick += [this] { OpenAlbum(); };
}

void VorlenPointsTutorial::Init(int buttonNo, std::function<Vec2()> position, Vec2 handOffset) {
    button1->object->SetShown(buttonNo == 1);
    button2->object->SetShown(buttonNo != 1);
    // Kept as a function, as Place asks it again after each frame and so follows a target that
    // moves.
    _position = std::move(position);
    _handOffset = handOffset;
    // Placed before the popup is shown, or it could appear at its old place first.
    Place();
    tutorialHand->turn = handOffset.y > 0 ? 180 : 0;  // from above it points down
    tutorialHand->scale = {1, 1};
    _handTween = ScaleTo(tutorialHand, 0.9f, 0.8f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo).SetRealTime();
    ShowAsync();
}

void VorlenPointsTutorial::Place() {
    for (Thing thing : {Thing(button1), Thing(button2), Thing(tutorialHand)}) thing->SetWorldAt(_position());
    // Added to the position just set above, so the offset doesn't pile up from frame to frame.
    tutorialHand->at += _handOffset;
}

Task<> VorlenPointsTutorial::TakePrize() {
    co_await CollectionDetailsPopup::InitializeAndShowAsync(VorlenPointsManager::CurrentPrizeData(), true,
                                                            [this] { Init(2, [this] { return collectionsButton->WorldAt(); }, {0, 120}); });
    Close();
}

Task<> VorlenPointsTutorial::OpenAlbum() {
    co_await CollectionsLayout::InitializeAndNavigateAsync();
    Close();
}
