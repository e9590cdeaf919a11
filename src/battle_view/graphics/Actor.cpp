#include "battle_view/graphics/Actor.h"

#include "engine/ui/Figure.h"

namespace Orvane {

void Actor::OnCreate() {
    model = &GetSceneObject()->AddChild("model");
    AddFigure(*model, *figure);
    radius = figure->radius;
    for (const Figure::Mark& mark : figure->marks) marks[mark.name] = {mark.part.empty() ? model.Get() : SearchNode(mark.part), mark.position, mark.radius};
    for (const auto& piece : figure->pieces) {
        Battle::BattleActorMorvaPart& part = morvaParts.emplace_back();
        part.radius = radius / float(figure->pieces.size());
        for (const std::string& name : piece)
            if (SceneObject* node = SearchNode(name)) part.normalObjects.push_back(node);
    }
}

void Actor::Initialize(bool isFlipped) {
    isRightSide = !isFlipped;
    ChangeSide(isFlipped);
    initialPos = GetSceneObject()->GetPosition();
}

// Figures are drawn to look to the right, and the camera sees the world's x grow to the left.
void Actor::ChangeSide(bool isRight) {
    if (std::exchange(isRightSide, isRight) != isRight) model->SetLocalScale({isRight ? 1.f : -1.f, 1, 1});
}

void Actor::SetVisible(bool isEnabled) { model->SetActive(isEnabled); }

SceneObject* Actor::SearchNode(std::string_view nodeName) const {
    std::function<SceneObject*(SceneObject&)> search = [&](SceneObject& node) -> SceneObject* {
        if (node.name == nodeName) return &node;
        for (SceneObject* child : node.GetChildren())
            if (SceneObject* found = search(*child)) return found;
        return nullptr;
    };
    return search(*GetSceneObject());
}

const ActorMark* Actor::FindMark(std::string_view name, int partIndex) const {
    const auto found = partIndex == 0 ? marks.find(name) : marks.find(std::string(name) + std::to_string(partIndex));
    return found != marks.end() && found->second.node ? &found->second : nullptr;
}

}  // namespace Orvane
