/*
 * Keeps one counted record for a referenced object, made at the first reference and freed by
 * whoever lets go last.
 */
#include "engine/Object.h"

namespace Orvane {

Detail::Life* Object::GetLife() const {
    if (!life) life = new Detail::Life{const_cast<Object*>(this), 1};
    return life;
}

void Object::EndLife() {
    ended = true;
    if (!life) return;
    life->object = nullptr;
    if (--life->refs == 0) delete life;
    life = nullptr;
}

void AnyRef::Release() {
    if (life && --life->refs == 0) delete life;
    life = nullptr;
}

}  // namespace Orvane
