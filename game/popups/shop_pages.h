#pragma once

// The pages of the shop. Upgrade and SpaceShip leave it on the page that it showed last.
enum class TypePanelShowInShop { Upgrade, SpaceShip, IapGold, IapGem, ComboEvent, CardRandom };

// The pages of the three-pack popup. Config is the first pack that the player has not bought.
enum class TypePackShowInPopup3Pack { StarterPack, PremiumPack, VipPack, Config };
