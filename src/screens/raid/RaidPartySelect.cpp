#include "screens/raid/RaidPartySelect.h"

#include "engine/Log.h"

namespace Orvane {

RaidPartySelect::RaidPartySelect(UISceneBase& scene) : UIPartsBase(scene) {}
void RaidPartySelect::Initialize() { Pending("shows the party for raids"); }
void RaidPartySelect::Update(float) {}
void RaidPartySelect::OnUIEvent(UIEvent&) {}
void RaidPartySelect::UpdateParty() {}
void RaidPartySelect::UpdateZenbelData() {}
void RaidPartySelect::SetOnChange(std::function<void()>) {}
std::shared_ptr<Data::PartyMember> RaidPartySelect::GetPartyMemberForDetail(int) const { return nullptr; }
void RaidPartySelect::OnRelease() {}

}  // namespace Orvane
