/*
 * Plays the part of an advertisement network: loads an ad after a short wait, opens it as a page
 * over the game or a strip below it, and tells a listener what happens. The caller owns the Ad;
 * waiting tasks hold it weakly and do nothing more once it is gone. Its AdAnswer is drawn from the
 * settings when it is made and decides how it behaves. Sight and Ad point at each other, and
 * whichever goes first clears the other's pointer.
 */
#include "game/ads/TestNetwork.h"

#include <thread>

#include "engine/Singletons.h"
#include "services/Http.h"

struct TestNetwork::Product {
    FIELD(std::string, picture, name, words, answer);  // the last is said to who wants one
    FIELD(Color, color) = WHITE;
};

namespace {
struct Products : SingletonDataAsset<Products> {
    static constexpr const char* FILE = "game/ads/Products.yaml";
    FIELD(std::vector<TestNetwork::Product>, products);
};

void Fill(Scene& scene, const TestNetwork::Product& product) {
    auto set = [&](const char* name, const std::string& words) { scene.Find(name)->Get<Label>()->Set(words); };
    set("name", product.name);
    set("words", product.words);
    scene.Find("picture")->Get<Icon>()->Become(product.picture);
    if (auto* ground = scene.Find("ground")) ground->Get<Drawable>()->color = product.color;
}

}

// What is seen of an advertisement, on the root of its scene.
class TestNetwork::Sight : public Component {
public:
    Ad* ad = nullptr;
    void OnDestroy() override {
        if (ad) ad->_scene = nullptr;
    }
};

// Below the game, which gives it room. It shows one thing after the other.
class TestNetwork::Strip : public Sight {
    static constexpr float HEIGHT = 150 / POINTS, LENGTH = 30;
    // Remembered because a tap puts the product's answer on the button; the next product brings
    // the invitation back.
    void OnCreate() override { _invitation = object->Find("button")->Get<Label>()->text; }
    void OnFrame() override {
        if ((_seconds += Time::realDelta) < LENGTH) return;
        _seconds = 0;
        ad->ShowNext(*object->scene, _invitation);
    }
    std::string _invitation;
    float _seconds = 0;
    void OnShown() override { Engine::strip = HEIGHT; }
    void OnHidden() override { Engine::strip = 0; }
};

// Over the whole window. A rewarded one can be left at once, but asks first, as long as the reward isn't earned; others can be
// left after five seconds.
class TestNetwork::Page : public Sight {
    void OnCreate() override {
        _cross = object->Find("cross");
        _asks = object->Find("asks");
        _asks->Hide();
        _cross->SetShown(IsRewarded());
        OnClick("cross", [this] { IsRewarded() && !IsOver() ? _asks->Show() : Close(); });
        OnClick("stay", [this] { _asks->Hide(); });
        OnClick("leave", [this] { Close(); });
    }
    void OnFrame() override {
        // Time stands still while the question is open. Once the time is over nothing below runs
        // again, so the reward is told from here a single time.
        if (_asks->IsShown() || IsOver()) return;
        _seconds += Time::realDelta;
        auto* countdown = object->Find("countdown")->Get<Label>();
        // Rounded up: after 3.2 of the 5 seconds 1.8 are left, and "2" is shown.
        countdown->SetVariable("seconds", std::to_string(int(std::ceil(LENGTH - _seconds))));
        countdown->Set(IsRewarded() ? IsOver() ? "The reward is yours!" : "Reward in {seconds}" : IsOver() ? "" : "{seconds}");
        if (!IsOver()) return;
        _cross->Show();
        if (IsRewarded() && ad->_answer != AdAnswer::RewardsLate) ad->Tell(AdNews::Rewarded);
    }
    // The back key first takes away the question, then acts as the cross. Until the cross is
    // there, in the first five seconds of an advertisement without a reward, it does nothing.
    void OnBack() override {
        if (_asks->IsShown()) _asks->Hide();
        else if (_cross->IsShown()) _cross->Get<Button>()->Click();
    }

    static constexpr float LENGTH = 5;
    bool IsRewarded() const { return ad->_kind == AdKind::Rewarded; }
    bool IsOver() const { return _seconds >= LENGTH; }
    void OnClick(const char* button, std::function<void()> action) { object->Find(button)->Get<Button>()->onClick += std::move(action); }
    void Close() {
        ad->Tell(AdNews::Closed);
        // A late reward follows Closed by half a second, and only if somebody still holds the ad
        // by then.
        if (IsRewarded() && IsOver() && ad->_answer == AdAnswer::RewardsLate) {
            Scene::Busy nobody(nullptr);
            Ad::After(0.5f, ad->weak_from_this(), [](Ad& late) { late.Tell(AdNews::Rewarded); });
        }
        // Comes last, as it clears ad and unloads the scene that this page belongs to.
        ad->Leave();
    }
    SceneObject *_cross = nullptr, *_asks = nullptr;
    float _seconds = 0;
};

// Networks.

// A second thread, which the main one waits for: what is told comes in order.
void TestNetwork::Tell(std::function<void()> news) const {
    // The listener runs while the main thread stands in join, so it must not wait for that thread.
    if (_tells == Tells::OnOwnThread) std::thread(std::move(news)).join();
    else Engine::Post(std::move(news));
}

void TestNetwork::Start(std::function<void()> onStarted) { Tell(std::move(onStarted)); }

AdAnswer TestNetwork::NextAnswer(AdKind kind) {
    auto& answers = kind == AdKind::Banner ? _answers->banner : kind == AdKind::Interstitial ? _answers->interstitial
                  : kind == AdKind::Rewarded ? _answers->rewarded : _answers->appOpen;
    // The last answer repeats: of {Fails, Works} the first ad gets Fails, the second and all later
    // ones Works. Each kind counts for itself, and a kind without answers always works.
    return answers.empty() ? AdAnswer::Works : answers[std::min(_asked[kind]++, answers.size() - 1)];
}

