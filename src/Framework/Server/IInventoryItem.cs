namespace Quorvell.Server;

/// <summary>An item that a player owns.</summary>
public interface IInventoryItem
{
    /// <summary>The id of the <see cref="ICatalogItem"/>.</summary>
    string ItemId { get; }

    /// <summary>The id of this entry in the player's inventory.</summary>
    string ItemInstanceId { get; }

    /// <summary>The number of remaining uses or copies.</summary>
    int Count { get; }

    DateTime? Expires { get; }

    IDictionary<string, string> CustomData { get; }
}
