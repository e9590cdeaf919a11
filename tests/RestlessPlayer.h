// Players who tap, drag, hold, type and go back at random, on a bad network, and whose phone sleeps meanwhile. The
// game must live through all of it, and then bring them home like anybody else.
//
//     TEST_F(RestlessPlayer, HuntsGiants) {
//         ForSeeds(2, 60, [this](uint32_t seed) {
//             PlayRound(seed, [this] { PrepareFor(0, SCENES::RaidTop); });
//         });
//     }
#pragma once

#include "Play.h"
#include "Soak.h"

namespace Orvane {

class SceneObject;

// What becomes of the requests. Each fate is drawn by the seed; nobody waits for real time.
class BadNetwork {
public:
    BadNetwork(Sample::Server& server, uint32_t seed);
    ~BadNetwork();

    // How many of all requests
    float failures = 0;   // come to nothing,
    float delays = 0;     // wait for `Release`,
    float lost = 0;       // are done, but nobody hears of it,
    float hostility = 0;  // are answered with strange values: those of `aims` alone.
    std::vector<std::string> aims{"/api/"};
    bool isNewDay = false;  // the server refuses whoever has logged in yesterday
    // Hears what the server has answered, also when that is lost.
    std::function<void(const std::string& path, const std::string& request, const std::string& answer)> onAnswer;

    void Deliver();  // lets all replies come but the one that is late
    void Release();

private:
    std::optional<std::pair<int, std::string>> Decide(const std::string& path);

    Sample::Server& server;
    MtRandom random;
    std::mutex mutex;
    std::condition_variable released;
    std::atomic<bool> isHolding = false;
};

class RestlessPlayer : public testing::Test, protected Soak {
protected:
    RestlessPlayer();

    // From a start to coming home: `begin` leads to where it becomes restless.
    void PlayRound(uint32_t seed, const std::function<void()>& begin);
    // On the screen before a quest's battle, or a raid's.
    void PrepareFor(uint32_t questId, uint32_t sceneId);
    bool ComesHome(int steps = 120);  // as anybody would who wants to play
    bool IsHome();
    void DoAnything();
    void KillAndRestart();  // as when the device is switched off

    void Frame(float seconds = 1 / 60.0f);
    void Wait(float seconds);
    void Press(Vector2 from, Vector2 to, float seconds);
    void PressKey(Key key);
    std::vector<SceneObject*> FindControls();  // all that a finger reaches

    void Tell(std::string what) { story.push_back(std::move(what)); }
    std::string Story() const;

    std::unique_ptr<Play> play;
    std::unique_ptr<BadNetwork> network;
    bool isOnline = true;
    std::vector<std::string> story;

private:
    void UseNetwork();
    bool FollowsPointer();  // the tutorial lets them touch nothing else
    Vector2 DrawPoint();
};

}  // namespace Orvane
