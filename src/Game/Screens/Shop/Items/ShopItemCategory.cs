namespace Korvu.Game.Screens.Shop;

/// <summary>The parts of the shop, in the order in which they stand there.</summary>
public enum ShopItemCategory { Bundle = 0, Boost = 1, CardPack = 2, Zozove = 3, CardBack = 4 }
