// Reports for a server, like what players do. They wait in a file of the player's until the server has taken them, so that
// none is lost when the game is killed or there is no network. With no address set they simply stay there, one a line, for
// whoever wants to read them.
//
// A report may come twice, when the game ends before it has heard that the first one arrived. Each has an "id" of its own, by
// which the server can tell.
#pragma once
#include <functional>
#include <nlohmann/json.hpp>
#include <string>

#include "engine/Task.h"

class Outbox {
public:
    // Takes some of the lines there, and tells how many bytes of them are done with; 0: later.
    using Carrier = std::function<Task<size_t>(std::string address, std::string lines)>;
    // The address is asked for each time: settings may change. Without a carrier, all goes there as one JSON list.
    Outbox(std::string file, std::function<std::string()> address, Carrier carry = nullptr)
        : _file(std::move(file)), _address(std::move(address)), _carry(std::move(carry)) {}
    void Add(nlohmann::ordered_json report) { Keep(std::move(report)), Send(); }
    void Keep(nlohmann::ordered_json report);         // for another day; throws std::runtime_error when it can't be written
    void Send();                                      // what an earlier run has left, too; goes on until all is sent
private:
    Task<> Deliver();
    Task<size_t> Post(std::string address, std::string lines);
    std::string _file;
    std::function<std::string()> _address;
    Carrier _carry;
    Task<> _delivery;
};
