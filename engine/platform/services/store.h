#pragma once

#include "engine/flow/load.h"
#include "engine/platform/services/service_answer.h"

#include <string>
#include <vector>

// The platform's store. All its products are consumed, and can then be bought again.
namespace Store {

struct Product {
    std::string id;
    std::string priceText; // as the player reads it
    float price = 0;
    std::string currencyCode; // ISO 4217
};

struct Purchase {
    Product product;
    std::string orderId; // may be empty
    std::string packageName;
    std::string token;
};

// May be tried again after a refusal.
Load<ServiceAnswer> Start(std::vector<std::string> productIds);
bool IsReady();
// Those of the ids that the store offers; none until it is ready.
const std::vector<Product>& Products();

// On success the purchase arrives on OnDelivery, just before the answer.
Load<ServiceAnswer> Buy(std::string productId);
// Subscribe before Start: a purchase is delivered again after every Start and Restore, in later runs too, until it is confirmed.
Stream<Purchase> OnDelivery();
// The game has the purchase safe, and the store may forget it.
void Confirm(const Purchase& purchase);
Load<ServiceAnswer> Restore();

} // namespace Store
