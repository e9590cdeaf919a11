/*
 * Runs one loading sequence for a component, a step per update: wait for the resource system,
 * collect needs, request bundles, show, and give the handles back.
 */
#include "assets/ObjectProxy.h"

#include "core/Global.h"

namespace Orvane {

std::shared_ptr<ObjectProxy::Resource> ObjectProxy::CreateResource(std::string assetBundleName, std::string assetName, Resident* resident) {
    return resources.emplace_back(
        std::make_shared<Resource>(Resource{std::move(assetBundleName), std::move(assetName), nullptr, resident}));
}

void ObjectProxy::Update() {
    const Steps current = loading;
    if (current && !current.Advance()) loading = {};
}

// What cannot be loaded waits for the player, who may try again.
Steps ObjectProxy::Load() {
    while (!Global::resourceSystem().isReady) co_yield nextFrame;
    Initialize();
    ShowLoading(true);
    // All bundles are requested before the first wait, so they can load side by side.
    for (const auto& resource : resources)
        resource->handle = Global::resourceSystem().Request(resource->assetBundleName, resource->resident);
    co_yield nextFrame;
    // Waits on a copy, since `resources` may be changed or emptied between frames.
    for (const auto& resource : std::vector(resources))
        while (!resource->handle || !resource->handle->isSuccess) co_yield nextFrame;
    ShowLoading(false);
    Show();
    // Comes after Show, which can read assets only while their bundles are open.
    SafeReleaseHandle();
}

void ObjectProxy::SafeReleaseHandle() {
    // Emptying the list first keeps a later OnDestroy from releasing a handle twice.
    for (const auto& resource : std::exchange(resources, {}))
        if (resource->handle) resource->handle->Release();
}

}  // namespace Orvane
