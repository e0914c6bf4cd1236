/*
 * Trades possessions for gold, pieces or the contents of boxes. Each handler checks what the
 * client names, takes it from the account, grants what the rules or tables give for it, and
 * answers with the changes. The client's amounts and uids only say what is given up or picked:
 * prices and rewards are worked out here.
 */
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/heroes/returns.h"
#include "data/rules/items/accessories.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/items/select_boxes.h"
#include "data/rules/resources.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/accessories.h"
#include "server/calls/game/blacksmith.h"
#include "server/calls/game/heroes.h"
#include "server/calls/game/items.h"
#include "server/calls/game/scene_cards.h"

// Selling, taking hero pieces apart, and opening boxes.
namespace Server {

namespace {

using Resources = std::vector<Ref<BRResourceInfo>>;

constexpr std::int64_t MostBoxesAtOnce = 100;

// A row of the table "random_boxes".
struct RandomBoxReward {
    std::int32_t box = 0;
    std::int32_t weight = 0;
    Ref<BRResourceInfo> reward;

    FIELDS(box, weight, reward)
};

void RequireAmountOf(ResourceType type, const BRResourceInfo& resource)
{
    // Zero and negative amounts are refused along with the wrong type, before a handler pays with
    // them.
    Require(resource.Type1 == ToInt(type) && resource.Value1 > 0);
}

// Looks the uids up with the given function and refuses the whole list if one piece is on a hero
// (EquipUnitUID other than -1) or locked. It has to run before the pieces are removed.
template<class Piece> std::vector<Ref<Piece>> OwnSpare(const std::vector<std::int64_t>& uids, Ref<Piece> (*own)(std::int64_t))
{
    const auto pieces = OwnEach(uids, own);
    Require(!AnyOf(pieces, [](const Piece& piece) { return piece.EquipUnitUID != -1 || piece.LockEnable == 1; }));
    return pieces;
}

} // namespace

HANDLER(ItemSell, Resources amounts)
{
    for (const auto& amount : amounts) {
        Require(amount->Value1 > 0 && BMResource::CheckSell(*amount), BMError::Error_CheckSellAble);
        Pay(*amount);
    }
    // The price is taken over the whole list, so the gold comes as a single grant.
    Grant(ResourceType::Gold, -1, BMResource::GetSellPrice(amounts));
    Reply(Changes());
}

HANDLER(ArtifactSell, std::vector<std::int64_t> uids)
{
    // The price needs the pieces themselves, so it is worked out while the account still holds
    // them.
    Grant(ResourceType::Gold, -1, BMUnit::GetSellArtifactPrice(OwnSpare(uids, OwnArtifact)));
    BMUserInfo::RemoveArtifact(uids);
    Reply(Changes());
}

HANDLER(SceneCardSell, std::vector<std::int64_t> uids)
{
    const auto cards = OwnSpare(uids, OwnSceneCard);
    Grant(ResourceType::Gold, -1, BMUnit::GetSellSceneCardPrice(cards));
    BMUserInfo::DelSceneCard(cards);
    Reply(Changes());
}

HANDLER(AccessorySell, std::vector<std::int64_t> uids)
{
    for (const auto& accessory : OwnSpare(uids, OwnAccessory))
        Grant(ResourceType::Gold, -1, BMUnit::GetAccessorySellPrice(accessory->ID));
    BMUserInfo::RemoveAccessory(uids);
    Reply(Changes());
}

HANDLER(UnitPiecesDecomp, Resources pieces)
{
    for (const auto& piece : pieces) {
        RequireAmountOf(ResourceType::UnitPieces, *piece);
        Pay(*piece);
    }
    BMUnit::ReturnMap returns;
    BMUnit::GetPieceDecompostionResult(pieces, returns);
    Grant(returns.Values());
    Reply(pieces, Changes());
}

HANDLER(DecomItemRandomBox, Ref<BRResourceInfo> boxes)
{
    RequireAmountOf(ResourceType::ItemRandomBoxInven, *boxes);
    // A larger request is cut down, not refused: of 250 boxes, 100 are paid for and opened, and
    // the rest stay.
    const std::int64_t count = std::min(boxes->Value1, MostBoxesAtOnce);
    Pay(boxes->Type1, boxes->Type2, count);

    const auto contents = Filtered(ServerTable<RandomBoxReward>("random_boxes"),
                                   [&](const RandomBoxReward& row) { return row.box == boxes->Type2; });
    // Each box draws anew from the same rows, so a reward can come more than once.
    for (std::int64_t opened = 0; opened < count; ++opened)
        Grant(*Draw(contents, &RandomBoxReward::weight)->reward);
    Reply(Changes());
}

// One box at a time. The amounts are the table's, whatever the request says.
HANDLER(GetSelectBoxReward, Ref<BRResourceInfo> box, Resources picks)
{
    RequireAmountOf(ResourceType::SelectBox, *box);
    // An empty list is refused in its own right, whatever count the table gives.
    Require(!picks.empty() && CountOf(picks) == BMUnit::GetSelectBoxSelectCount(box->Type2));
    Pay(box->Type1, box->Type2, 1);

    auto offered = BMUnit::GetSelectBoxItems(box->Type2);
    for (const auto& pick : picks) {
        const auto reward = Require(FindFirst(offered, [&](const BRResourceInfo& offer) { return offer.CompareKey(*pick); }));
        // An offer that was taken leaves the list, so a second pick with the same key needs
        // another offer of its own.
        std::erase(offered, reward);
        Grant(*reward);
    }
    Reply(Changes());
}

} // namespace Server
