/*
 * Fills one player's panel: InitPlayer sets name, level and portrait once, while the HP comes as a
 * ratio, by direct call or through chageTeamInfo.
 */
#include "battle/scene/hud/hud_player_total_info.h"

#include "base/enums/rewards/resource_type.h"
#include "battle/scene/bars/bar_parts.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"

COMPONENT(HudPlayerTotalInfo)

void HudPlayerTotalInfo::Created()
{
    chageTeamInfo.Subscribe(this, [this](float ratio) { UpdatePlayer(ratio); });
}

void HudPlayerTotalInfo::InitPlayer(std::string_view name, std::int32_t level, std::int32_t profileID, std::int32_t skinIndex)
{
    textName->SetText(name);
    textLevel->SetText(level);
    profile->SetIconType(ToInt(ResourceType::Profile), profileID, skinIndex);
}

// Both ways end here, so front and trail get the same ratio in one call.
void HudPlayerTotalInfo::UpdatePlayer(float ratio)
{
    BarParts::Fill(totalHPBar, totalHPBar2, ratio);
}
