namespace Korvu.Game.Screens.Shop;

/// <summary>The sections of the shop, in their order.</summary>
public enum ShopItemCategory { Bundle = 0, Boost = 1, CardPack = 2, Zozove = 3, CardBack = 4 }
