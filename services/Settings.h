// What the services have to know of the world outside: addresses, certificates, tokens, and faults to live through.
//
// It all stands in one file, settings.yaml in the game's folder, or the one that BULBS_SETTINGS names. With no file, or
// nothing said in it, the game uses nothing but this machine. settings.example.yaml explains every word; a new one
// needs a FIELD here and a line there.
#pragma once
#include "engine/Fields.h"

ENUM(Fault, None, NetworkDown, FetchFails, NoAnswer)
ENUM(StoreAnswer, Ask, Buy, Cancel, Fail, PayThenDie, Closed)
ENUM(AdAnswer, Works, Fails, Silent, GrowsOld, FailsToOpen, OpensLate, RewardsLate)
ENUM(ConsentAnswer, Ask, Accept, Refuse, Fails, Silent)

struct Settings {
    FIELD(std::string, certificate);         // of own servers, trusted besides the machine's usual ones
    FIELD(Fault, fault) = Fault::None;
    FIELD(float, clockShift) = 0;            // hours
    FIELD(StoreAnswer, store) = StoreAnswer::Ask;  // where things are bought
    struct Ads {
        struct Network {                         // what becomes of each advertisement, in turn; the last word holds from then on
            using Answers = std::vector<AdAnswer>;
            FIELD(Answers, banner) = {AdAnswer::Works};
            FIELD(Answers, interstitial) = {AdAnswer::Works};
            FIELD(Answers, rewarded) = {AdAnswer::Works};
            FIELD(Answers, appOpen) = {AdAnswer::Works};
        };
        FIELD(Network, adMob, max);
        FIELD(ConsentAnswer, consent) = ConsentAnswer::Ask;
        FIELD(bool, isConsentNeeded) = true;  // as in some parts of the world; elsewhere nobody asks
    };
    FIELD(Ads, ads);
    FIELD(std::string, passPhrase) = "lamp!developments!not!release";  // of what is saved out of the player's reach
    FIELD(std::string, shareLink) = "https://example.org/bulbs";  // where a friend of the player finds the game
    struct Time {
        FIELD(std::string, server);          // SNTP; none: the machine's clock counts as its answer
        FIELD(int, port) = 123;
    };
    FIELD(Time, time);
    struct Connection {
        FIELD(std::string, page);            // asked whether there is a way out; none: any network will do
    };
    FIELD(Connection, connection);
    struct Content {
        FIELD(std::string, address);         // where newer scenes and drawings lie; none: nowhere
    };
    FIELD(Content, content);
    struct Values {                              // of the game's parameters, see FirebaseRemoteConfigManager
        FIELD(std::string, address);         // none: the file
        FIELD(std::string, file) = "values.json";  // in the game's folder
    };
    FIELD(Values, values);
    struct Analytics {
        FIELD(std::string, address);         // none: events stay in the player's folder
    };
    FIELD(Analytics, analytics);
    struct Attribution {                         // which advertisement brought the player, see AdjustManager
        FIELD(std::string, address);
        FIELD(std::string, appToken);        // names this game there
        FIELD(std::string, network);         // the answer when there is no address
        using Tokens = std::map<std::string, std::string>;
        FIELD(Tokens, eventTokens);          // by the game's names of the events
        // Tokens are given by the service; an event that has none is known by its name.
        std::string TokenOf(const std::string& event) const { return eventTokens.contains(event) ? eventTokens.at(event) : event; }
    };
    FIELD(Attribution, attribution);
    struct Social {
        FIELD(std::string, address);
    };
    FIELD(Social, social);
    struct Links {                               // what the player can open outside of the game
        FIELD(std::string, privacyPolicy) = "https://example.org/bulbs/privacy";
        FIELD(std::string, termsOfService) = "https://example.org/bulbs/terms";
        FIELD(std::string, support) = "bulbs@example.org";
        using Pages = std::map<std::string, std::string>;
        FIELD(Pages, pages) = {{"pictures", "https://example.org/bulbs/pictures"},
                               {"videos", "https://example.org/bulbs/videos"},
                               {"chat", "https://example.org/bulbs/chat"}};
        FIELD(Pages, games);                 // our other ones, by the names that events know
        std::string OfGame(const std::string& name) const { return games.contains(name) ? games.at(name) : "https://example.org/games/" + name; }
    };
    FIELD(Links, links);
    struct OurGames {                            // that the game speaks of; none: those that it came with
        FIELD(std::string, address);
    };
    FIELD(OurGames, ourGames);
    struct Backend {                             // see services/backend; who isn't named is never spoken to
        FIELD(std::string, gameId);          // names this game there
        FIELD(std::string, user, auth, activity, levelProgress);
        FIELD(std::string, configuration, crossPromotion, profile, wallet, tournament);
        FIELD(std::string, tournamentNews);  // a host, which has an open line for whoever plays in one
    };
    FIELD(Backend, backend);

    // Read at the first call; a mistake in the file throws SceneError. Tests change what they need and put {} back.
    static Settings& Get();
    static Settings Load(const std::string& file);
};
