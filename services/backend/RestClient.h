// Asks any JSON service that knows the player's token, where there is no endpoint for it:
//
//     RestClient client("https://example.org/", token, gameId);
//     auto scores = co_await client.GetAsync<std::vector<Score>>("scores");       // Score is a record
//     auto mine = co_await client.PostFormDataAsync<Score>("scores", {{"name", "Mo"}});
//
// An empty answer is no value. A status that is no success is thrown, as is an answer that makes no sense.
#pragma once
#include "services/backend/ApiClient.h"

// Thrown by Ask for an answer whose status is no success. The body of that answer becomes what().
struct RequestException : std::runtime_error {
    RequestException(const std::string& message, int statusCode) : std::runtime_error(message), StatusCode(statusCode) {}
    int StatusCode;
};

// Each call makes its whole request before it returns, so an address that can't be resolved throws
// at the call itself and not at co_await.
class RestClient {
public:
    using Form = std::vector<std::pair<std::string, std::string>>;
    RestClient(std::string baseUrl, std::string token, std::string gameId)
        : _baseUrl(std::move(baseUrl)), _token(std::move(token)), _gameId(std::move(gameId)) {}

    // The answer as it came, with neither status nor body looked at.
    Task<Http::Response> GetAsync(const std::string& endpoint) const { return Http::Send(NewRequest("GET", endpoint, "", "")); }
    // T can't be deduced, so naming it is what picks this one over the plain GetAsync.
    template <class T> Task<std::optional<T>> GetAsync(const std::string& endpoint) const { return Ask<T>(NewRequest("GET", endpoint, "", "")); }
    template <class T> Task<std::optional<T>> PostJsonDataAsync(const std::string& endpoint, const auto& data) const {
        return Ask<T>(WithJson("POST", endpoint, data));
    }
    template <class T> Task<std::optional<T>> PutJsonDataAsync(const std::string& endpoint, const auto& data) const {
        return Ask<T>(WithJson("PUT", endpoint, data));
    }
    template <class T> Task<std::optional<T>> PostFormDataAsync(const std::string& endpoint, const Form& data) const {
        return Ask<T>(WithForm("POST", endpoint, data));
    }
    template <class T> Task<std::optional<T>> PutFormDataAsync(const std::string& endpoint, const Form& data) const {
        return Ask<T>(WithForm("PUT", endpoint, data));
    }

private:
    Http::Request NewRequest(const char* method, const std::string& endpoint, std::string body, const std::string& type) const;
    // Takes whatever Records::Write knows: a record, but also a list or map of them.
    Http::Request WithJson(const char* method, const std::string& endpoint, const auto& data) const {
        return NewRequest(method, endpoint, Records::Dump(Records::Write(data)), "application/json; charset=utf-8");
    }
    Http::Request WithForm(const char* method, const std::string& endpoint, const Form& data) const {
        return NewRequest(method, endpoint, ApiClient::Form(data), "application/x-www-form-urlencoded");
    }
    // Static, and with a request of its own, so that the client may be gone before the answer is
    // there.
    template <class T> static Task<std::optional<T>> Ask(Http::Request request) {
        auto answer = co_await Http::Send(std::move(request));
        // Status 0 means that no server answered; then the reason is in error.
        if (!answer.status) throw NoAnswerException(answer.error);
        if (!answer.IsOk()) throw RequestException(answer.body, answer.status);
        // Must come before Parse, which takes an empty text for broken JSON and throws.
        if (answer.body.empty()) co_return std::nullopt;
        // Read as an optional so that a bare null is told from a T: it leaves value empty and
        // throws below, while an empty body is a proper answer without a value.
        auto value = Records::Parse<std::optional<T>>(answer.body);
        if (!value) throw std::logic_error("Failed to deserialize response of type " + TypeName<T>());
        co_return value;
    }
    // Only records have a NAME; a list, say, is named by its typeid.
    template <class T> static std::string TypeName() {
        if constexpr (Records::Record<T>) return T::NAME;
        else return NameOf(typeid(T));
    }
    std::string _baseUrl, _token, _gameId;
};
