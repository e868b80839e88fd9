// The phone's notification center, on a desktop. It shows notifications while the game is closed, too: the game leaves a list,
// and the system's timer starts `bulbs notify` when one of them is due. A tap brings the game to the front, or opens it.
// Desktops without systemd or without notifications show none.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/Clock.h"

struct Notification {
    int NotificationId = 0;
    std::string ChannelId, Text, Data;
    UtcTime FireTime;
};

namespace NotificationCenter {
inline bool isPlayersOwn = false;                // only the player's own game touches the desktop: no test, no guest
void Open();                                     // the game is here, and can be called to the front
bool CanShow();                                  // whether this desktop has what it takes
void Expect(const std::vector<Notification>& notifications);  // these, and no others; withdraws what is shown of others
std::vector<Notification> Expected();
std::optional<std::string> TakeLaunch();         // the data of the one that opened the game

int ShowDue();                                   // what the timer starts; ends when none is shown any more
std::string TimerUnit(const std::vector<Notification>& notifications);
std::string ServiceUnit(const std::string& program, const std::string& folder);
}
