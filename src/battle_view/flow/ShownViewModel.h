// The mirror as a screen shows it: its states follow those of the model at the pace of what plays, and it owns what a
// shown battle needs. Without a direction it plays nothing: an interrupted battle first catches up.
#pragma once

#include "battle/Mirror.h"
#include "battle_view/direction/Waits.h"

namespace Orvane {
class SceneObject;
namespace Data {
class CharacterResourceCache;
}
}  // namespace Orvane

namespace Orvane::Battle {

class BattleDirection;
class BattleStateForView;
class CharacterPictures;
class Hud;
class Result;
class ObjectReference;
class SkippedLooks;
class VoicePlayer;

class ShownViewModel final : public ViewModel, public Object {
public:
    ShownViewModel(BattleRoot& root, SceneObject& stage);
    ~ShownViewModel() override;

    SceneObject& stage;  // all that the battle puts into its scene stands below it
    const std::unique_ptr<ObjectReference> objectReference;
    const std::unique_ptr<Data::CharacterResourceCache> characterResourceCache;
    const std::unique_ptr<CharacterPictures> characterPictures;
    const std::unique_ptr<VoicePlayer> voicePlayer;
    const std::unique_ptr<Result> result;
    std::unique_ptr<Hud> hud;              // always there
    BattleDirection* direction = nullptr;  // from `InitializeForPlay` on

    // Its speed, and whether the device may sleep. The states decide where fast mode counts.
    static constexpr float FastModeDefaultTimeScale = 2;
    float fastModeTimeScale = FastModeDefaultTimeScale;  // counts from the next state or `SetFastMode` on
    bool isScreenNeverSleep = false;
    void SetFastMode(bool isEnabled, bool skipsElementBlasts);
    void SetScreenNeverSleep(bool isEnabled);

    // What the battle's start waits for. The list is asked at the end of each frame.
    WaitContainer loadWaits;
    bool IsLoaded() const { return loadWaits.isFinished; }
    void LoadCharacterResource();  // how everyone looks and sounds
    StateId CatchUp();             // an interrupted battle: goes to where it was; answers with the state to show next
    bool beginsAgain = false;      // it cannot go there: another one must, from what is left of the record
    void InitializeForPlay();      // once everyone's looks are known
    void MakeStaticVisualChange();  // to what the turns that were not shown have left

    void Update(float deltaTime) override;

protected:
    void InitializeFields() override;

private:
    BattleStateForView* currentState() const;
    std::unique_ptr<SkippedLooks> skippedLooks;
    OrderedSet<uint32_t> voices;  // whose sounds it holds
};

}  // namespace Orvane::Battle
