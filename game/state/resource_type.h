#pragma once

// What a price is paid in, or what the player lacks.
enum class ResourceType { None, Gold, Gem, Card, Energy };
