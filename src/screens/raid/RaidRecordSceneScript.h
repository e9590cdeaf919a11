// What the player has done in all raids so far (scene 231).
#pragma once

#include "screens/raid/RaidSceneBase.h"

namespace Orvane {

struct NwoRaidRecord;

class RaidRecordSceneScript : public RaidSceneBase {
protected:
    void OnInitialize() override { CallApiRaidRecord(); }
    void OnInEventPre() override;
    void OnInEventPost() override;
    void OnOutEventPost() override;

private:
    void CallApiRaidRecord();
    void Setup(const NwoRaidRecord& record) const;
};

}  // namespace Orvane
