/*
 * Takes a pack out of memory and renames its file for the length of a call, while web requests are
 * answered with nothing.
 */
#pragma once

#include "content/assets/asset_bundle.h"
#include "content/patch/asset_path.h"
#include "engine/core/files.h"
#include "engine/platform/web_request.h"
#include "framework/scenes/bm_scene.h"

// Runs `act` while that screen's pack is missing, and can't be downloaded.
inline void WithoutPackOf(SceneType scene, const std::function<void()>& act)
{
    const std::string pack = BMScene::GetSceneAssetBundleName(scene);
    const std::string file = BMAssetPath::downloadTargetAssetBundle() + pack;
    // Unloaded first, because a pack still in memory would not be missed on disk.
    BMAssetBundle::Unload(pack);
    Files::Rename(file, file + ".away");
    WebRequest::SetStandIn([](const std::string&) { return std::nullopt; });
    act();
    Files::Rename(file + ".away", file);
}
