/*
 * Sets up a battle outside its usual course, so that teams can be exchanged and single skills,
 * events and timelines played on demand. There are two models, `root->model` and the shown `view`;
 * changes of members go into both, while commands are built from characters of the first. Loading
 * passes through states that `Update` polls: `LoadLooks` asks for resources, `CreateActors` makes
 * what the sides have marked as changed, and `OnActorsReady` ends in `Idle`. Plays start from idle
 * with `BeginPlay` and come back through `OnEndPlay`. Nearly everything about actors needs the
 * direction, which exists only after the first loading.
 */
#include "debug/viewer/BattleActorViewer.h"

#include "assets/BattleResources.h"
#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "battle_view/FontManager.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/EffectPlayer.h"
#include "battle_view/flow/CharacterPictures.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/hud/Controller.h"
#include "core/Global.h"
#include "data/Battle.h"
#include "data/CharacterResourceCache.h"
#include "data/Party.h"
#include "engine/World.h"
#include "tables/Character.h"

namespace Orvane::Battle::Graphic {
namespace {

constexpr std::array Teams{TeamId::Player, TeamId::Enemy};
// `BeginPlay` fills the hit points up again, so the room for 50 blows of 100 counts for each play
// and not for a whole session.
constexpr int32_t Damage = 100, HitPoints = 5000;  // more than any play takes

// With all that it can do, not only what it would bring into a battle.
std::shared_ptr<Data::Character> MakeCharacter(uint32_t uid, int index) {
    auto unit = std::make_shared<Data::Character>(uid, 1, 1, 0);
    unit->equippedSkills.clear();
    for (uint32_t id : unit->Row().skills)
        if (const Data::Skill skill(id); skill.IsValid()) unit->equippedSkills.push_back(skill);
    unit->InitializePassiveFactors();
    // Must come before the part below is made, which is handed `hpMax`.
    unit->hp = unit->hpMax = HitPoints;
    if (unit->isMorva()) {
        unit->morvaPart = std::make_shared<Data::MorvaPart>();
        unit->morvaPart->InitializeForQuest(index, unit->hpMax, true, unit->type() == Data::CharacterType::VG);
    }
    return unit;
}

// Whether what this event begins comes to one of these actions before it is over.
bool Reaches(const StateGraph& graph, std::string_view event, std::initializer_list<std::string_view> words) {
    // A graph without this state gives an empty list of transitions, and so the answer is false.
    const StateGraph::State* stay = graph.Find("Stay");
    std::vector<const StateGraph::State*> found;
    for (const auto& [name, next] : stay ? stay->transitions : decltype(stay->transitions)())
        if (name == event) found.push_back(&graph.states[next]);
    // A search in breadth. The list grows while it is read, so it is walked by index; iterators
    // would not survive the growth.
    for (size_t i = 0; i < found.size(); ++i) {
        // Coming back to "Stay" means that the event is over. Going on from there would count the
        // actions of all other events as well.
        if (found[i] == stay) continue;
        for (const StateGraph::Action& action : found[i]->actions)
            if (std::ranges::find(words, action.kind->word) != words.end()) return true;
        // A state enters the list only once, so circles in the graph come to an end.
        for (const auto& [name, next] : found[i]->transitions)
            if (std::ranges::find(found, &graph.states[next]) == found.end()) found.push_back(&graph.states[next]);
    }
    return false;
}

// Ids are tried from 1 up to the first invalid one, and the first match wins. 0 stands for no
// action, which callers test for.
int32_t FindAction(std::string_view eventName) {
    for (int32_t id = 1; IsValidActionId(id); ++id)
        if (GetActionEventName(id) == eventName) return id;
    return 0;
}

}  // namespace

// --- Who is there

bool TeamData::IsGiant(uint32_t uid) { return Data::Character(uid, 1, 1, 0).isMorva(); }

// A giant's side parts are the forms of its unit that have a model.
std::vector<uint32_t> TeamData::GetMembersOnField() const {
    if (!giant) return people.membersOnField;
    std::vector<uint32_t> parts{giant};
    // At most three parts, the unit itself included, out of the nine ids after it. For a giant 500
    // where 501 has no model but 502 and 503 do, the result is 500, 502, 503.
    for (uint32_t uid = giant + 1; uid < giant + 10 && parts.size() < 3; ++uid)
        if (const CHARACTER* row = Accessor::Character.Find(uid); row && !row->modelResourceName.View().empty()) parts.push_back(uid);
    return parts;
}

std::shared_ptr<Data::Party> TeamData::MakeParty() const {
    auto party = std::make_shared<Data::Party>();
    party->startingSideId = ArmyId::Law;
    party->isValid = true;
    party->SetDefaultReverseRush();
    const auto fill = [](Data::Side& side, const std::vector<uint32_t>& uids) {
        // Members beyond the places of a side are left out, and places beyond the members stay as
        // the party made them.
        for (size_t i = 0; i < std::min(uids.size(), side.memberData.size()); ++i)
            side.memberData[i]->character = MakeCharacter(uids[i], int(i));
    };
    fill(party->sides[0], GetMembersOnField());
    fill(party->sides[1], GetBackupMembers());
    return party;
}

std::array<BattleActorViewer::Side, 2> BattleActorViewer::ChooseSides(const BattleData& data, BattleType type) {
    const SpecialBattle* special = data.GetSpecialBattleData(type);
    // A special battle says itself which side has a giant. Otherwise `Morva` gives one to the
    // enemy alone, and `MorvaVersusMorva` gives one to both.
    const bool hasPlayerMorva = special ? special->hasPlayerMorva() : type == BattleType::MorvaVersusMorva;
    const bool hasEnemyMorva = special ? special->hasEnemyMorva() : type == BattleType::Morva || type == BattleType::MorvaVersusMorva;
    std::array<Side, 2> sides;
    for (TeamId teamId : Teams) {
        const bool isPlayer = teamId == TeamId::Player;
        const PartyData& party = data.GetTeamByBattleType(type, isPlayer ? hasPlayerMorva : hasEnemyMorva, isPlayer);
        TeamData& team = sides[size_t(ToIndex(teamId))].data;
        // The first member decides. The usual people of the team are kept beside the giant, so
        // that `ChangeActor` has a team to return to when the giant goes.
        if (!party.membersOnField.empty() && TeamData::IsGiant(party.membersOnField[0]))
            team = {isPlayer ? data.playerTeam : data.enemyTeam, party.membersOnField[0]};
        else team = {party};
    }
    return sides;
}

std::shared_ptr<BattleSave::Battle> BattleActorViewer::MakeSave(const std::array<Side, 2>& sides, const std::string& field) {
    auto battle = std::make_shared<Data::Battle>();
    // "st_12" gives stage 12. A name of another form leaves the id as it was.
    std::sscanf(field.c_str(), "st_%d", &battle->stageResourceId);
    battle->waves.emplace_back().enemyParty = sides[1].data.MakeParty();
    auto save = std::make_shared<BattleSave::Battle>();
    save->battleData = std::move(battle);
    save->partyData = sides[0].data.MakeParty();
    return save;
}

// `root` is built from `newBattleData` before that is moved into `battleData`, and `sides` reads
// `battleData` after the move. Members are initialized in the order of their declaration, so that
// order must stay root, data, sides.
BattleActorViewer::BattleActorViewer(SceneObject& stage, BattleData newBattleData)
    : root(std::make_unique<BattleRoot>(
          MakeSave(ChooseSides(newBattleData, BattleType::Normal), newBattleData.GetBackgroundResourceName(BattleType::Normal)))),
      battleData(std::move(newBattleData)),
      stage(stage),
      sides(ChooseSides(battleData, BattleType::Normal)) {
    auto shown = std::make_unique<ShownViewModel>(*root, stage);
    // `root` takes ownership on the next line; `view` is only a shortcut with the full type and
    // must not outlive it.
    view = shown.get();
    root->viewModel = std::move(shown);
    // Other methods cast the hud back to `UI::Controller` without a check, so nothing else may be
    // put here.
    view->hud = std::make_unique<UI::Controller>(*view);
    view->loadWaits.Add(LoadWait([this] { return static_cast<UI::Controller&>(*view->hud).IsLoaded(); }, "UI.Controller"));
    view->Initialize();
    LoadLooks();
}

BattleActorViewer::~BattleActorViewer() = default;

void BattleActorViewer::SetScreen(BattleUISceneScript& screen) { static_cast<UI::Controller&>(*view->hud).SetBattleUISceneScript(screen); }
// Dereferences without a test. Ask `hasActors` first wherever loading may not have got that far.
BattleDirection& BattleActorViewer::direction() const { return *view->direction; }
bool BattleActorViewer::hasActors() const { return view->direction != nullptr; }

void BattleActorViewer::ChangeBattleType(BattleType type) {
    battleType = type;
    // The sides are replaced as a whole, so the active index and all marks of earlier changes go
    // with them. `LoadTeam` then marks both teams as new.
    sides = ChooseSides(battleData, type);
    for (TeamId teamId : Teams) LoadTeam(teamId);
    SetField(battleData.GetBackgroundResourceName(type));
}

void BattleActorViewer::ChangeActor(TeamId teamId, uint32_t uid) {
    Side& side = SideOf(teamId);
    // Takes the new giant, or 0 for an ordinary unit, and remembers whether there was one. Going
    // to or from a giant changes the whole line-up, so the team is loaded anew and the first place
    // becomes active.
    const bool hadGiant = std::exchange(side.data.giant, TeamData::IsGiant(uid) ? uid : 0) != 0;
    if (hadGiant || side.data.giant) side.activeIndex = 0;
    if (side.data.giant) return LoadTeam(teamId);
    auto& members = side.data.people.membersOnField;
    // An index past the end is pulled back to the first free place. With two members an index of 2
    // or more adds a third, which needs the whole team loaded; an index of 1 exchanges only the
    // second member.
    side.activeIndex = std::min(side.activeIndex, int(members.size()));
    const bool isNew = size_t(side.activeIndex) == members.size();
    if (isNew) members.push_back(uid);
    else members[size_t(side.activeIndex)] = uid;
    if (hadGiant || isNew) return LoadTeam(teamId);
    ReplaceActiveMember(teamId, uid);
    LoadLooks();
}

bool BattleActorViewer::SetActiveActorIndex(TeamId teamId, int index) {
    const bool isThere = index >= 0 && size_t(index) < view->team(teamId).membersOnField.size();
    // An empty place may be chosen only on the player's side and without a giant. `ChangeActor`
    // fills it later, and until then `GetActiveCharacter` returns null.
    if (!isThere && (teamId == TeamId::Enemy || SideOf(teamId).data.giant)) return false;
    SideOf(teamId).activeIndex = index;
    return true;
}

Character* BattleActorViewer::GetActiveCharacter(TeamId teamId) const {
    const auto& members = view->team(teamId).membersOnField;
    const auto index = size_t(SideOf(teamId).activeIndex);
    return index < members.size() ? members[index] : nullptr;
}

BattleActor* BattleActorViewer::GetActiveActor(TeamId teamId) const {
    return hasActors() ? direction().GetActorFromCharacter(GetActiveCharacter(teamId)) : nullptr;
}

// The same character in the other model, found by team and member id. It works only while both
// models keep their members in the same places, which is why every exchange is done in both.
Character& BattleActorViewer::ToModel(const Character& shown) const {
    const Team& team = root->model->team(shown.team.id);
    return shown.isTeamCharacter() ? *team.teamCharacter : *team.members.at(size_t(shown.memberId));
}

// --- Loading

void BattleActorViewer::ChangeState(State next) {
    currentState = next;
    // Called after the state is set, so a listener that asks for it sees the new one.
    if (onStateChanged) onStateChanged();
}

void BattleActorViewer::LoadTeam(TeamId teamId) {
    Side& side = SideOf(teamId);
    // One party serves both models, so they get the same characters.
    const auto party = side.data.MakeParty();
    for (Model* model : {root->model.get(), root->viewModel.get()})
        model->team(teamId).UpdateEnemiesInChangeWave(*party, teamId == TeamId::Player || side.data.giant);
    // The mirror starts afresh once both models hold the new members, not in between.
    view->modelToViewModel->Initialize();
    side.isChanged = true;
    LoadLooks();
}

// The others keep their places, and all that was set on them.
void BattleActorViewer::ReplaceActiveMember(TeamId teamId, uint32_t uid) {
    Side& side = SideOf(teamId);
    const auto data = std::make_shared<Data::PartyMember>();
    data->character = MakeCharacter(uid, side.activeIndex);
    for (Model* model : {root->model.get(), root->viewModel.get()}) {
        Team& team = model->team(teamId);
        Character* former = team.membersOnField[size_t(side.activeIndex)];
        // Takes over the index and the id of the former member, so that `ToModel` and the marks in
        // `changedMembers` still lead to the right place.
        auto* member = model->arena.New<Character>(team, former->memberIndex, former->memberId);
        member->Initialize(data, true);
        // All these lists hold plain pointers. One left out would go on pointing to the former
        // member.
        for (auto* list : {&team.members, &team.membersOnField, &team.survivorsOnField, &team.elementsList.front()->owners})
            std::ranges::replace(*list, former, member);
        // Elements of its own are exchanged in place, so the order of the list stays. The former
        // ones must be in that list, as the result of the search is used at once.
        if (former->elements) *std::ranges::find(team.elementsList, former->elements) = member->CreatePersonalElements();
        team.controller.UpdateMembersOnField();
        // Counted again from the smallest, since the member that left may have been the largest.
        team.maxMemberSize = Data::CharacterSize::SizeS;
        for (const Character* each : team.members)
            if (each && IsValid(each->data->size())) team.maxMemberSize = std::max(team.maxMemberSize, each->data->size());
        // Both models give the same id, and the set keeps it once.
        side.changedMembers.insert(member->memberId);
    }
    view->modelToViewModel->Initialize();
}

void BattleActorViewer::LoadLooks() {
    // Nothing is done when a single load ends; `Update` asks the cache whether all of them are
    // there.
    const auto load = [this](uint32_t uid) { view->characterResourceCache->Load(uid, this, [](const auto&) {}); };
    for (const Team* team : view->teams())
        for (const Character* member : team->members) {
            load(member->data->uid);
            for (const auto& disguises : member->data->downloadInfoList) std::ranges::for_each(disguises, load);
            view->characterPictures->Load(*member->data);
        }
    Global::fontManager().RequestFontMaterialLoad();
    ChangeState(State::LoadResource);
}

void BattleActorViewer::CreateActors() {
    if (!hasActors()) view->InitializeForPlay();
    for (TeamId teamId : Teams) {
        // Marks may have gathered over several changes, and both kinds are used up here. A team
        // marked as a whole is made anew, which covers its single members too; otherwise only the
        // marked ones are exchanged.
        const std::set<int> changed = std::exchange(SideOf(teamId).changedMembers, {});
        if (std::exchange(SideOf(teamId).isChanged, false)) direction().UpdateMembers(teamId, false);
        else
            for (int member : changed) direction().UpdateMember(*view->team(teamId).members[size_t(member)]);
    }
    ChangeState(State::LoadActor);
}

void BattleActorViewer::OnActorsReady() {
    direction().UpdateObjectReference();
    // The positions of a special battle are laid over those just refreshed, and must be there
    // before camera and field are updated.
    if (const SpecialBattle* special = battleData.GetSpecialBattleData(battleType);
        special && special->setting.leftSidePositionPatternId != PositionPatternUtility::InvalidPattern)
        view->objectReference->ApplySetting(
            GeneratePositionSetting(special->setting.leftSidePositionPatternId, special->setting.rightSidePositionPatternId));
    direction().UpdateCamera();
    direction().UpdateField();
    direction().OnWaveChange();
    for (TeamId teamId : Teams) {
        view->hud->UpdateTeam(teamId);
        for (const auto& actor : direction().actorContainer->GetActorsOnField(teamId))
            if (actor) {
                actor->teamSize = view->team(teamId).maxMemberSize;
                actor->SetVisible(true);
            }
    }
    view->hud->ShowMorvaSubParts();
    // Exchanged actors may be gone by now, so their records are dropped before anyone can play
    // again.
    actorHandler.UpdateActors();
    ChangeState(State::Idle);
}

void BattleActorViewer::SetField(const std::string& assetName) {
    if (!hasActors()) return;
    if (direction().field) direction().field->GetSceneObject()->Destroy();
    direction().field = &stage.AddChild("BattleField").Add<FieldProxy>();
    // The name must be set before `UpdateField` is called on the new proxy.
    direction().field->assetName = assetName;
    direction().UpdateField();
    for (TeamId teamId : Teams)
        for (const auto& actor : direction().actorContainer->GetActorsOnField(teamId)) {
            if (!actor) continue;
            // The actors stay when the field changes, so the running effect is stopped before the
            // one for the new field is played.
            actor->effectPlayer->StopEffect(EffectPlayInfo::EffectType::FixedIndividuality);
            actor->PlayFieldEffect();
        }
}

void BattleActorViewer::Update(float deltaTime) {
    switch (currentState) {
        case State::Initialize:
        case State::Idle: break;
        case State::LoadResource:
            if (view->characterResourceCache->IsLoaded() && view->characterPictures->IsLoaded() && Global::fontManager().IsLoaded())
                CreateActors();
            break;
        case State::LoadActor:
            if (view->IsLoaded() && direction().actorContainer->IsAllActorReady()) OnActorsReady();
            break;
        case State::Play:
        case State::ReverseRush:
            direction().UpdateDirection(deltaTime);
            // A command is over when the direction is. A bare event has no command, so its actor
            // is asked as well; `eventActor` is null in all other plays.
            if (!direction().isPlaying && !(eventActor && eventActor->isPlaying())) OnEndPlay();
            break;
        case State::Timeline:
            if (!timelinePlayer.Update()) OnEndPlay();
            break;
    }
    // Runs in every state once there are actors, also while they are idle or loading.
    if (hasActors()) direction().Update(deltaTime);
    view->loadWaits.Update(deltaTime);
    actorHandler.Update(deltaTime);
}

// --- Plays

// Whoever has fallen, or rejoices for ever, stands there again.
void BattleActorViewer::BeginPlay() {
    for (Model* model : {root->model.get(), root->viewModel.get()})
        for (const Team* team : model->teams())
            for (Character* member : team->members) member->status->hp = member->status->hpMax();
    for (TeamId teamId : Teams) {
        // Actors already standing in "Stay" are left as they are.
        for (const auto& actor : direction().actorContainer->GetActorsOnField(teamId))
            if (actor && (actor->isDead || actor->fsm.GetStateName() != "Stay")) actor->Resurrect(true);
        view->hud->UpdateHpByTeamId(teamId);
    }
    // A play may leave its own pattern on an actor, so the chosen ones are written again before
    // the next command reads them.
    actorHandler.ApplySkillDirectionPatterns();
    // Whatever speed the last play left behind, the next begins at the chosen one.
    SetTimeScale(timeScale);
}

void BattleActorViewer::OnEndPlay() {
    eventActor = nullptr;
    if (direction().camera) direction().camera->obstacleManager->DisableObstacleControl(BattleObstacleManager::Strategy::ColorDarken);
    ChangeState(State::Idle);
}

void BattleActorViewer::Execute(Command& command, State state) {
    // The command is queued before the direction hears of the new state, so it is there when the
    // state begins.
    root->commandContainer->EnqueueCommand(&command);
    direction().OnChangeState(StateId::RunCommand);
    ChangeState(state);
}

Command& BattleActorViewer::NewCommand(Character& agent, int32_t actionId) const {
    Command& command = *root->arena->New<Command>(StateId::RunCommand);
    command.agent = &agent;
    command.actionId = actionId;
    command.timing = ActionTiming::Normal;
    return command;
}

// Each blow is one effect, or a group of them when it meets several. The agents strike in turn.
void BattleActorViewer::AddHits(Command& command, const std::vector<Character*>& agents, const std::vector<Character*>& targets,
                                int hits) const {
    // Without hits or targets not even an empty hit section is opened.
    if (hits == 0 || targets.empty()) return;
    command.BeginHitEffect();
    for (int hit = 0; hit < hits; ++hit) {
        // Two agents and three hits strike in the order first, second, first. There must be at
        // least one agent, or the remainder has no divisor.
        Character* agent = agents[size_t(hit) % agents.size()];
        IEffectContainer* container = &command;
        // Three hits on two targets give three groups of two attacks each; on a single target the
        // attacks lie directly in the command.
        if (targets.size() > 1) {
            auto* together = root->arena->New<EffectComplex>(command);
            together->agent = agent;
            command.AddEffect(together);
            container = together;
        }
        for (Character* target : targets) {
            auto* attack = root->model->NewEffect<EffectAttack>(*container, agent, target);
            attack->SetDamage(Damage, false, false);
            // Someone standing in takes the blow for each target, the team's before the single
            // one. `SetTargets` must therefore run before the hits are added.
            if (Character* scapegoat = command.teamScapegoat ? command.teamScapegoat : command.singleScapegoat) attack->target = scapegoat;
        }
    }
    command.EndHitEffect();
}

// The active one first.
std::vector<Character*> BattleActorViewer::ChooseTargets(TeamId teamId, TargetType type) const {
    Character* main = GetActiveCharacter(teamId);
    std::vector<Character*> targets;
    if (main) targets.push_back(&ToModel(*main));
    // Filled up in field order to the number the type allows. With a limit of 1 only the active
    // member is hit, or the first other one if no member is active.
    for (Character* other : view->team(teamId).membersOnField)
        if (other != main && targets.size() < size_t(TargetSelector::GetTargetNumber(type))) targets.push_back(&ToModel(*other));
    return targets;
}

void BattleActorViewer::SetTargets(Command& command, TeamId defenders, TargetType type) {
    command.targetType = type;
    const auto toCharacter = [this](const Ref<BattleActor>& actor) { return actor ? &ToModel(*actor->character) : nullptr; };
    command.teamScapegoat = toCharacter(targetSelector.Of(defenders).team);
    if (!command.teamScapegoat && type == TargetType::EnemySingle)
        command.singleScapegoat = toCharacter(targetSelector.Of(defenders).single);
}

void BattleActorViewer::Play(TeamId teamId, const Skill& skill) {
    const BattleActor* actor = GetActiveActor(teamId);
    if (!isIdle() || !actor) return;
    BeginPlay();
    Character& agent = ToModel(skill.owner);
    // The skill passed in may belong to the shown model, so its counterpart is taken by its
    // equipped index. A command must not mix characters and skills of the two models.
    Skill& twin = *agent.skills.at(size_t(skill.equippedIndex));
    Command& command = NewCommand(agent, twin.GetCurrentActionId());
    command.SetSkill(&twin);
    // Patterns count from 0 and this from 1, so pattern 0 is the first use in a row.
    command.skillContinuousCount = actor->skillDirectionPattern + 1;
    const TargetType type = twin.data->target ? twin.data.targetType() : TargetType::EnemySingle;
    const bool isForFriends = TargetsFriend(TargetSelector::ModifyTargetType(type));
    if (!isForFriends) SetTargets(command, ToOppositeTeam(teamId), type);
    // What is meant for friends goes to the agent alone, whatever number the type names.
    const std::vector<Character*> targets = isForFriends ? std::vector{&agent} : ChooseTargets(ToOppositeTeam(teamId), type);
    command.target = targets.empty() ? nullptr : targets[0];
    Strike(command, *actor, targets, twin.data->numberOfHits);
    // Skills that strike get no blessing; only those without hits do.
    if (twin.data->numberOfHits == 0)
        for (Character* target : targets) AddBlessing(command, *target, twin.data.effectType());
    // Comes after all effects have been added, here as in `ReverseRush`.
    command.FixSkillEffect();
    Execute(command, State::Play);
}

// Whom a commander calls strikes, too.
void BattleActorViewer::Strike(Command& command, const BattleActor& actor, const std::vector<Character*>& targets, int hits) const {
    std::vector<Character*> agents{command.agent};
    // The graph tells whether the action calls the others. With three members on the field the
    // hits become three, one for each, whatever number was asked for.
    if (actor.fsm.graph && Reaches(*actor.fsm.graph, GetActionEventName(command.actionId), {"UniqueDirectionPlay"})) {
        for (Character* other : command.agent->team.membersOnField)
            if (other != command.agent) agents.push_back(other);
        hits = int(agents.size());
    }
    AddHits(command, agents, targets, hits);
}

void BattleActorViewer::AddBlessing(Command& command, Character& target, SkillEffectType type) const {
    // Any other effect type adds nothing, and the command runs without an effect.
    if (type == SkillEffectType::Heal) root->model->NewEffect<EffectHeal>(command, command.agent, &target)->healAmount = Damage;
    else if (type == SkillEffectType::Buff || type == SkillEffectType::Debuff)
        root->model->NewEffect<EffectPlayCommonEffect>(command, command.agent, &target)->type =
            type == SkillEffectType::Buff ? CommonEffectType::Buff : CommonEffectType::Debuff;
}

void BattleActorViewer::Play(TeamId teamId, const std::string& eventName) {
    BattleActor* actor = GetActiveActor(teamId);
    if (!isIdle() || !actor) return;
    BeginPlay();
    Character& agent = ToModel(*GetActiveCharacter(teamId));
    const int32_t actionId = FindAction(eventName);
    // Only an event that has an action and reaches a hit, a cut scene or a unique direction needs
    // a command with targets. All others go straight to the actor's state machine below.
    if (actionId && actor->fsm.graph && Reaches(*actor->fsm.graph, eventName, {"EffectHit", "SimpleCutScenePlay", "UniqueDirectionPlay"})) {
        Command& command = NewCommand(agent, actionId);
        SetTargets(command, ToOppositeTeam(teamId), TargetType::EnemySingle);
        const std::vector<Character*> targets = ChooseTargets(ToOppositeTeam(teamId), TargetType::EnemySingle);
        command.target = targets.empty() ? nullptr : targets[0];
        Strike(command, *actor, targets, 1);
        return Execute(command, State::Play);
    }
    if (eventName == OrvaneEventUtility::ToEventName(OrvaneEvent::Dead) && !actor->isMorva())
        actor->SetFsmBool(BoolDefinition::IsStartDeadMotion, true);
    // If the state machine does not take the event, the viewer stays idle and nothing has to be
    // ended.
    if (!actor->SendFsmEventWithPartIndex(eventName, GetPartIndex(agent))) return;
    // Lets `Update` notice when the event is over, as the direction knows of no command here.
    eventActor = actor;
    ChangeState(State::Play);
}

void BattleActorViewer::ReverseRush(TeamId teamId) {
    Team& team = root->model->team(teamId);
    if (!isIdle() || team.backupMembers.empty() || team.reverseRushes.rushesOnField.empty()) return;
    BeginPlay();
    Skill& skill = *team.reverseRushes.rushesOnField[0]->skill;
    Command& command = NewCommand(*team.teamCharacter, skill.GetCurrentActionId());
    command.SetSkill(&skill);
    command.timing = ActionTiming::ReverseRush;
    command.targetType = TargetType::EnemyAll;
    // As many hits as there are backup members, so each strikes once. This must be built before
    // the swap below, which changes who is in the backup.
    AddHits(command, team.backupMembers, ChooseTargets(ToOppositeTeam(teamId), TargetType::EnemyAll), int(team.backupMembers.size()));
    command.FixSkillEffect();
    Execute(command, State::ReverseRush);
    team.SwapMembersToBackup();  // the mirror does so when they charge
    OnSideChanged(teamId);
}

void BattleActorViewer::OnSideChanged(TeamId teamId) {
    // Keeps the viewer's own lists in step with the models, so that a later `LoadTeam` builds the
    // line-up now standing there.
    std::swap(SideOf(teamId).data.people.membersOnField, SideOf(teamId).data.people.backupMembers);
    for (Side& side : sides) side.activeIndex = 0;
}

void BattleActorViewer::ChangeSide(TeamId teamId) {
    if (view->team(teamId).backupMembers.empty()) return;
    // No play is running that could carry the change over, so the shown model is swapped here too.
    // In `ReverseRush` the mirror does that.
    for (Model* model : {root->model.get(), root->viewModel.get()}) model->team(teamId).SwapMembersToBackup();
    OnSideChanged(teamId);
    if (!hasActors() || SideOf(teamId).isChanged) return;  // they are made where they belong
    direction().UpdateMembersOnField(teamId, true);
    for (const auto& actor : direction().actorContainer->GetActorsOnField(teamId))
        if (actor) actor->Move(actor->GetInitialPos());
    view->hud->UpdateTeam(teamId);
}

void BattleActorViewer::PlayTimeline(TeamId teamId, TimelinePlayer::Type type) {
    if (!isIdle() || !GetActiveActor(teamId)) return;
    BeginPlay();
    // If the player declines, the state stays idle, though the actors have already been set up for
    // a play.
    if (timelinePlayer.Play(teamId, type)) ChangeState(State::Timeline);
}

void BattleActorViewer::DownMorva(TeamId teamId, bool isBegin) {
    BattleActor* actor = GetActiveActor(teamId);
    if (!isIdle() || !actor) return;
    const Character& shown = *GetActiveCharacter(teamId);
    // A giant's team has one processor for all its parts, which goes before the character's own.
    // Either may be missing.
    if (DownProcessor* down = shown.team.morva ? shown.team.morva->downProcessor : shown.downProcessor) down->ProcessDown(isBegin, false);
    if (direction().camera) direction().camera->UpdateDefaultCamera(*view, true);
    actor->condition.SetCondition(isBegin, ActorCondition::Condition::Down);
    actor->SetFsmBool(BoolDefinition::IsSuperArmor, isBegin);
    // Getting up only clears the flags set above. The state is forced to `Down` when it begins,
    // and not set back by hand here.
    if (!isBegin) return;
    actor->SetFsmBool(BoolDefinition::IsStartDownDirection, true);
    actor->fsm.currentState = ActorFsm::State::Down;
}

// --- Around them

void BattleActorViewer::SetTimeScale(float scale) {
    // Remembered, because `BeginPlay` and `SetElementBlastSkipped` apply it again.
    timeScale = scale;
    stage.GetScene().GetWorld().timeScale = scale;
}

void BattleActorViewer::ShakeCamera() const {
    if (hasActors() && direction().camera) direction().camera->Shake("quake", 0.6f, 1, 1, 0, 0.2f);
}

void BattleActorViewer::SetElementBlastSkipped(bool isSkipped) {
    static_cast<UI::Controller&>(*view->hud).SetFastMode(isSkipped ? UI::FastMode::ElementBlastSkip : UI::FastMode::Normal);
    // The chosen speed is set once more after the fast mode, so that it has the last word.
    SetTimeScale(timeScale);
}

}  // namespace Orvane::Battle::Graphic
