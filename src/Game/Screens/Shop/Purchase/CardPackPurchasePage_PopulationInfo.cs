/*
 * Describes one kind of card pack for its purchase page: its texts, its ID and the chance of each
 * rarity. GetRarityTable finds the pack's contents through GetPackId and combines their card pools
 * into one table.
 */
namespace Korvu.Game.Screens.Shop;

/// <summary>The texts and the card chances of one kind of pack.</summary>
public sealed class CardPackPurchasePage_PopulationInfo
{
    public enum CardPackType { Pack = 0, Rare = 1, Foil = 2 }

    public CardPackType packType;
    public LocID titleLocId = 0, smallTitleLocId = 0, bodyLocId = 0;

    public string GetPackId() => packType switch
    {
        CardPackType.Rare => "sc_korvu_rarepack",
        CardPackType.Foil => "sc_korvu_foilpack",
        _ => "sc_korvu_cardpack",
    };

    public RarityTableData GetRarityTable()
    {
        // The chances in the data are parts of 1000.
        const float totalChance = 1000, usualContentsShare = 0.75f;
        const int poolsPerPack = 2;
        var possibleContents = ServerService.User.UserContentTitleData.playfabPackRewardData.FindAll(
            contents => contents.packItemID == GetPackId());
        // The position in this array is the cardRarity number of the data, so the order must stay.
        // Entries with other numbers are ignored.
        LocID[] rarityNameIds = [LocIDs.DeckBuilding_Rarity_Common, LocIDs.DeckBuilding_Rarity_Rare,
            LocIDs.DeckBuilding_Rarity_Epic, LocIDs.DeckBuilding_Rarity_Legendary];
        var chancesByRarity = new float[rarityNameIds.Length];
        foreach (var contents in possibleContents)
        {
            // A kind of pack can also have special contents, which replace the usual ones in every OneinX-th pack.
            // usualContentsShare is only right if OneinX is 4.
            var shareOfPacks = contents.OneinX > 1 ? 1f / contents.OneinX
                : possibleContents.Count < 2 ? 1 : usualContentsShare;
            // Weights each pool by its share of the cards. If a pool gives 4 of 5 cards and a
            // rarity has the chance 700 there, it adds 700 * 4 / 5 = 560, which is 0.56 in the
            // table.
            var cardCount = contents.allCardPools.Take(poolsPerPack).Sum(static pool => pool.amountRewarded);
            foreach (var pool in contents.allCardPools)
                foreach (var entry in pool.CardPoolChance.Where(
                    entry => entry.cardRarity >= 0 && entry.cardRarity < chancesByRarity.Length && cardCount > 0))
                    chancesByRarity[entry.cardRarity] += shareOfPacks * entry.chance * pool.amountRewarded / cardCount;
        }
        return new([.. rarityNameIds.Select(
            (nameId, rarity) => new RarityTableData.RarityTableEntry(nameId, chancesByRarity[rarity] / totalChance))]);
    }
}
