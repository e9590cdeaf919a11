// Plays what the battle has left in commands, one after another, and holds what all who show it share: the actors,
// the camera, the effects, the stagings.
//
// A blow's road: the view enters a state; `OnChangeState` takes that state's commands; the executor sends the agent its
// event; the agent's state graph runs up, strikes and tells `ActivateEffect`; the effect changes the mirror, the
// target reacts, and the HUD shows the number.
#pragma once

#include "battle/Types.h"
#include "core/Singleton.h"
#include "engine/SceneObject.h"

namespace Orvane {
class FieldProxy;
namespace Data {
class CharacterResourceCache;
}
}  // namespace Orvane
namespace Orvane::Battle {

class BattleActor;
class BattleCamera;
class BattleDirectionActorContainer;
class BattleEffect;
class CharacterGraphic;
class CharacterPictures;
class CutInDirectionContainer;
class DirectionBranchOverwriter;
class DirectionCommandExecutor;
class FieldDirection;
class Hud;
class ObjectReference;
class Rush;
class VoicePlayer;
class Wait;

// What the scene and the view model lend to whoever shows the battle.
struct BattleView {
    ViewModel* viewModel = nullptr;
    ObjectReference* objectReference = nullptr;
    SceneObject* root = nullptr;  // whatever the battle puts into its scene stands below it
    const Data::CharacterResourceCache* characterResources = nullptr;
    // These may be missing, as in tests and viewers.
    const CharacterPictures* pictures = nullptr;
    Hud* hud = nullptr;
    VoicePlayer* voicePlayer = nullptr;
    std::function<void(Wait wait)> addLoadWait{};  // the battle begins when all of them have ended
};

class BattleDirection : public Object, public DestroyableSingleton<BattleDirection> {
public:
    BattleDirection();
    ~BattleDirection() override;

    void Initialize(const BattleView& newView);

    BattleView view;
    ViewModel& viewModel() const { return *view.viewModel; }
    Hud& hud() const { return *view.hud; }  // always there: a silent one at the least

    // --- Playing.
    void OnChangeState(StateId stateId);
    void UpdateDirection(float deltaTime);  // while the view's state shows its commands
    void Update(float deltaTime);           // each frame: what loads
    void PlayMusic();                       // of the wave
    bool ChangeMusicOfVorgathSecond(bool isForce);  // false: it is not there, or not yet hurt
    bool isPlaying = false;                 // the commands of a state
    StateId playingStateId = StateId::None;
    ActionTiming currentTiming = ActionTiming::Invalid;

    // --- What the actors' state graphs and the timelines tell.
    void ActivateEffect(bool keepsTargetList);
    void UpdateTargetList();
    void BeginElementBlastTimeline() { isElementBlastTimelineDirection = true; }
    void EndElementBlastTimeline();
    void OnSkipElementBlast();
    bool isElementBlastTimelineDirection = false;
    bool isPlayingAppearanceTimeline = false;  // the change of wave says so

    // --- What plays.
    Command* GetActiveCommand() const;
    DirectionCommandExecutor& GetActiveCommandExecutor() const;  // the reverse rush's while one plays, or what follows it
    bool IsDeadDirection() const;
    bool IsDownDirection() const;
    bool IsElementBlastDirection() const;
    Rush* GetPlayingRush() const;  // none: nobody charges
    bool IsReverseRushDirection() const { return GetPlayingRush() != nullptr; }

    // --- The actors.
    BattleActor* GetActorFromCharacter(const Character* character) const;
    int GetOrderOfPlacement(const Character& character) const;  // from the front of its side
    void UpdateMembersOnField(TeamId teamId, bool isVisible);
    void UpdateMembers(TeamId teamId, bool isVisible);  // makes them anew, as for the next wave
    void UpdateMember(Character& member);               // this one alone; the others stay as they are
    void OnWaveChange();
    void UpdateObjectReference();
    void UpdateCamera();
    void UpdateField();
    bool IsFloatingField() const;
    // Whatever a command or a staging has done to the picture ends with it: from where it is seen, who is drawn before
    // others, and who was made transparent.
    void SettlePicture();
    // Whose picture stands before or behind others while an agent moves.
    void AddRenderModeChangedActor(BattleActor& actor, const BattleActor& agent);
    void ResetRenderMode(const BattleActor& agent);

    // --- What everyone shares.
    int statusEffectChanges = 0;  // so far: when one has begun or ended, actors look at theirs again
    std::unique_ptr<BattleDirectionActorContainer> actorContainer;
    std::unique_ptr<BattleEffect> effect;
    std::unique_ptr<DirectionBranchOverwriter> directionBranchOverwriter;
    std::unique_ptr<DirectionCommandExecutor> commandExecutor;
    std::unique_ptr<CutInDirectionContainer> cutInDirectionContainer;
    // The view's states lead the first four; an actor's state graph calls the commander's.
    std::unique_ptr<FieldDirection> sideChangeDirection, waveChangeDirection, winDirection, loseDirection, commanderDirection;
    Ref<BattleCamera> camera;
    Ref<FieldProxy> field;

private:
    using Graphics = std::vector<std::shared_ptr<CharacterGraphic>>;  // by member; the parts of a Morva share one
    void ToNextCommand();
    void OnCommandExecutionEnd();
    void AddLoadWait(Wait wait);
    void InitializeField();
    void InitializeCharacters(TeamId teamId, bool isVisible);

    std::array<Graphics, 2> graphics;
    std::deque<Command*>* currentCommandQueue = nullptr;
    Command* currentCommand = nullptr;
    std::vector<std::pair<Ref<BattleActor>, Ref<const BattleActor>>> renderModeChangedActors;  // with whom it was for
    bool isInitialized = false;
};

}  // namespace Orvane::Battle
