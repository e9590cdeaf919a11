/*
 * Runs the giant made of several characters: how its parts break, how lines in their hit points
 * are crossed, and how it falls and gets up again. Damage to a part only notes a crossed line in
 * the command; the Morva's handlers later turn that note into a down. All parts share one
 * DownProcessor, bound to the main part, while a processor without a Morva serves a single
 * character. Morva::Initialize must come first, as it finds the main part and links the others to
 * it. A down changes state at once and leaves linked commands that tell of it.
 */
#include "battle/actors/Morva.h"

#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/effects/StatusEffect.h"
#include "battle/results/BattleLog.h"
#include "battle/skills/Skill.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

// --- Downs

std::vector<Character*> DownProcessor::Characters() const {
    if (!morva) return {&character};
    std::vector<Character*> characters;
    for (const MorvaPart* part : morva->parts) characters.push_back(&part->character);
    return characters;
}

// Someone already down can't be brought down again, so several causes in one command start a
// single down.
bool DownProcessor::IsDownable() const { return !isDown && !character.status->IsHPEmpty() && !character.isDead; }

void DownProcessor::Down(Command* command) {
    if (IsDownable()) Run(command, true, false);
}

void DownProcessor::DownByGlineOver(Command* command, bool isLastGline) {
    // A battle that is run again has no graphics that could say so.
    const auto& isIgnored = character.model.root.isIgnoreDownOnOverGLine;
    // The callback is asked only outside simulation and may be unset.
    if (!IsDownable() || (!character.model.isSimulated() && isIgnored && isIgnored(character))) return;
    Run(command, true, !isLastGline);
}

void DownProcessor::DownOnRegenerated(Command* command) {
    // Nothing is undone unless a down is running. The state is cleared even without a command;
    // just the effect is then left out.
    if (!isDown) return;
    isDown = isSmall = false;
    downTurnElapsd = 0;
    ProcessDownInternal(false, false);
    if (command) character.model.NewEffect<EffectMorvaDown>(*command, &character, &character)->isRegenerated = true;
}

void DownProcessor::FinalizeTurn(const Character& finalized) {
    // Counts for the processor's own character alone, so a Morva with many parts counts one turn,
    // not one for each part.
    if (&finalized != &character || character.isDead || !isDown) return;
    // The count must exceed DownTurn: if that were 1, the first call would leave it down and the
    // second would raise it. The end keeps the size of the down, which decides what is undone.
    if (++downTurnElapsd > DownTurn) Run(character.model.stateCommand(), false, isSmall);
}

void DownProcessor::Run(Command* command, bool isBegin, bool small) {
    Model& model = character.model;
    // Without a command to link to, or in a model for view, not even the flags change.
    if (!command || model.isForView()) return;
    // The flags are set before the parts are told, so whatever answers in OnDown already finds the
    // new state.
    isDown = isBegin;
    isSmall = small;
    Command* linked = CreateLinkedCommand(*command, isBegin);
    overGLineCount = GetOverGLineCount();
    for (Character* part : Characters()) part->status->OnDown(isBegin, linked);
    linked->ProcessDeaths();  // what answers the fall may fell others
    // The linked commands keep this order: answers to the fall, then the dead event if needed,
    // then the down itself. A command without effects isn't linked.
    if (!linked->effectList.empty()) command->linkedCommandList.push_back(linked);
    // A fall takes the pending actions of all parts with it, not just those of the main part.
    if (isBegin)
        for (Character* part : Characters()) model.characterController->actionContainer.AbortByCharacter(*part, command);
    ProcessDown(isBegin, small);
    if (NeedsDeadEventCommand(command->agent)) {
        Command* dead = CreateLinkedCommand(*command, true);
        model.NewEffect<EffectSendFsmEvent>(*dead, &character, &character)->orvaneEvent = EffectSendFsmEvent::Dead;
        command->linkedCommandList.push_back(dead);
    }
    Command* down = CreateLinkedCommand(*command, isBegin);
    down->actionId = isBegin ? (small ? BATTLEDIRECTIONACTION::BeginDownSmall : BATTLEDIRECTIONACTION::BeginDown)
                             : (small ? BATTLEDIRECTIONACTION::EndDownSmall : BATTLEDIRECTIONACTION::EndDown);
    auto* effect = model.NewEffect<EffectMorvaDown>(*down, &character, &character);
    effect->isBegun = isBegin;
    effect->isSmall = small;
    effect->inactivator = this;
    command->linkedCommandList.push_back(down);
}

