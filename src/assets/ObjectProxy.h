// A component that shows what it makes of downloaded assets, such as the model of an actor. It names what it
// needs in `Initialize`, waits until all of that is there, and shows itself once.
#pragma once

#include "assets/ResourceSystem.h"

namespace Orvane {

class ObjectProxy : public Component {
public:
    struct Resource {
        std::string assetBundleName, assetName;
        std::shared_ptr<Handle> handle;  // none until it is asked for
        Resident* resident = nullptr;    // keeps the bundle when this one has given it back
        std::shared_ptr<Asset> GetResource() const { return handle ? handle->GetResource(assetName) : nullptr; }
    };

protected:
    virtual void Initialize() = 0;
    virtual void Show() = 0;  // afterwards the bundles are given back; what was taken from them stays
    virtual void ShowLoading(bool /*isShow*/) {}
    std::shared_ptr<Resource> CreateResource(std::string assetBundleName, std::string assetName, Resident* resident = nullptr);

    void OnStart() override { loading = Load(); }
    void Update() override;
    void OnDestroy() override { SafeReleaseHandle(); }
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    Steps Load();
    void SafeReleaseHandle();

    std::vector<std::shared_ptr<Resource>> resources;
    Steps loading;
};

}  // namespace Orvane
