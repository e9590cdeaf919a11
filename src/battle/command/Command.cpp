/*
 * Fills in a record while an action runs, settles what followed from it and queues records by
 * state. Effects go into one list, where index marks delimit the hits; side effects, deaths,
 * crossed lines and downs are gathered apart until a Fix or Process call handles them. Convert
 * rewrites the pointers in place to the objects that the converter returns.
 */
#include "battle/command/Command.h"

#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/skills/Skill.h"

namespace Orvane::Battle {

// Both ends are inclusive: begin 3 and end 4 give 2. A hit phase that added nothing leaves the end
// one below the begin, which gives 0.
int Command::numberOfHitEffect() const {
    if (effectIndexOfHitBegin == InvalidIndex || effectIndexOfHitEnd == InvalidIndex) return 0;
    return effectIndexOfHitEnd - effectIndexOfHitBegin + 1;
}

// Takes out the share of the clones: 6 hits with 2 clones give 6 / (2 + 1) = 2.
int Command::numberOfOriginalHitEffect() const {
    if (!agent || !isHitCountAdditionByClone) return numberOfHitEffect();
    return numberOfHitEffect() / (agent->status->effects().cloneNumber() + 1);
}

Command* Command::currentLinkedCommand() const {
    // A negative index becomes a huge size_t, so it fails the bound check too.
    return size_t(currentLinkedCommandIndex) < linkedCommandList.size() ? linkedCommandList[size_t(currentLinkedCommandIndex)] : nullptr;
}

void Command::FixCurrentEffect() {
    if (currentSideEffects.empty() || effectList.empty()) return;
    Effect* latest = effectList.back();
    // Goes down through the last members of nested groups; an empty group ends the search and
    // takes the side effects itself.
    for (auto* complex = dynamic_cast<EffectComplex*>(latest); complex && !complex->effectList.empty();
         complex = dynamic_cast<EffectComplex*>(latest))
        latest = complex->effectList.back();
    auto& sideEffects = latest->sideEffects;
    sideEffects.insert(sideEffects.end(), currentSideEffects.begin(), currentSideEffects.end());
    currentSideEffects.clear();
}

void Command::FixSkillEffect() {
    if (!effectList.empty()) effectIndexOfSkillEffectEnd = int(effectList.size()) - 1;
}

void Command::SetSkill(Skill* newSkill) {
    skill = newSkill;
    skillContinuousCount = newSkill->continuousUseCount;
}

void Command::RegisterDead(Character* dead) {
    if (std::find(deadList.begin(), deadList.end(), dead) == deadList.end()) deadList.push_back(dead);
}

void Command::SetOverGLinePart(MorvaPart* part, bool isOnce) {
    // A main part stays once recorded; another part gives way to a later one unless isOnce is set.
    if (overGLinePart && (isOnce || overGLinePart->isMain())) return;
    overGLinePart = part;
}

void Command::SetOverSmallGLinePart(MorvaPart* part, bool isOnce) {
    if (!overSmallGLinePart || !isOnce) overSmallGLinePart = part;
}

void Command::SetDownCharacter(Character* character) {
    if (!downCharacter && !character->isMorva()) downCharacter = character;
}

void Command::ProcessDeaths() {
    // Goes by index because Die gets this command: a death registered meanwhile can grow the list,
    // and is then handled in this pass too.
    for (size_t i = 0; i < deadList.size(); ++i)
        if (!deadList[i]->isDead) deadList[i]->Die(this);
}

void Command::ProcessOnDamaged() {
    ProcessDeaths();
    if (overGLinePart) overGLinePart->morva->OnGLineOver(*this);
    else if (overSmallGLinePart) overSmallGLinePart->morva->OnSmallGLineOver(*this);
    if (downCharacter && downCharacter->downProcessor) downCharacter->downProcessor->Down(this);
}

void Command::Convert(ObjectConverter& converter) {
    for (Character** character : {&agent, &target, &singleScapegoat, &teamScapegoat}) *character = converter.ConvertCharacter(*character);
    skill = converter.ConvertSkill(skill);
    for (Effect* effect : effectList) effect->Convert(converter);
    for (Character*& dead : deadList) dead = converter.ConvertCharacter(dead);
    for (Command* linked : linkedCommandList) linked->Convert(converter);
    // The part is found through its character: the converted character brings its own morvaPart.
    if (overGLinePart) overGLinePart = converter.ConvertCharacter(&overGLinePart->character)->morvaPart;
    if (overSmallGLinePart) overSmallGLinePart = converter.ConvertCharacter(&overSmallGLinePart->character)->morvaPart;
    downCharacter = converter.ConvertCharacter(downCharacter);
    for (auto& [covered, scapegoat] : singleScapegoatByTarget) {
        covered = converter.ConvertCharacter(covered);
        scapegoat = converter.ConvertCharacter(scapegoat);
    }
}

void CommandContainer::EnqueueCommand(Command* command) {
    if (!command) return;
    Queue& queue = queueByState[command->stateId];
    // Dequeuing does not reset latest, so this link can reach a command that has already left the
    // queue.
    command->nextCommand = queue.latest;
    queue.latest = command;
    queue.commands.push_back(command);
}

std::deque<Command*>* CommandContainer::GetQueueByState(StateId stateId) {
    // Looks up without operator[], so asking creates no queue; one that has been emptied is still
    // returned.
    auto queue = queueByState.find(stateId);
    return queue != queueByState.end() ? &queue->second.commands : nullptr;
}

Command* CommandContainer::DequeueCommand(StateId stateId) {
    auto* queue = GetQueueByState(stateId);
    if (!queue || queue->empty()) return nullptr;
    Command* oldest = queue->front();
    queue->pop_front();
    return oldest;
}

void CommandContainer::ConvertCommands(ObjectConverter& converter, StateId stateId) {
    if (auto* queue = GetQueueByState(stateId))
        for (Command* command : *queue) command->Convert(converter);
}

}  // namespace Orvane::Battle
