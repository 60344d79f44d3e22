/*
 * Declares the call that adds the economy views to a registry.
 */
#pragma once

class Types;

void RegisterEconomyViewTypes(Types& types);
