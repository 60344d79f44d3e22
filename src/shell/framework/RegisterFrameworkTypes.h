/*
 * Declares the call that enters the framework's types in a registry.
 */
#pragma once

class Types;

void RegisterFrameworkTypes(Types& types);
