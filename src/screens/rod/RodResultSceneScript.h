// How the last league has ended for the player and the guild (scene 315, over the lobby): the match, and then what it means for the
// guild's place in the leagues.
#pragma once

#include "assets/sound/SoundManager.h"
#include "net/records/Rod.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

// A guild's way through the leagues, from what it had to what it has.
struct RodLeagueClimb {
    uint32_t from = 0, to = 0;          // leagues
    float start = 0, end = 0;           // how far the guild is through each, 0 … 1

    explicit RodLeagueClimb(const NwoRodRewardResult& result);

    struct Place {
        uint32_t league;
        float gauge;
    };
    Place GetPlace(float part) const;  // 0 … 1 of the way
};

class RodResultSceneScript : public UISceneBase {
public:
    static void Open(const NwoRodRewardResult& result, Owner owner, std::function<void()> onClosed);

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    class Page;

    void Await(float deltaTime);
    void Show();
    void ShowMatch() const;
    void ShowGuild(bool isOwn) const;
    void ShowLeague() const;
    void ShowClimb(float part) const;
    void GoOn();
    void OpenLeague();
    void Climb(float deltaTime);
    void Close();

    NwoRodRewardResult result;
    std::function<void()> tellClosed;
    std::optional<float> untilShown;  // seconds, and then until it can be seen
    std::shared_ptr<void> lock;       // nothing can be touched meanwhile, but for dialogs
    std::shared_ptr<Page> match, league;
    std::optional<float> climbed;  // seconds, until the guild has arrived
    SoundHandle climbSound;
};

}  // namespace Orvane
