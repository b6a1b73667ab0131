namespace Korvu.Game.Screens.Shop;

/// <summary>The values set the order of the sections in the shop.</summary>
public enum ShopItemCategory { Bundle = 0, Boost = 1, CardPack = 2, Zozove = 3, CardBack = 4 }
