/*
 * Shows one monster in a popup. SetUnitInfo turns the dungeon's record into a hero record, so that
 * the same rules that serve heroes work out its HP, skills and passives. ShowChainSkills and
 * ShowPassive then fill their lines or hide them.
 */
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "data/rules/items/item_stats.h"
#include "engine/core/numbers.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/skill_desc_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

// A monster of a dungeon, as a hero's rules see it: its HP, its chain skills and the first passive of its items.
class PopupboxMonsterUnitInfo : public PopupBoxBase {
public:
    Link<UnitDetailSkeletonHelper> ImgUnitProfile;
    Link<Image> backgroundCover, hpBar;
    Link<BCTMPro> UnitLevel, UnitName, hpString;
    Link<SkillDescUI> skill1, skill2, skill3, passive1;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, ImgUnitProfile, backgroundCover, hpBar, UnitLevel, UnitName, hpString, skill1, skill2, skill3,
              passive1, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBMonsterUnitInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        SetUnitInfo();
    }

private:
    void SetUnitInfo()
    {
        const auto monster = BRUnitInfoAndItem::CreateUnitInfo(*arg->monsterInfo);
        const auto row = BMUnit::GetUnitInfo(monster->ID);
        // The row gives the name and the group's background, so without one the popup closes
        // before anything is drawn.
        if (!row)
            return CloseSelf();
        ImgUnitProfile->SetUnitAnimation(*monster, /*shadow=*/false);
        BMUnit::SetGroupProfileBackground(row->GroupID, backgroundCover);
        UnitLevel->SetText(monster->Level);
        UnitName->SetStringID(row->NameID);
        // The total may carry a fraction, which is cut off and not rounded: 1234.9 shows as 1234.
        const std::int64_t hp = Truncate64(BMUnit::GetTotalAbilityPassiveView(EUnitAbilityType::HP, monster));
        // The monster is shown unhurt, so the bar is full and the text gets the same number twice.
        hpBar->SetFillAmount(1);
        hpString->SetText(hp, hp);
        ShowChainSkills(BMUnit::GetSkillList(*monster));
        ShowPassive(BMUnit::GetItemPassiveList(*monster));
    }

    void ShowChainSkills(const SkillMap& skills)
    {
        for (const auto& [slot, line] :
             {std::pair(SkillSlot::Chain1, skill1), {SkillSlot::Chain2, skill2}, {SkillSlot::Chain3, skill3}}) {
            const auto skill = skills.Get(slot);
            // A slot without a skill and a skill with the id -1 both hide their line, so each line
            // is either filled or out of sight.
            const bool isKnown = skill && skill->skill_ID != -1;
            line->Object()->Show(isKnown);
            if (isKnown)
                line->UpdateUI(UnitSkillType::ChainSkill, ToInt(slot) + 1, skill->skill_ID, skill->skill_level);
        }
    }

    void ShowPassive(const std::vector<std::int32_t>& passiveIDs)
    {
        // An empty list has no front, so it is tested first. An id without a passive row ends the
        // same way, with the line hidden.
        const auto passive = passiveIDs.empty() ? nullptr : BMUnit::GetPassiveInfo(passiveIDs.front());
        if (passive)
            passive1->UpdateUI(UnitSkillType::PassiveSkill, 1, passive->PassiveSkillID, 1);
        else
            passive1->Object()->Show(false);
    }

    // InitPopupbox must set it before Start runs, since SetUnitInfo reads it at once.
    Ref<PBMonsterUnitInfo> arg;
};
COMPONENT(PopupboxMonsterUnitInfo)
