#include "kit/Living.h"

void Living::EndLife() {
    // A life that ends before anybody looked must read as ended to whoever looks later.
    if (!token) token = new Token;
    token->living = false;
}

LifeWatch::LifeWatch(const Living& object) {
    if (!object.token) object.token = new Living::Token;
    token = object.token;
    ++token->holders;
}
