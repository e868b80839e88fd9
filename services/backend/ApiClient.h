// Requests to one service, and what becomes of the answers:
//
//     ApiClient client(configuration);
//     RequestOptions options;
//     options.PathParameters["id"] = "a b/c";       // escaped on its way
//     auto answer = co_await ApiClient::SendAsync<User>(client.NewRequest("GET", "/users/{id}", options));
//     if (answer.Data) Greet(answer.Data->Name);
//
// An answer of any status comes back, with Data only when the service was content and said something. No answer, and one that
// makes no sense, are thrown.
#pragma once
#include <iostream>
#include <variant>

#include "services/Http.h"
#include "services/backend/Configuration.h"
#include "services/backend/Multimap.h"
#include "services/backend/Records.h"

using Texts = Multimap<std::string, std::string>;

struct FileParameter {
    std::string Name = "no_name_provided", ContentType = "application/octet-stream", Content;
};
// An answer that is kept as a file too, when the service gives it a name.
using Stream = std::shared_ptr<std::iostream>;

struct RequestOptions {
    std::map<std::string, std::string> PathParameters;  // for the {names} in the path
    Texts QueryParameters, HeaderParameters;
    std::vector<std::pair<std::string, std::string>> FormParameters;  // with a Content-Type for forms
    Multimap<std::string, FileParameter> FileParameters;
    std::vector<std::pair<std::string, std::string>> Cookies;
    std::variant<std::monostate, Json, FileParameter> Data;
};

struct IApiResponse {
    int StatusCode = 0;
    Texts Headers;
    std::string ErrorText;                            // "Not Found"
    std::vector<std::pair<std::string, std::string>> Cookies;
    std::string RawContent;
};
template <class T> struct ApiResponse : IApiResponse {
    std::optional<T> Data;
};

struct ApiException : std::runtime_error {
    ApiException(int errorCode, const std::string& message, std::string errorContent = "", Texts headers = Texts())
        : std::runtime_error(message), ErrorCode(errorCode), ErrorContent(std::move(errorContent)), Headers(std::move(headers)) {}
    int ErrorCode;                                    // a status; 400 also for a value that is missing, 500 for an unreadable answer
    std::string ErrorContent;
    Texts Headers;
};
struct NoAnswerException : std::runtime_error { using std::runtime_error::runtime_error; };
struct TimeoutException : NoAnswerException { using NoAnswerException::NoAnswerException; };

class ApiClient {
public:
    explicit ApiClient(::Configuration configuration);
    ::Configuration Configuration;

    struct Call {
        Http::Request request;
        std::string address;                          // without its values, for errors
        std::string folder;                           // for files
    };
    Call NewRequest(const std::string& method, const std::string& path, const RequestOptions& options) const;

    template <class T> static ApiResponse<T> Send(Call call) { return ToApiResponse<T>(call, Http::SendAndWait(call.request)); }
    template <class T> static Task<ApiResponse<T>> SendAsync(Call call) {
        auto answer = co_await Http::Send(call.request);
        co_return ToApiResponse<T>(call, std::move(answer));
    }

    static std::string EscapeDataString(const std::string& text);
    static std::string Form(const std::vector<std::pair<std::string, std::string>>& parameters);

private:
    static void CheckAnswer(const Call& call, const Http::Response& answer);
    static std::string FileName(const Http::Response& answer);
    static FileParameter ReadFile(const Http::Response& answer);
    static Stream ReadStream(const Call& call, const Http::Response& answer);

    template <class T> static ApiResponse<T> ToApiResponse(const Call& call, Http::Response answer) {
        CheckAnswer(call, answer);
        ApiResponse<T> response;
        response.StatusCode = answer.status;
        for (auto& [name, value] : answer.headers) {
            if (auto* before = response.Headers.TryGetValue(name)) before->front() += "," + value;
            else response.Headers.Add(name, value);
        }
        response.ErrorText = answer.reason;
        response.Cookies = answer.cookies;
        if (answer.IsOk()) response.Data = Deserialize<T>(call, answer);
        response.RawContent = std::move(answer.body);
        return response;
    }
    template <class T> static std::optional<T> Deserialize(const Call& call, const Http::Response& answer) {
        if constexpr (std::is_same_v<T, std::string>) return answer.body;
        else if constexpr (std::is_same_v<T, FileParameter>) return ReadFile(answer);
        else if constexpr (std::is_same_v<T, Stream>) return ReadStream(call, answer);
        else if (answer.body.empty()) return std::nullopt;
        else try {
            if constexpr (std::is_same_v<T, Json>) return Records::Parse<Json>(answer.body);  // null is a value, too
            else return Records::Parse<std::optional<T>>(answer.body);
        } catch (const std::exception& e) {
            throw ApiException(500, e.what());
        }
    }
    std::shared_ptr<Http::Cookies> _cookies = Http::NewCookies();
};
