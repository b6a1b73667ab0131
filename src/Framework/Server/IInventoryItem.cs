namespace Quorvell.Server;

public interface IInventoryItem
{
    /// <summary>The id of the <see cref="ICatalogItem"/>.</summary>
    string ItemId { get; }

    string ItemInstanceId { get; }

    int Count { get; }

    DateTime? Expires { get; }

    IDictionary<string, string> CustomData { get; }
}
