#pragma once

#include "economy/shop/IMarketManager.h"

// A store that answers when and how the test says: late, twice, never.
//
//     market.Pay("coins_1");
//     market.Refuse("coins_1", PurchaseFailureState::ConsumeFailed);
class TestMarket : public IMarketManager {
  public:
    Prices prices;  // what the store answers
    bool checksPossibility = false;
    enum class AnswersPrices { AtOnce, Never, WithFailure } answersPrices = AnswersPrices::AtOnce;
    std::vector<std::string> askedPrices;  // in the last request
    std::vector<std::string> bought;       // whatever the player tried to buy, paid or not

    void Pay(std::string_view sku) {
        for (const Payment& payment : std::vector(payments))
            if (payment.sku == sku) payment.onSuccess({"token"});
    }
    void Refuse(std::string_view sku, PurchaseFailureState state = PurchaseFailureState::PurchaseFailed) {
        for (const Payment& payment : std::vector(payments))
            if (payment.sku == sku) payment.onFailure({state});
    }

    std::string GetMarketName() const override { return "TestMarket"; }
    bool ShouldCheckPurchasePossibility() const override { return checksPossibility; }
    void QueryPrices(const std::vector<std::string>& skus, Delegate<const Prices&> onSuccess,
                     Delegate<> onFailure) override {
        askedPrices = skus;
        if (answersPrices == AnswersPrices::AtOnce) onSuccess(prices);
        if (answersPrices == AnswersPrices::WithFailure) onFailure();
    }
    void Buy(const std::string& sku, Delegate<const PurchaseSuccessResult&> onSuccess,
             Delegate<const PurchaseFailureResult&> onFailure) override {
        bought.push_back(sku);
        payments.push_back({sku, onSuccess, onFailure});
    }

  private:
    struct Payment {
        std::string sku;
        Delegate<const PurchaseSuccessResult&> onSuccess;
        Delegate<const PurchaseFailureResult&> onFailure;
    };
    std::vector<Payment> payments;
};
