/*
 * Holds one template of a guild emblem and makes copies of it for other screens. Load brings in
 * the scene with the template; after that SetEmblem copies it, moves the copy to its place and
 * fills in frame, mark and season. Until the scene is there and initialized SetEmblem returns an
 * empty element, so the call belongs in the callback of Load.
 */
#include "screens/icons/EmblemSetSceneScript.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "scenes/EmblemSet.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::EmblemSet;

SCENE_SCRIPT(EmblemSetSceneScript);

// Only the copies are meant to be seen; SetEmblem switches each one on itself.
void EmblemSetSceneScript::OnInitialize() { GetElement(Node_EmblemPool_uiEmblemSet01).SetActive(false); }

void EmblemSetSceneScript::Load(Owner owner, std::function<void()> onLoaded) {
    Global::sceneController().EnsureLoaded(SceneId, std::move(owner), std::move(onLoaded));
}

UIElementObject GuildUtility::SetEmblem(uint32_t sceneId, const UIElementObject& place, const Emblem& emblem, int index) {
    auto* pool = Global::sceneController().FindSceneBase<EmblemSetSceneScript>(SceneId);
    if (!pool || !pool->IsInitialized()) return {};
    auto getKey = [&](int number) { return UIElement::Utility::ConvertToKey(sceneId, number); };
    // Looks for the first number whose key has no copy yet: with 0 and 1 taken, it settles on 2.
    if (index < 0)
        for (index = 0; pool->IsElementDuplicated(Node_EmblemPool_uiEmblemSet01, getKey(index));) ++index;
    // This key picks out the copy among all others; every GetElement below needs it, or it would
    // reach a different emblem.
    const int copy = getKey(index);
    const UIElementObject root = pool->DuplicateObject(Node_EmblemPool_uiEmblemSet01, copy);
    if (SceneObject* object = root.GetSceneObject(); object && place) {
        object->SetParent(place.GetSceneObject(), false);
        root.SetLocalPos({});
        root.SetLocalScale({1, 1, 1});
    }
    // An id of 0 hides the part and skips the table; any other id names the row that holds the
    // sprite's name.
    auto show = [&](uint64_t element, uint32_t uid) {
        pool->GetElement(element, copy).SetActive(uid != 0);
        if (uid) pool->GetElement(element, copy).ChangeAtlasSprite(RowOrEmpty(Accessor::GuildEmblem, uid).atlasName);
    };
    show(SAtlas_uiEmblemSet01_Frame, emblem.frameId);
    show(SAtlas_uiEmblemSet01_Mark, emblem.markId);
    // Both are needed: season 5 with an empty rank hides the whole group, and its texts are left
    // alone.
    const bool hasSeason = emblem.seasonNumber != 0 && !emblem.seasonRank.empty();
    pool->GetElement(CanvasGroup_uiEmblemSet01_Rank, copy).SetActive(hasSeason);
    if (hasSeason) {
        constexpr int SeasonText = 8173, RankText = 8174;
        pool->GetElement(TxtLabel_Rank_SeasonText, copy).SetMessageId(SeasonText, {{"season", emblem.seasonNumber}});
        pool->GetElement(TxtLabel_Rank_RankText, copy).SetMessageId(RankText, {{"rank", emblem.seasonRank}});
    }
    // Comes last, so the emblem appears only when all its parts are set.
    root.SetActive(true);
    return root;
}

}  // namespace Orvane
