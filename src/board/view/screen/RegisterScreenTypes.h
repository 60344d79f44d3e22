/*
 * Declares the call that enters the level screen's types in a registry.
 */
#pragma once

class Types;

void RegisterScreenTypes(Types& types);
