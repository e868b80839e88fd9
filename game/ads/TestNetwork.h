// The networks that sell advertisements exist on phones only. Two small ones stand for them, each with a look of its own and
// products that nobody sells. settings.yaml says how they answer.
#pragma once
#include "engine/Engine.h"
#include "services/Settings.h"

ENUM(AdKind, Banner, Interstitial, Rewarded, AppOpen)
ENUM(AdNews, Loaded, FailedToLoad, Opened, FailedToOpen, Clicked, Paid, Rewarded, Closed)

class TestNetwork {
public:
    using Listener = std::function<void(AdNews)>;
    enum class Tells { OnMainThread, OnOwnThread };
    TestNetwork(std::string look, const Settings::Ads::Network& answers, Tells tells) : _look(std::move(look)), _answers(&answers), _tells(tells) {}

    bool isPersonal = false;                     // the player has allowed advertisements that are chosen for him
    bool isDoNotSell = false;                    // and forbidden to sell what is known of him
    std::map<std::string, std::map<std::string, std::string>> localExtraParameters;  // of units: what others bid for them

    void Start(std::function<void()> onStarted);
    static double PriceOf(AdKind kind) { return kind == AdKind::Banner ? 0.001 : 0.01; }  // in dollars
    static Task<std::pair<bool, std::string>> AskForBid(std::string slotId);  // a bid, or what went wrong

    struct Product;
    class Sight;
    class Strip;
    class Page;
    // Who lets go of an advertisement closes it, or it never opens.
    class Ad : public std::enable_shared_from_this<Ad> {
    public:
        Ad(TestNetwork& network, AdKind kind, std::string unitId, Listener listener);
        ~Ad();
        bool CanShow() const;
        void Show();                             // over the whole game, which goes on when it has closed; a banner: below it
        void Hide();                             // a banner, until the next Show

    private:
        friend class TestNetwork;
        void See(std::unique_ptr<Sight> sight);
        void Leave();
        void Open();
        void ShowBanner();
        Scene* LoadLook(const std::string& file);
        void ShowNext(Scene& scene, const std::string& invitation);
        void Tell(AdNews news) const;
        static Task<> Load(std::weak_ptr<Ad> ad);
        static Task<> After(float seconds, std::weak_ptr<Ad> ad, void (*then)(Ad&));
        TestNetwork* _network;
        AdKind _kind;
        std::string _unitId;
        Listener _listener;
        AdAnswer _answer;
        Scene* _scene = nullptr;
        const Product* _product = nullptr;
        bool _isLoaded = false;
        double _loadedAt = 0;
    };
    std::shared_ptr<Ad> Load(AdKind kind, const std::string& unitId, Listener listener);

private:
    void Tell(std::function<void()> news) const;
    AdAnswer NextAnswer(AdKind kind);
    std::string _look;
    const Settings::Ads::Network* _answers;
    Tells _tells;
    std::map<AdKind, size_t> _asked;
};
