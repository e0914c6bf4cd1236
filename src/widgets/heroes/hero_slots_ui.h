#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/scene/component.h"

class AccessoryProfile;
class ArtifactProfile;
class Button;
class Pair2BCTMUI;
class ParticleSystem;
class ResourceReward;
class SceneCardProfile;
struct BRUnitInfo;

// One slot of a hero, on a button. It has the one card that fits its kind. Templates of the pack "common": "ItemSlot",
// "ArtifactSlot" and "AccessorySlot" (80 x 80), and "SceneCardSlot" (156 x 188).
class HeroSlotUI : public Component {
public:
    EItemType slot = EItemType::None;
    Link<ResourceReward> itemIcon;
    Link<ArtifactProfile> artifactIcon;
    Link<AccessoryProfile> accessoryIcon;
    Link<SceneCardProfile> sceneCard;
    Link<ParticleSystem> particle; // plays when an item takes the place of another
    Link<Pair2BCTMUI> lockObj;     // optional, for a slot that has to be opened: its first text tells how
    Link<SceneObject> openObj;     // what an empty slot shows
    FIELDS_OF(Component, slot, itemIcon, artifactIcon, accessoryIcon, sceneCard, particle, lockObj, openObj)

    void Show(const BRUnitInfo& hero);
    Link<Button> SlotButton() const;

private:
    // False when there is nothing to show.
    bool ShowWorn(std::int64_t key);

    std::optional<std::int64_t> shownKey; // none before the first hero
};

// All slots below its object, laid out as the template likes. A press opens the popup of that slot. The exclusive look's slot
// is hidden while the server has switched those off. "common:HeroSlotsUI" has the eight of equipment in two rows.
class HeroSlotsUI : public Component {
public:
    bool isTutorialUI = false; // its buttons do nothing
    FIELDS_OF(Component, isTutorialUI)

    // One of the player's heroes; again whenever the record has been replaced.
    void Show(Ref<BRUnitInfo> hero);

protected:
    void Start() override;
    // Those that are on, in the template's order.
    std::vector<Link<HeroSlotUI>> Slots() const;

    Ref<BRUnitInfo> unitInfo;
};
