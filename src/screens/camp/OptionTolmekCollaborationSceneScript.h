// Links the game with the player's account at the maker (scene 184), and shows what that account has earned here.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ApiCore;
class GuardedField;
struct NwoCommonPoint;

class OptionTolmekCollaborationSceneScript : public UISceneBase, public IBackButton {
public:
    void OnBackEvent() override;

protected:
    void OnInitialize() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;

private:
    void ShowPanel(bool isLinked);
    void ShowPoints(const NwoCommonPoint& points);
    void Link();
    template <class Api>
    void Send(const Api& api);
    void ShowFailure(ApiCore& api);
    void ShowSuccess();

    std::shared_ptr<GuardedField> id, password;
    bool haveTolmekID = false;
};

}  // namespace Orvane
