/*
 * Shows one scene card from the record that the opener puts in the argument, without looking it up
 * among the player's own. InitPopupbox has to store that argument before Start runs, since Start
 * reads it unchecked.
 */
#include "base/records/items/br_scene_card.h"
#include "content/assets/asset.h"
#include "content/rows/possessions/item_info.h"
#include "data/rules/items/items.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "screens/scene_cards/scene_card_page.h"

// A scene card that the player need not own, beside its large picture.
class PopupBoxCollectionSceneCardDetail : public PopupBoxBase {
public:
    Link<SceneCardPage> page;
    Link<Image> back;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, page, back, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBCollectionSceneCardDetail>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // The backdrop follows the star in the item row: a viewStar of 5 loads "scenecard_5".
        // Without a row, back is left as it was.
        if (const auto item = BMUnit::GetItemInfo(arg->sceneCard->ID))
            back->SetSpriteWhenLoaded(
                BMAsset::LoadSpriteAsObservable("scenecard", "scenecardAtlas", fmt::format("scenecard_{}", item->viewStar)));
        page->Init(arg->sceneCard);
    }

private:
    Ref<PBCollectionSceneCardDetail> arg;
};
COMPONENT(PopupBoxCollectionSceneCardDetail)
