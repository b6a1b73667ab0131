/*
 * Ties the shop's picture names to the Ware pictures. Register creates each picture once and
 * passes it to the private overload, which stores it in Resources, where ShopItemData looks it up
 * by name. The names are the same as in ShopItemPictures.Register, so a renamed entry has to be
 * changed in both.
 */
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

/// <summary>Registers the pictures of the shop under the names in the server's catalogue.</summary>
static class Wares
{
    public static void Register()
    {
        // Both blank names get the same kind of picture; ShopItemData uses them until an item sets
        // its own.
        Register("BlankShopItem", new ParcelWare());
        Register("BlankPurchasePage", new ParcelWare());
        Register("Shop/CardPack", new PackWare(CardPackType.Normal));
        Register("Shop/RarePack", new PackWare(CardPackType.Rare));
        Register("Shop/FoilPack", new PackWare(CardPackType.Foil));
        Register("Shop/StarterBundle", new CrateWare(CardPackType.Normal, CardPackType.Normal, CardPackType.Normal));
        Register("Shop/ApprenticeBundle",
            new CrateWare(CardPackType.Normal, CardPackType.Normal, CardPackType.Rare, CardPackType.Normal));
        Register("Shop/WarriorBundle",
            new CrateWare(CardPackType.Rare, CardPackType.Rare, CardPackType.Normal,
                CardPackType.Normal, CardPackType.Rare));
        Register("Shop/MasterBundle",
            new CrateWare(CardPackType.Foil, CardPackType.Foil, CardPackType.Rare,
                CardPackType.Rare, CardPackType.Foil));
        // The two boosts share one drawing and differ only in IsStrong, which sets the colour and
        // the number of signs.
        Register("Shop/XPBoost", new BottleWare(IsStrong: false));
        Register("Shop/SuperXPBoost", new BottleWare(IsStrong: true));
        Register("Shop/Zozove", new MoneyWare());
        // Builds each name from the id, for example "Shop/CardBack7" for id 7.
        foreach (var back in GameTables.Shipped.CardBacks.allLocalCardBackData)
            Register($"Shop/CardBack{back.id}", new CardBackWare(back.id));
    }

    /// <summary>
    /// Captures the picture in the lambda, so a request for the name yields this instance and not a
    /// new one.
    /// </summary>
    static void Register(string name, Artwork picture) => Resources.Register(name, () => picture);
}
