using Newtonsoft.Json.Linq;

namespace Quorvell.Server;

/// <summary>An item in the server's catalogue.</summary>
public interface ICatalogItem
{
    string ItemId { get; }

    string ItemClass { get; }

    /// <summary>Whether several copies of the item are stored as a single entry with a count.</summary>
    bool Stacks { get; }

    bool Consumable { get; }

    IReadOnlyDictionary<string, JToken> CustomData { get; }

    /// <summary>The price in each of the game's currencies.</summary>
    IReadOnlyDictionary<string, uint> VirtualCurrencyPrices { get; }

    IReadOnlyList<BundledItem> BundleItems { get; }

    IReadOnlyList<BundledItem> BundleCurrencies { get; }
}
