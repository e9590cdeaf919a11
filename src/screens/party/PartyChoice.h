// Chooses what changes in the party that is edited, in a list of what the player owns.
#pragma once

#include "screens/icons/IconListModule.h"
#include "screens/party/EditPartySceneScript.h"

namespace Orvane {

class PartyChoice : public Object, public IIconListModule {
public:
    using Choice = EditPartySceneScript::Choice;

    explicit PartyChoice(EditPartySceneScript& screen) : screen(screen) {}
    void Open(Choice what);

    void OnClickIcon(int index, const IconData& data) override;
    IconStatus GetStatus(const IconData& data) override;

private:
    std::shared_ptr<IconListModule> MakeModule();

    EditPartySceneScript& screen;  // owns it
    Choice choice = Choice::None;
    std::map<Choice, std::shared_ptr<IconListModule>> modules;
};

}  // namespace Orvane
