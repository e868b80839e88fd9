// Two who can't say goodbye. Whoever goes is called back by the other one, unless both go at once.
#include "game/play/Level.h"

class Level506 : public MainLevelBase {
    FIELD(SwiperMultiTouch*, swipe1, swipe2);    // hers, and his
    FIELD(SceneObject*, wolf, woman, chat);
    FIELD(CharacterAnimController*, guest, host, child);
    FIELD(SoundGroup, stepsSFX, cheerSFX);

    static constexpr float SPEED = 3;            // units a second

    SwiperMultiTouch* _leaving = nullptr;        // just now, and can still be joined

    void OnStart() override {
        swipe1->swipeOptions[0].onSwiped += [this] { CheckWin(swipe1, swipe2, wolf, "Wait! I haven't told you about my knee!"); };
        swipe2->swipeOptions[0].onSwiped += [this] { CheckWin(swipe2, swipe1, woman, "Oh! And one more thing!"); };
        swipe1->swipeOptions[1].onSwiped += [this] { Say(woman, "Up? I came by taxi, not by balloon!"); };
        swipe2->swipeOptions[1].onSwiped += [this] { Say(wolf, "Put me down! I haven't finished!"); };
    }

    void OnFrame() override {                    // both tapped at the same moment
        if (Input::Touches().size() < 2) return;
        for (const Touch& finger : Input::Touches())
            for (auto [one, other] : {std::pair{swipe1, swipe2}, {swipe2, swipe1}})
                if (finger.phase == TouchPhase::Ended && Distance(finger.at, finger.startedAt) < 0.3f
                    && one->Get<Collider>()->Contains(finger.at) && IsHeld(*other)) CheckWin(one, other, wolf, "");
    }

    void CheckWin(SwiperMultiTouch* one, SwiperMultiTouch* other, SceneObject* whoStays, const std::string& callsBack) {
        if (IsOver) return;
        if (std::exchange(_leaving, one) != other && !other->swipeOptions[0].IsEventSent && !IsHeld(*other)) {
            // The other finger may be on its way.
            WaitAndDo(0.6f, [=, this] {
                if (IsOver) return;
                _leaving = nullptr;
                Say(whoStays, callsBack);
            });
            return;
        }
        Hide(chat);
        guest->PlayAnim("level506_leaving");
        host->PlayAnim("level506_leaving");
        child->PlayAnim("cheering");
        MoveToX(woman, -5, SPEED).SetSpeedBased();
        MoveToX(wolf, 5, SPEED).SetSpeedBased();
        stepsSFX.Play();
        cheerSFX.Play();
        Win(4);
        ComeBack();
    }

    Task<> ComeBack() {
        co_await Seconds(1.7f);
        guest->PlayAnim("singing");
        co_await MoveToX(woman, -1.2f, 0.6f);
        Say(woman, "Oh! My umbrella!");
        co_await Seconds(0.8f);
        host->PlayAnim("singing");
        co_await MoveToX(wolf, 0.5f, 0.6f);
        Show(chat);
        child->PlayAnim("shocked");
    }

    // A finger keeps the one while another pulls the other away.
    static bool IsHeld(const SwiperMultiTouch& one) {
        auto* area = one.Get<Collider>();
        return std::ranges::any_of(Input::Touches(), [&](auto& touch) { return area->Contains(touch.at); });
    }
};
