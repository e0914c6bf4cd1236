#include "screens/commander/commander_skill_desc.h"

#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/commanders/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"

COMPONENT(CommanderSkillDesc)

namespace {

constexpr float ClosedAlpha = 0.3f;

void Write(Link<Label> label, std::int32_t textID, float alpha)
{
    if (!label)
        return;
    label->SetText(BMString::GetString(textID));
    label->SetAlpha(alpha);
}

} // namespace

void CommanderSkillDesc::UpdateUI(ECOMMANDER_SKILL_INDEX type, const CommanderSkillInfo& skillScriptInfo,
                                  const Ref<BRCommanderSkillInfo>& skillInfo)
{
    const float alpha = skillInfo ? 1 : ClosedAlpha;
    BMCommander::SetSkillIcon(type, skillScriptInfo.ID, icon);
    icon->SetAlpha(alpha);
    Write(strTitle, skillScriptInfo.NameID, alpha);
    Write(strDesc, skillScriptInfo.DescID, alpha);

    ShowPart(skilOpenTier, !skillInfo);
    ShowPart(raiseMark, skillInfo && skillInfo->Level < BMCommander::GetPassiveSkillMaxLevel(*skillInfo));
    ShowPart(strLevel, bool(skillInfo));
    if (strLevel && skillInfo)
        strLevel->SetText(skillInfo->Level, BMCommander::GetPassiveSkillMaxLevel(*skillInfo));
}
