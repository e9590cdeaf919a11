// Loads a story's steps and lists what they show and play.
#pragma once

#include "core/Ordered.h"
#include "engine/Object.h"
#include "tables/StoryTable.h"

namespace Orvane {

class ScenarioResourceAnalyzer : public Object {
public:
    enum class State { Idle, Initialized, Processing, Completed, End, Error };
    State state = State::Idle;
    uint32_t scenarioUid = 0;
    StoryTable editor;
    uint32_t messageId = 0;  // the group of its texts
    OrderedSet<std::string> requestAssetNames;
    OrderedSet<uint32_t> requestSoundAssets;  // cue sheets

    void SetData(uint32_t uid);
    void Analyze(Owner owner, std::function<void(bool succeeded)> onFinish);  // once after each `SetData`
    void Release();
    bool isCompleted() const { return state == State::Completed; }
    bool isValid() const { return state != State::Error && scenarioUid != 0; }

    static std::string GetActorAssetName(uint32_t actorId);
    static std::string GetResourceAssetName(uint32_t resourceId);

private:
    bool Attach(const std::string& file);
    void AnalyzeStep(const SCENARIOEDITORBASE& step);
    void AddRequest(std::string name);
    void AddRequestSound(uint32_t cueId);
    int analysis = 0;  // the answer to an earlier one is out of date
};

}  // namespace Orvane
