/*
 * Checks what the servers take and give against the text that stood on the screen at recent
 * touches. Watch subscribes to the servers' trades, which pile up in taken and granted, while Look
 * stores the text of the scene or front popup. Judge empties both piles, blames them on the
 * request heard last and turns what no stored text shows into faults. Look, Hear and TakeFaults
 * therefore judge first, before the views, the request or the list of faults change.
 */
#include "tools/viewer/witness.h"

#include "base/type3_key.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/resources.h"
#include "engine/core/text.h"
#include "engine/flow/clock.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/hit_test.h"
#include "framework/inspector/sight.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/core/trades.h"
#include "sample/server/core/visitors.h"
#include "sample/server/local_servers.h"

namespace {

// The longest pause, in seconds, after which a tap on the same place still counts as part of a
// quick run.
constexpr double SecondsToRead = 0.5;

// These take what can't be read just then.
struct Excuse {
    std::string_view request;
    std::optional<ResourceType> cost; // or any
    std::string_view reason;
};
constexpr Excuse Excuses[] = {
    {"UnitLevelUpReq", {}, "a finger that stays buys level after level"},
    {"CommanderLvUpReq", {}, "the same"},
    {"EquipItemGradeUpReq", ResourceType::Item, "the piece that is worn counts as one of its copies"},
    {"EquipExclusiveLookItemGradeUpReq", ResourceType::Item, "the same"},
    {"ItemGradeUpReq", {}, "a run of merges pays its price in parts"},
    {"SceneCardSlotImmediateCommitReq", {}, "work gets cheaper to finish while the question stands"},
    {"SceneCardManufactureEventReq", {}, "a trade can be pressed while the list's edge hides its amounts"},
    {"ItemSellReq", {}, "the question scrolls where much is sold"},
    {"UnitPiecesDecompReq", {}, "the list of what is chosen scrolls too"},
    {"DungeonEndReq", {}, "the fee stands on the button that starts the battle"},
    {"HardDungeonEndReq", {}, "the same"},
    {"EndBossDungeonReq", {}, "the same"},
    {"WorldRaidGameStartReq", {}, "the fee stands in the lobby and in the waiting room"},
};

// The name must match exactly. An entry with a cost excuses that type alone: EquipItemGradeUpReq
// may take unread items, but any other resource it takes is still judged.
bool IsExcused(std::string_view request, std::int32_t cost)
{
    return std::ranges::any_of(Excuses, [&](const Excuse& excuse) {
        return excuse.request == request && (!excuse.cost || ToInt(*excuse.cost) == cost);
    });
}

// By these a player chooses heroes for good. A premium hero is asked for only after a show, when the player may look at others.
constexpr std::string_view Choices[] = {"SelectGachaRewardReq", "TutorialRoguelikeSettingReq", "GachaRelayPointTypeChoiceUnitReq",
                                        "ConvertPieceToUnitReq"};

// Without a popup every label in view counts, with one only the labels beneath its object. The
// line break after each label keeps neighbouring numbers apart and closes the last one, which
// HasShown for amounts relies on.
std::string TextOn(const Link<PopupBoxBase>& popup)
{
    std::string text;
    for (const Inspector::Seen& seen : Inspector::Sight()) {
        const auto* label = dynamic_cast<const Label*>(seen.graphic);
        const bool isInView = label && !seen.bounds.Intersection(seen.window).IsEmpty();
        if (isInView && (!popup || seen.object->LiesIn(popup->Object().Get())))
            text += label->Text() + '\n';
    }
    return text;
}

} // namespace

void Witness::Watch(LocalServers& servers)
{
    views.clear();
    settled = 0;
    auto& session = BRNetGameServer::Instance();
    // The maximum keeps a late answer from turning the number back: if 7 is answered after 8,
    // settled stays 8. Failures count too, or a failed request would seem to be awaited until a
    // later one is settled.
    session.OnRequestAnswered().Subscribe(&watching, [this](RequestNumber number) { settled = std::max(settled, number); });
    session.OnRequestFailed().Subscribe(&watching,
                                        [this](const FailedRequest& failed) { settled = std::max(settled, failed.number); });
    servers.Run([this] {
        const auto& trades = Server::Live<Server::Trades>();
        trades.taken.Subscribe(&watching, [this](const BRResourceInfo& cost) { taken.push_back(cost); });
        trades.granted.Subscribe(&watching, [this](const BRResourceInfo& gift) { granted.push_back(gift); });
    });
}

