/*
 * Registers an Artwork for each picture name used in the shop, among them one for each shipped
 * card back. ShopItemData loads its images by these names, in one of its constructors too, so
 * Register belongs before the first item is made. Wares.Register uses the same set of names with
 * its own pictures.
 */
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

/// <summary>The pictures of all shop items, under the names that the server's catalogue uses.</summary>
static class ShopItemPictures
{
    public static void Register()
    {
        // This name and the next must match the defaults in ShopItemData.
        Register("BlankShopItem", new DefaultItemPicture());
        Register("BlankPurchasePage", new DefaultItemPicture());
        Register("Shop/CardPack", new PackPicture(CardPackType.Normal));
        Register("Shop/RarePack", new PackPicture(CardPackType.Rare));
        Register("Shop/FoilPack", new PackPicture(CardPackType.Foil));
        Register("Shop/StarterBundle",
            new BundlePicture(CardPackType.Normal, CardPackType.Normal, CardPackType.Normal));
        Register("Shop/ApprenticeBundle",
            new BundlePicture(CardPackType.Normal, CardPackType.Normal, CardPackType.Rare, CardPackType.Normal));
        // Packs go from back to front, so the last Rare stands in the front middle, and the two
        // Normal ones to its left and right.
        Register("Shop/WarriorBundle",
            new BundlePicture(CardPackType.Rare, CardPackType.Rare, CardPackType.Normal,
                CardPackType.Normal, CardPackType.Rare));
        Register("Shop/MasterBundle",
            new BundlePicture(CardPackType.Foil, CardPackType.Foil, CardPackType.Rare,
                CardPackType.Rare, CardPackType.Foil));
        Register("Shop/XPBoost", new BoostPicture(IsStrong: false));
        Register("Shop/SuperXPBoost", new BoostPicture(IsStrong: true));
        Register("Shop/Zozove", new ZozovePicture());
        // The names come from the ids in the table, so a new card back there needs no change here.
        foreach (var cardBack in GameTables.Shipped.CardBacks.allLocalCardBackData)
            Register($"Shop/CardBack{cardBack.id}", new CardBackPicture(cardBack.id));
    }

    /// <summary>
    /// The lambda hands out the one instance made at registration, so pictures should keep no state
    /// between paintings.
    /// </summary>
    static void Register(string name, Artwork picture) => Resources.Register(name, () => picture);
}
