/*
 * Turns button presses and typed numbers into resource grants and asks the game server for them. A
 * grant holds up to three type numbers, with -1 where one isn't used, and then an amount. Single
 * grants pass through SendOne and the big bundle goes straight to Send, so all requests leave by
 * one function. Nothing here changes the player's data directly. Two labels name the hero or
 * resource being typed, as a check before sending.
 */
#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/rows/resource_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/resources.h"
#include "engine/core/numbers.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/profile.h"

namespace {

using Grants = std::vector<Ref<BRResourceInfo>>;

// Shown in either label when the typed numbers match no name.
constexpr std::string_view UnknownName = "알수없음";

constexpr std::int64_t Million = 1'000'000;
// Too large for 32 bits, so amounts have to stay std::int64_t all the way into the grant.
constexpr std::int64_t Plenty = 9'999'999'999;
constexpr std::int64_t PiecesForOnePress = 100;
constexpr std::int64_t AmountForOnePress = 1000;

// What "everything" holds: these currencies, so much of each row of these kinds, and the heroes that the player lacks.
constexpr std::pair<ResourceType, std::int64_t> AllCurrencies[] = {
    {ResourceType::Gold, Plenty},     {ResourceType::LvUpMet, Plenty}, {ResourceType::TierUpMet, Plenty},
    {ResourceType::CharEXP, 100'000}, {ResourceType::Cash, Plenty},
};
constexpr std::pair<ResourceType, std::int64_t> AllKinds[] = {
    {ResourceType::Item, 1},          {ResourceType::Artifact, 1},  {ResourceType::GroupSplit, Plenty},
    {ResourceType::UnitPieces, 3000}, {ResourceType::Accessory, 1},
};
constexpr std::int32_t NewHeroLevel = 90;
constexpr std::int32_t NewHeroTier = 5;

void Send(const Grants& grants)
{
    GameServer::CheatGetResourceReq(grants);
}

void SendOne(const BRResourceInfo& grant)
{
    // Wrapped in a list of one, since the request takes a list whatever the number of grants.
    Send({Ref<BRResourceInfo>::Make(grant)});
}

std::optional<std::int32_t> NumberIn(Link<InputField> field)
{
    // Read from the field at each call, so a handler gets the text as it stands at the press. Text
    // that isn't a number gives an empty optional.
    return ParseInt(field->Text());
}

} // namespace

// The developers' screen on test servers: it asks the game server for resources and heroes. The answer arrives like any other
// change of the player's state. A button whose fields don't all hold whole numbers sends nothing.
class Cheat : public Component {
public:
    Link<Button> BackSceneBtn, GoldBtn, LevelUpMatBtn, TierUpMatBtn;
    Link<InputField> piece;
    Link<Button> UnitPeaceBtn;
    Link<InputField> resourceType;
    Link<Button> resourceBtn;
    Link<InputField> unitID, unitLevel, unitTier;
    Link<Button> unitBtn;
    Link<Label> unitDescText;
    Link<InputField> resourceType2, resourceType22, resourceType23, resourceValue2;
    Link<Label> resDescText;
    Link<Button> resourceBtn2;
    Link<Button> allResource; // the template binds it
    FIELDS_OF(Component, BackSceneBtn, GoldBtn, LevelUpMatBtn, TierUpMatBtn, piece, UnitPeaceBtn, resourceType, resourceBtn,
              unitID, unitLevel, unitTier, unitBtn, unitDescText, resourceType2, resourceType22, resourceType23, resourceValue2,
              resDescText, resourceBtn2, allResource)

    void OnGoldBtn() { SendOne({ResourceType::Gold, -1, -1, Million}); }
    // The two -1 fill the second and third type, which this currency doesn't use.
    void OnLevelUpMatBtn() { SendOne({ResourceType::LvUpMet, -1, -1, Million}); }
    void OnTierUpMatBtn() { SendOne({ResourceType::TierUpMet, -1, -1, Million}); }

    void OnUnitPeaceBtn()
    {
        // Typing 12 asks for 100 pieces of hero 12; the hero's ID goes in as the second type.
        if (const auto hero = NumberIn(piece))
            SendOne({ResourceType::UnitPieces, *hero, -1, PiecesForOnePress});
    }

    void OnResourceBtn()
    {
        if (const auto type = NumberIn(resourceType))
            SendOne({*type, -1, -1, AmountForOnePress});
    }

