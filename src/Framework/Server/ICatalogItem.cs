using Newtonsoft.Json.Linq;

namespace Quorvell.Server;

/// <summary>An item that the server sells or gives to players.</summary>
public interface ICatalogItem
{
    string ItemId { get; }

    string ItemClass { get; }

    /// <summary>Whether a player's copies of the item are stored as one entry with a count.</summary>
    bool Stacks { get; }

    bool Consumable { get; }

    IReadOnlyDictionary<string, JToken> CustomData { get; }

    IReadOnlyDictionary<string, uint> VirtualCurrencyPrices { get; }

    IReadOnlyList<BundledItem> BundleItems { get; }

    IReadOnlyList<BundledItem> BundleCurrencies { get; }
}
