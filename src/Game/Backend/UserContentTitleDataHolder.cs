namespace Korvu.Game.Backend;

/// <summary>What the server tells every player alike.</summary>
public sealed class UserContentTitleDataHolder
{
    public List<PlayfabCardData> playfabCatalogCardDataList = [];
}
