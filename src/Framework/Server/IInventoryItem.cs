/*
 * An owned item, with its own instance ID, count and custom data.
 */
namespace Quorvell.Server;

public interface IInventoryItem
{
    string ItemId { get; }

    string ItemInstanceId { get; }

    int Count { get; }

    DateTime? Expires { get; }

    IDictionary<string, string> CustomData { get; }
}
