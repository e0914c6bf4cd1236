#pragma once

#include "engine/scene/component.h"

#include <any>

// Keeps assets in memory for as long as its object lives.
class AssetRelease : public Component {
public:
    FIELDS_OF(Component)

    template<class T> void Add(Ref<T> asset) { assets.emplace_back(std::move(asset)); }

protected:
    void Destroyed() override;

private:
    std::vector<std::any> assets;
};
