/*
 * Types, results and ratings of levels; LevelType values also index tables elsewhere.
 */
#pragma once
#include "engine/Fields.h"

ENUM(LevelType, Main = 0, Daily = 1, Master = 2)
ENUM(LevelFinishStatus, Success = 0, Fail = 1, Skip = 2)
ENUM(LikeStatus, None = 0, Like = 1, Dislike = 2)
