// Players who do anything, on a bad network. Random plays of any feature begin here:
//
//     TEST_F(RestlessPlayer, EditsTheParty) {
//         ForSeeds(2, 60, [this](uint32_t seed) {
//             PlayRound(seed, [this] { PrepareFor(0, SCENES::EditParty); });
//         });
//     }
#pragma once

#include "Play.h"
#include "Soak.h"

namespace Orvane {

// What becomes of the requests. Each fate is drawn by the seed; nobody waits for real time.
class BadNetwork {
public:
    BadNetwork(Sample::Server& server, uint32_t seed);
    ~BadNetwork() { Release(); }

    std::atomic<float> failures = 0, delays = 0;  // how many of all requests
    std::atomic<float> unheard = 0, lost = 0;     // which never come, or whose answers never do
    std::atomic<float> hostility = 0;             // whose answers say strange things: those of `aims` alone
    std::vector<std::string> aims{"/api/"};
    std::atomic<bool> isNewDay = false;  // the server refuses whoever has logged in yesterday

    void Deliver();  // lets all replies come but the one that is late
    void Release();  // that one

private:
    std::optional<std::pair<int, std::string>> Decide(const std::string& path);

    MtRandom random;
    const std::string bundles;
    std::mutex mutex;
    std::condition_variable released;
    std::atomic<bool> isHolding = false;
};

class RestlessPlayer : public testing::Test, protected Soak {
protected:
    RestlessPlayer();

    void Open(uint32_t seed, const std::vector<std::string>& scenes = {});  // a new game, on a new network
    void Close();
    // Begins there, does anything for a while, and must then come home.
    void PlayRound(uint32_t seed, const std::function<void()>& begin);
    void PrepareFor(uint32_t questId, uint32_t sceneId);  // on the screen before a quest's battle, or a raid's
    bool ComesHome(int steps = 600);                      // as anybody would who wants to play
    bool IsHome();
    void DoAnything();
    void Restart();  // as after a kill
    void ExpectWhatTheServerKnows();  // of all that the player owns

    void Frame(float seconds = 1 / 60.0f);
    void Wait(float seconds);
    void Press(Vector2 from, Vector2 to, float seconds);
    void PressKey(Key key);
    void PressBottom();  // where no button is
    bool TapName(std::string_view name);  // of a control that a finger reaches
    bool TapText(std::string_view text);
    std::vector<SceneObject*> FindControls();  // all of them
    SceneObject* ChooseControl();              // rather one that they have not touched yet; none: there is nothing to touch
    static Vector2 MiddleOf(const SceneObject& object);
    Vector2 DrawPoint();

    void Tell(std::string what) { story.push_back(std::move(what)); }
    std::string Story() const;

    std::unique_ptr<Play> play;
    std::unique_ptr<BadNetwork> network;
    bool isOnline = true;

private:
    void UseNetwork();
    bool FollowsPointer();  // the tutorial lets them touch nothing else

    std::vector<std::string> story;
    std::map<std::string, int> familiar;  // how often they have touched each control
};

}  // namespace Orvane
