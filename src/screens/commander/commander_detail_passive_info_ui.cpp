#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/commanders/commander_checks.h"
#include "data/rules/commanders/commanders.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/commander.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/commanders.h"
#include "screens/commander/commander_skill_desc.h"
#include "screens/commander/commander_tab.h"

namespace {

constexpr std::int32_t OpensAtTierText = 383;

struct PassiveBox {
    Link<CommanderSkillDesc> line;
    ECOMMANDER_SKILL_INDEX index;
    std::int32_t openTier;
};

Ref<BRCommanderSkillInfo> OwnedSkill(const BRCommanderInfo& commander, const Ref<CommanderSkillInfo>& skill)
{
    return skill ? FindBy(commander.vecSkillInfo, &BRCommanderSkillInfo::ID, skill->ID) : nullptr;
}

} // namespace

// The page of a commander's three passive skills.
class CommanderDetailPassiveInfoUI : public CommanderTab {
public:
    Link<CommanderSkillDesc> passive1, passive2, passive3; // each with a button
    FIELDS_OF(CommanderTab, passive1, passive2, passive3)

protected:
    void Start() override;
    void Draw(const BRCommanderInfo& commander) override;

private:
    std::array<PassiveBox, 3> Boxes() const;
    void ExecuteCommanderSkillLvUp(const PassiveBox& box);
};
COMPONENT(CommanderDetailPassiveInfoUI)

std::array<PassiveBox, 3> CommanderDetailPassiveInfoUI::Boxes() const
{
    using enum ECOMMANDER_SKILL_INDEX;
    return {{{passive1, PASSIVE_SKILL1, 2}, {passive2, PASSIVE_SKILL2, 2}, {passive3, PASSIVE_SKILL3, 3}}};
}

void CommanderDetailPassiveInfoUI::Start()
{
    for (const PassiveBox& box : Boxes()) {
        if (box.line->skilOpenTier)
            box.line->skilOpenTier->SetText(BMString::GetString(OpensAtTierText, box.openTier));
        box.line->Object()->Get<Button>()->OnPress().Subscribe(this, [this, box] { ExecuteCommanderSkillLvUp(box); });
    }
    GameServer::OnCommanderPassiveSkillLvUP().Subscribe(this,
                                                        [] { BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitLevelUp"); });
}

void CommanderDetailPassiveInfoUI::Draw(const BRCommanderInfo& commander)
{
    const auto skills = BMCommander::GetCommanderSkillGroupInfo(commander);
    for (const PassiveBox& box : Boxes()) {
        const auto skill = skills.Get(box.index);
        box.line->Object()->Show(bool(skill));
        if (skill)
            box.line->UpdateUI(box.index, *skill, OwnedSkill(commander, skill));
    }
}

void CommanderDetailPassiveInfoUI::ExecuteCommanderSkillLvUp(const PassiveBox& box)
{
    const auto commander = Commander();
    const auto skill = OwnedSkill(*commander, BMCommander::GetCommanderSkillGroupInfo(*commander).Get(box.index));
    if (!skill)
        return void(BMPopupBox::ShowMessage(BMString::GetString(OpensAtTierText, box.openTier)));

    // A cost that can't be bought is still shown.
    const CommanderCheck check = BMCommander::CheckSkillLevelUp(*commander, *skill);
    if (!check && check.error != BMError::Error_CommanderCost)
        return BMPopupBox::ShowClientError(check.error);
    const auto step = Ref<PBCommanderSkillEnhance>::Make();
    step->commanderInfo = commander;
    step->skill = skill;
    BMPopupBox::ShowPopupBox(step);
}
