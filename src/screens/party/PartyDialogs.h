// Two small dialogs: one takes a new name, of a party or whoever else has one, the other asks to which party to copy. Both change nothing themselves; what
// follows on the second one does.
#pragma once

#include "ui/parts/DialogScene.h"
#include "ui/widgets/NameField.h"

namespace Orvane {

namespace Data {
class Party;
}

class PartyNameDialog : public DialogPartsBase {
public:
    enum class InfoType { PartyDefault, PartyCopied, MorvaDefault, MorvaCopied, Zenbel };

    explicit PartyNameDialog(UISceneBase& scene);
    // Tells the name, then that it closes.
    void Open(const std::string& name, std::function<void(const std::string& name)> onDecide, std::function<void()> onClose, InfoType type);

protected:
    void OnClose() override;

private:
    NameField newName;
    std::function<void(const std::string&)> decide;
};
class PartyNameDialogSceneScript : public DialogSceneScript<PartyNameDialog> {};

class PartyCopyDialog : public DialogPartsBase {
public:
    static constexpr int ButtonNum = 12;
    enum class Target { Party, Morva };

    explicit PartyCopyDialog(UISceneBase& scene);
    void Open(std::function<void(int index)> onDecide, std::function<void()> onClose, Target target, int currentIndex,
              const std::vector<std::shared_ptr<Data::Party>>& parties);

protected:
    void OnClose() override;

private:
    std::function<void(int)> decide;
};
class PartyCopyDialogSceneScript : public DialogSceneScript<PartyCopyDialog> {};

// Asks first where members would be lost. `onTold` runs when the player has read that it is done.
void CopyParty(std::shared_ptr<const Data::Party> source, std::shared_ptr<Data::Party> target, int copiedMessage, Owner owner,
               std::function<void()> onCopied, std::function<void()> onTold);

}  // namespace Orvane