// Sets the flags itself, so it doesn't rely on Run having done so.
void DownProcessor::ProcessDown(bool isBegin, bool small) {
    isDown = isBegin;
    isSmall = small;
    if (isBegin) {
        ++downCount;
        overGLineCount = GetOverGLineCount();
        // Done after the flags are set, since the opposing team picks its target anew.
        character.team.opposingTeam->UpdateTargetCharacter();
    } else {
        downTurnElapsd = 0;
    }
    ProcessDownInternal(isBegin, small);
}

void DownProcessor::ProcessDownInternal(bool isBegin, bool small) {
    StatusEffectHandler& handler = *character.status->effectHandler;
    auto lockSkills = [&](bool isLocked) {
        if (morva)
            for (MorvaPart* part : morva->parts) part->isSkillLock = isLocked;
    };
    // Buffs are lost in any down of a Morva, but a single character keeps them in a small one. For
    // a single character a small down changes nothing further here.
    if (isBegin && (morva || !small)) RemoveBuffs();
    if (small) {
        if (!morva) return;
        if (isBegin) {
            morva->isSmallGLineOver = true;
            handler.container.actionCanceler.Add(this);
        }
        lockSkills(isBegin);
    } else if (isBegin) {
        if (morva) morva->isGLineOver = true;
        // A full down makes the character inactive through this inactivator, which the last branch
        // takes away again. Skill locks left by a small down are lifted, as inactivity replaces
        // them.
        handler.AddInactivator(this);
        lockSkills(false);
    } else {
        handler.container.inactivators.Remove(this);
    }
}

void DownProcessor::RemoveBuffs() {
    // The loop runs over a copy because End may take effects out of the list. Only the processor's
    // own character is searched, which for a Morva is the main part.
    for (StatusEffect* effect : std::vector(character.status->statusEffects()))
        if (effect->isEnabled() && effect->isRemovable && effect->data.type() == StatusEffectType::Buff) effect->End(nullptr);
}

int32_t DownProcessor::GetOverGLineCount() const {
    int32_t count = 0;
    for (const Character* member : character.team.members)
        if (member && member->morvaPart)
            for (int32_t line : {member->morvaPart->data->gLineHp, member->morvaPart->data->gLineHp2})
                count += line >= 0 && line >= member->status->hp;
    return count;
}

// True when the command's agent is the one that falls, or another part of the same Morva.
bool DownProcessor::NeedsDeadEventCommand(const Character* agent) const {
    if (!agent) return false;
    return agent == &character || (morva && agent->morvaPart && agent->morvaPart->morva == morva);
}

Command* DownProcessor::CreateLinkedCommand(const Command& command, bool isBegin) {
    auto* linked = character.model.arena.New<Command>(character.model.stateId());
    linked->agent = &character;
    // The begin keeps the timing of its cause, while the end is set to Fastest.
    linked->timing = isBegin ? command.timing : ActionTiming::Fastest;
    return linked;
}

// --- Parts

// Its lines move with its hit points; those of the setup stay, for a battle that begins again.
MorvaPart::MorvaPart(Character& character) : character(character), data(std::make_shared<Data::MorvaPart>(*character.data->morvaPart)) {}

// The main part must be known to the Morva by now, because sub parts take shared parameters from
// it. The callback holds this part's address, so the part must outlive the character's event list.
void MorvaPart::Initialize(Morva& newMorva) {
    morva = &newMorva;
    character.onDiedOrResurrectedEvent.push_back(
        [this](Character&, bool isDead, Command* command) { OnBrokenOrRegenerated(isDead, command); });
    if (isSub()) character.ShareParameterBetweenMorvaParts(morva->mainPart->character);
    character.status->effects().skillLocks.Add(this);
}

bool MorvaPart::isLockEnabled() const { return isSkillLock || (isSub() && character.isDead); }
// The skill at equipped index 0 stays free of this lock, so a locked part still has it.
bool MorvaPart::IsSkillLockable(Skill& skill) { return &skill.owner == &character && skill.equippedIndex != 0; }

