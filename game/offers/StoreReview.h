// A review for the store, asked for over the game as a phone does it: first the store gets ready, then it asks the player.
// Reviews stay in the player's folder, since there is no store here that takes them.
#pragma once
#include "engine/Fields.h"
#include "engine/Task.h"

namespace StoreReview {
ENUM(ReviewError, NoError, NetworkError, InternalError)
Task<ReviewError> RequestReviewFlow();
Task<ReviewError> LaunchReviewFlow(int stars);
void OpenStorePage();
}
