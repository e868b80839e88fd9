/*
 * Builds requests from a path with places in braces and a set of options, and turns answers into
 * data or exceptions. NewRequest joins address, headers and body into a Call; Send or SendAsync
 * hands its request to Http and passes the answer through CheckAnswer before anything is read from
 * it. ReadFile and ReadStream then serve the two file-like results. Calls made by one client share
 * its cookies, while sending and reading are static and work from the Call alone.
 */
#include "services/backend/ApiClient.h"

#include <fstream>

#include "engine/Files.h"

ApiClient::ApiClient(::Configuration configuration) : Configuration(std::move(configuration)) {
    if (Configuration.BasePath.empty()) throw std::invalid_argument("basePath cannot be empty");
}

std::string ApiClient::EscapeDataString(const std::string& text) {
    std::string escaped;
    for (unsigned char c : text) {
        char code[4];
        std::snprintf(code, sizeof code, "%%%02X", c);
        // strchr also finds the zero that ends its list, so the last test makes sure a zero byte
        // is escaped. The check for 128 keeps the bytes of UTF-8 letters away from isalnum, whose
        // answer depends on the locale: é becomes %C3%A9.
        bool isPlain = c < 128 && (std::isalnum(c) || std::strchr("-._~", c)) && c;
        escaped += isPlain ? std::string(1, char(c)) : code;
    }
    return escaped;
}

std::string ApiClient::Form(const std::vector<std::pair<std::string, std::string>>& parameters) {
    std::string form;
    for (auto& [name, value] : parameters) form += (form.empty() ? "" : "&") + EscapeDataString(name) + "=" + EscapeDataString(value);
    // Forms write a blank as a plus. By now a real plus is %2B and a real percent sign %25, so
    // each %20 found here was a blank: "a b+c" ends as a+b%2Bc.
    for (size_t at; (at = form.find("%20")) != form.npos;) form.replace(at, 3, "+");
    return form;
}

static std::string Address(const std::string& path, const RequestOptions& options) {
    std::string address = path;
    for (auto& [name, value] : options.PathParameters) {
        // Whoever follows the address would leave the folder.
        if (value == "." || value == "..") throw std::invalid_argument("'" + value + "' can't stand in a path");
        std::string place = "{" + name + "}";
        // A place may occur more than once. The loop ends, and no value is taken for another
        // place, because escaping leaves no braces in what is put in.
        for (size_t at; (at = address.find(place)) != address.npos;) address.replace(at, place.size(), ApiClient::EscapeDataString(value));
    }
    char mark = '?';
    for (auto& [name, values] : options.QueryParameters)
        for (auto& value : values) address += std::exchange(mark, '&') + name + "=" + ApiClient::EscapeDataString(value);
    return address;
}

static void AddHeader(Http::Request& request, const std::string& name, const std::string& value) {
    if ((name + value).find_first_of(std::string("\r\n\0", 3)) != std::string::npos) throw std::invalid_argument("a header has only one line");
    request.headers.push_back(value.empty() ? name + ";" : name + ": " + value);  // as the library wants it
}

static void AddParts(Http::Request& request, const RequestOptions& options) {
    // The mark must not occur in the contents, hence a random one for each request. Two dashes go
    // before it at each part, and two more after it close the body.
    std::string mark = Guid::Random().Text();
    for (char& c : mark) c = char(std::toupper(c));
    mark = "---------" + mark;
    auto quoted = [](std::string text) {
        for (size_t at; (at = text.find_first_of("\"\r\n")) != text.npos;)
            text.replace(at, 1, ApiClient::EscapeDataString(text.substr(at, 1)));
        return "\"" + text + "\"";
    };
    auto add = [&](const std::string& name, const std::string& type, const std::string& content) {
        request.body += "--" + mark + "\r\nContent-Disposition: form-data; name=" + name + "\r\nContent-Type: " + type +
                        "\r\n\r\n" + content + "\r\n";
    };
    for (auto& [name, value] : options.FormParameters) add(quoted(name), "text/plain; charset=utf-8", value);
    for (auto& [name, files] : options.FileParameters)
        for (auto& file : files) add(quoted(name) + "; filename=" + quoted(file.Name), file.ContentType, file.Content);
    request.body += "--" + mark + "--\r\n";
    AddHeader(request, "Content-Type", "multipart/form-data; boundary=\"" + mark + "\"");
}

