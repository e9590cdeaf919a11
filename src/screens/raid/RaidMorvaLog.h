// What has happened to a giant so far, over the left of the raids' top screen.
#pragma once

#include "net/records/Raid.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class RaidMorvaLog : public UIPartsBase {
public:
    explicit RaidMorvaLog(UISceneBase& scene);

    void Show(const List<NwoMorvaHistory>& logs, std::string_view playerName, uint32_t morvaCharacterId);

private:
    void ShowEntry(int index, const NwoMorvaHistory& log, const NwoMorvaHistory* before);
};

}  // namespace Orvane
