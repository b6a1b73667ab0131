namespace Korvu.Game.Screens.Shop;

/// <summary>The shop shows its sections in this order. Zozove are the coins of the game.</summary>
public enum ShopItemCategory { Bundle = 0, Boost = 1, CardPack = 2, Zozove = 3, CardBack = 4 }
