/*
 * Drops the held references when the component is destroyed.
 */
#include "content/assets/asset_release.h"

COMPONENT(AssetRelease)

void AssetRelease::Destroyed()
{
    assets.clear();
}
