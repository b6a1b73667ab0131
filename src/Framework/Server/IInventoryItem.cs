namespace Quorvell.Server;

public interface IInventoryItem
{
    string ItemId { get; }

    string ItemInstanceId { get; }

    /// <summary>The uses that are left, or the size of the stack.</summary>
    int Count { get; }

    DateTime? Expires { get; }

    IDictionary<string, string> CustomData { get; }
}
