namespace Quorvell.Server;

public interface IInventoryItem
{
    string ItemId { get; }

    string ItemInstanceId { get; }

    /// <summary>The number of remaining uses or copies.</summary>
    int Count { get; }

    DateTime? Expires { get; }

    IDictionary<string, string> CustomData { get; }
}
