// All tools that levels are made of.
#pragma once
