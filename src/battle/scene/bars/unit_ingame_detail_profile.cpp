/*
 * Fills a popup with the state of one hero in a running battle: portrait, HP, skills, equipment
 * and buffs. InitPopupbox has to store the argument first, because Start and ClosePopup read it.
 * Start holds the battle and draws everything once from the unit, whose later changes aren't
 * followed. Equipment is the exception: it comes from the player's own record of the hero, found
 * by UID. Closing releases the battle and sets the animation speed that came with the argument.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "battle/scene/bars/ingame_buff_scroll_view_item.h"
#include "battle/scene/battle_pause.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/skills.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/layout/layout_group.h"
#include "framework/popup_args/battle.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"
#include "widgets/heroes/skill_desc_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/items/accessory_profile.h"
#include "widgets/items/artifact_profile.h"

namespace {

constexpr float FirstPassiveY = -244;
constexpr float SkillPitch = 74;

} // namespace

// All about one of the player's heroes in the middle of a battle, which stands still meanwhile.
class UnitIngameDetailProfile : public PopupBoxBase {
public:
    Link<UnitDetailSkeletonHelper> ImgUnitProfile;
    Link<Image> backgroundCover, hpBar;
    Link<BCTMPro> UnitLevel, UnitName, hpString, spString;
    // The type labels may be empty links. Titles and descriptions are needed as soon as the hero
    // has the skill.
    Link<BCTMPro> chain1Title, chain2Title, chain3Title, chain1Type, chain2Type, chain3Type, chain1Desc, chain2Desc, chain3Desc;
    Link<SkillDescUI> passive1, passive2, special;
    Link<ResourceReward> weaponIcon, armorIcon, gloveIcon, bootsIcon, exclusiveLookItemIcon;
    Link<ArtifactProfile> artifact1Icon, artifact2Icon;
    // Shared by both accessory slots.
    Link<AccessoryProfile> earningIcon;
    Link<SceneCardProfile> slot1SceneCard, slot2SceneCard;
    Link<SceneObject> buffParent, emptyBuffImage;
    // Only the original that BuffRows copies for each buff type; it is never filled itself.
    Link<IngameBuffScrollViewItem> Buffinfo;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, ImgUnitProfile, backgroundCover, hpBar, UnitLevel, UnitName, hpString, spString, chain1Title,
              chain2Title, chain3Title, chain1Type, chain2Type, chain3Type, chain1Desc, chain2Desc, chain3Desc, passive1,
              passive2, special, weaponIcon, armorIcon, gloveIcon, bootsIcon, exclusiveLookItemIcon, artifact1Icon, artifact2Icon,
              earningIcon, slot1SceneCard, slot2SceneCard, buffParent, emptyBuffImage, Buffinfo, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUnitIngameDetailProfile>(boxArg); }

    void ClosePopup() override
    {
        pause.Release();
        // Set after the release, so that the argument's speed is the one that remains, whatever
        // the release has put back.
        BMUnit::SetPlayGameAniSpeed(arg->originalTimeScale);
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // Checked before the hold, so that a popup without a unit doesn't stop the battle.
        if (!arg->unitInfo)
            return CloseSelf();
        pause.Hold();

        const BasePlayUnit& unit = *arg->unitInfo;
        ShowHero(unit);
        ShowChainSkill(unit, SkillSlot::Chain1, chain1Type, chain1Title, chain1Desc);
        ShowChainSkill(unit, SkillSlot::Chain2, chain2Type, chain2Title, chain2Desc);
        ShowChainSkill(unit, SkillSlot::Chain3, chain3Type, chain3Title, chain3Desc);
        ShowOtherSkills(unit);
        UpdateWeaponInfo(BMUserInfo::GetUnitInfo(unit.unitInfo->UID));

        emptyBuffImage->Show(unit.currentBuff.empty());
        for (const auto& buff : unit.currentBuff)
            buffInfoList.Add(buff, *Buffinfo, buffParent);
    }

    // Covers a popup that goes away without ClosePopup. After a normal close this is a second
    // release, and without a unit there was no hold at all, so Release has to bear both.
    void Destroyed() override { pause.Release(); }

private:
    void ShowHero(const BasePlayUnit& unit)
    {
        ImgUnitProfile->SetUnitAnimation(*unit.unitInfo, /*shadow=*/false);
        BMUnit::SetGroupProfileBackground(unit.groupID, backgroundCover);
        UnitLevel->SetText(unit.unitInfo->Level);
        UnitName->SetStringID(BMUnit::GetUnitNameStringID(unit.unitInfo->ID));
        hpBar->SetFillAmount(unit.GetFillAmountViewHP());
        // HP can lie below 0 once a unit has fallen; the text stops at 0.
        hpString->SetText(Truncate64(std::max(unit.currentHP, 0.0)), Truncate64(unit.GetMaxHP()));
        ShowPart(spString, false);
    }

    // The three labels may belong to a skill's line, which shows the rest too.
    static void ShowChainSkill(const BasePlayUnit& unit, SkillSlot slot, Link<BCTMPro> type, Link<BCTMPro> title,
                               Link<BCTMPro> desc)
    {
        // Set before the checks below, so a slot without a skill still gets its number.
        if (type)
            type->SetText(ToInt(slot) + 1);
        const auto skill = unit.skillList.Get(slot);
        const auto row = skill ? BMUnit::GetActiveSkillInfo(skill->skill_ID) : nullptr;
        // With no skill in the slot, or no row for its ID, the title and description keep what the
        // template gave them.
        if (!row)
            return;
        title->SetStringID(row->NameID);
        desc->SetStringID(row->DescID);
        // The popup has no field for the chain skills' lines, so a line is sought upwards from the
        // title. Where there is none, the labels set above are all that is shown.
        if (const auto line = title->Object()->GetAbove<SkillDescUI>())
            line->UpdateUI(UnitSkillType::ChainSkill, ToInt(slot) + 1, skill->skill_ID, skill->skill_level);
    }

    // Those that the hero has, without gaps. A layout sees to that by itself.
    void ShowOtherSkills(const BasePlayUnit& unit)
    {
        // Moves down only for a row that is shown. All three rows lie at -244, -318 and -392; a
        // hero with just the second passive and a special skill has them at -244 and -318.
        float y = FirstPassiveY;
        const auto stack = [&y](Link<SkillDescUI> row, UnitSkillType type, std::int32_t index, std::int32_t id,
                                std::int32_t level) {
            row->UpdateUI(type, index, id, level);
            row->Object()->Show(true);
            // Under a layout group the parent places the row, and a position set here would work
            // against it. Otherwise only y changes and x stays as the template has it.
            if (!row->Object()->Parent()->Get<LayoutGroup>())
                row->Object()->transform.SetAnchoredPosition({row->Object()->transform.AnchoredPosition().x, y});
            y -= SkillPitch;
        };
        // All are switched off first, since stack only switches on what the hero has.
        for (const auto& row : {passive1, passive2, special})
            row->Object()->Show(false);
        if (const auto passive = unit.passiveScriptList.Get(PassiveSkillSlot::Slot_0))
            stack(passive1, UnitSkillType::PassiveSkill, 1, passive->passive_ID, passive->passive_level);
        if (const auto passive = unit.passiveScriptList.Get(PassiveSkillSlot::Slot_1))
            stack(passive2, UnitSkillType::PassiveSkill, 2, passive->passive_ID, passive->passive_level);
        // No level is read for a special skill: its index and its level are both passed as 1.
        if (const auto skill = BMUnit::GetSpecialSkill(*unit.unitInfo))
            stack(special, UnitSkillType::SpecialSkill, 1, skill->SpecialSkillID, 1);
    }

    // An ally whom the player doesn't own shows no equipment.
    void UpdateWeaponInfo(const Ref<BRUnitInfo>& hero)
    {
        // Every cell is hidden first, because ShowEquipment only touches those for which the hero
        // has something. The list's type is spelled out since the links differ in type, and none
        // could be deduced from them.
        for (const Link<Component>& cell :
             std::initializer_list<Link<Component>>{weaponIcon, armorIcon, gloveIcon, bootsIcon, exclusiveLookItemIcon,
                                                    artifact1Icon, artifact2Icon, earningIcon, slot1SceneCard, slot2SceneCard})
            ShowPart(cell, false);
        if (!hero)
            return;
        // A key of -1 marks an empty slot, whose cell stays hidden.
        for (const auto& slot : hero->vecEquipInfo)
            if (slot->ItemKey != -1)
                ShowEquipment(static_cast<EItemType>(slot->ItemType), slot->ItemKey);
    }

    void ShowEquipment(EItemType type, std::int64_t key)
    {
        using enum EItemType;
        switch (type) {
        case Weapon: return ShowItem(weaponIcon, key);
        case Armor: return ShowItem(armorIcon, key);
        case Gloves: return ShowItem(gloveIcon, key);
        case Boots: return ShowItem(bootsIcon, key);
        // Worn or not, the look stays hidden while its system function is switched off.
        case ExclusiveLook:
            if (!BMEvent::CheckSystemFunctionOff(SystemFunction::ExclusiveLooks))
                ShowItem(exclusiveLookItemIcon, key);
            return;
        case ArtifactWeapon: return ShowCard(artifact1Icon, BMUserInfo::GetArtifactInfo(key));
        case ArtifactArmor: return ShowCard(artifact2Icon, BMUserInfo::GetArtifactInfo(key));
        // Both types fill the same cell, so for a hero who wears two accessories the later one in
        // vecEquipInfo decides what it shows.
        case Accessory1:
        case Accessory2: return ShowCard(earningIcon, BMUserInfo::GetAccessoryInfo(key));
        case SceneCardSlot1: return ShowCard(slot1SceneCard, BMUserInfo::GetSceneCardInfo(key));
        case SceneCardSlot2: return ShowCard(slot2SceneCard, BMUserInfo::GetSceneCardInfo(key));
        // Other item types have no cell here and are passed over.
        default: return;
        }
    }

    static void ShowItem(Link<ResourceReward> cell, std::int64_t itemID)
    {
        cell->Object()->Show(true);
        // The key is 64 bits wide and the resource takes 32. Saturating pins a key that is too
        // large at the limit, where a plain cast could wrap round to the ID of another item.
        cell->Init(Ref<BRResourceInfo>::Make(ResourceType::Item, Saturate32(itemID), -1, 1));
    }

    // Serves the artifact, accessory and scene card cells, whose Init takes the same two
    // arguments.
    template<class Card, class Record> static void ShowCard(Link<Card> card, const Ref<Record>& record)
    {
        // A key for which the player has no record gives null. The cell is then hidden, but Init
        // is still called, so a card's Init has to accept null.
        card->Object()->Show(bool(record));
        card->Init(record, /*bDrawEquipedHero=*/false);
    }

    Ref<PBUnitIngameDetailProfile> arg;
    BuffRows buffInfoList;
    BattlePause pause;
};
COMPONENT(UnitIngameDetailProfile)
