// The Zenbel room (scene 276): up to three Zenbel at one bowl, who eat, grow and show what they feel. The player changes who sits there, feeds
// them, and touches them to say hello; a held finger opens their details.
#pragma once

#include "assets/sound/SoundManager.h"
#include "screens/zenbel/ZenbelEmotion.h"

namespace Orvane {

class ZenbelRoomSceneScript : public UISceneBase, public IBackButton, public IUsingDetail {
public:
    ZenbelRoom room;
    ZenbelEmotion emotion;

    void OnFed(bool hasGummies);  // the bowl has been filled
    void OnBackEvent() override;
    void ClosedDetail() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnRelease() override { SoundManager::Instance().Stop(counting); }

private:
    void CountUp(float deltaTime);
    void AskForNews(float deltaTime);
    void TellEndOfPass();
    void ShowSlot(size_t slot);
    void ShowStatus(size_t slot);
    void ShowBowl();
    void ShowThought(float deltaTime);
    void Live(size_t slot) const;  // what a Zenbel does all the time
    void Play(size_t slot, const ZenbelEmotion::Info& info);

    void Choose(size_t slot);
    void Seat(size_t slot, uint32_t zenbelId);
    void Touch(UIEvent& event);
    void Raise(size_t slot);
    void Feed();
    void OfferPass(int message);
    bool IsClosed(size_t slot) const { return slot == ZenbelRoom::VipSlot && !ZenbelRoom::IsVip(); }

    std::array<ZenbelAnimationSet*, ZenbelRoom::VipSlot + 1> figures{};
    std::array<std::optional<ZenbelSlot::State>, ZenbelRoom::VipSlot + 1> shown;
    std::optional<ZenbelRoom::Bowl> shownBowl;
    float time = 0, thoughtLeft = 0;
    SoundHandle counting;  // has no end of its own

    bool isAsking = false, wantsNews = false;  // of the server
    bool hadPass = false;  // a frame ago
    float toNextNews = 0;
};

}  // namespace Orvane
