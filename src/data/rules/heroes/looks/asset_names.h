#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The names under which a hero's models and pictures stand in the packs. Skin index -1 is the hero's own look.
namespace BMUnit {

// The pack of the hero's models.
std::string GetUnitBundleString(std::int32_t unitID, std::int32_t skinIndex);

// Templates: field model, its skeleton, a boss's display and second model, detail model, skill cut-in.
std::string GetUnitSDPrefabString(std::int32_t unitID, std::int32_t skinIndex);
std::string GetUnitSDBossUIPrefabString(std::int32_t unitID);
std::string GetUnitSDSubPrefabString(std::int32_t unitID, std::int32_t skinIndex);

// Sprites.
std::string GetUnitProfileLongString(std::int32_t unitID, std::int32_t skinIndex);
std::string GetUnitProfileDetailBackString(std::int32_t unitID, std::int32_t skinIndex);
std::string GetUnitHeroDungeonImageString(std::int32_t unitID, std::int32_t skinIndex);
std::string GetUnitProfileDetailString(std::int32_t unitID, std::int32_t skinIndex);
std::string GetUnitChainImgString(std::int32_t unitID, std::int32_t skinIndex);
std::string GetUnit1ChainImgString(std::int32_t unitID, std::int32_t skinIndex);
std::string GetUnitSpecialChainImgString(std::int32_t unitID, std::int32_t skinIndex);

} // namespace BMUnit
