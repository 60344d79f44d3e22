/*
 * Declares the single call that registers the HUD's component types.
 */
#pragma once

class Types;

void RegisterHudTypes(Types& types);