std::shared_ptr<TestNetwork::Ad> TestNetwork::Load(AdKind kind, const std::string& unitId, Listener listener) {
    auto ad = std::make_shared<Ad>(*this, kind, unitId, std::move(listener));
    Scene::Busy nobody(nullptr);
    Ad::Load(ad);
    return ad;
}

Task<std::pair<bool, std::string>> TestNetwork::AskForBid(std::string slotId) {
    co_await RealSeconds(0.2);
    auto answer = co_await Http::MeetFault(30);
    co_return answer.IsOk() ? std::pair(true, "Best bid: " + slotId) : std::pair(false, answer.Trouble());
}

// Advertisements.

TestNetwork::Ad::Ad(TestNetwork& network, AdKind kind, std::string unitId, Listener listener)
    : _network(&network), _kind(kind), _unitId(std::move(unitId)), _listener(std::move(listener)), _answer(network.NextAnswer(kind)) {}

TestNetwork::Ad::~Ad() { Leave(); }

void TestNetwork::Ad::Leave() {
    if (!_scene) return;
    _scene->root->Get<Sight>()->ad = nullptr;
    _scene->root->Hide();
    UnloadScene(std::exchange(_scene, nullptr));
}

// One that grows old is good for 5 seconds: loaded at 100, it can be shown at 104.9 but not at
// 105.
bool TestNetwork::Ad::CanShow() const { return _isLoaded && (_answer != AdAnswer::GrowsOld || Time::realNow < _loadedAt + 5); }

void TestNetwork::Ad::Tell(AdNews news) const {
    // What is posted waits until the advertisement has closed. A reward doesn't.
    if (news == AdNews::Rewarded && _network->_tells == Tells::OnMainThread) _listener(news);
    else _network->Tell([listener = _listener, news] { listener(news); });
}

Task<> TestNetwork::Ad::After(float seconds, std::weak_ptr<Ad> ad, void (*then)(Ad&)) {
    co_await RealSeconds(seconds);
    if (auto still = ad.lock()) then(*still);
}

Task<> TestNetwork::Ad::Load(std::weak_ptr<Ad> ad) {
    co_await RealSeconds(0.3);
    bool isThere = (co_await Http::MeetFault(30)).IsOk();
    auto still = ad.lock();
    // A silent one tells neither success nor failure, so who waits for it needs a time limit of
    // his own.
    if (!still || still->_answer == AdAnswer::Silent) co_return;
    still->_loadedAt = Time::realNow;
    // Set before the news, so that a listener who hears Loaded finds CanShow true.
    still->_isLoaded = isThere && still->_answer != AdAnswer::Fails;
    still->Tell(still->_isLoaded ? AdNews::Loaded : AdNews::FailedToLoad);
}

void TestNetwork::Ad::Show() {
    if (_kind == AdKind::Banner) return ShowBanner();
    Scene::Busy nobody(nullptr);
    if (_answer == AdAnswer::FailsToOpen) Tell(AdNews::FailedToOpen);
    else if (_answer == AdAnswer::OpensLate) After(20, weak_from_this(), [](Ad& late) { late.Open(); });
    else Open();
}

Scene* TestNetwork::Ad::LoadLook(const std::string& file) {
    Scene* scene = LoadScene("game/ads/" + _network->_look + file);
    scene->root->GetOrAdd<Canvas>();
    auto* button = scene->Find("button")->Get<Button>();
    button->onClick += [=, this] {
        // _product is read at the tap, so a strip that has moved on gives the answer of what it
        // shows now.
        button->Get<Label>()->Set(_product->answer);
        Tell(AdNews::Clicked);
    };
    ShowNext(*scene, button->Get<Label>()->text);
    return scene;
}

void TestNetwork::Ad::ShowNext(Scene& scene, const std::string& invitation) {
    // Shared by all ads, whatever their network, so each look takes the next product; with three
    // of them the fourth look starts over. The list must not be empty.
    static size_t next = 0;
    auto& products = Products::Instance()->products;
    _product = &products[next++ % products.size()];
    Fill(scene, *_product);
    scene.Find("button")->Get<Label>()->Set(invitation);
}

void TestNetwork::Ad::See(std::unique_ptr<Sight> sight) {
    // Set before Add, so that it is there when Page::OnCreate asks the ad for its kind.
    sight->ad = this;
    _scene->root->Add(std::move(sight));
}

void TestNetwork::Ad::Open() {
    _scene = LoadLook("Page.yaml");
    auto& bids = _network->localExtraParameters[_unitId];
    std::string why = _network->isPersonal ? "Chosen for you" : "The same for everybody";
    _scene->Find("why")->Get<Label>()->Set(why + (_network->isDoNotSell ? ", and nothing is sold about you" : ""));
    // Without a bid the lookup makes an empty entry, and the label gets an empty text.
    _scene->Find("bid")->Get<Label>()->Set(bids["amazon_ad_response"]);
    See(std::make_unique<Page>());
    Engine::OpenSheet(_scene);
    Tell(AdNews::Opened);
    Tell(AdNews::Paid);
}

void TestNetwork::Ad::ShowBanner() {
    // A hidden banner keeps its scene and is shown again without Paid being told a second time.
    if (_scene) return _scene->root->Show();
    _scene = LoadLook("Banner.yaml");
    _scene->root->Get<SortingGroup>()->order = 90'000;
    See(std::make_unique<Strip>());
    Tell(AdNews::Paid);
}

void TestNetwork::Ad::Hide() {
    if (_scene) _scene->root->Hide();
}
