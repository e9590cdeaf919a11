/*
 * Covers the league's lobby before a party's detail opens over it and uncovers it on closing, each
 * time going on to the base class.
 */
#include "screens/rod/OverRodLobby.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "tables/Scenes.h"

namespace Orvane {

// Null when the lobby is not loaded; callers then skip the covering.
UISceneBase* OverRodLobby::FindLobby() { return Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RodTop); }

bool OverRodLobby::RequestOpenDetail(std::function<void()> openDetail) {
    if (UISceneBase* lobby = FindLobby()) lobby->SetCovered(true);
    return IUsingDetailPartySet::RequestOpenDetail(std::move(openDetail));
}

void OverRodLobby::ClosedDetail() {
    if (UISceneBase* lobby = FindLobby()) lobby->SetCovered(false);
    IUsingDetailPartySet::ClosedDetail();
}

}  // namespace Orvane
