/*
 * Builds the request that each of RestClient's calls sends. An endpoint is resolved against the
 * base address, and token, game and content type get a header only where they aren't empty.
 */
#include "services/backend/RestClient.h"

#include <glib.h>

Http::Request RestClient::NewRequest(const char* method, const std::string& endpoint, std::string body, const std::string& type) const {
    char* url = g_uri_resolve_relative(_baseUrl.c_str(), endpoint.c_str(), G_URI_FLAGS_ENCODED, nullptr);
    // Null when base and endpoint make no address together.
    if (!url) throw std::invalid_argument("this is no address");
    Http::Request request{.method = method, .url = url, .body = std::move(body), .timeout = 100, .silence = 0};
    g_free(url);
    if (!_token.empty()) request.headers.push_back("Authorization: Bearer " + _token);
    if (!_gameId.empty()) request.headers.push_back("X-GAME-ID: " + _gameId);
    if (!type.empty()) request.headers.push_back("Content-Type: " + type);
    return request;
}
