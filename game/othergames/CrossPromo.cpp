/*
 * Shows cards for other games, each with a small clip built from text. OnCreate fills s_games from
 * the installed files; if an address is set, ReadGameFile then fetches another list and its clips,
 * and swaps the lists when at least one game has a usable clip. Both sources go through Read and
 * IsClip. A card takes the next game when it is shown, builds the clip and destroys it when
 * hidden.
 */
#include "game/othergames/CrossPromo.h"

#include <sstream>

#include "engine/Files.h"
#include "game/settings/LocalizationHelper.h"
#include "game/ui/Links.h"
#include "services/FirebaseManager.h"
#include "services/Http.h"
#include "services/Settings.h"

COMPONENT(CrossPromoController)
COMPONENT(CrossPromoScript)

constexpr int MAX_DOWNLOAD_ATTEMPTS = 30, MOST_GAMES = 50;
constexpr size_t LONGEST_LIST = 64 << 10, LARGEST_CLIP = 64 << 10;  // bytes

static bool HasOnly(const std::string& text, const std::string& letters) {
    // A slash isn't among the letters and a leading dot is refused, so an accepted name can't lead
    // out of the folder it is looked up in.
    return !text.empty() && text[0] != '.' && text.size() <= 100 && text.find_first_not_of(letters) == std::string::npos;
}
static const std::string WORD = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_.";

std::vector<PromotedGame> CrossPromoController::Read(const std::string& list, const std::function<std::string(const std::string&)>& clipOf) {
    std::vector<std::string> lines;
    std::istringstream text(list);
    for (std::string line; std::getline(text, line, '\n');) {
        std::erase(line, '\r');
        if (!line.empty()) lines.push_back(line);
    }
    // The first line gives the number of games, then come three lines for each: name, id, file.
    // With a 2 and seven lines in all, i is 1 and 4. A group that is cut off at the end is left
    // out, and a first line that is no number gives no games.
    int count = lines.empty() ? 0 : std::atoi(lines[0].c_str());
    std::vector<PromotedGame> games;
    for (size_t i = 1; i + 2 < lines.size() && int(i / 3) < std::min(count, MOST_GAMES); i += 3) {
        auto &name = lines[i], &id = lines[i + 1], &file = lines[i + 2];
        std::string clip = HasOnly(id, WORD) && HasOnly(file, WORD + "-") ? clipOf(file) : "";
        if (IsClip(clip)) games.push_back({name.substr(0, 100), id, clip});
    }
    return games;
}

// Tools and buttons have no place in it, and neither have pieces, which could bring some.
static bool IsOnlySeen(const Node& object) {
    // What isn't listed is refused, in nested parts as well, so a new word must be added here
    // before a clip can use it. What stands under TweenAnimation isn't looked into.
    static const std::set<std::string> words = {"at",    "z",      "turn",    "scale", "hidden", "size",    "pin",   "shape", "corner",
                                                "color", "outline", "icon", "label", "letters", "bold", "person", "mood"};
    for (auto& [word, value] : object.Pairs()) {
        if (word == "parts") {
            for (auto& [name, part] : value.Pairs())
                if (!IsOnlySeen(part)) return false;
        } else if (!words.contains(word) && word != "TweenAnimation") {
            return false;
        }
    }
    return true;
}

bool CrossPromoController::IsClip(const std::string& text) {
    try {
        Node clip = text.empty() ? Node() : Node::Parse(text, "clip");
        return clip.IsMap() && IsOnlySeen(clip);
    } catch (const std::exception&) {
        return false;
    }
}

static std::string ReadIfThere(const std::filesystem::path& file) { return exists(file) ? Files::Read(file) : ""; }

void CrossPromoController::OnCreate() {
    auto folder = Files::Installed("game/othergames/clips");
    s_showIndex = 0;
    s_games = Read(ReadIfThere(folder / "games.txt"), [&](const std::string& file) { return ReadIfThere(folder / file); });
    // Not waited for: until it is done, the cards show the installed games.
    if (!Settings::Get().ourGames.address.empty()) ReadGameFile();
}

