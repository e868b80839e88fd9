// What the game remembers from one run to the next: numbers and texts by key, in one file of the player's.
//
//     Store::Set("dravik.vtLegacy.bulbCount", 75);
//     Store::Set("dravik.vtLegacy.lampBought", 1);
//     Store::Save();                      // one write: after a crash either both are there or neither
//
// Set what belongs together, then save. Where those who set it save by themselves, a OneWrite around them joins it all:
//
//     Store::OneWrite together;
//     if (EconomyManager::AddOrSubtractBulb(-25)) levels.UnlockHint(12, 1);
//     if (!together.Save()) …             // only for who has to know
//
// What was set and not saved is lost in a crash; the game saves when it is put away or closed. What could not be saved goes
// on counting, and is written by the next Save that works. Only the main thread uses it.
#pragma once
#include <string>

#include "engine/Event.h"

namespace Store {
// `missing` is the answer when there is no such key, or when it holds another type.
int GetInt(const std::string& key, int missing = 0);
float GetFloat(const std::string& key, float missing = 0);
std::string GetText(const std::string& key, const std::string& missing = "");

void Set(const std::string& key, int value);
void Set(const std::string& key, float value);
void Set(const std::string& key, const std::string& value);
bool Has(const std::string& key);
void Remove(const std::string& key);

// True: all that was set is in the file. False: it could not be written, or a OneWrite will do it later.
bool Save();
extern Event<> onTrouble;                  // a save has failed, and the one before had not
void Load();                               // forgets what was not saved, and reads the file again

// What is set while it lives is never written, and begins with nothing: for play-throughs, whose player is always new.
struct Trial {
    Trial();
    ~Trial();
    Trial(const Trial&) = delete;
};

struct OneWrite {
    OneWrite();
    ~OneWrite();                           // saves, if Save was not called
    OneWrite(const OneWrite&) = delete;
    bool Save();                           // ends it, and answers like Store::Save

private:
    bool _isOpen = true;
};
}
