// The way to the home screen: past the login bonus, what lent units have earned and promoted units, as far as
// there is any.
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "net/records/Notice.h"
#include "net/records/Player.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/title/LoginFunctionUtility.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {
namespace {

using Data::LocalSave, Data::LocalSaveKey;

// What the login left on the device. A text that cannot be read counts as none.
template <class Record>
List<Record> ReadKept(LocalSaveKey key) {
    auto kept = LocalSave::HasKey(key) ? JsonMapper::ToObject<List<Record>>(LocalSave::GetString(key)) : std::nullopt;
    return kept ? std::move(*kept) : List<Record>();
}

bool HaveLoginBonus() {
    Data::LocalData& local = Global::localData();
    if (local.loginBonusList.empty())
        if (auto kept = ReadKept<NwoLoginBonus>(LocalSaveKey::LoginBonus); !kept.empty()) local.ApplyLoginBonusList(kept, false);
    return !local.loginBonusList.empty();
}

bool HaveFriendBonus() {
    Data::LocalData& local = Global::localData();
    if (local.lendResultList.empty())
        if (auto kept = ReadKept<NwoLendResult>(LocalSaveKey::LendResult); !kept.empty()) local.ApplyLendResultList(kept, false);
    return std::ranges::any_of(local.lendResultList, [](const NwoLendResult& one) { return one.add_exp != 0 || one.add_bond_point != 0; });
}

bool HavePromotion() {
    const Data::Temporary& temporary = *Global::localData().temporary;
    return temporary.characterPromotionList != nullptr && !temporary.isPlayCharacterPromation;
}

uint32_t GetNextScene() {
    const std::pair<uint32_t, bool (*)()> stops[] = {
        {SCENES::LoginBonus, HaveLoginBonus}, {SCENES::FriendReward, HaveFriendBonus}, {SCENES::CharacterPromotion, HavePromotion}};
    for (const auto& [sceneId, isDue] : stops)
        if (isDue()) return sceneId;
    return SCENES::Home;
}

}  // namespace

class HomeNaviSceneScript : public UISceneBase {
protected:
    void OnInEventPost() override {
        UISceneBase::OnInEventPost();
        SoundManager::Instance().LoadResource(SOUNDCUESHEET::se_ant, {});
        waited = 0;
        LoginFunctionUtility::CheckLoginBonus(this, [this] {
            GachaRoot::ShowInterruptedDraw(this, [this] {
                waited.reset();
                ChangeToNextScene();
            });
        });
    }

    // Where the server takes its time, the cover goes, so that the player sees the wait.
    void OnUpdate() override {
        constexpr float Patience = 0.5f;
        if (!waited || (*waited += GetWorld().deltaTime) < Patience) return;
        waited.reset();
        Global::transitionController().FadeIn();
    }

private:
    std::optional<float> waited;  // seconds for the server, until the player sees it

    void ChangeToNextScene() {
        const uint32_t next = GetNextScene();
        SceneController& scenes = Global::sceneController();
        // Whoever is introduced is shown closely, and the way back from there is the bottom menu's.
        const bool needsMenus = next == SCENES::Home || next == SCENES::CharacterPromotion;
        if (needsMenus && !scenes.IsLoadOutGameCommon()) scenes.LoadOutGameCommon();
        Global::transitionController().ChangeScene(next);
    }
};
SCENE_SCRIPT(HomeNaviSceneScript);

}  // namespace Orvane
