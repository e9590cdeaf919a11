// The whole pictures of those who fight, and their heads, loaded once and kept for the battle.
#pragma once

#include "engine/Object.h"

namespace Orvane {
struct Sprite;
namespace Data {
class Character;
}
}  // namespace Orvane

namespace Orvane::Battle {

class CharacterPictures : public Object {
public:
    void Load(const Data::Character& character);
    static bool ShowsCore(const Data::Character& character);  // a giant whose leader is seen in its place
    bool IsLoaded() const { return loading == 0; }  // or known to be missing

    // None: there is no such picture, or not yet.
    std::shared_ptr<const Sprite> GetTop(uint32_t characterUid) const { return Find(tops, characterUid); }
    std::shared_ptr<const Sprite> GetWhole(uint32_t characterUid) const { return Find(wholes, characterUid); }

private:
    using Pictures = std::map<uint32_t, std::shared_ptr<const Sprite>>;
    static std::shared_ptr<const Sprite> Find(const Pictures& pictures, uint32_t characterUid);
    void LoadWhole(uint32_t characterUid);

    Pictures tops, wholes;
    int loading = 0;
};

}  // namespace Orvane::Battle
