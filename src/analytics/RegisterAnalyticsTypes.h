/*
 * Declares the call that adds the analytics types to a registry.
 */
#pragma once

class Types;

void RegisterAnalyticsTypes(Types& types);
