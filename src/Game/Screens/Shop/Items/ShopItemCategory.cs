namespace Korvu.Game.Screens.Shop;

/// <summary>The sections of the shop, from left to right. Zozove is the money of the game.</summary>
public enum ShopItemCategory { Bundle = 0, Boost = 1, CardPack = 2, Zozove = 3, CardBack = 4 }
