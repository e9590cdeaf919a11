// Sprite atlases by name, from the client's own pictures or from downloaded bundles. Each is kept while a
// scene that asked for it is there; pictures on screen keep what they show.
#pragma once

#include "engine/ui/SpriteAtlas.h"

namespace Orvane {

class SpriteAtlasManager : public Object {
public:
    enum class Source { None = 0, Buildin = 1, External = 2 };
    using Bind = AtlasRequests::Bind;

    // `bind` gets the atlas, at once when it is there.
    Source Load(uint32_t sceneId, std::string name, Bind bind);
    void Unload(uint32_t sceneId);  // gives back each atlas that the scene asked for
    void Release(std::string name, bool force);  // one use of it, or all
    void Reset();                                // lets go of everything that was downloaded
    void Update();                               // loads what has waited for the bundles' index

    // Whoever shows an atlas from a bundle gets the new one when that bundle is downloaded again.
    void RegisterAtlasRequested(const std::string& name, Bind bind);
    bool IsReloadRegistedFromAssetName(const std::string& name) const;
    void ReloadAtlasRequested(const std::string& name, const std::shared_ptr<SpriteAtlas>& atlas);

private:
    struct Entry {
        std::shared_ptr<SpriteAtlas> atlas;  // none while it loads
        Source source = Source::External;
        int uses = 0;
        bool isRequested = false;
        int failures = 0, rest = 0;  // frames until it is asked for again
        std::vector<Bind> waiting;
    };
    void Request(const std::string& name, Entry& entry);
    void GiveBack(const std::string& name, bool force);

    std::map<std::string, Entry> entries;
    std::map<uint32_t, std::set<std::string>> namesOfScene;
};

}  // namespace Orvane
