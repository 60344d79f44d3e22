#include "kit/Living.h"

void Living::EndLife() {
    // Even if nobody refers to the object yet, a Ref made from now on must read as absent.
    if (!token) token = new Token;
    token->living = false;
}

LifeWatch::LifeWatch(const Living& object) {
    if (!object.token) object.token = new Living::Token;
    token = object.token;
    ++token->holders;
}
