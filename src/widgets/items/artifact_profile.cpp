/*
 * Fills an artifact's card from its record: lock, row, level and wearer, then two marks that are
 * made on demand. Init with a record keeps it in `info`, and the later steps read it from there,
 * so it has to be stored before anything is drawn. The set icon and the upgrade badge both go
 * through WithPart, which fills a part at once or when it has arrived.
 */
#include "widgets/items/artifact_profile.h"

#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sprites.h"
#include "engine/ui/canvas_group.h"
#include "framework/element_holders.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/blacksmith.h"
#include "widgets/cells/cell_parts.h"

COMPONENT(ArtifactProfile)

void ArtifactProfile::Start()
{
    GameServer::OnArtifactChangeLockAck().Subscribe(this, [this](std::int64_t uid) {
        // The record is fetched anew, and ShowsWearer carries over whether the face is on at
        // present. If the artifact is gone, Init leaves the card as it was.
        if (info && info->UID == uid)
            Init(BMUserInfo::GetArtifactInfo(uid), ShowsWearer());
    });
}

void ArtifactProfile::Init(Ref<BRArtifactInfo> record, bool bDrawEquipedHero)
{
    if (!record)
        return;
    info = std::move(record);
    currentExp = info->MaterialEXP;
    ShowPart(lockObj, info->LockEnable == 1);
    if (const auto row = BMUnit::ExpectedItemInfo(info->ID))
        Init(*row);
    InitSetIcon();
    SetVisibleEquipedHero(bDrawEquipedHero);
    InitUpgradeIcon(*info);
}

void ArtifactProfile::Init(const ItemInfo& row)
{
    ShowRow(row, ResourceType::Artifact);
    enhanceCountText->SetText(info ? info->EnchantLevel : 0);
    // With 0 points the level's badge shows; with 2 it hides, and InitUpgradeIcon shows the 2
    // instead.
    enhanceCountText->Object()->Parent()->Show(!info || info->GetUpgradePoint() < 1);
}

void ArtifactProfile::InitSetIcon()
{
    // Both waits end first, or a load begun for an earlier artifact could still act on this one.
    setIconLoad.End();
    setSpriteLoad.End();
    const auto row = info ? BMUnit::GetItemInfo(info->ID) : nullptr;
    if (!row || row->itemType == EItemType::MaterialArtifact)
        return ShowPart(setIconImage, false);

    WithPart(setIconImage, "artifactSetIcon", setIconLoad, [this] {
        const auto group = setIconImage->Get<CanvasGroup>();
        // Transparent until the sprite has come, so that no earlier or blank picture is seen.
        group->SetAlpha(0);
        setIconImage->Show(true);
        const auto sprite = BMUnit::SetArtifactSetIconImage(info->ID, setIconImage->Get<Image>());
        setSpriteLoad = sprite.NotNone().Subscribe(this, [group] { group->SetAlpha(1); });
    });
}

void ArtifactProfile::InitUpgradeIcon(const BRArtifactInfo& record)
{
    badgeLoad.End();
    const std::int32_t points = record.GetUpgradePoint();
    if (points <= 0)
        return ShowPart(statUpgradeUI, false);

    WithPart(statUpgradeUI, "artifactProfileStatUpgradeCountUI", badgeLoad, [this, points] {
        statUpgradeUI->Get<Pair2BCTMUI>()->text1->SetText(points);
        statUpgradeUI->Show(true);
    });
}

void ArtifactProfile::WithPart(Link<SceneObject>& part, std::string_view name, Slot& load, std::function<void()> fill)
{
    if (part)
        return fill();
    // `part` is captured by reference and written later, so callers must pass a field of the card,
    // not a local.
    load = CellParts::Make(name, Object()).Subscribe(this, [&part, fill](Link<SceneObject> made) {
        part = made;
        fill();
    });
}

std::int64_t ArtifactProfile::GetUID() const
{
    return info ? info->UID : -1;
}

std::int64_t ArtifactProfile::WearerUid() const
{
    return info ? info->EquipUnitUID : -1;
}