// Of the lists that there may be for one language.
static std::string LanguageSuffix() {
    static const std::map<std::string, std::string> suffixes = {
        {"en", "_EN"}, {"ar", "_AR"}, {"de", "_DE"}, {"es", "_ES"}, {"fr", "_FR"}, {"id", "_ID"}, {"it", "_IT"}, {"ja", "_JP"}, {"ko", "_KR"}, {"ro", "_RO"},
        {"pl", "_PL"}, {"pt", "_PT"}, {"ru", "_RU"}, {"th", "_TH"}, {"tr", "_TR"}, {"vi", "_VN"}, {"zh", "_CN"}, {"cs", "_CZ"}, {"hu", "_HU"}};
    auto found = suffixes.find(LocalizationHelper::Shown());
    return found == suffixes.end() ? "" : found->second;
}

Task<> CrossPromoController::ReadGameFile() {
    std::string address = Settings::Get().ourGames.address, suffix = LanguageSuffix();
    Http::Response list;
    for (int attempt = 0; attempt <= MAX_DOWNLOAD_ATTEMPTS && !list.IsOk(); ++attempt) {
        if (attempt) co_await Seconds(0.3);
        // The exchange empties the suffix, so the list for the language gets one try and the
        // general one the other 30: games_DE.txt, then games.txt.
        std::string url = address + "/cross/android/games" + std::exchange(suffix, "") + ".txt";
        list = co_await Http::Send({.url = url, .timeout = 10, .limit = LONGEST_LIST});
        if (!list.IsOk()) Log::Warning(url, " : ", list.Trouble());
    }
    if (!list.IsOk()) co_return;

    // Clips that came whole are kept for the next time.
    auto folder = Files::Saved("clips");
    create_directories(folder);
    std::vector<std::string> missing;
    // This reading is for the names alone: no clip is given back, so no game comes out, but
    // accepted files that aren't in the folder yet are noted.
    Read(list.body, [&](const std::string& file) { return exists(folder / file) ? "" : (missing.push_back(file), ""); });
    for (auto& file : missing) {
        auto clip = co_await Http::Send({.url = address + "/cross/video/" + file, .timeout = 10, .limit = LARGEST_CLIP});
        // A refused clip isn't written, so its game drops out below and the file counts as missing
        // again at the next start.
        if (clip.IsOk() && IsClip(clip.body)) Files::Replace(folder / file, clip.body);
        else Log::Warning(file, " : ", clip.IsOk() ? "is no clip" : clip.Trouble());
        co_await Seconds(0.3);
    }
    auto games = Read(list.body, [&](const std::string& file) { return ReadIfThere(folder / file); });
    if (!games.empty()) s_games = std::move(games);
}

// The index is raised first and then cut to the size, so it fits even after a shorter list has
// come in: with three games, 2 is followed by 0. There must be at least one game, as the remainder
// is taken by their number; OnShown asks IsThere first.
const PromotedGame& CrossPromoController::Next() { return s_games[s_showIndex = (s_showIndex + 1) % s_games.size()]; }

// Cards.

static std::string PlayWord() {
    static const std::map<std::string, std::string> words = {
        {"ar", "لعب"}, {"nl", "SPELEN"}, {"fr", "JOUER"}, {"de", "SPIELEN"}, {"it", "GIOCA"}, {"ja", "プレイ"}, {"ko", "플레이"},
        {"pt", "JOGAR"}, {"ru", "ИГРАТЬ"}, {"es", "JUGAR"}, {"th", "เล่น"}, {"tr", "OYNA"}, {"zh", "开始"}};
    auto found = words.find(LocalizationHelper::Shown());
    return found == words.end() ? "PLAY" : found->second;
}

void CrossPromoScript::OnShown() {
    if (!CrossPromoController::IsThere()) return object->Hide();
    // A copy, since ReadGameFile may replace the list while the card is open.
    _game = CrossPromoController::Next();
    nameText->Set(_game.name);
    buttonPlayText->Set(PlayWord());
    try {
        _clip = object->scene->Build("clip", Node::Parse(_game.clip, _game.name), videoContainer);
    } catch (const std::exception& e) {
        Log::Warning("this clip can't be shown: ", e.what());
        return object->Hide();
    }
    // Sent after the clip has been built, so a card that had to hide isn't counted as shown.
    FirebaseEventManager::SendEvent("c_cross_promo_show");
}

void CrossPromoScript::OnHidden() {
    // The pointer is emptied along the way, so hiding twice doesn't destroy the clip twice.
    if (_clip) std::exchange(_clip, nullptr)->Destroy();
}

void CrossPromoScript::OnClick() {
    ButtonBase::OnClick();
    Links::Open(Settings::Get().links.OfGame(_game.appBundleID));
    FirebaseEventManager::SendEvent("c_cross_promo_click");
}
