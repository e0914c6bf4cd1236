#pragma once

#include "base/records/items/br_scene_card.h"
#include "framework/lists/base_scroll_view.h"
#include "widgets/cells/scene_card_profile.h"

struct BRUnitInfo;

// A list of scene cards. Its selection and its skill-up marks outlast a filling.
class SceneCardScrollView : public BaseScrollView<SceneCardProfile, Ref<BRSceneCard>> {
public:
    Link<SceneObject> obj; // the card that is copied
    FIELDS_OF(BaseScrollView, obj)

    Ref<BRSceneCard> selectItem = Ref<BRSceneCard>::Make();
    Ref<BRSceneCard> skillUpTarget = Ref<BRSceneCard>::Make();

    // By uid.
    Link<SceneCardProfile> GetItem(const Ref<BRSceneCard>& record) const;
    void SetSelectItem(const Ref<BRSceneCard>& key) { SetSelectItem(GetItem(key)); }
    // None selects nothing.
    void SetSelectItem(Link<SceneCardProfile> res);

    // Marks the cards that can raise this card's skill; none marks no card.
    void ShowSkillUpGuide(Ref<BRSceneCard> res);
    // Greys the cards that this hero can't wear.
    void SetGrayScaleItem(const BRUnitInfo& unitInfo);
    // Shows or hides the wearers, as the player has chosen.
    void UpdateEquipHeroVisible();

protected:
    void Created() override { obj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<BRSceneCard>&) override { return *obj; }
    void InitFirstItem(Link<SceneObject> view) override;
    void InitItem(Link<SceneCardProfile> card, const Ref<BRSceneCard>& record, std::int32_t index) override;
    Link<SceneCardProfile> RecycleItem(const Views& cards, const Ref<BRSceneCard>& record) override;

private:
    void MarkSkillUp(Link<SceneCardProfile> card) const;
};
