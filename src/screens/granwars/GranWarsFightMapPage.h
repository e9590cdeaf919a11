// The map on which both teams stand. It shows one side at a time, follows what happens there, and leads to a force's people.
#pragma once

#include "screens/granwars/GranWarsFightCorps.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GranWarsFightSceneScript;
class ScrollRect;

class GranWarsFightMapPage : public UIPartsBase {
public:
    static constexpr int Forces = 3;

    GranWarsFightMapPage(GranWarsFightSceneScript& screen, UISceneBase& scene);
    void Initialize() override;
    void Update(float deltaTime) override;

    void SwitchArea(bool isOwn, bool isSkip, Owner owner = Owner::Nobody(), std::function<void()> onArrived = {});
    // Brings a force into the middle of what is seen; beside the list of its people it stands further left.
    void ShowForce(uint32_t forceNumber, bool isOwn, bool isSkip, Owner owner = Owner::Nobody(), std::function<void()> onArrived = {});
    bool IsOwnSide() const { return isOwnSide; }
    GranWarsFightCorps& GetCorpsData(uint32_t forceNumber, bool isOwn) { return *corps[size_t(GetCopy(forceNumber, isOwn))]; }
    void UseAllCorpsGranSkill();
    void WriteMessage(const std::string& text);  // what has just happened
    void SetGuideActive(bool isActive);          // beside a list there is no room for it, nor for the way to the other side

protected:
    void OnOpen() override;

private:
    static int GetCopy(uint32_t forceNumber, bool isOwn) {
        return int(std::clamp(forceNumber, 1u, uint32_t(Forces))) - 1 + (isOwn ? 0 : Forces);
    }
    void LookAt(bool isOwn);
    void MoveTo(float newLeft, bool isSkip, Owner owner = Owner::Nobody(), std::function<void()> onArrived = {});
    float GetPosition(const ScrollRect& scroll, float edge) const;
    void FollowFinger(const ScrollRect& scroll);
    void ShowAll();
    void ShowGuide();
    void ShowSideButtons();

    GranWarsFightSceneScript& screen;
    GranWarsMapEffects effects;
    std::vector<std::unique_ptr<GranWarsFightCorps>> corps;  // own ones first
    std::vector<std::string> log;
    bool leadsToRivals = true, leadsToOwn = true;  // which buttons are seen
    bool isOwnSide = true;
    float left = 0, width = 0;                 // where what is seen shall begin, and how wide that is: the window may change
    float from = 0, target = 0, progress = 1;  // of the way, from the left edge to the right one
    Event<> arrived;
};

}  // namespace Orvane
