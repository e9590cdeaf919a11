/*
 * Turns the state of a running battle into blocks of labelled text. The functions that take a
 * BattleDirection look up what is playing and pass it to OfCommand and OfEffects, which need no
 * screen. OfViewModel likewise builds on OfModel and adds what is still being loaded. Line endings
 * are mixed: labelled lines end in \r\n, titles and effect names in \n, so whoever compares or
 * splits the text must expect both.
 */
#include "debug/BattleText.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/command/Effect.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/flow/ShownViewModel.h"
#include "data/CharacterResourceCache.h"
#include "engine/EnumNames.h"
#include "engine/TypeName.h"
#include "tables/Battle.h"

namespace Orvane::BattleText {
namespace {

std::string Line(std::string_view label, std::string_view value) { return std::string(label) + ": " + std::string(value) + "\r\n"; }
template <class T>
std::string NameOf(T* object) {
    // A null object leaves the value empty but keeps the label, so the block has the same lines
    // either way.
    return object ? object->ToString() : "";
}
// Through a reference typeid gives the type of the actual effect, not of the base. The prefix is
// fixed text.
std::string TypeOf(const Battle::Effect& effect) { return "Orvane.Battle.Command." + ShortTypeName(typeid(effect)); }

}  // namespace

std::string OfModel(const Battle::Model& model) {
    return std::string(model.isForView() ? "ViewModel" : "Model") + "\n" + Line("state", Battle::NameOf(model.stateId())) +
           "wave:" + std::to_string(model.progress->waveCount()) + "\r\nturn:" + std::to_string(model.progress->turnCount) + "\r\n";
}

std::string OfCommand(const Battle::Command* command) {
    if (!command) return "Command\n\n";
    // Ids of 0 and below are not looked up, since the cast would turn -1 into 4294967295. Without
    // a row the event name stays empty.
    const BATTLEDIRECTIONACTION* action =
        command->actionId > 0 ? Accessor::BattleDirectionAction.Find(uint32_t(command->actionId)) : nullptr;
    std::string text = "Command\n" + Line("event name", action ? action->name.View() : "") + Line("skill", NameOf(command->skill)) +
                       Line("agent", NameOf(command->agent)) + Line("target", NameOf(command->target)) +
                       Line("timing", Orvane::NameOf(command->timing));
    // Complex effects appear here under their own type; GetEffectName, which looks inside them,
    // serves OfEffects.
    for (const Battle::Effect* effect : command->effectList) text += TypeOf(*effect) + "\n";
    return text;
}

std::string OfEffects(const Battle::Command* command, int currentEffectIndex) {
    std::string text = "Command.Effects\n";
    if (!command || command->effectList.empty()) return text + "\n";
    for (size_t i = 0; i < command->effectList.size(); ++i) {
        const Battle::Effect& effect = *command->effectList[i];
        // An index outside the list, such as -1, matches no effect, and then nothing is coloured.
        const bool isPlaying = int(i) == currentEffectIndex;
        if (isPlaying) text += "<color=yellow>";
        text += GetEffectName(effect) + "\n" + Line("agent", NameOf(effect.agent)) + Line("target", NameOf(effect.target)) +
                Line("success", effect.isSuccess() ? "True" : "False");
        if (isPlaying) text += "</color>";
        text += "\n";
    }
    return text;
}

std::string OfViewModel(const Battle::ShownViewModel& viewModel) {
    const auto& resources = *viewModel.characterResourceCache;
    return OfModel(viewModel) + viewModel.loadWaits.CreateWaitString() + (resources.IsLoaded() ? "" : resources.ToDebugString());
}

std::string OfPlayingCommand(const Battle::BattleDirection& direction) { return OfCommand(direction.GetActiveCommand()); }
std::string OfPlayingEffects(const Battle::BattleDirection& direction) {
    // Command and index come from the same executor, so that the yellow mark fits the list it is
    // drawn in.
    const auto& executor = direction.GetActiveCommandExecutor().activeExecutor();
    return OfEffects(executor.command, executor.currentEffectIndex);
}

std::string OfActors(const Battle::BattleDirection& direction, TeamId teamId) {
    std::string text;
    for (const auto& actor : direction.actorContainer->GetActorsOnField(teamId)) {
        // Actors that are not ready are left out, so there can be fewer blocks than actors on the
        // field.
        if (!actor || !actor->isReady) continue;
        const Vector3 place = actor->GetSceneObject()->GetPosition();
        char position[96];
        // A place of 1.5, 0, -3.26 reads (1.5, 0.0, -3.3). Huge coordinates are cut off at the
        // size of the buffer instead of running past it.
        std::snprintf(position, sizeof position, "(%.1f, %.1f, %.1f)", double(place.x), double(place.y), double(place.z));
        text += actor->GetSceneObject()->name + "\n" + Line("position", position) + Line("fsm state", actor->fsm.GetStateName()) +
                Line("direction state", Orvane::NameOf(actor->fsm.currentState)) +
                Line("condition", Orvane::NameOf(actor->condition.currentCondition)) + "\n";
    }
    return text;
}

std::string GetEffectName(const Battle::Effect& effect) {
    // A complex effect is named after its first part, with a suffix. That part is not opened
    // further, and an empty complex effect falls back to its own type.
    const auto* complex = dynamic_cast<const Battle::EffectComplex*>(&effect);
    return complex && !complex->effectList.empty() ? TypeOf(*complex->effectList.front()) + "(Complex)" : TypeOf(effect);
}

}  // namespace Orvane::BattleText
