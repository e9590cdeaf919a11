#include "tables/References.h"

namespace Orvane {
namespace {

struct Reference {
    std::string_view field, target;
};

constexpr Reference references[] = {
    {"SCENES.sceneGroup", "SceneGroup"},
    {"SKILL.next", "Skill"},
};

}  // namespace

std::string_view ReferenceOf(std::string_view record, std::string_view field) {
    for (const Reference& reference : references)
        if (reference.field.size() == record.size() + 1 + field.size() && reference.field.starts_with(record) && reference.field.ends_with(field))
            return reference.target;
    return {};
}

}  // namespace Orvane
