#include "services/backend/Endpoint.h"

std::optional<ApiException> DefaultExceptionFactory(const std::string& methodName, const IApiResponse& response) {
    if (response.StatusCode < 400) return std::nullopt;
    return ApiException(response.StatusCode, "Error calling " + methodName + ": " + response.RawContent, response.RawContent, response.Headers);
}

Endpoint::Endpoint(const char* name, const ::Configuration& configuration, Shows shows)
    : Name(name), Headers(shows), ApiClient(::Configuration::MergeConfigurations(::Configuration::Global(*configuration.service), configuration)) {}

void AnyOperation::Check(const ExceptionFactory& factory, const std::string& name, const IApiResponse& response) {
    if (!factory) return;
    if (auto error = factory(name, response)) throw *error;
}

ApiClient::Call AnyOperation::Prepare(const std::vector<Value>& values) const {
    size_t blank = line.find(' '), bodyAt = line.find(' ', blank + 1), queryAt = line.find('?');
    std::string path = line.substr(blank + 1, std::min(bodyAt, queryAt) - blank - 1);
    RequestOptions options;
    size_t at = blank;
    for (auto& value : values) {
        at = line.find_first_of("{?& ", at + 1) + 1;
        std::string key = line.substr(at, line.find_first_of("}& ", at) - at);
        if (!value.isThere)
            throw ApiException(400, "Missing required parameter '" + key + "' when calling " + endpoint.Name + "->" + name);
        switch (line[at - 1]) {
            case '{': options.PathParameters[key] = value.text; break;
            case ' ': options.Data = value.json; break;
            default: options.QueryParameters.Add(key, value.text);
        }
    }
    options.HeaderParameters.Add("Accept", "application/json");
    auto& configuration = endpoint.ApiClient.Configuration;
    if (auto game = configuration.GetApiKeyWithPrefix("X-GAME-ID"); !game.empty() && endpoint.Headers != Shows::Nothing)
        options.HeaderParameters.Add("X-GAME-ID", game);
    if (auto& token = configuration.AccessToken; token && !token->empty() && endpoint.Headers == Shows::GameAndPlayer)
        options.HeaderParameters.Add("Authorization", "Bearer " + *token);
    return endpoint.ApiClient.NewRequest(line.substr(0, blank), path, options);
}
