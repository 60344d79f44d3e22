/*
 * Declares one function that takes the registry by reference, so a forward declaration suffices.
 */
#pragma once

class Types;

void RegisterLevelUiTypes(Types& types);