static void AddBody(Http::Request& request, const RequestOptions& options) {
    // The Content-Type option decides first: for the two form types Data is not looked at.
    // Otherwise the kind of Data chooses the body, and with none there is neither body nor
    // Content-Type.
    auto* types = options.HeaderParameters.TryGetValue("Content-Type");
    std::string type = types ? types->front() : "";
    if (type == "multipart/form-data") {
        AddParts(request, options);
    } else if (type == "application/x-www-form-urlencoded") {
        request.body = ApiClient::Form(options.FormParameters);
        AddHeader(request, "Content-Type", type);
    } else if (auto* file = std::get_if<FileParameter>(&options.Data)) {
        request.body = file->Content;
        AddHeader(request, "Content-Type", type.empty() ? "application/octet-stream" : type);
    } else if (auto* json = std::get_if<Json>(&options.Data)) {
        request.body = Records::Dump(*json);
        AddHeader(request, "Content-Type", "application/json; charset=utf-8");
    }
}

ApiClient::Call ApiClient::NewRequest(const std::string& method, const std::string& path, const RequestOptions& options) const {
    Http::Request request{.method = method, .url = Configuration.BasePath + Address(path, options), .timeout = Configuration.Timeout, .silence = 0};
    request.isHttp1 = true;                           // the game's id ends in a blank
    request.proxy = Configuration.Proxy;
    request.clientCertificate = Configuration.ClientCertificates;
    request.cookies = _cookies;
    request.newCookies = options.Cookies;
    if (!Configuration.UserAgent.empty()) AddHeader(request, "User-Agent", Configuration.UserAgent);
    for (auto& [name, value] : Configuration.DefaultHeaders) AddHeader(request, name, value);
    // AddBody writes Content-Type itself, with the boundary or charset it needs; passing it on
    // here would send it twice.
    for (auto& [name, values] : options.HeaderParameters)
        for (auto& value : values)
            if (name != "Content-Type") AddHeader(request, name, value);
    AddBody(request, options);
    return {std::move(request), Configuration.BasePath + path, Configuration.TempFolderPath};
}

void ApiClient::CheckAnswer(const Call& call, const Http::Response& answer) {
    // Status 0 means that nothing came back. Any other status passes, errors of the service too,
    // and reaches the caller in the ApiResponse.
    if (answer.status) return;
    // The values may name the player's device, and errors are written to the log.
    if (answer.isLate) throw TimeoutException("[" + call.request.method + "] " + call.address + " was timeout.");
    throw NoAnswerException(call.address + ": " + answer.error);
}

// What the service calls the file, without folders; none when it has no name of its own.
std::string ApiClient::FileName(const Http::Response& answer) {
    constexpr char MARK[] = "filename=";
    for (auto& [name, value] : answer.headers) {
        // What follows the last filename= is taken, so attachment; filename="a/b.png" gives b.png.
        // Without a slash find_last_of returns npos, and adding 1 makes it 0, which keeps the
        // whole name.
        size_t at = value.rfind(MARK);
        if (strcasecmp(name.c_str(), "Content-Disposition") || at == value.npos) continue;
        std::string file = value.substr(at + sizeof MARK - 1);
        std::erase_if(file, [](char c) { return c == '"' || c == '\''; });
        file = file.substr(file.find_last_of("/\\") + 1);
        if (file.find_first_of(" \t;") == file.npos && file != "." && file != "..") return file;
    }
    return "";
}

FileParameter ApiClient::ReadFile(const Http::Response& answer) {
    FileParameter file{.Content = answer.body};
    if (auto name = FileName(answer); !name.empty()) file.Name = name;
    return file;
}

Stream ApiClient::ReadStream(const Call& call, const Http::Response& answer) {
    if (auto name = FileName(answer); !name.empty()) {
        // create_directories is true only when it made the folder, so the rights of one that was
        // there already stay as they are.
        if (std::filesystem::create_directories(call.folder)) std::filesystem::permissions(call.folder, std::filesystem::perms::owner_all);
        Files::Replace(std::filesystem::path(call.folder) / name, answer.body);
    }
    return std::make_shared<std::stringstream>(answer.body);
}