void MorvaPart::OnBrokenOrRegenerated(bool isBroken, Command* command) {
    if (isSub()) {
        // A broken sub part brings the whole giant down fully; one that regenerates changes
        // nothing here.
        if (isBroken) morva->downProcessor->Down(command);
        return;
    }
    if (!isBroken) return morva->downProcessor->DownOnRegenerated(command);
    // The fall of the main part decides the matter: a player's Morva loses the battle, any other
    // ends the wave. The parts still alive then die with it.
    if (morva->team.isPlayerTeam()) character.model.progress->Lose();
    else character.model.progress->EndWave(WinCondition::None);
    for (MorvaPart* part : morva->parts)
        if (!part->character.isDead && part->character.status->hp > 0) part->character.Die(command);
}

void MorvaPart::TakeDamage(int32_t oldHP, int32_t damageAmount, Command* command) {
    // A part without a line can't cross it, however hard it is hit.
    const int32_t line = data->gLineHp, line2 = data->gLineHp2;
    if (!command || line < 0 || oldHP < line) return;
    // Reckoned in 64 bits so that extreme damage can't wrap round.
    const int64_t newHP = int64_t(oldHP) - damageAmount;
    if (!character.data->IsVorgathFirst()) {
        // The first crossing in a command is kept, and none is noted once a full down has set
        // isGLineOver.
        if (newHP < line && !morva->isGLineOver && !command->overGLinePart) command->SetOverGLinePart(this, true);
        return;
    }
    const int32_t upper = std::max(line, line2);
    // With a single line both bounds are equal, so the small case can't arise.
    const int32_t lower = line2 < 0 ? upper : std::min(line, line2);
    // With lines at 600 and 300, a hit from 700 to 500 crosses the small line, and one from 700 to
    // 200 goes straight to the full one.
    if (newHP >= lower) {
        if (newHP < upper && (!morva->isSmallGLineOver || !isSmallDownEnded) && !command->overGLinePart) {
            command->SetOverSmallGLinePart(this, false);
            isSmallDownEnded = true;
        }
    } else if (!morva->isGLineOver || !isDownEnded) {
        // An earlier hit of the same command may have noted the small line; the deeper crossing
        // replaces it.
        command->overSmallGLinePart = nullptr;
        command->SetOverGLinePart(this, false);
        isDownEnded = true;
    }
}

// --- The giant

bool Morva::Initialize() {
    for (Character* member : team.members) {
        if (!member || !member->morvaPart) continue;
        if (member->morvaPart->isMain()) mainPart = member->morvaPart;
        else if (member->morvaPart->isSub()) subParts.push_back(member->morvaPart);
        else return false;
    }
    if (!mainPart) return false;
    // The main part stands first, then the subs in team order.
    parts = {mainPart};
    parts.insert(parts.end(), subParts.begin(), subParts.end());
    for (MorvaPart* part : parts) part->Initialize(*this);
    downProcessor = team.model.arena.New<DownProcessor>(mainPart->character, this);
    for (MorvaPart* part : parts) part->character.downProcessor = downProcessor;
    return true;
}

bool Morva::IsAllSubPartsBroken() const {
    // Without sub parts the answer is no, though all_of alone would say yes.
    return !subParts.empty() && std::all_of(subParts.begin(), subParts.end(), [](const MorvaPart* part) { return part->character.isDead; });
}

int Morva::RemainingGlineNum() const {
    int lines = 0;
    for (const MorvaPart* part : parts) lines += (part->data->gLineHp >= 0) + (part->data->gLineHp2 >= 0);
    // Uses the count from the latest down, not a fresh one. Four lines with three counted leave
    // one.
    return std::max(lines - downProcessor->overGLineCount, 0);
}

// Needs overGLinePart to be set. Progress hears of the crossing before the down starts, and the
// main part of Vorgath's first form doesn't fall from it.
void Morva::OnGLineOver(Command& command) {
    MorvaPart& part = *command.overGLinePart;
    team.model.progress->OnGLineOver(part, command);
    if (!team.model.isForView()) team.model.root.log->OnGLineOver(part);
    if (!(part.isMain() && part.character.data->IsVorgathFirst())) downProcessor->DownByGlineOver(&command, true);
}

void Morva::OnSmallGLineOver(Command& command) { downProcessor->DownByGlineOver(&command, false); }

}  // namespace Orvane::Battle
