// The staging in which the two forms of a unit raise their common bonus (scene 291).
#pragma once

#include "core/Steps.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
enum class DestinyBonusProductionTiming;
}

class PictureSlot;

class DestinyBonusProductionSceneScript : public UISceneBase {
public:
    // For a base whose bonus had this level and status before. `onEnd` never comes within this call.
    static void OpenDestinyBonusProduction(uint32_t characterBaseId, int32_t previousLevel, int32_t previousStatus, Owner owner,
                                           std::function<void()> onEnd);
    // The rise that this has brought, if it has brought one.
    static void PlayWaiting(Data::DestinyBonusProductionTiming timing, Owner owner = Owner::Nobody(), std::function<void()> onEnd = {});

protected:
    void OnInitialize() override;

private:
    static Steps Play(uint32_t characterBaseId, int32_t previousLevel, int32_t previousStatus, std::function<void()> onEnd);
    void Show(uint32_t characterBaseId, int32_t previousLevel, int32_t previousStatus);

    std::shared_ptr<UIPartsBase> body;
    std::array<std::shared_ptr<PictureSlot>, 2> forms;
};

}  // namespace Orvane
