// What a service of the backend can be asked. Each operation is a line in the service's header, and no more:
//
//     struct TeamRestControllerApi : Endpoint {
//         ENDPOINT(TeamRestControllerApi, TEAMS, GameAndPlayer)
//         OPERATION(Get, "GET /v1/teams/{name}", Model::Team(std::string))
//         OPERATION(Find, "GET /v1/teams?region&size", std::vector<Model::Team>(std::string, int))
//         OPERATION(Rename, "PUT /v1/teams/{name} team", void(std::string, Model::Team))
//     };
//
// TEAMS is the Service: its name, its versions, and where the settings say its address; api/ has one header for each.
//
// Names in braces are values in the path, those behind the question mark stand there, and a last word is the body. The types
// follow in the same order; models are Records. Whoever asks chooses how:
//
//     TeamRestControllerApi api(configuration);
//     std::optional<Team> team = co_await api.Get.Async("Owls");  // nothing when the service has nothing to say
//     api.Get("Owls");                                // holds everything up until the answer is there
//     co_await api.Get.WithHttpInfoAsync("Owls");     // status and headers, too; and WithHttpInfo
//
// An ApiException is thrown when the service refuses, or when a text, list, map or record is std::nullopt. The endpoint need
// not live until the answer comes.
#pragma once
#include "services/backend/ApiClient.h"

// Turns an answer into an error, by the name of the operation.
using ExceptionFactory = std::function<std::optional<ApiException>(const std::string& methodName, const IApiResponse& response)>;
std::optional<ApiException> DefaultExceptionFactory(const std::string& methodName, const IApiResponse& response);

enum class Shows { Nothing, Game, GameAndPlayer };    // in the headers

struct AnyOperation;
struct Endpoint {
    Endpoint(const char* name, const ::Configuration& configuration, Shows shows);
    Endpoint(const Endpoint&) = delete;
    const char* const Name;
    const Shows Headers;
    ::ApiClient ApiClient;
    ::ExceptionFactory ExceptionFactory = DefaultExceptionFactory;  // none: answers of any status are fine
    std::vector<const AnyOperation*> Operations;
};

struct AnyOperation {
    AnyOperation(Endpoint& endpoint, const char* name, const char* line) : endpoint(endpoint), name(name), line(line) {
        endpoint.Operations.push_back(this);
    }
    AnyOperation(const AnyOperation&) = delete;
    virtual ~AnyOperation() = default;
    // Asks with empty values, to try a server or a declaration; and an answer that would do.
    virtual Task<> TryAsync() const = 0;
    virtual std::string EmptyAnswer() const = 0;

    const Endpoint& endpoint;
    const std::string name, line;

protected:
    struct Value {
        bool isThere;
        std::string text;
        Json json;
    };
    ApiClient::Call Prepare(const std::vector<Value>& values) const;
    static void Check(const ExceptionFactory& factory, const std::string& name, const IApiResponse& response);
};

// Plain values are always there.
template <class T> constexpr bool isPlain = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, Guid>;
template <class T> using Parameter = std::conditional_t<isPlain<T>, T, std::optional<T>>;

template <class> class Operation;
template <class Result, class... Types> class Operation<Result(Types...)> : public AnyOperation {
public:
    using AnyOperation::AnyOperation;
    static constexpr int COUNT = sizeof...(Types);
    using Data = std::conditional_t<std::is_void_v<Result>, Json, Result>;
    using Answer = std::conditional_t<std::is_void_v<Result>, void, std::optional<Result>>;

    Answer operator()(Parameter<Types>... values) const { return Answer(WithHttpInfo(std::move(values)...).Data); }
    ApiResponse<Data> WithHttpInfo(Parameter<Types>... values) const {
        auto response = ApiClient::Send<Data>(Prepare({ValueOf(values)...}));
        Check(endpoint.ExceptionFactory, name, response);
        return response;
    }
    Task<Answer> Async(Parameter<Types>... values) const {
        auto response = co_await WithHttpInfoAsync(std::move(values)...);
        if constexpr (!std::is_void_v<Result>) co_return response.Data;
    }
    Task<ApiResponse<Data>> WithHttpInfoAsync(Parameter<Types>... values) const {
        auto factory = endpoint.ExceptionFactory;     // the endpoint may be gone when the answer comes
        std::string ownName = name;
        auto response = co_await ApiClient::SendAsync<Data>(Prepare({ValueOf(values)...}));
        Check(factory, ownName, response);
        co_return response;
    }

    Task<> TryAsync() const override { co_await WithHttpInfoAsync(Parameter<Types>(Types())...); }
    std::string EmptyAnswer() const override { return std::is_same_v<Data, std::string> ? "" : Records::Dump(Records::Write(Data())); }

private:
    template <class T> static Value ValueOf(const T& value) { return {true, Records::ParameterToString(value), Records::Write(value)}; }
    template <class T> static Value ValueOf(const std::optional<T>& value) { return value ? ValueOf(*value) : Value{}; }
};

constexpr int CountNames(std::string_view line) {
    int count = -1;                                   // the blank behind the method
    for (char c : line) count += c == '{' || c == '?' || c == '&' || c == ' ';
    return count;
}

#define ENDPOINT(Class, service, shows)                                                   \
    static ::Configuration Defaults() { return ::Configuration(service); }                \
    explicit Class(const ::Configuration& configuration = Defaults())                     \
        : Endpoint(#Class, configuration, Shows::shows) {}
#define OPERATION(Name, line, ...)                                                        \
    Operation<__VA_ARGS__> Name{*this, #Name, line};                                      \
    static_assert(CountNames(line) == Operation<__VA_ARGS__>::COUNT, "each name in the line has a type");
