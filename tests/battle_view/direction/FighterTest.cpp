// The texts by which everyone fights.
#include "assets/BattleResources.h"
#include "battle_view/actions/OrvaneAction.h"
#include "core/Json.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Effect.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"

namespace Orvane::Battle {
namespace {

// A file that cannot be read has no value, so value() throws and the test fails there.
std::string Read(const std::string& file) { return ReadFile(JoinPath(ContentFolder(), file)).value(); }

// Whatever somebody is told, it is done, and they are free again.
TEST(Fighter, HearsEverythingAndAlwaysComesToAnEnd) {
    const StateGraph graph = ReadStateGraph(Read("graphs/fighter"), ActorActions::GetAll());
    std::vector<std::string> events{"Normal",      "Abnormal", "Sing",    "Bloom",        "PretendingDead",
                                    "ReverseRush", "WaveIn",   "WaveOut", "SideChangeIn", "SideChangeOut"};
    // Row 0 is left out; the names of the other rows are events too.
    for (uint32_t i = 1; i < Accessor::BattleDirectionAction.GetSize(); ++i) events.emplace_back(Accessor::BattleDirectionAction[i].name);
    for (int event = 0; event < int(OrvaneEvent::None); ++event) events.emplace_back(OrvaneEventUtility::ToEventName(OrvaneEvent(event)));
    // The first state alone has to accept every event; below, each state is checked for a way to
    // end.
    for (const std::string& event : events) EXPECT_TRUE(graph.states.front().Accepts(event)) << event;

    for (const StateGraph::State& state : graph.states) {
        // A state either reports the finished action itself or accepts Finished and so can pass on
        // to another state.
        const bool ends =
            std::ranges::any_of(state.actions, [](const auto& action) { return action.kind->word == "FsmNotifyActionFinish"; });
        EXPECT_TRUE(ends || state.Accepts(StateGraph::Finished)) << state.name;
    }
}

TEST(Fighter, EveryEffectThatIsNamedStands) {
    const EffectTemplates effects = ReadEffects(Read("effects/effects.txt"));
    for (const auto& [name, effect] : effects)
        for (const auto& emitter : effect.emitters) EXPECT_TRUE(HasPicture("effect/" + emitter.picture)) << name << ": " << emitter.picture;

    // Collects the names from the resource files and the fighter's graph in one set, so a name
    // used in several places is looked up, and reported, once.
    std::set<std::string> named;
    const auto common = JsonMapper::ToObject<Resource::CommonEffectBattleResource>(Read("effects/eff_btl_res_common.json"));
    const auto bad = JsonMapper::ToObject<Resource::BadConditionEffectBattleResource>(Read("effects/eff_btl_res_badcondition.json"));
    const auto shared = JsonMapper::ToObject<Resource::FsmParametersBattleResource>(Read("effects/fsm_parameters.json"));
    const auto rush = JsonMapper::ToObject<Resource::ReverseRushBattleResource>(Read("effects/reverse_rush.json"));
    // Stops here if one of the files does not parse, since the results are dereferenced below.
    ASSERT_TRUE(common && bad && shared && rush);
    for (const auto* effect : {&rush->lawLoopEffect, &rush->chaosLoopEffect, &rush->lawFinishEffect, &rush->chaosFinishEffect})
        named.insert(std::string(effect->normal));
    for (const auto* list : {&common->commonEffectResources, &bad->badconditionResources})
        for (const Resource::Effect& effect : *list) named.insert({std::string(effect.normal), std::string(effect.morva)});
    for (const auto& name : shared->commonEffectNameOnHit) named.insert(std::string(name));
    named.insert({std::string(shared->effectNameOnCritical), std::string(shared->effectNameOnAttackedCore)});
    for (const StateGraph::State& state : ReadStateGraph(Read("graphs/fighter"), ActorActions::GetAll()).states)
        for (const StateGraph::Action& action : state.actions) {
            // Actions whose word begins with Effect name an effect in their text; EffectSort
            // begins so too but is passed over.
            if (!action.kind->word.starts_with("Effect") || action.kind->word == "EffectSort") continue;
            const std::string name = action.words.Text();
            // A star at the end stands for the four elements: a name such as "Hit*" calls for
            // HitFire, HitWater, HitAir and HitEarth. A name with a brace is left out, as it is
            // not a finished name.
            if (name.ends_with("*"))
                for (const char* element : {"Fire", "Water", "Air", "Earth"}) named.insert(name.substr(0, name.size() - 1) + element);
            else if (name.find('{') == name.npos) named.insert(name);
        }
    for (const std::string& name : named) EXPECT_TRUE(effects.contains(name)) << name;
}

}  // namespace
}  // namespace Orvane::Battle
