#pragma once

#include "widgets/items/item_profile.h"

struct BRAccessoryInfo;

// The card of an accessory. Template: "common:AccessoryProfile".
class AccessoryProfile : public ItemProfile {
public:
    Link<SceneObject> getUI; // optional: marks the result of a fusion
    FIELDS_OF(ItemProfile, getUI)

    // No record is ignored.
    void Init(Ref<BRAccessoryInfo> record, bool bDrawEquipedHero);
    void Init(const ItemInfo& row);
    // One of the player's, without its wearer.
    void Init(std::int64_t accessoryUID);
    // Forgets the record and hides the card, until the next Init.
    void SetEmpty();
    void SetGetUI(bool bVisible);

    const Ref<BRAccessoryInfo>& GetInfo() const { return info; }
    std::int64_t GetUID() const;
    bool IsEmpty() const { return !info; }
    bool IsEqualAccessory(std::int64_t accessoryUID) const { return info && GetUID() == accessoryUID; }
    // Of its own button, for a card that stands in no list.
    Stream<> OnPress() const;

protected:
    void Start() override;
    std::int64_t WearerUid() const override;
    std::string_view FrameTemplate() const override { return "AccessoryProfile_SelectPF"; }

private:
    Ref<BRAccessoryInfo> info;
};
