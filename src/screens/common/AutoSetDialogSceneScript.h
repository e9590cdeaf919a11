// Asks what an automatic party is to favour. Each opening begins with everything on.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

enum class CharacterSortType;
enum class Element;
namespace Data {
enum class FateBranchType;
}

class AutoSetDialogSceneScript : public UISceneBase {
public:
    using OnDecide = std::function<void(const std::vector<Element>&, CharacterSortType, const std::vector<Data::FateBranchType>&)>;

    // `onClosed` runs also after a decision. Without `enableElements` none can be chosen.
    void Open(Owner owner, OnDecide onDecide, std::function<void()> onClosed, bool enableElements);

protected:
    void OnInitialize() override;

private:
    void Decide();
    void SetAll(std::span<const uint64_t> toggles, bool isOn);
    void CheckDecide(std::span<const uint64_t> toggles);

    std::shared_ptr<DialogPartsBase> dialog;
    OnDecide onDecideCallback;
};

}  // namespace Orvane
