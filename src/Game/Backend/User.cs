using Korvu.Records.Content;

namespace Korvu.Game.Backend;

/// <summary>The signed-in player as the rest of the game sees it: what the server knows, and word of when it is fresh.</summary>
public sealed class User
{
    /// <summary>Raised at the end of sign-in, in this order; whoever changes the data raises them again.</summary>
    public static Action? OnPlayfabCatalogCardDataSet;
    public static Action? OnPlayfabInventoryCardDataSet;
    public static Action? OnPlayfabInventoryKorvuDataSet;
    public static Action? OnAllPlayfabDataSet;

    public UserContentTitleDataHolder UserContentTitleData { get; } = new();

    public UserPlayerHolder UserPlayerData { get; } = new();

    /// <summary>A player of the shipped content, who owns every card twice.</summary>
    public static User FromContent()
    {
        var user = new User();
        user.UserContentTitleData.playfabCatalogCardDataList = GameTables.Shipped.CardCatalogue;
        user.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards = GameTables.Shipped.CardCatalogue.ConvertAll(card =>
            new PlayFabInventoryCardData { itemId = card.currentId, itemInstanceId = $"{card.currentId}", countStandard = 2 });
        return user;
    }
}
