// Shows those who fight, on their stage: any unit, and whatever it can do. A real battle stands still here; a play is one
// of its commands, made by hand, so all is seen and heard as in any battle.
//
//     viewer.ChangeActor(TeamId::Player, 10000300);
//     viewer.Play(TeamId::Player, *viewer.GetActiveCharacter(TeamId::Player)->skills[0]);
#pragma once

#include "battle/Types.h"
#include "battle_view/BattleSceneScript.h"
#include "debug/viewer/ActorParameterHandler.h"
#include "debug/viewer/TargetSelector.h"
#include "debug/viewer/TimelinePlayer.h"
#include "debug/viewer/ViewerBattleData.h"

namespace Orvane {
class BattleUISceneScript;
namespace BattleSave {
class Battle;
}
namespace Data {
class Party;
}
}  // namespace Orvane
namespace Orvane::Battle {
class BattleCamera;
class BattleDirection;
class ShownViewModel;
}  // namespace Orvane::Battle

namespace Orvane::Battle::Graphic {

// Who is on one side. A giant takes the whole field of it, until somebody else comes.
struct TeamData {
    PartyData people;
    uint32_t giant = 0;  // its main part; 0: the people

    std::vector<uint32_t> GetMembersOnField() const;
    std::vector<uint32_t> GetBackupMembers() const { return giant ? std::vector<uint32_t>() : people.backupMembers; }
    std::shared_ptr<Data::Party> MakeParty() const;
    static bool IsGiant(uint32_t uid);
};

class BattleActorViewer : public Object {
public:
    enum class State { Initialize, LoadResource, LoadActor, Idle, Play, ReverseRush, Timeline };
    using BattleType = BattleData::Kind;

    BattleActorViewer(SceneObject& stage, BattleData battleData);
    ~BattleActorViewer() override;
    void Update(float deltaTime);
    void SetScreen(BattleUISceneScript& screen);  // the battle's own HUD

    State currentState = State::Initialize;
    std::function<void()> onStateChanged;
    bool isIdle() const { return currentState == State::Idle; }
    bool isPlaying() const { return currentState > State::Idle; }

    // --- Who is there. All of this may change again while it loads.
    BattleType battleType = BattleType::Normal;
    void ChangeBattleType(BattleType type);
    void ChangeActor(TeamId teamId, uint32_t uid);  // in the active place
    void ChangeSide(TeamId teamId);                 // its backups come to the field
    bool SetActiveActorIndex(TeamId teamId, int index);  // a place, or a giant's part; false: nobody is there
    int GetActiveActorIndex(TeamId teamId) const { return SideOf(teamId).activeIndex; }
    Character* GetActiveCharacter(TeamId teamId) const;  // of the mirror, as all that follow; none: nobody is there
    BattleActor* GetActiveActor(TeamId teamId) const;
    const TeamData& GetTeamData(TeamId teamId) const { return SideOf(teamId).data; }
    void SetField(const std::string& assetName);

    // --- Plays. What is asked for outside `Idle` is ignored.
    void Play(TeamId teamId, const Skill& skill);
    void Play(TeamId teamId, const std::string& eventName);  // whatever its state graph listens to
    void ReverseRush(TeamId teamId);                         // not without backups
    void PlayTimeline(TeamId teamId, TimelinePlayer::Type type);
    void DownMorva(TeamId teamId, bool isBegin);

    // --- Around them.
    void SetTimeScale(float scale);
    void ShakeCamera() const;
    void SetElementBlastSkipped(bool isSkipped);

    const std::unique_ptr<BattleRoot> root;
    ShownViewModel* view = nullptr;
    BattleDirection& direction() const;
    bool hasActors() const;  // the battle has loaded once
    TargetSelector targetSelector;
    ActorParameterHandler actorHandler;
    TimelinePlayer timelinePlayer{*this};

private:
    struct Side {
        TeamData data;
        int activeIndex = 0;
        bool isChanged = false;         // its actors are still to be made
        std::set<int> changedMembers;   // or these alone
    };
    Side& SideOf(TeamId teamId) { return sides[size_t(ToIndex(teamId))]; }
    const Side& SideOf(TeamId teamId) const { return sides[size_t(ToIndex(teamId))]; }
    static std::shared_ptr<BattleSave::Battle> MakeSave(const std::array<Side, 2>& sides, const std::string& field);
    static std::array<Side, 2> ChooseSides(const BattleData& data, BattleType type);

    void ChangeState(State next);
    void LoadTeam(TeamId teamId);
    void ReplaceActiveMember(TeamId teamId, uint32_t uid);
    void LoadLooks();
    void CreateActors();
    void OnActorsReady();
    void OnSideChanged(TeamId teamId);
    void BeginPlay();
    void OnEndPlay();
    void Execute(Command& command, State state);

    // Commands are made of the model's own characters, as the battle leaves them.
    Command& NewCommand(Character& agent, int32_t actionId) const;
    void SetTargets(Command& command, TeamId defenders, TargetType type);
    std::vector<Character*> ChooseTargets(TeamId teamId, TargetType type) const;
    void Strike(Command& command, const BattleActor& actor, const std::vector<Character*>& targets, int hits) const;
    void AddHits(Command& command, const std::vector<Character*>& agents, const std::vector<Character*>& targets, int hits) const;
    void AddBlessing(Command& command, Character& target, SkillEffectType type) const;
    Character& ToModel(const Character& shown) const;

    const BattleData battleData;
    BattleTexts texts;
    SceneObject& stage;
    std::array<Side, 2> sides;
    Ref<BattleActor> eventActor;  // plays something without a command
    float timeScale = 1;
};

}  // namespace Orvane::Battle::Graphic
