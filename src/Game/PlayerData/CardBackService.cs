using Korvu.Records.Content;
using Newtonsoft.Json.Linq;

namespace Korvu.Game.PlayerData;

/// <summary>The card backs that the player owns, including the free ones.</summary>
public sealed class CardBackService : IServiceStandard
{
    /// <summary>With this id, a random card back is chosen for each match.</summary>
    public const int RANDOM_CARDBACK_ID = 12;

    public const int TORVIKSFAVOUR_CARDBACK_ID = 13;

    public static CardBackService? instance;

    public SO_CardBacks_GSImported localCardBackData = GameTables.Shipped.CardBacks;

    /// <summary>Raise this after a change of the inventory or of the free card backs.</summary>
    public Action? OnCardBackDataUpdated;

    public OrganizedOwnedCardBackData allOwnedCardBackData { get; private set; } = new();

    public List<LocalCardBackData> allLocalCardBackData => localCardBackData.allLocalCardBackData;

    public void InitEssentials()
    {
        instance = this;
        OnCardBackDataUpdated += UpdateAllOwnedCardBackData;
    }

    public void InitFinal() { }

    public void UpdateAllOwnedCardBackData()
    {
        // Another player may have signed in, so the list starts empty.
        allOwnedCardBackData = new OrganizedOwnedCardBackData();
        ServerService.User.UserPlayerData.userNonePurchasedCardBacks.allNonPurchasedCardBacks.ForEach(AddNewCardBack);
        if (!ServerService.Shop.CatalogueLoaded)
            return;
        foreach (var item in ServerService.User.Inventory.Items)
            if (item.ItemClass == catalogItemClass_cardBackKey
                && ServerService.Shop.GetCatalogItem(item.ItemId)?.CustomData
                    .GetValueOrDefault(itemCustomData_cardBackIDKey) is { } id)
                AddNewCardBack(id.Value<int>());
    }

    public void AddNewCardBack(int id)
    {
        if (!allOwnedCardBackData.CheckIfOwned(id))
            allOwnedCardBackData.AddOwnedCardBack(CreateNewCardBackData(id));
    }

    public FullOwnedCardBackData CreateNewCardBackData(int id) =>
        new(id, allLocalCardBackData.Find(row => row.id == id));

    public FullOwnedCardBackData? GetCardBackData(int id) =>
        allOwnedCardBackData.allCardBacksByID.GetValueOrDefault(id);

    public int GetRandomOwnedCardBack()
    {
        var cardBacks =
            allOwnedCardBackData.allCardBacksByList.FindAll(cardBack => cardBack.cardBackID != RANDOM_CARDBACK_ID);
        return cardBacks.Count > 0 ? cardBacks[Random.Shared.Next(cardBacks.Count)].cardBackID : 0;
    }
}
