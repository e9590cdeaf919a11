#include "screens/morva/MorvaSituationSceneScript.h"

#include "core/Global.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(MorvaSituationSceneScript);

bool MorvaSituationSceneScript::SubScenesLoaded() const { return true; }
void MorvaSituationSceneScript::SetExpectation(const MorvaUnits&, const MorvaUnits&, std::shared_ptr<const Data::Character>, ExpectationType,
                                               const NwoRaidDailyBuff*, int32_t) {
    Pending("show the Morva that a party would become");
}
void MorvaSituationSceneScript::SetRaidSituation(const NwoRaidPlateInfo&, bool) { Pending("show a Morva of a raid"); }
void MorvaSituationSceneScript::SetGranWarsSituation(const NwoMorvaDetailInfo&) { Pending("show a Morva of a guild war"); }
void MorvaSituationSceneScript::Close() { SetActive(false); }

void MorvaSituationSceneScript::OnBackEvent() {
    Close();
    if (host.owner && host.onBack) host.onBack();
}

BottomMenuTabs MorvaSituationSceneScript::CreateBottomMenuTabSetting() {
    auto* tabs = dynamic_cast<IBottomMenuTab*>(overrideBottomMenuTab.Get());
    return tabs ? tabs->CreateBottomMenuTabSetting() : nullptr;
}
int MorvaSituationSceneScript::GetFirstActiveTabIndex() {
    auto* tabs = dynamic_cast<IBottomMenuTab*>(overrideBottomMenuTab.Get());
    return tabs ? tabs->GetFirstActiveTabIndex() : 0;
}

}  // namespace Orvane
