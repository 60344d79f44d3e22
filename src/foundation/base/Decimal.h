#pragma once

#include <cstdint>
#include <string>

// An exact decimal number, as needed for prices. It keeps the places it was written with: 1.50 reads "1.50", but equals
// 1.5.
class Decimal {
  public:
    Decimal() = default;
    Decimal(std::int64_t digits, int places = 0);  // 1.50 is Decimal(150, 2)
    // Uses the first 15 digits, so that 4.99 becomes exactly 4.99.
    static Decimal FromDouble(double value);

    double ToDouble() const;
    std::string ToText() const;

    friend bool operator==(const Decimal& left, const Decimal& right);

  private:
    std::int64_t digits = 0;
    int places = 0;
};
