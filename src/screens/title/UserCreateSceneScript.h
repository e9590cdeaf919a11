// Asks a new player's name and makes the account.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class UserCreateWindow;

class UserCreateSceneScript : public UISceneBase {
public:
    void AddFinishedCallback(std::function<void()> callback);  // once the account is there
    void RequestUserCreate(std::string name);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUnloadEventPre() override;
    void OnRelease() override;

private:
    std::shared_ptr<UserCreateWindow> userCreateWindow;
    std::vector<std::function<void()>> onFinishedCallback;
};

}  // namespace Orvane
