using Korvu.Records.Content;
using Newtonsoft.Json.Linq;

namespace Korvu.Game.PlayerData;

/// <summary>The card backs that the player owns, including the free ones.</summary>
public sealed class CardBackService : IServiceStandard
{
    /// <summary>Stands for a random card back, which is chosen for each match.</summary>
    public const int RANDOM_CARDBACK_ID = 12;

    public const int TORVIKSFAVOUR_CARDBACK_ID = 13;

    public static CardBackService? instance;

    public SO_CardBacks_GSImported localCardBackData = GameTables.Shipped.CardBacks;

    /// <summary>Raised when the inventory or the list of free card backs has been updated.</summary>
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
        var backs = allOwnedCardBackData.allCardBacksByList.FindAll(back => back.cardBackID != RANDOM_CARDBACK_ID);
        return backs.Count > 0 ? backs[Random.Shared.Next(backs.Count)].cardBackID : 0;
    }
}
