/*
 * Changes how an actor looks while a timeline plays, either through its material or through other
 * drawings of its parts. The material clip switches the type once on entering and then drives one
 * or two values of the actor's materialControl from its progress. The drawing clip acts only on
 * entering and leaving. Both do nothing when their actor is missing.
 */
#include "battle_view/graphics/Actor.h"
#include "battle_view/graphics/ActorProxy.h"
#include "battle_view/timeline/Clips.h"
#include "engine/ui/Figure.h"

namespace Orvane {
namespace {

// Falls apart, comes out of thin air, or stands against the light. It stays so until it is given another look.
class MaterialChange : public BattleClip {
public:
    explicit MaterialChange(const ActionWords& words) : BattleClip(words) {
        static constexpr std::array types{MaterialType::EnemyDead, MaterialType::ChamaeleonAppear, MaterialType::VarozavevBackLight};
        // The words and the types above stand in the same order, since the place of the word picks
        // the type: "dead" is 0 and gives EnemyDead. A new look needs its entry in both, and a
        // branch in OnFrame.
        type = types.at(size_t(words.Choice({}, {"dead", "appear", "backlit"})));
    }
    void OnEnter() override {
        if (ActorProxy* actor = GetActorProxy()) actor->ChangeMaterial(type);
    }
    void OnFrame(double seconds) override {
        Actor* actor = GetActor();
        if (!actor) return;
        MaterialControl& control = actor->materialControl;
        // Progress from 0 to 1: half a second into a clip of 2 seconds is 0.25.
        const float part = Clamp01(float(seconds / (end - start)));
        if (type == MaterialType::EnemyDead) {
            control.deadWeight = part;
        } else if (type == MaterialType::ChamaeleonAppear) {
            control.applyColor.a = part;
        } else {
            // Rises in the first quarter, stays at 1 and falls in the last: a part of 0.125 gives
            // 0.5, 0.25 to 0.75 give 1, and 0.875 gives 0.5 again.
            control.LightRatio = control.ShadowRatio = std::min(1.f, 4 * std::min(part, 1 - part));  // comes and goes softly
        }
    }

private:
    MaterialType type;
};

// Shows other drawings of its parts, wherever they have one of this name.
class TextureSwitch : public BattleClip {
public:
    explicit TextureSwitch(const ActionWords& words) : BattleClip(words), look(words.Text()), clearOnEnd(!words.Has("stays")) {}
    void OnEnter() override { Show(look); }
    void OnLeave() override {
        if (clearOnEnd) Show({});
    }

private:
    void Show(std::string_view name) {
        if (const Actor* actor = GetActor(); actor && actor->model)
            actor->model->ForEach<FigurePart>([&](FigurePart& part) {
                // Cleared before Show and then set to the look that Show leaves, so the drawing
                // now in use counts as the usual one and no earlier switch lingers there.
                part.usual = 0;
                part.Show(name);
                part.usual = part.look;
            });
    }
    const std::string look;
    const bool clearOnEnd;
};

}  // namespace

std::span<const TimelineClipKind> TimelineClips::OfMaterials() {
    static constexpr TimelineClipKind kinds[] = {{"Material", MakeTimelineClip<MaterialChange>},
                                                 {"Drawing", MakeTimelineClip<TextureSwitch>}};
    return kinds;
}

}  // namespace Orvane
