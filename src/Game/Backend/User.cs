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
}
