// Everybody who has a story of their own: how far it is told, how close one is to them, and their two fates.
#pragma once

#include "net/records/Unit.h"
#include "ui/lists/ReusingListBase.h"

namespace Orvane {

class QuestBiographyCharacterListPanel {
public:
    void Initialize(UISceneBase& parent, int duplicateIndex) { screen = &parent, copy = duplicateIndex; }
    void Apply(const NwoCharacterBase& characterBase);

    // Of the two fates, law stands on the left and chaos on the right.
    static bool IsFateBranchQuestOrderReverse(uint32_t characterBaseId, uint32_t fateBranchQuestId1);
    static std::string_view GetArmyAnimationName(uint32_t characterBaseId, bool isLeft);

private:
    UIElementObject Get(uint64_t element) const { return screen->GetElement(element, copy); }
    void ApplyQuests(uint32_t characterBaseId) const;

    Ref<UISceneBase> screen;
    int copy = 0;
};

class QuestPartsBiographyCharacterList : public ReusingListBase<QuestBiographyCharacterListPanel, NwoCharacterBase> {
public:
    enum class BiographyType { All, EP2, EP1, MAX };

    explicit QuestPartsBiographyCharacterList(UISceneBase& scene);
    void Update(float deltaTime) override;
    void SetupList(const std::vector<int32_t>& characterBaseIds, bool switchFilter);  // of these, whom the filter shows
    // 0: nobody
    uint32_t GetSelectedCharacterBaseId(int duplicateIndex) const { return uint32_t(GetData(duplicateIndex).character_base_id); }

protected:
    void Initialized() override;
    void OnOpen() override { Reapplication(); }  // what is not seen can't be animated

private:
    bool IsListed(uint32_t characterBaseId) const;

    BiographyType biographyType = BiographyType::All;
};

}  // namespace Orvane
