// What the war's lists lead to, in the lobby and on the map alike: a party with the health of its people, and the skills that
// Morva bring. Whoever opens them fills them first.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
class Party;
}

class GranWarsPartyContentPage : public UIPartsBase {
public:
    GranWarsPartyContentPage(UISceneBase& screen, UISceneBase& scene);

    // As wounded as they are, or as they will begin.
    void SetPartyData(const Data::Party& party, bool showRealHp);
    std::function<void()> onCancelParty;  // none: it cannot be withdrawn here

protected:
    void OnOpen() override;
    void OnClose() override { onCancelParty = {}; }
};

class GranSkillListDialogPage : public DialogPartsBase {
public:
    GranSkillListDialogPage(UISceneBase& screen, UISceneBase& scene);

    std::vector<uint32_t> granSkills;
    std::function<void()> onReturn;

protected:
    void OnOpen() override;
};

}  // namespace Orvane
