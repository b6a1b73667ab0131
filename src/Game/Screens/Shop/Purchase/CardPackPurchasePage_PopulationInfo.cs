namespace Korvu.Game.Screens.Shop;

/// <summary>The texts for one kind of pack, and the chances of the card rarities in it.</summary>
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

    /// <summary>The chance of each rarity. It is an average, because every fourth rare pack has better cards.</summary>
    public RarityTableData GetRarityTable()
    {
        const float totalChance = 1000, firstRowShare = 0.75f;
        var rows = ServerService.User.UserContentTitleData.playfabPackRewardData.FindAll(
            row => row.packItemID == GetPackId());
        LocID[] titles = [LocIDs.DeckBuilding_Rarity_Common, LocIDs.DeckBuilding_Rarity_Rare,
            LocIDs.DeckBuilding_Rarity_Epic, LocIDs.DeckBuilding_Rarity_Legendary];
        var rarityChances = new float[titles.Length];
        foreach (var row in rows)
        {
            // A kind of pack can have a second row, which replaces the first one in every fourth pack.
            var packShare = row.OneinX > 1 ? 1f / row.OneinX : rows.Count < 2 ? 1 : firstRowShare;
            var cardCount = row.allCardPools.Take(2).Sum(static pool => pool.amountRewarded);
            foreach (var pool in row.allCardPools)
                foreach (var chance in pool.CardPoolChance.Where(
                    chance => chance.cardRarity >= 0 && chance.cardRarity < rarityChances.Length && cardCount > 0))
                    rarityChances[chance.cardRarity] += packShare * chance.chance * pool.amountRewarded / cardCount;
        }
        return new([.. titles.Select(
            (title, rarity) => new RarityTableData.RarityTableEntry(title, rarityChances[rarity] / totalChance))]);
    }
}
