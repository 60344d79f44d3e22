#include "economy/MoneyData.h"

#include "kit/ValueType.h"

void MoneyData::Describe(Fields& field) {
    field("amount", amount);
    field("currencyCode", currencyCode);
}
