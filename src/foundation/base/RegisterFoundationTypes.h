#pragma once

class Types;

void RegisterFoundationTypes(Types& types);
