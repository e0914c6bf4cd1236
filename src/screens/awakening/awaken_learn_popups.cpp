#include "base/records/heroes/br_unit_info.h"
#include "framework/popup_args/awakening.h"
#include "screens/awakening/awaken_parts_popup.h"
#include "widgets/heroes/unit_grade_and_class_info_ui.h"

// The popups that learn a node differ in their record, their result's title and the words of their templates.

namespace {

constexpr std::int32_t SkillOpenedText = 2296;
constexpr std::int32_t SkillEnhancedText = 2298;
constexpr std::int32_t StatRaisedText = 2300;
constexpr std::int32_t TierRaisedText = 2301;
constexpr std::int32_t AwakenedText = 5380;

} // namespace

template<class Arg, std::int32_t ResultTitle> class AwakenLearnPopup : public AwakenPartsPopup {
public:
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { Offer(*Expect<Arg>(boxArg), ResultTitle); }
};

class PopupBoxAwakenSkillOpen : public AwakenLearnPopup<PBAwakenSkillOpen, SkillOpenedText> {
    FIELDS_OF(AwakenPartsPopup)
};
COMPONENT(PopupBoxAwakenSkillOpen)

class PopupBoxAwakenSkillEnhance : public AwakenLearnPopup<PBAwakenSkillEnhance, SkillEnhancedText> {
    FIELDS_OF(AwakenPartsPopup)
};
COMPONENT(PopupBoxAwakenSkillEnhance)

class PopupBoxAwakenStatUp : public AwakenLearnPopup<PBAwakenStatUp, StatRaisedText> {
    FIELDS_OF(AwakenPartsPopup)
};
COMPONENT(PopupBoxAwakenStatUp)

class PopupBoxAwakenRelicOpen : public AwakenLearnPopup<PBAwakenRelicOpen, AwakenedText> {
    FIELDS_OF(AwakenPartsPopup)
};
COMPONENT(PopupBoxAwakenRelicOpen)

class PopupBoxAwakenPriminumOpen : public AwakenLearnPopup<PBAwakenPriminumOpen, AwakenedText> {
    FIELDS_OF(AwakenPartsPopup)
};
COMPONENT(PopupBoxAwakenPriminumOpen)

class PopupBoxAwakenRewardRelic : public AwakenLearnPopup<PBAwakenPriminumOpen, AwakenedText> {
    FIELDS_OF(AwakenPartsPopup)
};
COMPONENT(PopupBoxAwakenRewardRelic)

// Shows the hero's class with six stars.
class PopupBoxAwakenMaxTierUp : public AwakenLearnPopup<PBAwakenMaxTierUp, TierRaisedText> {
public:
    Link<UnitGradeAndClassInfoUI> unitGradeAndClassInfoUI;
    FIELDS_OF(AwakenPartsPopup, unitGradeAndClassInfoUI)

private:
    void DrawGain() override
    {
        AwakenPartsPopup::DrawGain();
        unitGradeAndClassInfoUI->Init(EGrade::Grade_6, static_cast<EUnitClass>(unitInfo->currentRareness));
    }
};
COMPONENT(PopupBoxAwakenMaxTierUp)
