/*
 * Links the item id of each pack kind to its look and title; the order of All is the order in the
 * carousel.
 */
namespace Korvu.Game.Screens.Packs;

public sealed record PackKind(string ItemId, CardPackRarityEnum Rarity, LocID Title)
{
    public static IReadOnlyList<PackKind> All { get; } =
    [
        new("sc_korvu_cardpack", CardPackRarityEnum.Common, LocIDs.ShopItem_CardPack_BigTitle),
        new("sc_korvu_rarepack", CardPackRarityEnum.Rare, LocIDs.ShopItem_RarePack_BigTitle),
        new("sc_korvu_foilpack", CardPackRarityEnum.Epic, LocIDs.ShopItem_FoilPack_BigTitle),
    ];

    /// <summary>
    /// An unknown id gives a common pack with the empty title text instead of null.
    /// </summary>
    public static PackKind Get(string itemId) => All.FirstOrDefault(kind => kind.ItemId == itemId)
        ?? new(itemId, CardPackRarityEnum.Common, LocIDs.Empty_Loc_String);
}
