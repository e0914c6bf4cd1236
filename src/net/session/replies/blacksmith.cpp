/*
 * Takes over what the smith's slots, scene cards and artifacts have become, and shows the outcome.
 * Replies about a slot go through UseSlot, which stores the slot and shows what was gained before
 * the event is published. What was made is not named separately but looked up in the changes, as
 * the first changed card or artifact. Refusals for want of material offer the missing resource.
 */
#include "net/game_server/blacksmith.h"
#include "base/records/events/br_scene_card_manufacture_event.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/items/items.h"
#include "framework/extensions/change_sets.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popup_args/scene_cards.h"
#include "net/game_server/scene_cards.h"
#include "net/protocol/game/blacksmith.h"
#include "net/protocol/game/blacksmith_replies.h"
#include "net/protocol/game/scene_cards.h"
#include "net/protocol/game/scene_cards_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;
using BromExtentions::FirstChangeArifact;
using BromExtentions::FirstChangeSceneCard;

namespace {

// The codes of a shortage.
constexpr std::int32_t NoCardResource = -461;
constexpr std::int32_t NoArtifactMaterial = -507;

constexpr std::int32_t SlotOpenedText = 11658;

// How fine the card is that was made: 0 plain, 1 good, 2 special.
std::int32_t GradeClass(const Changes& changes)
{
    // The changes may hold no card, and a card may have no row in the item table; both count as
    // plain. A card of grade 4 gives 1, one of grade 5 gives 2, and one of grade 2 gives 0.
    const auto card = FirstChangeSceneCard(*changes);
    const auto row = card ? BMUnit::GetItemInfo(card->ID) : nullptr;
    switch (row ? row->itemGrade : 0) {
    case 3:
    case 4: return 1;
    case 5: return 2;
    default: return 0;
    }
}

void UseSlot(const Ref<BRSceneCardSlot>& slot, const Changes& changes)
{
    // The slot is stored first, so it is already in its new state when the rewards appear.
    BMUserInfo::AddSceneCardSlot(slot);
    GainAndShow(changes);
}

// The first one of the changes, if any.
template<class Arg> void ShowArtifact(const Changes& changes)
{
    const auto artifact = FirstChangeArifact(*changes);
    // Changes without an artifact are no error: no popup opens, and the caller goes on to publish
    // its event.
    if (!artifact)
        return;
    const auto shown = Ref<Arg>::Make();
    shown->artifact = artifact;
    ShowAnswer(shown);
}

} // namespace

// The slots, in which scene cards and artifacts are made

REPLY(SceneCardSlotOpen, Ref<BRSceneCardSlot> slot, Changes changes)
{
    UseSlot(slot, changes);
    Publish(OnSceneCardSlotOpenAck, 0);
    Toast(SlotOpenedText);
}

REPLY(SceneCardManufacture, Ref<BRSceneCardSlot> slot, Changes changes)
{
    UseSlot(slot, changes);
    Publish(OnSceneCardManufactureAck, 0);
}

REFUSAL(SceneCardManufacture)
{
    OfferOnShortage(error, NoCardResource, ResourceType::ArtifactMaterial);
}

REPLY(ArtifactManufacture, Ref<BRSceneCardSlot> slot, Changes changes)
{
    // Artifacts are made in the same slots, so the handler for scene cards does the work.
    // Listeners therefore get OnSceneCardManufactureAck here too.
    SceneCardManufactureAck(slot, changes);
}

REFUSAL(ArtifactManufacture)
{
    OfferOnShortage(error, NoArtifactMaterial, ResourceType::ArtifactMaterial);
}

REPLY(SceneCardSlotReward, Ref<BRSceneCardSlot> slot, Changes changes)
{
    UseSlot(slot, changes);
    // The listeners get the class of the card, from 0 to 2, not its grade.
    Publish(OnSceneCardSlotRewardAck, GradeClass(changes));
}

REPLY(SceneCardSlotImmediateCommit, Ref<BRSceneCardSlot> slot, Changes changes)
{
    UseSlot(slot, changes);
    Publish(OnSceneCardSlotImmediateCommitAck, GradeClass(changes));
}

REFUSAL(SceneCardSlotImmediateCommit)
{
    // The same code as in SceneCardManufacture, but here it is the means to finish at once that
    // are short, so another resource is offered.
    OfferOnShortage(error, NoCardResource, ResourceType::SceneCardSlotImmediateCommit);
}

REPLY(SceneCardManufactureEvent, Ref<BRSceneCardManufactureEvent> event, Changes changes)
{
    BMUserInfo::AddSceneCardManufactureEvent(event);
    // Gain and ShowRewards are separate calls here, so that the popup of the artifact can be asked
    // for before that of the rewards.
    const Rewards rewards = Gain(changes);
    ShowArtifact<PBBossArtifactManufactorResult>(changes);
    ShowRewards(rewards, changes);
    Publish(OnSceneCardManufactureEventAck, event->EventCreateID);
}

// Scene cards

REPLY(SceneCardLevelUp, Ref<BRSceneCard>, Changes changes)
{
    ApplyAndRefreshHero(changes);
    const auto result = Ref<PBSceneCardEnhanceResult>::Make();
    // The card shown comes from the changes; the one that the reply carries by itself is not used.
    result->sceneCard = FirstChangeSceneCard(*changes);
    ShowAnswer(result);
}

REPLY(SceneCardSell, Changes changes)
{
    GainAndShow(changes);
    Publish(OnSceneCardSellAck, 0);
}

REPLY(SceneCardChangeLock, Changes changes)
{
    Apply(changes);
    // One event for each card, as listeners are told a single UID at a time.
    for (const auto& card : changes->vecChangeSceneCard)
        Publish(OnSceneCardChangeLockAck, card->UID);
}

// Artifacts

REPLY(CreateUniqueArtifact, Changes changes)
{
    Apply(changes);
    ShowArtifact<PBArtifactInfo>(changes);
    Publish(OnCreateUniqueArtifactAck, 0);
}

REPLY(BossArtifactManufacture, Changes changes)
{
    Apply(changes);
    ShowArtifact<PBBossArtifactManufactorResult>(changes);
    Publish(OnBossArtifactManufactureAck);
}

REPLY(ArtifactLvUp, Changes changes)
{
    Apply(changes);
    // The artifact is null if the changes hold none, so listeners have to expect that.
    Publish(OnArtifactLvUp, FirstChangeArifact(*changes));
    RefreshHero(changes);
}

REPLY(ArtifactOptionEnhance, Changes changes)
{
    Apply(changes);
    Publish(OnArtifactOptionEnhanceAck, 0);
    RefreshHero(changes);
}

REPLY(ArtifactSell, Changes changes)
{
    GainAndShow(changes);
    Publish(OnArtifactSellAck, 0);
    RefreshHero(changes);
}

REPLY(ArtifactChangeLock, Changes changes)
{
    Apply(changes);
    for (const auto& artifact : changes->vecChangeArtifactInfo)
        Publish(OnArtifactChangeLockAck, artifact->UID);
}
