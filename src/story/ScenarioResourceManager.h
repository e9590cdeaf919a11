// What one story needs: its steps, pictures, figures, effects, sounds and texts. All of it is there before the story begins.
#pragma once

#include "core/Steps.h"
#include "engine/Object.h"

namespace Orvane {

class Asset;
class ScenarioResourceAnalyzer;
class StoryTable;

class ScenarioResourceManager : public Object {
public:
    ScenarioResourceManager();
    ~ScenarioResourceManager() override;

    enum class State { Idle, Loading, Completed, End, Error };
    State state = State::Idle;

    void Load(uint32_t scenarioUid);
    void Update();  // one step of the loading, each frame
    void Release();
    void Destroy();  // gives back what all stories share
    const StoryTable& editor() const;

    // None: the story did not ask for it, or there is no such asset.
    template <class T>
    std::shared_ptr<T> GetAsset(const std::string& assetName) const {
        return std::dynamic_pointer_cast<T>(Find(assetName));
    }
    template <class T>
    std::shared_ptr<T> GetResource(uint32_t resourceId) const {
        return std::dynamic_pointer_cast<T>(FindResource(resourceId));
    }
    std::shared_ptr<Asset> FindActor(uint32_t actorId) const;
    std::string GetMovie(uint32_t movieId) const;  // its bytes

private:
    Steps Run();
    void Request(const std::string& assetName);
    void RequestSound(uint32_t cueSheetId);
    std::shared_ptr<Asset> Find(const std::string& assetName) const;
    std::shared_ptr<Asset> FindResource(uint32_t resourceId) const;

    std::unique_ptr<ScenarioResourceAnalyzer> analyzer;
    std::map<std::string, std::shared_ptr<Asset>> resources;
    std::shared_ptr<int> missing;  // how many are on their way; each story counts its own
    Steps loading;
};

}  // namespace Orvane
