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
//
// What was set and not saved is lost in a crash; the game saves when it is put away or closed. Only the main thread uses it.
#pragma once
#include <string>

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

bool Save();                               // false, with a line in the log, when it could not be written
void Load();                               // forgets what was not saved, and reads the file again

// What is set while it lives is never written, and begins with nothing: for play-throughs, whose player is always new.
struct Trial {
    Trial();
    ~Trial();
    Trial(const Trial&) = delete;
};

struct OneWrite {
    OneWrite();
    ~OneWrite();
    OneWrite(const OneWrite&) = delete;
};
}
