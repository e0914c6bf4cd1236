/*
 * Plays a store on a desktop, with open orders kept in Preferences so that they outlast the run.
 * Start makes the products from their ids and delivers open orders; Buy writes an order down
 * before delivering it; Confirm removes it. Until that removal, Start and Restore deliver it again
 * whenever they succeed.
 */
#include "engine/core/coding/cipher.h"
#include "engine/core/json/json.h"
#include "engine/core/managed.h"
#include "engine/core/preferences.h"
#include "engine/platform/services/stand_in.h"
#include "engine/platform/services/store.h"

namespace Store {

namespace {

// Orders are found again under this key; another key would leave those already stored undelivered.
constexpr std::string_view OrdersKey = "DESKTOP_STORE_ORDERS";

// A purchase that the game has not confirmed.
struct Order {
    std::string productId, token;
    FIELDS(productId, token)
};

struct State {
    bool isReady = false;
    std::vector<Product> products;
    Subject<Purchase> delivery;
};
Managed<State> state;

StandIn& Desk()
{
    return StandIn::For(Service::Store);
}

// An id that ends like "_499" names its price in cents.
Product ProductOf(std::string id)
{
    // "gems_499" gives 499 cents and "$4.99"; an id without a number at its end costs 99 cents.
    // Without an underscore, npos + 1 is 0 and the whole id is tried. This has to come before the
    // id is moved from.
    const std::int32_t cents = ParseInt(std::string_view(id).substr(id.rfind('_') + 1)).value_or(99);
    return {std::move(id), fmt::format("${}.{:02}", cents / 100, cents % 100), float(cents) / 100, "USD"};
}

std::vector<Order> OpenOrders()
{
    const std::string stored = Preferences::Get(OrdersKey);
    return stored.empty() ? std::vector<Order>() : FromJson<std::vector<Order>>(stored);
}

void Deliver(const Order& order)
{
    state->delivery.Publish({ProductOf(order.productId), "desktop-" + order.token, "desktop", order.token});
}

void DeliverOpenOrders()
{
    // Walks over a copy read from Preferences, so a subscriber may call Confirm during the
    // delivery.
    for (const Order& order : OpenOrders())
        Deliver(order);
}

ServiceAnswer Sell(const std::string& productId)
{
    // The list is empty until the store is ready, so a purchase after a refused Start is refused
    // as well.
    if (std::ranges::count(state->products, productId, &Product::id) == 0)
        return {ServiceOutcome::Refusal, "the product is not offered"};
    const ServiceAnswer answer = Desk().DialogAnswer();
    if (!answer.Succeeded())
        return answer;

    auto orders = OpenOrders();
    orders.push_back({productId, NewGuid()});
    // Stored before it is delivered: if the run ends before Confirm, the next successful Start
    // finds the order. When storing fails, nothing is delivered.
    if (!Preferences::Set(OrdersKey, ToJson(orders)))
        return {ServiceOutcome::Refusal, "the order can't be written down"};
    Deliver(orders.back());
    return answer;
}

} // namespace

Load<ServiceAnswer> Start(std::vector<std::string> productIds)
{
    return Desk().Start([productIds = std::move(productIds)](const ServiceAnswer& answer) {
        state->isReady = answer.Succeeded();
        // Cleared on each start, so a second one doesn't double the products and a refused one
        // leaves none.
        state->products.clear();
        if (!state->isReady)
            return;
        std::ranges::transform(productIds, std::back_inserter(state->products), ProductOf);
        DeliverOpenOrders();
    });
}

bool IsReady()
{
    return state->isReady;
}
const std::vector<Product>& Products()
{
    return state->products;
}
Stream<Purchase> OnDelivery()
{
    return state->delivery;
}

Load<ServiceAnswer> Buy(std::string productId)
{
    return Desk().AnswerLater([productId = std::move(productId)] { return Sell(productId); });
}

void Confirm(const Purchase& purchase)
{
    auto orders = OpenOrders();
    // Matched by token, since several open orders may be for the same product.
    std::erase_if(orders, [&](const Order& order) { return order.token == purchase.token; });
    Preferences::Set(OrdersKey, ToJson(orders));
}

Load<ServiceAnswer> Restore()
{
    return Desk().AnswerLater([] {
        const ServiceAnswer answer = Desk().QuietAnswer();
        if (answer.Succeeded())
            DeliverOpenOrders();
        return answer;
    });
}

} // namespace Store
