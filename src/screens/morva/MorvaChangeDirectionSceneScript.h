// Eight units become a giant (scene 206), before the battle or the raid in which it fights. A touch leads to where the giant
// comes, another one to its end.
//
//     direction->Setup(*party, morva.present ? &morva : nullptr, true, this, [this] { … });
#pragma once

#include "core/Steps.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class TimelinePlayer;
enum class Element;
struct NwoMorvaDetailInfo;
struct Sprite;
struct Timeline;
namespace Data {
class Party;
}

class MorvaChangeDirectionSceneScript : public UISceneBase {
public:
    // The screen darkens first. `onClose` comes once, however it ends, also when there is nothing to show. In a quest whose
    // leader is its own, that one stands where the party has nobody.
    void Setup(const Data::Party& party, const NwoMorvaDetailInfo* morva, bool isQuest, Owner owner, std::function<void()> onClose);

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    Steps Run();
    void Request();
    void Play();
    void OnTouch();
    void Close();

    EnumeratorController runner;
    std::function<void()> onClose;  // none: it has been told
    std::vector<uint32_t> members;  // units; 0 for a free place
    uint32_t morvaId = 0;           // its character; 0: there is none
    Element element{};
    std::array<bool, 3> rareParts{};

    struct Material {  // of one run: what comes too late for it counts for nothing
        bool isDark = false;
        int awaited = 0;
        std::shared_ptr<const Timeline> timeline;
        std::vector<std::shared_ptr<const Sprite>> members;
        std::shared_ptr<const Sprite> giant;
    };
    std::shared_ptr<Material> material;
    Ref<TimelinePlayer> player;
    double skipTime = 0;
    bool isGiantThere = false;
};

}  // namespace Orvane
