// Tournaments on some days of the week: their events, matches, players and ranks.
#pragma once
#include "services/backend/Endpoint.h"
#include "services/backend/api/Shared.h"

namespace Dravik::VTournamentApi {
inline constexpr Service SERVICE{"Dravik.VTournamentApi", &Settings::Backend::tournament, "1.0.0", "1.1.8"};

namespace Model {
using Shared::Profile;
using Shared::User;
struct DateRange {
    DateTimeOffset StartDate, EndDate;
    RECORD(DateRange, StartDate, EndDate)
};
struct Event {
    CLASS_ENUM(DayOfWeekEnum, MONDAY, TUESDAY, WEDNESDAY, THURSDAY, FRIDAY, SATURDAY, SUNDAY)
    DayOfWeekEnum DayOfWeek{};
    Model::DateRange DateRange;
    RECORD(Event, DayOfWeek, DateRange)
};
struct EventInfo {
    bool Active = false;
    Event EventData;
    RECORD(EventInfo, Active, EventData)
};
struct Match {
    CLASS_ENUM(StatusEnum, PENDING, STARTED, FINISHED)
    Guid Id;
    std::string Name;
    StatusEnum Status{};
    Model::DateRange DateRange;
    RECORD(Match, Id, Name, Status, DateRange)
};
struct Player {
    CLASS_ENUM(StatusEnum, ACTIVE, LEFT)
    Guid Id;
    int64_t Score = 0;
    Model::User User;
    Model::Match Match;
    StatusEnum Status{};
    RECORD(Player, Id, Score, User, Match, Status)
};
struct Rank {
    int VarRank = 0;                                  // "rank"
    int64_t Score = 0;
    DateTimeOffset CreatedAt, UpdatedAt;
    Model::User User;
    RECORD(Rank, VarRank, Score, CreatedAt, UpdatedAt, User)
};
struct Tournament {
    using RegionEnum = Dravik::RegionEnum;
    CLASS_ENUM(EventDaysEnum, MONDAY = 1, TUESDAY, WEDNESDAY, THURSDAY, FRIDAY, SATURDAY, SUNDAY)
    Guid Id;
    std::string Name;
    std::vector<EventDaysEnum> EventDays;
    int EventDuration = 0, MatchDuration = 0;
    RegionEnum Region{};
    Model::DateRange DateRange;
    RECORD(Tournament, Id, Name, EventDays, EventDuration, MatchDuration, Region, DateRange)
};
}

// Each is offered in three versions of the service. The digit doesn't say in which: it is another one each time.
struct TournamentRestControllerApi : Endpoint {
    ENDPOINT(TournamentRestControllerApi, SERVICE, GameAndPlayer)
    OPERATION(ActiveEvent, "GET /v1.0.37/tournaments/active-event/{tournament}", Model::Event(std::string))
    OPERATION(ActiveEvent1, "GET /v1.0.47/tournaments/active-event/{tournament}", Model::Event(std::string))
    OPERATION(ActiveEvent2, "GET /v1/tournaments/active-event/{tournament}", Model::Event(std::string))
    OPERATION(ActivePlayer, "GET /v1/tournaments/active-player/{tournament}", Model::Player(std::string))
    OPERATION(ActivePlayer1, "GET /v1.0.47/tournaments/active-player/{tournament}", Model::Player(std::string))
    OPERATION(ActivePlayer2, "GET /v1.0.37/tournaments/active-player/{tournament}", Model::Player(std::string))
    OPERATION(EventInfo, "GET /v1.0.37/tournaments/event-info/{tournament}", Model::EventInfo(std::string))
    OPERATION(EventInfo1, "GET /v1/tournaments/event-info/{tournament}", Model::EventInfo(std::string))
    OPERATION(EventInfo2, "GET /v1.0.47/tournaments/event-info/{tournament}", Model::EventInfo(std::string))
    OPERATION(JoinTournament, "GET /v1.0.37/tournaments/join/{tournament}", Model::Player(std::string))
    OPERATION(JoinTournament1, "GET /v1/tournaments/join/{tournament}", Model::Player(std::string))
    OPERATION(JoinTournament2, "GET /v1.0.47/tournaments/join/{tournament}", Model::Player(std::string))
    OPERATION(LastMatch, "GET /v1.0.47/tournaments/last-match/{tournament}", Model::Match(std::string))
    OPERATION(LastMatch1, "GET /v1.0.37/tournaments/last-match/{tournament}", Model::Match(std::string))
    OPERATION(LastMatch2, "GET /v1/tournaments/last-match/{tournament}", Model::Match(std::string))
    OPERATION(LeaveTournament, "GET /v1.0.47/tournaments/leave/{tournament}", void(std::string))
    OPERATION(LeaveTournament1, "GET /v1.0.37/tournaments/leave/{tournament}", void(std::string))
    OPERATION(LeaveTournament2, "GET /v1/tournaments/leave/{tournament}", void(std::string))
    OPERATION(Match, "GET /v1/tournaments/match/{match}", Model::Match(std::string))
    OPERATION(Match1, "GET /v1.0.37/tournaments/match/{match}", Model::Match(std::string))
    OPERATION(Match2, "GET /v1.0.47/tournaments/match/{match}", Model::Match(std::string))
    OPERATION(NextEvent, "GET /v1.0.37/tournaments/next-event/{tournament}", Model::Event(std::string))
    OPERATION(NextEvent1, "GET /v1.0.47/tournaments/next-event/{tournament}", Model::Event(std::string))
    OPERATION(NextEvent2, "GET /v1/tournaments/next-event/{tournament}", Model::Event(std::string))
    OPERATION(PreviousEvent, "GET /v1/tournaments/previous-event/{tournament}", Model::Event(std::string))
    OPERATION(PreviousEvent1, "GET /v1.0.47/tournaments/previous-event/{tournament}", Model::Event(std::string))
    OPERATION(PreviousEvent2, "GET /v1.0.37/tournaments/previous-event/{tournament}", Model::Event(std::string))
    OPERATION(RanksOfMatch, "GET /v1.0.47/tournaments/ranks/{match}", std::vector<Model::Rank>(std::string))
    OPERATION(RanksOfMatch1, "GET /v1/tournaments/ranks/{match}", std::vector<Model::Rank>(std::string))
    OPERATION(RanksOfMatch2, "GET /v1.0.37/tournaments/ranks/{match}", std::vector<Model::Rank>(std::string))
    OPERATION(SubmitScore, "POST /v1.0.37/tournaments/submit-score?player&score", Model::Player(std::string, int64_t))
    OPERATION(SubmitScore1, "POST /v1/tournaments/submit-score?player&score", Model::Player(std::string, int64_t))
    OPERATION(SubmitScore2, "POST /v1.0.47/tournaments/submit-score?player&score", Model::Player(std::string, int64_t))
    OPERATION(Tournaments, "GET /v1.0.47/tournaments", std::vector<Model::Tournament>())
    OPERATION(Tournaments1, "GET /v1.0.37/tournaments", std::vector<Model::Tournament>())
    OPERATION(Tournaments2, "GET /v1/tournaments", std::vector<Model::Tournament>())
    OPERATION(TournamentsOfMine, "GET /v1.0.37/tournaments/mine", std::vector<Model::Tournament>())
    OPERATION(TournamentsOfMine1, "GET /v1/tournaments/mine", std::vector<Model::Tournament>())
    OPERATION(TournamentsOfMine2, "GET /v1.0.47/tournaments/mine", std::vector<Model::Tournament>())
};

struct RegionRestControllerApi : Endpoint {
    ENDPOINT(RegionRestControllerApi, SERVICE, Nothing)
    OPERATION(Regions, "GET /regions", std::vector<std::string>())
};
}
