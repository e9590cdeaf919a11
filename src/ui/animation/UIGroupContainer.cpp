/*
 * Passes each tween and changer reference in a copied container's groups through the copy map,
 * group by group.
 */
#include "ui/animation/UIGroupContainer.h"

#include "ui/animation/UIChanger.h"
#include "ui/animation/UITweener.h"

namespace Orvane {

void UIGroupContainer::OnCopied(const CopyMap& copies) {
    for (Group& group : groups) {
        for (auto& tweener : group.tweeners) copies.Follow(tweener);
        for (auto& changer : group.changers) copies.Follow(changer);
    }
}

}  // namespace Orvane
