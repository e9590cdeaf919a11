// Asks what an automatic party is to favour. Each opening begins with everything on.
#pragma once

#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"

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
    void Close();

protected:
    void OnInitialize() override;

private:
    void Decide();
    void SetAll(std::span<const uint64_t> toggles, bool isOn);
    void CheckDecide(std::span<const uint64_t> toggles);

    Owner owner = Owner::Nobody();
    OnDecide onDecideCallback;
    std::function<void()> onCloseCallback;
    BackKeyElementRegister backKeys;
    bool isOpen = false;
};

}  // namespace Orvane
