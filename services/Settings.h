// What the services have to know of the world outside: addresses, certificates, tokens, and faults to live through.
//
// It all stands in one file, settings.yaml in the game's folder, or the one that BULBS_SETTINGS names. With no file, or
// nothing said in it, the game uses nothing but this machine. settings.example.yaml explains every word; a new one
// needs a field here, its name in FIELDS, and a line there.
#pragma once
#include "engine/Fields.h"

ENUM(Fault, None, NetworkDown, FetchFails, NoAnswer)

struct Settings {
    std::string certificate;                     // of own servers, trusted besides the machine's usual ones
    Fault fault = Fault::None;
    float clockShift = 0;                        // hours
    std::string passPhrase = "lamp!developments!not!release";  // of what is saved out of the player's reach
    std::string shareLink;                       // where a friend of the player finds the game
    struct Time {
        std::string server;                      // SNTP; none: the machine's clock counts as its answer
        int port = 123;
        FIELDS(server, port)
    } time;
    struct Connection {
        std::string page;                        // asked whether there is a way out; none: any network will do
        FIELDS(page)
    } connection;
    struct Content {
        std::string address;                     // where newer scenes and drawings lie; none: nowhere
        FIELDS(address)
    } content;
    struct Values {                              // of the game's parameters, see FirebaseRemoteConfigManager
        std::string address;                     // none: the file
        std::string file = "values.json";        // in the game's folder
        FIELDS(address, file)
    } values;
    struct Analytics {
        std::string address;                     // none: events stay in the player's folder
        FIELDS(address)
    } analytics;
    struct Attribution {                         // which advertisement brought the player, see AdjustManager
        std::string address;
        std::string appToken;                    // names this game there
        std::string network;                     // the answer when there is no address
        std::map<std::string, std::string> eventTokens;  // by the game's names of the events
        FIELDS(address, appToken, network, eventTokens)
    } attribution;
    struct Social {
        std::string address;
        FIELDS(address)
    } social;

    FIELDS(certificate, fault, clockShift, passPhrase, shareLink, time, connection, content, values, analytics, attribution, social)

    // Read at the first call; a mistake in the file throws SceneError. Tests change what they need and put {} back.
    static Settings& Get();
    static Settings Load(const std::string& file);
};