    void OnUnitBtn()
    {
        const auto hero = NumberIn(unitID);
        const auto level = NumberIn(unitLevel);
        const auto tier = NumberIn(unitTier);
        // For a hero the place of the amount holds the level, and the tier follows it.
        // GetCustomResources fills the same two places with 90 and 5.
        if (hero && level && tier)
            SendOne({ResourceType::Unit, *hero, -1, *level, *tier});
    }

    void OnResourceBtn2()
    {
        const auto type1 = NumberIn(resourceType2);
        const auto type2 = NumberIn(resourceType22);
        const auto type3 = NumberIn(resourceType23);
        // Parsed as 64 bits, unlike the types, because an amount such as Plenty wouldn't fit in
        // 32.
        const auto amount = ParseInt64(resourceValue2->Text());
        if (type1 && type2 && type3 && amount)
            SendOne({*type1, *type2, *type3, *amount});
    }

    // Gathers all the grants into one list first, so that they go out as a single request.
    void GetCustomResources()
    {
        Grants grants;
        for (const auto& [type, amount] : AllCurrencies)
            grants.push_back(Ref<BRResourceInfo>::Make(type, -1, -1, amount));
        // One grant for each row, not for each kind: if UnitPieces had 40 rows, this would add 40
        // grants of 3000.
        for (const auto& [type, amount] : AllKinds)
            for (const auto& row : BMResource::GetResourceInfoListByType1(type))
                grants.push_back(Ref<BRResourceInfo>::Make(type, row->Type2, -1, amount));
        // Heroes the player already has are skipped, going by the local state at the press. A
        // later press, after the answer is in, asks for the currencies and kinds again but not for
        // those heroes.
        for (const auto& row : BMResource::GetResourceInfoListByType1(ResourceType::Unit))
            if (!BMUserInfo::GetUnitInfoFromID(row->Type2))
                grants.push_back(Ref<BRResourceInfo>::Make(ResourceType::Unit, row->Type2, -1, NewHeroLevel, NewHeroTier));
        Send(grants);
    }

    // GetCustomResources gets no subscription in Start. The template binds allResource to it, so
    // it has to stay in this list.
    METHODS(OnGoldBtn, OnLevelUpMatBtn, OnTierUpMatBtn, OnUnitPeaceBtn, OnResourceBtn, OnUnitBtn, OnResourceBtn2,
            GetCustomResources)

protected:
    void Start() override
    {
        BackSceneBtn->EveryPress().Subscribe(this, [] { BMScene::PreScene(); });
        GoldBtn->EveryPress().Subscribe(this, [this] { OnGoldBtn(); });
        LevelUpMatBtn->EveryPress().Subscribe(this, [this] { OnLevelUpMatBtn(); });
        TierUpMatBtn->EveryPress().Subscribe(this, [this] { OnTierUpMatBtn(); });
        UnitPeaceBtn->EveryPress().Subscribe(this, [this] { OnUnitPeaceBtn(); });
        resourceBtn->EveryPress().Subscribe(this, [this] { OnResourceBtn(); });
        unitBtn->EveryPress().Subscribe(this, [this] { OnUnitBtn(); });
        resourceBtn2->EveryPress().Subscribe(this, [this] { OnResourceBtn2(); });
        unitID->OnValue().Subscribe(this, [this] { ShowHeroName(); });
        resourceType2->OnValue().Subscribe(this, [this] { ShowResourceName(); });
    }

private:
    void ShowHeroName()
    {
        // An empty or unreadable field counts as ID 0. If no hero has the ID, the label falls back
        // to UnknownName, so half-typed numbers do no harm.
        const auto hero = BMUnit::GetUnitInfo(NumberIn(unitID).value_or(0));
        unitDescText->SetText(hero ? BMString::GetString(hero->NameID) : UnknownName);
    }

    void ShowResourceName()
    {
        // Fields not yet filled in count as 0 here, so a name can appear early, whereas
        // OnResourceBtn2 sends nothing until all of its fields hold numbers.
        const auto name = BMResource::GetResourceName(NumberIn(resourceType2).value_or(0), NumberIn(resourceType22).value_or(0),
                                                      NumberIn(resourceType23).value_or(0));
        resDescText->SetText(name.empty() ? UnknownName : name);
    }
};
COMPONENT(Cheat)
