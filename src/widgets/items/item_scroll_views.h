#pragma once

#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/base_scroll_view.h"
#include "widgets/items/accessory_profile.h"
#include "widgets/items/artifact_profile.h"

// A list of item cards, which publishes the one that is pressed. Each filling makes its cards anew.
template<class Card, class Record> class ItemScrollView : public BaseScrollView<Card, Ref<Record>> {
    using List = BaseScrollView<Card, Ref<Record>>;

public:
    Link<SceneObject> itemObj; // the card that is copied
    FIELDS_OF(List, itemObj)

    // By uid.
    Link<Card> GetItem(const Ref<Record>& record) const
    {
        for (const auto& card : this->item)
            if (record && card->GetUID() == record->UID)
                return card;
        return nullptr;
    }

    // Shows or hides the wearers, as the player has chosen.
    void UpdateEquipHeroVisible()
    {
        for (const auto& card : this->item)
            card->SetVisibleEquipedHero(ShowsWearers());
    }

protected:
    virtual bool ShowsWearers() const = 0;

    void Created() override { itemObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<Record>&) override { return *itemObj; }
    void InitItem(Link<Card> card, const Ref<Record>& record, std::int32_t) override { card->Init(record, ShowsWearers()); }

    void InitFirstItem(Link<SceneObject> view) override
    {
        if (const auto button = view->Get<Button>())
            button->OnPress().Subscribe(this, [this, card = view->Get<Card>()] { this->itemClickSubject.Publish(card); });
    }
};

class ArtifactScrollView : public ItemScrollView<ArtifactProfile, BRArtifactInfo> {
public:
    FIELDS_OF(ItemScrollView)

    // Greys and marks those that are worn.
    void ArtifactEquipGrayScale();

protected:
    bool ShowsWearers() const override;
};

class AccessoryScrollView : public ItemScrollView<AccessoryProfile, BRAccessoryInfo> {
public:
    FIELDS_OF(ItemScrollView)

protected:
    bool ShowsWearers() const override;
};
