// What the tournament service tells on its open line, see ApiUtil::WebSocketClient:
//
//     auto message = Records::Parse<WebSocketMessage>(text);
//     auto joined = message.To<UserJoinedInfo>();    // the kind of record that message.Type says
#pragma once
#include "services/backend/api/TournamentApi.h"

// Content stays raw JSON until the caller has looked at Type and picks the record for To, which
// throws when Content is no object.
struct WebSocketMessage {
    std::string Type;
    Json Content;
    LOOSE_RECORD(WebSocketMessage, Type, Content)
    template <class Kind> Kind To() const {
        // Fields that Content lacks, or has as null, keep the defaults they get here.
        Kind record;
        Records::Read(Content, record);
        return record;
    }
};

// Written as its number, but read from either the number or the word.
ENUM(MatchStatus, PENDING, STARTED, FINISHED)
inline bool TravelsAsNumber(MatchStatus) { return true; }

// The member MatchStatus hides the type of the same name, hence the leading colons.
struct UserJoinedInfo {
    std::string TournamentName, MatchId;
    ::MatchStatus MatchStatus{};
    std::string UserId;
    LOOSE_RECORD(UserJoinedInfo, TournamentName, MatchId, MatchStatus, UserId)
};
struct ScoreInfo {
    int64_t Score = 0;
    int Rank = 0;
    std::string UserId;
    DateTimeOffset CreatedAt, UpdatedAt;
    LOOSE_RECORD(ScoreInfo, Score, Rank, UserId, CreatedAt, UpdatedAt)
};
// Being loose goes no deeper than this record: Match is read by its own rules.
struct ScoreInfoList {
    std::string DeviceId;
    Dravik::VTournamentApi::Model::Match Match;
    std::vector<ScoreInfo> Scores;
    LOOSE_RECORD(ScoreInfoList, DeviceId, Match, Scores)
};
struct MatchFinishedInfo {
    std::string MatchId;
    MatchStatus Status{};
    LOOSE_RECORD(MatchFinishedInfo, MatchId, Status)
};
struct ServerSentEvent {
    int Id = 0;
    int64_t Timestamp = 0;
    std::string Channel, Message;
    LOOSE_RECORD(ServerSentEvent, Id, Timestamp, Channel, Message)
};
