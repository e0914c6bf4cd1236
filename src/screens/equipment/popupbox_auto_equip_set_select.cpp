/*
 * Pressing a set button answers the popup with that button's family, waits until the gear is known
 * and then looks the hero up again by UID. Dress has a list of changes filled, with the pieces of
 * the family or with emptied slots, and sends the whole list as one equip change.
 */
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/equip_sets.h"
#include "data/player/possessions/units.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/small/reference_holders.h"

// Dresses a hero in the best pieces of one family of sets, or takes weapon, armour, gloves and boots off.
class PopupboxAutoEquipSetSelect : public PopupBoxBase {
public:
    std::vector<Link<BtnSelectID>> setBtn;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, setBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAutoEquipSetSelect>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        for (const auto& choice : setBtn)
            AnswerOnPress(choice->setBtn, [this, family = choice->selectSetID] {
                // The callback keeps only the UID and the family, and Dress is static, so it needs
                // nothing of the popup once the gear is known.
                OnceGearIsKnown(&Owner::Program(), [unitUID = arg->unitInfo->UID, family] { Dress(unitUID, family); });
            });
    }

private:
    static void Dress(std::int64_t unitUID, std::int32_t family)
    {
        const auto hero = BMUserInfo::GetUnitInfo(unitUID);
        // The hero may be gone by now; then nothing is sent.
        if (!hero)
            return;
        std::vector<Ref<BRUnitEquipInfo>> changes;
        // -1 means taking the pieces off; other values name a family of sets.
        if (family == -1)
            BMUserInfo::SetUnitEmptyBaseSetEquip(*hero, changes);
        else
            BMUserInfo::SetUnitSetsItem(family, *hero, changes);
        if (changes.empty())
            BMPopupBox::ShowToast(BMString::GetString(family == -1 ? "gear.takeOffNone"_text : "gear.autoEquipNone"_text));
        SendEquipChange(changes);
    }

    Ref<PBAutoEquipSetSelect> arg;
};
COMPONENT(PopupboxAutoEquipSetSelect)
