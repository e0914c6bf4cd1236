#pragma once

#include "base/records/account/br_resource_info.h"
#include "content/assets/asset.h"
#include "support/popup_test.h"

// The base of tests of cells, cards and the popups that show them.
class CellTest : public PopupTest {
protected:
    static Ref<BRResourceInfo> Amount(ResourceType type, std::int64_t amount, std::int32_t id = -1)
    {
        return Ref<BRResourceInfo>::Make(type, id, -1, amount);
    }

    // Builds a template's node in the middle of a canvas, and lets it start.
    template<class T> static Link<T> Place(std::string_view node)
    {
        BMAsset::LoadAssetBundleAsObservable("common", DownloadPriorityType::ASSETBUNDLE);
        const auto canvas = Build(fmt::format(R"({{"Canvas": {{}}, "+": {}}})", node));
        Frames();
        return canvas->GetBelow<T>();
    }

    // Opens a popup, and lets it start.
    static Link<SceneObject> Open(EPopupboxType type, Ref<PopupBoxArg> arg, bool overlay = true)
    {
        BMPopupBox::ShowPopupBoxAs(type, arg, {.hasOverlay = overlay});
        Frames(2);
        return Scene::Root().GetAllBelow<PopupBoxBase>().back()->Object();
    }
};