// The point goes to HitTest as it is, so y counts from the bottom here, unlike in Target::point.
void Witness::Look(Vec2 point)
{
    Judge();
    meant = HitTest(point);
    place = point;
    time = Clock::RealTime();
    const auto popup = BMPopupBox::FrontPopup();
    // Views from the touched popup upwards are replaced, those below stay. With scene, A and B
    // stored, a touch on A moves A and B to former and stores A afresh. A popup not yet stored
    // gives the end, so nothing moves and it goes on top. Without a popup everything moves.
    const auto left = popup ? std::ranges::find(views, popup, &View::popup) : views.begin();
    // While a request is on its way, its costs may still arrive after this touch, so the views it
    // was sent from must be kept. The older ones go only once the last request sent is settled.
    if (settled == BRNetGameServer::Instance().LastSent())
        former.clear();
    former.insert(former.end(), left, views.end());
    views.erase(left, views.end());
    views.push_back({popup, TextOn(popup)});
}

// The time is renewed at every tap, so the pause runs from the tap before, not from the start of
// the run. In a quick run on one place the view is stored again only if the finger still hits the
// same object. Otherwise the old views stand, and what the new object costs is judged against
// them.
void Witness::LookAgain(Vec2 point)
{
    const Micros pause = Clock::RealTime() - std::exchange(time, Clock::RealTime());
    if (point != place || pause > ToMicros(SecondsToRead) || HitTest(point) == meant)
        Look(point);
}

// What was taken so far belongs to the request before, so it must be judged before the name
// changes.
void Witness::Hear(std::string_view name)
{
    Judge();
    request = name;
}

std::vector<std::string> Witness::TakeFaults()
{
    Judge();
    return std::exchange(faults, {});
}

void Witness::Judge()
{
    struct Cost {
        std::int64_t sum = 0;
        bool isRead = true; // each part by itself
    };
    // Parts of one resource are added up, since a screen may show either the parts or their total.
    // If 300 and 200 are taken, it is enough that both 300 and 200 were shown, or that 500 was.
    std::map<Type3Key, Cost> costs;
    for (const BRResourceInfo& part : std::exchange(taken, {})) {
        Cost& cost = costs[part.GetType3Key()];
        cost.sum += part.Value1;
        cost.isRead &= HasShown(part.Value1);
    }
    for (const auto& [key, cost] : costs)
        if (!IsExcused(request, key.Type1) && !cost.isRead && !HasShown(cost.sum))
            faults.push_back(fmt::format("{} takes {} × {}, which nobody could read", request, cost.sum,
                                         BMResource::GetResourceName(key.Type1, key.Type2, key.Type3)));

    // Heroes and their pieces are checked only for the requests in Choices, and by name, not by
    // amount. Other gifts are dropped unjudged.
    for (const BRResourceInfo& gift : std::exchange(granted, {})) {
        const bool isHero = gift.Type1 == ToInt(ResourceType::Unit) || gift.Type1 == ToInt(ResourceType::UnitPieces);
        if (!isHero || std::ranges::count(Choices, request) == 0)
            continue;
        const std::string name = BMString::GetString(BMUnit::GetUnitNameStringID(gift.Type2));
        if (!HasShown(name))
            faults.push_back(fmt::format("{} gives {}, whom nobody has seen", request, name));
    }
}

// The game writes "12,500", and shows a single ticket by its picture.
bool Witness::HasShown(std::int64_t amount) const
{
    if (amount == 1)
        return true;
    // Commas are skipped, and any other character that isn't a digit ends a number. So "12,500"
    // followed by a line break matches 12500, but 500 isn't found in it, as whole numbers are
    // compared.
    const std::string wanted = std::to_string(amount);
    return AnyView([&](const std::string& text) {
        std::string number;
        for (const char letter : text)
            if (letter >= '0' && letter <= '9')
                number += letter;
            else if (letter != ',' && std::exchange(number, {}) == wanted)
                return true;
        return false;
    });
}

// Some screens write it in capitals.
bool Witness::HasShown(const std::string& name) const
{
    return AnyView([&](const std::string& text) { return ToUpper(text).find(ToUpper(name)) != std::string::npos; });
}

// The former views count as well, since a touch may have closed or changed the screen whose
// request is being judged.
bool Witness::AnyView(const std::function<bool(const std::string& text)>& shows) const
{
    return std::ranges::any_of(views, shows, &View::text) || std::ranges::any_of(former, shows, &View::text);
}
